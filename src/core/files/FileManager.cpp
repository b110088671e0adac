/*
 * Makes the folder where needed, then hands the work to engine::Files, EncryptFileHelper or the
 * platform port. SaveFileBytes and SaveTogether go through Save into SaveQueue, whose failure
 * callback shows the toast and then runs the caller's own. The other writers here go to their
 * helpers directly, past this toast. The listing calls fetch paths and thin them out with Filter
 * and a test on the extension. The one state kept is the time until which further toasts are held
 * back.
 */
#include "core/files/FileManager.h"

#include <fmt/format.h>

#include "core/Ports.h"
#include "core/files/EncryptFileHelper.h"
#include "core/log/CLog.h"
#include "engine/base/Clock.h"
#include "engine/base/Text.h"

namespace core {
namespace {

using engine::Files;
using Paths = std::vector<std::string>;

constexpr double kSecondsBetweenToasts = 3;

// Cuts at the last forward slash if the path has one, else at the last backslash: "a/b/c.txt"
// gives "a/b", while "c.txt" gives nothing.
std::string FolderOf(const std::string& path)
{
    const auto slash = path.find_last_of(path.find('/') == std::string::npos ? '\\' : '/');
    return slash == std::string::npos ? "" : path.substr(0, slash);
}

/// Without its dot.
std::string_view ExtensionOf(std::string_view path)
{
    // Whichever of dot and slash comes last decides, so a dot in a folder name isn't taken for an
    // extension: "a.b/c" has none, "a/b.tar.gz" has "gz".
    const auto dot = path.find_last_of("./");
    return dot == std::string_view::npos || path[dot] == '/' ? std::string_view() : path.substr(dot + 1);
}

std::string_view WithoutDot(std::string_view extension) { return extension.substr(extension.starts_with('.') ? 1 : 0); }

template <class Accept>
Paths Filter(Paths paths, Accept accept)
{
    std::erase_if(paths, [&](const std::string& path) { return !accept(ExtensionOf(path)); });
    return paths;
}

/// Whether the list names the extension of a file, whatever its case.
auto IsIn(Paths& extensions)
{
    // Lower-cased once here, in the caller's own list, and not again for each file. The returned
    // test holds a reference to that list, so the list must outlive it.
    for (std::string& extension : extensions) extension = engine::ToLower(extension);
    return [&extensions](std::string_view found) {
        const std::string lower = engine::ToLower(found);
        return std::any_of(extensions.begin(), extensions.end(),
                           [&](const std::string& extension) { return WithoutDot(extension) == lower; });
    };
}

}  // namespace

FileManager& FileManager::Instance()
{
    static FileManager instance;
    return instance;
}

std::optional<Paths> FileManager::ReadAllLines(const std::string& path) { return Files::ReadLines(path); }

// --- writing ---------------------------------------------------------------------------------------------------

/// A full disk fails every save: one toast in three seconds is enough.
void FileManager::TellOfFailure()
{
    const double now = engine::Clock::Real();
    // After a toast at second 10 the next one can come only after second 13; failures in between
    // pass silently and don't move that limit.
    if (now <= NextFailureToastTime) return;
    NextFailureToastTime = now + kSecondsBetweenToasts;
    Port<PlatformPort>::Get().ShowToast(Port<WindowsPort>::Get().GetText("GF.SaveDataError"));
}

bool FileManager::Save(When when, std::function<bool()> write, std::function<void()> onFailure)
{
    // The callback keeps the this pointer and may run seconds after the call. SaveQueue calls what
    // it gets without a check, so this wrapper is what allows an empty onFailure.
    return SaveQueue::Save(when, std::move(write), [this, onFailure = std::move(onFailure)] {
        TellOfFailure();
        if (onFailure) onFailure();
    });
}

bool FileManager::SaveFileBytes(const std::string& path, std::string_view bytes, Files::Keep keep, When when,
                                std::function<void()> onFailure)
{
    // The folder is made on the calling thread, even for a later save. A file that stands in its
    // place is left alone here.
    CheckFileSavePath(path, false);
    // The job owns copies of path and bytes: with When::Later it can run after the caller's view
    // is gone.
    const auto write = [path, bytes = std::string(bytes), keep] { return Files::Replace(path, bytes, keep); };
    return Save(when, write, std::move(onFailure));
}

bool FileManager::SaveTogether(const std::string& mark, const std::vector<Files::Content>& files, Files::Copies copies,
                               When when, std::function<void()> onFailure)
{
    for (const Files::Content& file : files) CheckFileSavePath(file.path, false);
    const auto write = [mark, files, copies] { return Files::ReplaceTogether(mark, files, copies); };
    return Save(when, write, std::move(onFailure));
}

bool FileManager::SaveFileByCode(const std::string& path, std::string_view text, TextEncoding encoding)
{
    CheckFileSavePath(path, true);
    if (encoding == TextEncoding::UTF8) return Files::Replace(path, text);
    // The byte order mark of little-endian UTF-16. The low byte of a unit then goes before the
    // high one: "A" becomes 41 00.
    std::string bytes = "\xFF\xFE";
    for (const char16_t unit : engine::ToUtf16(text)) {
        bytes += static_cast<char>(unit & 0xFF);
        bytes += static_cast<char>(unit >> 8);
    }
    return Files::Replace(path, bytes);
}

bool FileManager::SaveAllLines(const std::string& path, const Paths& lines)
{
    CheckFileSavePath(path, true);
    std::string text;
    for (const std::string& line : lines) text += line + '\n';
    return Files::Replace(path, text);
}

bool FileManager::SaveLine(const std::string& path, std::string_view line)
{
    CheckFileSavePath(path, true);
    return Files::Append(path, std::string(line) + '\n');
}

void FileManager::CheckFileSavePath(const std::string& path, bool removeFile)
{
    const std::string folder = FolderOf(path);
    if (folder.empty()) return;
    // A folder can't be made under a name that a file holds, so the file has to go first.
    if (removeFile && Files::Exists(folder)) Files::Delete(folder);
    Files::CreateFolders(folder);
}

// --- copying, moving, deleting ---------------------------------------------------------------------------------

bool FileManager::CopyFile(const std::string& from, const std::string& to)
{
    // Checked first, so that a missing source neither makes the target's folder nor deletes a file
    // in its place.
    if (!Files::Exists(from)) return false;
    CheckFileSavePath(to, true);
    return Files::Copy(from, to);
}

bool FileManager::MoveFile(const std::string& from, const std::string& to)
{
    return Files::Exists(from) && Files::Move(from, to);
}

/// An empty folder gives way; one with something in it stops the move.
bool FileManager::MoveFolder(const std::string& from, const std::string& to)
{
    if (!Files::FolderExists(from)) return false;
    Files::CreateFolders(to);
    return Files::Move(from, to);
}

bool FileManager::DelDir(const std::string& folder)
{
    if (!Files::FolderExists(folder)) return false;
    // This comes before the delete because a write-protected file could stop that halfway.
    for (const std::string& file : Files::ListTree(folder)) Files::ResetAttributes(file);
    return Files::DeleteTree(folder);
}

void FileManager::DeletDir(const std::string& folder)
{
    // The &= below runs its right side even after a failure, so one locked entry doesn't keep the
    // rest from being deleted; the log gets one line for all.
    bool done = true;
    for (const std::string& file : Files::List(folder)) done &= Files::Delete(file);
    for (const std::string& inner : Files::ListFolders(folder)) done &= Files::DeleteTree(inner);
    if (!done) CLog::Log("删除文件夹发生异常=" + folder);
}

bool FileManager::RemoveEmptyDirectory(const std::string& folder)
{
    if (folder.empty()) throw std::invalid_argument("Directory name is invalid.");
    // The inner results are dropped: a subfolder that had to stay makes the delete of this folder
    // fail, and that carries the false up.
    for (const std::string& inner : Files::ListFolders(folder)) RemoveEmptyDirectory(inner);
    return Files::FolderExists(folder) && Files::Delete(folder);  // fails while something is in it
}

// --- listing ---------------------------------------------------------------------------------------------------

Paths FileManager::GetSubFiles(const std::string& folder, std::string_view extension)
{
    // Compared exactly, case included. An empty extension picks the files without one.
    return Filter(Files::List(folder), [&](std::string_view found) { return found == WithoutDot(extension); });
}

Paths FileManager::GetSubFilesExcept(const std::string& folder, std::string_view extension)
{
    return Filter(Files::List(folder), [&](std::string_view found) { return found != WithoutDot(extension); });
}

std::optional<Paths> FileManager::GetSubFolders(const std::string& folder)
{
    return Files::FolderExists(folder) ? std::optional(Files::ListFolders(folder)) : std::nullopt;
}

std::optional<Paths> FileManager::GetAllFiles(const std::string& folder, std::string_view extension)
{
    if (!Files::FolderExists(folder)) return std::nullopt;
    if (extension.empty()) return Files::ListTree(folder);
    Paths wanted{std::string(extension)};
    return Filter(Files::ListTree(folder), IsIn(wanted));
}

std::optional<Paths> FileManager::GetAllFilesExcept(const std::string& folder, std::string_view extension)
{
    if (!Files::FolderExists(folder)) return std::nullopt;
    return Filter(Files::ListTree(folder), [&](std::string_view found) { return found != WithoutDot(extension); });
}

Paths FileManager::GetAllFilesIncludeList(const std::string& folder, Paths& extensions)
{
    return Filter(Files::ListTree(folder), IsIn(extensions));
}

Paths FileManager::GetAllFilesExceptList(const std::string& folder, Paths& extensions)
{
    return Filter(Files::ListTree(folder), std::not_fn(IsIn(extensions)));
}

// --- encrypted -------------------------------------------------------------------------------------------------

std::string FileManager::ReadFilByEncrypt(const std::string& path)
{
    return EncryptFileHelper::ReadEncryptedText(path);
}
bool FileManager::SaveFileByEncrypt(const std::string& path, std::string_view text)
{
    return EncryptFileHelper::SaveEncryptedText(path, text);
}
bool FileManager::EncryptFile(const std::string& path) { return EncryptFileHelper::EncryptFileInPlace(path); }
std::string FileManager::DecryptString(std::string_view bytes) { return EncryptFileHelper::DecryptToString(bytes); }
// ReadGameData and SaveGameData use the key of the records, ReadFilByEncrypt and SaveFileByEncrypt
// the file key, so a file must be read by the partner of the call that wrote it.
std::string FileManager::ReadGameData(const std::string& path) { return EncryptFileHelper::ReadGameDataFile(path); }
bool FileManager::SaveGameData(const std::string& path, std::string_view text)
{
    return EncryptFileHelper::SaveGameDataFile(path, text);
}
bool FileManager::EncryptAssetBundle(std::string_view assetName, const std::string& path, std::string_view key)
{
    return EncryptFileHelper::EncryptBuildFile(assetName, path, key);
}

// --- the mini-game platform ------------------------------------------------------------------------------------

void FileManager::SaveWebGLFile(const std::string& key, const std::string& value)
{
    CLog::Log(fmt::format("调用小游戏存储数据：key[{}] value[{}]", key, value.size()));
    Port<PlatformPort>::Get().WebGlSetStringSync(key, value);
}

std::string FileManager::ReadWebGLFile(const std::string& key)
{
    // The empty text is the default, so a missing key and an empty value look the same to the
    // caller.
    const std::string value = Port<PlatformPort>::Get().WebGlGetStringSync(key, "");
    CLog::Log(fmt::format("调用小游戏读取数据：key[{}] value[{}]", key, value.size()));
    return value;
}

}  // namespace core
