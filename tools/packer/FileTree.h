#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "packer/PackSettings.h"
#include "resources/bundles/PatchManifest.h"

namespace packer {

/// The built-in files of the program, as they lie on a phone:
///
///     ProjectSetting.json, ProductConfigs.xml, resources.zentra3d
///     Android/buildpackege         the keyword that leads to the game's folder
///     Android/FOLDER/ABFiles.txt   what lies beside it
///     Android/FOLDER/…             bundles, each named after its bytes, and plain sounds
///
/// A game that runs meanwhile keeps its content, and one that starts finds all old files or all new ones: new bundles
/// are written beside the old ones, then the list is replaced in one step, and a file goes only when neither this list
/// nor the one before names it. So does a folder, when the game moves to another one.
///
/// Without a folder for the game the root holds plain bundles, for programs that only know the engine.
class FileTree {
public:
    static constexpr const char* kBuiltIn = "resources.zentra3d";  ///< stands outside: the engine finds it by itself

    FileTree(const std::string& root, const PackSettings& settings);

    resources::PatchElement AddBundle(const std::string& name, std::string bytes);
    resources::PatchElement AddPlain(const std::string& path, const std::string& bytes);
    bool Has(const resources::PatchElement& file) const;
    bool HasBuiltIn() const;
    void Finish(const std::vector<resources::PatchElement>& files);
    /// A file outside the game's folder, by its path below the root.
    void Write(const std::string& path, const std::string& bytes) { Put(root + path, bytes); }

    const std::string& Root() const { return root; }
    int Written() const { return written; }
    const std::string& Failure() const { return failure; }  ///< a file that can't be written; empty if there is none

private:
    void Put(const std::string& path, const std::string& bytes);
    bool IsPlain() const { return settings.folder.empty(); }
    std::string KeywordsFor(const std::string& folder) const;
    std::string ListText(const std::vector<resources::PatchElement>& files) const;
    void DeleteUnlisted(const std::vector<resources::PatchElement>& files, const std::string& oldList) const;
    void DeleteOldFolders(const std::string& oldKeywords) const;

    const std::string root;
    const PackSettings& settings;
    const std::string folder;  ///< of the game
    int written = 0;
    std::string failure;
};

}  // namespace packer
