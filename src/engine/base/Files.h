#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The local file system. Bytes and text are both `std::string`. Whatever writes, moves or deletes says whether it
/// worked; nothing here throws. Any thread.
class Files {
public:
    static bool Exists(const std::string& path);
    static bool FolderExists(const std::string& path);
    static std::int64_t Size(const std::string& path);  ///< 0 if there is no such file

    enum class ReadResult { Done, Missing, Failed, Damaged };
    static ReadResult Read(const std::string& path, std::string& bytes);
    /// For who needn't know why there is nothing.
    static std::optional<std::string> Read(const std::string& path);
    /// UTF-8, without the byte-order mark that other programs may have put in front.
    static std::optional<std::string> ReadText(const std::string& path);
    static std::optional<std::vector<std::string>> ReadLines(const std::string& path);

    /// The folder has to exist. A crash or a full disk may leave half a file: `Replace` is for what people care about.
    static bool Write(const std::string& path, std::string_view bytes);
    static bool Append(const std::string& path, std::string_view bytes);

    /// Writes a whole file so that at any moment, even if the power fails, `ReadReplaced` finds either the old content
    /// or the new one. Returns once it is on the disk. The last copy is the file that was there before.
    enum class Keep { Nothing, LastCopy };
    static bool Replace(const std::string& path, std::string_view bytes, Keep keep = Keep::Nothing);
    /// The same for a file that was written beside it, and flushed; it takes the path.
    static bool ReplaceBy(const std::string& path, const std::string& whole);
    struct Content {
        std::string path, bytes;
    };
    enum class Copies { One, Two };  ///< with two, the last copy has the new content too
    /// The same for files that belong together: after a crash all are old or all are new, once `EndReplacing` was
    /// called. `mark` is a file that stands while they change, in their folder or the one above. True as soon as the
    /// new contents count, even if the disk doesn't let them take their places yet.
    static bool ReplaceTogether(const std::string& mark, const std::vector<Content>& files, Copies copies = {});
    /// Ends what was interrupted. Call it before the files are read; false if they can't be relied on yet.
    static bool EndReplacing(const std::string& mark);
    /// Reads what these wrote. A file with a content that `isGood` turns down is set aside as "<path>.damaged", beside
    /// those that lie there already. The last copy takes its place, as that of a lost file, if it is good; else it is
    /// set aside too, and the answer is `Damaged`. What can't be read now stays, and makes the answer `Failed`.
    static ReadResult ReadReplaced(const std::string& path, const std::function<bool(std::string_view)>& isGood,
                                   std::string& bytes);
    static bool DeleteReplaced(const std::string& path);  ///< with its last copy

    static bool Copy(const std::string& from, const std::string& to);  ///< over an existing file
    static bool Move(const std::string& from, const std::string& to);  ///< over an existing file; folders too
    static bool Delete(const std::string& path);                       ///< a file or an empty folder
    static bool DeleteTree(const std::string& folder);                 ///< a link goes, what it leads to stays
    static bool CreateFolders(const std::string& path);
    /// Makes a file that was write-protected an ordinary one again.
    static bool ResetAttributes(const std::string& path);

    /// Full paths in the order of their names. The extension with its dot (".txt"), or "" for all files.
    static std::vector<std::string> List(const std::string& folder, std::string_view extension = "");
    /// A folder's own files come first, then those of its folders. Links to folders are not followed.
    static std::vector<std::string> ListTree(const std::string& folder, std::string_view extension = "");
    static std::vector<std::string> ListFolders(const std::string& folder);
};

}  // namespace engine
