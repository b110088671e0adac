#include "engine/base/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <fmt/format.h>

#include <cerrno>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/OpenFile.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

bool WriteFile(const std::string& path, std::string_view bytes, int flags)
{
    const OpenFile file(path, O_WRONLY | O_CREAT | flags);
    return file && file.Write(bytes);
}

std::string FolderOf(const std::string& path)
{
    const auto folder = fs::path(path).parent_path().string();
    return folder.empty() ? "." : folder;
}

/// The name of a file survives a power failure only once its folder is on the disk.
bool FlushFolderOf(const std::string& path)
{
    const OpenFile folder(FolderOf(path), O_RDONLY | O_DIRECTORY);
    return folder && folder.FlushToDisk();
}

constexpr std::string_view kFresh = ".new", kLast = ".last";

std::string LastCopyOf(const std::string& path) { return path + std::string(kLast); }

/// Where a new content waits until it takes its file's name.
std::string FreshOf(const std::string& path) { return path + std::string(kFresh); }

/// What was set aside before stays: it may be all that is left of a player's progress.
bool SetAside(const std::string& path)
{
    std::string aside = path + ".damaged";
    for (int number = 2; Files::Exists(aside); ++number) aside = fmt::format("{}.damaged{}", path, number);
    if (!Files::Move(path, aside)) return false;
    Log::Warning("{} is set aside as {}", path, aside);
    return true;
}

bool WriteFresh(const std::string& path, std::string_view bytes)
{
    const OpenFile file = OpenFile::Anew(FreshOf(path));
    return file && file.Write(bytes) && file.FlushToDisk();
}

bool TakeFresh(const std::string& path, Files::Keep keep)
{
    if (keep == Files::Keep::LastCopy && Files::Exists(path) && !Files::Move(path, LastCopyOf(path))) return false;
    return Files::Move(FreshOf(path), path);
}

/// Adds those in a folder, and in the folders directly in it, each under its real name: links may lead to one folder in
/// two ways, or back up. False if that can't be told now.
bool AddFresh(const fs::path& folder, bool andBelow, std::set<std::string>& found)
{
    std::error_code error, none;
    const fs::path place = fs::canonical(folder, error);
    for (fs::directory_iterator entry(place, fs::directory_options::skip_permission_denied, error), end;
         !error && entry != end; entry.increment(error)) {
        if (!entry->is_directory(none)) {
            if (entry->path().extension() == kFresh) found.insert(entry->path().string());
        } else if (andBelow && !AddFresh(entry->path(), false, found)) {
            return false;
        }
    }
    if (error) Log::Warning("{} can't be read now", folder.string());
    return !error;
}

/// What waits for a mark: in its folder, and in those directly below.
std::optional<std::vector<std::string>> AllFresh(const std::string& mark)
{
    std::set<std::string> found;
    if (!AddFresh(FolderOf(mark), true, found)) return std::nullopt;
    return std::vector(found.begin(), found.end());
}

bool ForgetFresh(const std::string& mark)
{
    const auto fresh = AllFresh(mark);
    return fresh && std::ranges::all_of(*fresh, [](const std::string& file) {
               return Files::Delete(file) || (Log::Warning("{} can't be deleted, and nothing is saved", file), false);
           });
}

bool FlushFoldersOf(const std::vector<std::string>& paths)
{
    std::map<std::string, std::string> folders;
    for (const std::string& path : paths) folders.emplace(FolderOf(path), path);
    return std::ranges::all_of(folders, [](const auto& folder) { return FlushFolderOf(folder.second); });
}

/// From behind: the old "a" becomes "a.last" before "a.last.new" does.
bool TakeTogether(const std::string& mark, const std::vector<std::string>& fresh)
{
    const bool isDone = std::all_of(fresh.rbegin(), fresh.rend(), [](const std::string& file) {
        const std::string path = file.substr(0, file.size() - kFresh.size());
        return TakeFresh(path, path.ends_with(kLast) ? Files::Keep::Nothing : Files::Keep::LastCopy);
    });
    return isDone && FlushFoldersOf(fresh) && Files::Delete(mark) && FlushFolderOf(mark);
}

template <class Accept>
std::vector<std::string> Entries(const std::string& folder, Accept accept)
{
    std::vector<std::string> found;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        if (accept(*entry)) found.push_back(entry->path().string());
    std::sort(found.begin(), found.end());  // two machines list a folder in different orders
    return found;
}

}  // namespace

bool Files::Exists(const std::string& path)
{
    std::error_code error;
    return fs::exists(path, error) && !fs::is_directory(path, error);
}

bool Files::FolderExists(const std::string& path)
{
    std::error_code error;
    return fs::is_directory(path, error);
}

std::int64_t Files::Size(const std::string& path)
{
    std::error_code error;
    const auto size = fs::file_size(path, error);
    return error ? 0 : static_cast<std::int64_t>(size);
}

Files::ReadResult Files::Read(const std::string& path, std::string& bytes)
{
    const OpenFile file(path, O_RDONLY);
    if (!file) return errno == ENOENT || errno == ENOTDIR ? ReadResult::Missing : ReadResult::Failed;
    return file.ReadAll(bytes) ? ReadResult::Done : ReadResult::Failed;
}

std::optional<std::string> Files::Read(const std::string& path)
{
    std::string bytes;
    return Read(path, bytes) == ReadResult::Done ? std::optional(std::move(bytes)) : std::nullopt;
}

std::optional<std::string> Files::ReadText(const std::string& path)
{
    auto text = Read(path);
    if (text && text->starts_with(kByteOrderMark)) text->erase(0, kByteOrderMark.size());
    return text;
}

std::optional<std::vector<std::string>> Files::ReadLines(const std::string& path)
{
    const auto text = ReadText(path);
    if (!text) return std::nullopt;
    std::vector<std::string> lines;
    for (std::size_t start = 0; start < text->size();) {
        const auto end = std::min(text->find_first_of("\r\n", start), text->size());
        lines.push_back(text->substr(start, end - start));
        start = end + (text->compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return lines;
}

bool Files::Write(const std::string& path, std::string_view bytes) { return WriteFile(path, bytes, O_TRUNC); }

bool Files::Append(const std::string& path, std::string_view bytes) { return WriteFile(path, bytes, O_APPEND); }

bool Files::Replace(const std::string& path, std::string_view bytes, Keep keep)
{
    if (!WriteFresh(path, bytes)) return Delete(FreshOf(path)), false;
    return TakeFresh(path, keep) && FlushFolderOf(path);
}

// The mark appears in one step, when all new contents wait beside their files: from then on they are the valid ones. It
// says nothing, so it can't be damaged.
bool Files::ReplaceTogether(const std::string& mark, const std::vector<Content>& files, Copies copies)
{
    if (!EndReplacing(mark)) return false;
    if (files.size() == 1 && copies == Copies::One) return Replace(files[0].path, files[0].bytes, Keep::LastCopy);

    bool isReady = ForgetFresh(mark);  // what a crash has left
    std::vector<std::string> fresh;
    const auto write = [&](const std::string& path, const std::string& bytes) {
        fresh.push_back(FreshOf(path));
        isReady = isReady && WriteFresh(path, bytes);
    };
    for (const auto& [path, bytes] : files) {
        if (copies == Copies::Two) write(LastCopyOf(path), bytes);
        write(path, bytes);
    }
    if (isReady && FlushFoldersOf(fresh) && Write(mark, "") && FlushFolderOf(mark))
        return TakeTogether(mark, fresh), true;
    Delete(mark);
    return Exists(mark) || (ForgetFresh(mark), false);
}

bool Files::EndReplacing(const std::string& mark)
{
    if (!Exists(mark)) return true;
    const auto fresh = AllFresh(mark);
    return fresh && TakeTogether(mark, *fresh);
}

Files::ReadResult Files::ReadReplaced(const std::string& path, const std::function<bool(std::string_view)>& isGood,
                                      std::string& bytes)
{
    const std::string copy = LastCopyOf(path);
    if (!Exists(path) && Exists(copy)) Move(FreshOf(path), path);  // a crash came between the two steps
    const auto result = Read(path, bytes);
    if (result == ReadResult::Done && isGood(bytes)) return result;

    const auto copied = Read(copy, bytes);
    if (copied == ReadResult::Done && isGood(bytes)) {
        const bool isGone = result == ReadResult::Missing;
        Log::Warning("{} is {}: its last good copy is used", path, isGone ? "gone" : "damaged");
        if (isGone || SetAside(path)) Replace(path, bytes);
        return ReadResult::Done;
    }
    bytes.clear();
    if (result == ReadResult::Failed || copied == ReadResult::Failed) return ReadResult::Failed;
    for (const auto& [file, found] : {std::pair(path, result), std::pair(copy, copied)})
        if (found != ReadResult::Missing && !SetAside(file)) return ReadResult::Failed;
    if (result == ReadResult::Missing && copied == ReadResult::Missing) return result;
    Log::Error("{} has no good copy", path);
    return ReadResult::Damaged;
}

bool Files::DeleteReplaced(const std::string& path)
{
    Delete(LastCopyOf(path));
    return Delete(path);
}

bool Files::ReplaceBy(const std::string& path, const std::string& whole)
{
    return Move(whole, path) && FlushFolderOf(path);
}

bool Files::Copy(const std::string& from, const std::string& to)
{
    std::error_code error;
    return fs::copy_file(from, to, fs::copy_options::overwrite_existing, error);
}

bool Files::Move(const std::string& from, const std::string& to)
{
    if (std::rename(from.c_str(), to.c_str()) == 0) return true;
    return errno == EXDEV && Exists(from) && Copy(from, to) && Delete(from);  // to another disk
}

bool Files::Delete(const std::string& path)
{
    std::error_code error;
    return fs::remove(path, error);
}

bool Files::DeleteTree(const std::string& folder)
{
    // With a slash behind it, a link would be taken for the folder that it leads to.
    const std::string bare = folder.substr(0, folder.find_last_not_of('/') + 1);
    std::error_code error;
    fs::remove_all(bare, error);
    return !error;
}

bool Files::CreateFolders(const std::string& path)
{
    std::error_code error;
    fs::create_directories(path, error);
    return FolderExists(path);
}

bool Files::ResetAttributes(const std::string& path)
{
    std::error_code error;
    fs::permissions(path, fs::perms::owner_read | fs::perms::owner_write, fs::perm_options::add, error);
    return !error;
}

std::vector<std::string> Files::List(const std::string& folder, std::string_view extension)
{
    return Entries(folder, [&](const fs::directory_entry& entry) {
        std::error_code error;
        return !entry.is_directory(error) && (extension.empty() || entry.path().extension() == extension);
    });
}

std::vector<std::string> Files::ListTree(const std::string& folder, std::string_view extension)
{
    auto files = List(folder, extension);
    for (const auto& inner : ListFolders(folder)) {
        std::error_code error;
        if (fs::is_symlink(inner, error)) continue;
        const auto more = ListTree(inner, extension);
        files.insert(files.end(), more.begin(), more.end());
    }
    return files;
}

std::vector<std::string> Files::ListFolders(const std::string& folder)
{
    return Entries(folder, [](const fs::directory_entry& entry) {
        std::error_code error;
        return entry.is_directory(error);
    });
}

}  // namespace engine
