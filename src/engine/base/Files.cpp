#include "engine/base/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <fmt/format.h>

#include <cerrno>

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

/// Of the last refusal. Any other cause stays.
bool WasForWantOfRoom() { return errno == ENOSPC || errno == EDQUOT; }

std::string LastCopyOf(const std::string& path) { return path + ".last"; }

/// What was set aside before stays: it may be all that is left of a player's progress.
std::string AsideOf(const std::string& path)
{
    std::string aside = path + ".damaged";
    for (int number = 2; Files::Exists(aside); ++number) aside = fmt::format("{}.damaged{}", path, number);
    return aside;
}

/// Where a new content waits until it takes its file's name.
std::string FreshOf(const std::string& path) { return path + ".new"; }

bool WriteFresh(const std::string& path, std::string_view bytes)
{
    const OpenFile file = OpenFile::Anew(FreshOf(path));
    return file && file.Write(bytes) && file.FlushToDisk();
}

/// The present content keeps a second name when a new file takes the first one.
bool GiveSecondName(const std::string& path, const std::string& second)
{
    const std::string fresh = FreshOf(second);
    unlink(fresh.c_str());
    return (link(path.c_str(), fresh.c_str()) == 0 || Files::Copy(path, fresh)) && Files::Move(fresh, second);
}

bool TakeFresh(const std::string& path, Files::Keep keep)
{
    if (keep == Files::Keep::LastCopy && Files::Exists(path)) GiveSecondName(path, LastCopyOf(path));
    return Files::Move(FreshOf(path), path);
}

/// One file of each folder, which is enough to flush them all.
std::vector<std::string> OnePerFolder(const std::vector<std::string>& paths)
{
    std::map<std::string, std::string> folders;
    for (const std::string& path : paths) folders.emplace(FolderOf(path), path);
    std::vector<std::string> some;
    for (const auto& [folder, path] : folders) some.push_back(path);
    return some;
}

/// False at the first change that can't be made; `errno` says why.
bool MakeChanges(const std::string& list)
{
    auto paths = Files::ReadLines(list);
    if (!paths) return false;
    for (std::string& path : *paths) {
        path = (fs::path(FolderOf(list)) / path).string();
        if (Files::Exists(FreshOf(path)) && !TakeFresh(path, Files::Keep::LastCopy)) return false;
    }
    const auto folders = OnePerFolder(*paths);
    return std::all_of(folders.begin(), folders.end(), FlushFolderOf) && Files::Delete(list) && FlushFolderOf(list);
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

// The list appears in one step, when all new contents wait beside their files: from then on they are the valid ones.
bool Files::ReplaceTogether(const std::string& list, const std::vector<Content>& files)
{
    if (!EndReplacing(list)) return false;
    if (files.size() == 1) return Replace(files[0].path, files[0].bytes, Keep::LastCopy);

    std::vector<std::string> paths;
    bool written = true;
    for (const auto& [path, bytes] : files) {
        paths.push_back(path);
        written = written && WriteFresh(path, bytes);
    }
    const auto folders = OnePerFolder(paths);
    written = written && std::all_of(folders.begin(), folders.end(), FlushFolderOf);

    std::string names;
    for (const std::string& path : paths) names += fs::path(path).lexically_relative(FolderOf(list)).string() + '\n';
    if (written && Replace(list, names)) return MakeChanges(list);
    Delete(list);
    if (!Exists(list)) std::for_each(paths.begin(), paths.end(), [](auto& path) { Delete(FreshOf(path)); });
    return false;
}

/// A list that stands for good would keep all that comes later from being written.
bool Files::EndReplacing(const std::string& list)
{
    if (!Exists(list) || MakeChanges(list)) return true;
    if (WasForWantOfRoom()) return false;
    const std::string aside = list + ".damaged";
    Log::Warning("{} can't be carried out; it is set aside as {}", list, aside);
    return Move(list, aside);
}

Files::ReadResult Files::ReadReplaced(const std::string& path, const std::function<bool(std::string_view)>& isGood,
                                      std::string& bytes)
{
    const auto result = Read(path, bytes);
    if (result == ReadResult::Done && isGood(bytes)) return result;

    const std::string aside = AsideOf(path), copy = LastCopyOf(path);
    const bool isThere = result != ReadResult::Missing;
    const bool isSafe = !isThere || GiveSecondName(path, aside);
    if (Read(copy, bytes) == ReadResult::Done && isGood(bytes)) {
        Log::Warning("{} is {}: its last good copy is used{}", path, isThere ? "damaged" : "gone",
                     isThere ? ", and it is set aside as " + aside : "");
        if (isSafe) Replace(path, bytes);
        return ReadResult::Done;
    }
    bytes.clear();
    if (!isSafe) return ReadResult::Failed;
    const bool hadCopy = Exists(copy);
    if (const std::string copyAside = AsideOf(copy); hadCopy && Move(copy, copyAside))
        Log::Error("{} is damaged too; it is set aside as {}", copy, copyAside);
    if (isThere) {
        Log::Error("{} is damaged and has no good copy; it is set aside as {}", path, aside);
        Delete(path);
    }
    return isThere || hadCopy ? ReadResult::Damaged : ReadResult::Missing;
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
