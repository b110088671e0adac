#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/files/SaveQueue.h"
#include "engine/base/Files.h"

namespace core {

enum class TextEncoding { UTF8, Unicode };

/// The framework's door to the file system. Whole files are replaced in one step, so no crash leaves half of one.
/// Writers, movers and deleters say whether it worked; a source that isn't there is no error. Main thread only.
class FileManager {
public:
    static FileManager& Instance();

    static constexpr const char* SAVE_PATH = "savePath.txt";
    double NextFailureToastTime = 0;  ///< seconds since the start

    // --- reading: nothing, or the empty text, if the file is missing
    std::optional<std::string> ReadFileBytes(const std::string& path) { return engine::Files::Read(path); }
    std::string ReadFileText(const std::string& path) { return engine::Files::ReadText(path).value_or(""); }
    std::optional<std::vector<std::string>> ReadAllLines(const std::string& path);
    std::int64_t GetFileSize(const std::string& path) { return engine::Files::Size(path); }
    bool IsFileExists(const std::string& path) { return engine::Files::Exists(path); }
    bool IsDirectoryExists(const std::string& path) { return engine::Files::FolderExists(path); }

    // --- writing: these make the folder. The first three tell the player if they fail. What is saved later can fail
    // after the call, so `onFailure` tells the caller (see `SaveQueue`)
    bool SaveFile(const std::string& path, std::string_view text) { return SaveFileBytes(path, text); }
    bool SaveFileBytes(const std::string& path, std::string_view bytes,
                       engine::Files::Keep keep = engine::Files::Keep::Nothing, When when = When::Now,
                       std::function<void()> onFailure = {});
    /// See `Files::ReplaceTogether`.
    bool SaveTogether(const std::string& mark, const std::vector<engine::Files::Content>& files,
                      engine::Files::Copies copies, When when = When::Now, std::function<void()> onFailure = {});
    bool SaveFileByCode(const std::string& path, std::string_view text, TextEncoding encoding);
    bool SaveAllLines(const std::string& path, const std::vector<std::string>& lines);
    bool SaveLine(const std::string& path, std::string_view line);
    /// Makes the folder of a file. A file that stands in its place goes if `removeFile` says so.
    void CheckFileSavePath(const std::string& path, bool removeFile);
    void CheckDirection(const std::string& folder) { engine::Files::CreateFolders(folder); }

    // --- copying, moving, deleting
    bool CopyFile(const std::string& from, const std::string& to);
    bool MoveFile(const std::string& from, const std::string& to);
    bool MoveFolder(const std::string& from, const std::string& to);
    bool DelFile(const std::string& path) { return engine::Files::Delete(path); }
    bool DeleteFile(const std::string& path) { return engine::Files::Delete(path); }
    bool DelFolder(const std::string& folder) { return engine::Files::DeleteTree(folder); }
    bool DelDir(const std::string& folder);    ///< write-protected files too
    void DeletDir(const std::string& folder);  ///< what is in it; the folder stays
    /// Deletes empty folders from the bottom up; true if nothing is left.
    bool RemoveEmptyDirectory(const std::string& folder);

    // --- listing: an extension may be given with or without its dot
    std::vector<std::string> GetSubFiles(const std::string& folder, std::string_view extension);
    std::vector<std::string> GetSubFilesExcept(const std::string& folder, std::string_view extension);
    std::optional<std::vector<std::string>> GetSubFolders(const std::string& folder);
    // Everything below the folder. Only the first takes an empty extension, for all files, and ignores case.
    std::optional<std::vector<std::string>> GetAllFiles(const std::string& folder, std::string_view extension);
    std::optional<std::vector<std::string>> GetAllFilesExcept(const std::string& folder, std::string_view extension);
    // In any case; they make the given extensions lower-case.
    std::vector<std::string> GetAllFilesIncludeList(const std::string& folder, std::vector<std::string>& extensions);
    std::vector<std::string> GetAllFilesExceptList(const std::string& folder, std::vector<std::string>& extensions);

    // --- encrypted (see `EncryptFileHelper`)
    std::string ReadFilByEncrypt(const std::string& path);
    bool SaveFileByEncrypt(const std::string& path, std::string_view text);
    bool EncryptFile(const std::string& path);
    std::string DecryptString(std::string_view bytes);
    std::string ReadGameData(const std::string& path);
    bool SaveGameData(const std::string& path, std::string_view text);
    bool EncryptAssetBundle(std::string_view assetName, const std::string& path, std::string_view key);

    // --- the storage of the mini-game platform
    void SaveWebGLFile(const std::string& key, const std::string& value);
    std::string ReadWebGLFile(const std::string& key);

private:
    bool Save(When when, std::function<bool()> write, std::function<void()> onFailure);
    void TellOfFailure();
};

}  // namespace core
