/*
 * Writes packed files into a folder and clears out what no longer belongs there. AddBundle and
 * AddPlain store a file and return its entry; the caller hands the entries to Finish once all
 * files are stored. Finish then writes the encrypted list and the keywords that point to the
 * folder, and deletes old files last, so that a list is not in place before its files. A plain
 * tree has neither list nor keywords and is only tidied.
 */
#include "packer/FileTree.h"

#include <set>

#include "core/files/EncryptFileHelper.h"
#include "core/files/MD5Utils.h"
#include "core/files/XXTEAHelper.h"
#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "packer/PackageTree.h"

namespace packer {
namespace {

using core::AppSetting;
using core::GameConst;
using engine::Files;
using resources::PatchElement;

std::string Encrypt(std::string_view text)
{
    return core::XXTEAHelper::Encrypt(text, core::FrameworkSettings::Get().keys.files);
}

/// The stored names in a list; none if nobody can read it.
std::vector<std::string> FilesIn(const std::string& list)
{
    std::vector<std::string> names;
    try {
        if (list.empty()) return names;
        const resources::PatchManifest manifest(core::EncryptFileHelper::DecryptToString(list));
        for (const auto& [name, file] : manifest.DicPatchInfo()) names.push_back(file.ObfuscatorName);
    } catch (const engine::FrameworkException&) {
        // The error may come after some names were read; a partial list would look like a complete
        // one.
        names.clear();
    }
    return names;
}

std::string StorePackTable(const PackSettings& settings)
{
    return fmt::format(R"([{{"GameIndex":0,"GameName":"{}","GPAssetPackType":{},"GPAssetPackName":"{}"}}])",
                       settings.game, settings.storePack->kind, settings.storePack->name);
}

// The result is empty or ends in a slash, so it fits between the root and a file name. A store
// pack takes precedence over settings.folder.
std::string FolderOf(const PackSettings& settings)
{
    if (settings.storePack) return settings.storePack->name + "/";
    return settings.folder.empty() ? "" : AppSetting::PlatformName() + "/" + settings.folder + "/";
}

}  // namespace

// Members are initialized in the order of their declaration, so root has to be declared before
// folder.
FileTree::FileTree(const std::string& where, const PackSettings& settings)
    : root(where + "/"), settings(settings), folder(root + FolderOf(settings))
{
}

PatchElement FileTree::AddBundle(const std::string& name, std::string bytes)
{
    // Encryption comes first, so that digest and size describe the bytes as they are stored.
    if (!settings.seed.empty()) bytes = core::EncryptFileHelper::EncryptBuildBytes(name, bytes, settings.seed);
    // Outside a plain tree the digest is also the file name. Changed bytes therefore get a new
    // file and leave the one from the previous list untouched.
    const std::string digest = core::MD5Utils::MD5ByteFile(bytes), stored = IsPlain() ? name : digest;
    Put(folder + stored, bytes);
    return {name, stored, digest, bytes.size(), settings.version};
}

PatchElement FileTree::AddPlain(const std::string& path, const std::string& bytes)
{
    Put(folder + path, bytes);
    return {path, path, core::MD5Utils::MD5ByteFile(bytes), bytes.size(), settings.version};
}

bool FileTree::Has(const PatchElement& file) const
{
    // Compares name and size only and does not read the bytes.
    const std::string path = folder + file.ObfuscatorName;
    return Files::Exists(path) && static_cast<std::uint64_t>(Files::Size(path)) == file.Size;
}

bool FileTree::HasBuiltIn() const { return Files::Exists(root + kBuiltIn); }

void FileTree::Finish(const std::vector<PatchElement>& files)
{
    if (IsPlain()) return DeleteUnlisted(files, "");
    // Read before the new list replaces it: a file is deleted only if neither this list nor the
    // new one names it.
    const std::string list = folder + AppSetting::ABFiles, old = Files::Read(list).value_or("");
    const std::string bytes = Encrypt(ListText(files));
    Put(list, bytes);
    if (settings.storePack) Write(GameConst::GameInfoFileName, StorePackTable(settings));
    const std::string keywords = AppSetting::PlatformName() + "/" + GameConst::KeywordEncryption;
    const std::string oldKeywords = Files::Read(root + keywords).value_or("");
    Write(keywords, KeywordsFor(settings.folder));
    // If the list is unchanged, old and new are the same, and tidying up would delete the files of
    // the list before. After a failed write nothing is deleted either.
    if (bytes == old || !failure.empty()) return;
    DeleteUnlisted(files, old);
    DeleteOldFolders(oldKeywords);
}

std::string FileTree::ListText(const std::vector<PatchElement>& files) const
{
    // The first line holds version, data version and number of files, then the seed if there is
    // one. Version 7, data version 1 and two files without a seed give "7|1|2", followed by two
    // lines.
    std::string text = fmt::format("{}|{}|{}", settings.version, settings.versionData, files.size());
    if (!settings.seed.empty()) text += "|" + settings.seed;
    for (const PatchElement& file : files) text += "\n" + file.GetFileString();
    return text;
}

void FileTree::DeleteUnlisted(const std::vector<PatchElement>& files, const std::string& oldList) const
{
    // These two are not among the entries and would otherwise be deleted as unlisted.
    std::set<std::string> kept{folder + AppSetting::ABFiles, root + kBuiltIn};
    for (const PatchElement& file : files) kept.insert(folder + file.ObfuscatorName);
    for (const std::string& file : FilesIn(oldList)) kept.insert(folder + file);
    // The cut removes the final slash. Paths are compared as whole strings, so ListTree has to
    // return them with the same beginning as folder.
    for (const std::string& file : Files::ListTree(folder.substr(0, folder.size() - 1)))
        if (!kept.contains(file)) Files::Delete(file);
}

void FileTree::DeleteOldFolders(const std::string& oldKeywords) const
{
    for (const std::string& each : Files::ListFolders(root + AppSetting::PlatformName())) {
        // The old keywords are not decrypted; each folder's name is encrypted and compared
        // instead. After a change from folder a to b both stay, while an older c goes.
        const std::string name = each.substr(each.rfind('/') + 1), keywords = KeywordsFor(name);
        const bool isPackage = settings.package && name == PackageTree::kFolder;
        if (keywords != oldKeywords && keywords != KeywordsFor(settings.folder) && !isPackage) Files::DeleteTree(each);
    }
}

// Also used for comparing, so the same text must always encrypt to the same bytes.
std::string FileTree::KeywordsFor(const std::string& name) const { return Encrypt(settings.game + "|" + name + "\n"); }

// A file that already holds these bytes is neither rewritten nor counted. A failed write does not
// throw here but leaves its path in failure.
void FileTree::Put(const std::string& path, const std::string& bytes)
{
    if (Files::Read(path) == bytes) return;
    Files::CreateFolders(path.substr(0, path.rfind('/')));
    // One step for whoever reads it meanwhile; after a power failure one packs again.
    if (!Files::Write(path + ".new", bytes) || !Files::Move(path + ".new", path)) failure = path;
    ++written;
}

}  // namespace packer
