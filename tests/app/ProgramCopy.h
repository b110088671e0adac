/*
 * Gives a test a private copy of the built program and its content in a temporary folder, where
 * bundles can be deleted or rewritten while the build stays as it was. The constructor fills the
 * folder and loads its settings into the test's own process. The methods then find a bundle's file
 * through the encrypted list ABFiles.txt, which is read anew for each lookup. So RemoveList has to
 * come last: after it neither Remove nor ChangeTables can find a file.
 */
#pragma once

#include <functional>
#include <string>

#include "TestPaths.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/TemporaryFolder.h"
#include "engine/assets/BundleFile.h"
#include "engine/base/Files.h"
#include "resources/bundles/PatchManifest.h"

namespace app {

/// The program with content of its own, from which a test can take something away.
class ProgramCopy {
public:
    ProgramCopy()
    {
        namespace fs = std::filesystem;
        const std::string built = BuildFolder() + "/bin/";
        fs::copy(built + "content", folder / "content", fs::copy_options::recursive);
        // With an error code a link that can't be made, for instance across two file systems,
        // doesn't throw, and the program is copied instead.
        std::error_code error;
        fs::create_hard_link(built + "cats", Program(), error);
        if (error) fs::copy_file(built + "cats", Program());
        core::FrameworkSettings::Load(folder / "content/settings.json");
    }
    std::string Program() const { return folder / "cats"; }

    void Remove(const std::string& bundle) const { engine::Files::Delete(FileOf(bundle)); }

    void RemoveList() const { engine::Files::Delete(Stored() + "ABFiles.txt"); }

    /// Writes the tables anew; a text for which `change` gives none is left out.
    void ChangeTables(
        const std::function<std::optional<std::string>(const std::string& name, std::string text)>& change) const
    {
        // The seed comes from the list and serves both to decrypt the bundle and to encrypt it
        // again, as the list itself stays unchanged.
        const std::string name = "data/config.zentra3d", seed = List().RandomSeed();
        using core::EncryptFileHelper;
        const auto bundle =
            engine::BundleFile::Read(EncryptFileHelper::DecryptBytes(*engine::Files::Read(FileOf(name)), seed));
        // Holds the changed texts until the bundle is written. It has its full size from the
        // start, so no string moves while an asset may still refer to it.
        std::vector<std::string> texts(bundle->Count());
        std::vector<engine::StoredAsset> assets;
        for (std::size_t i = 0; i < bundle->Count(); ++i) {
            engine::StoredAsset asset = *bundle->Asset(i);
            auto text = change(asset.name, std::string(asset.bytes));
            if (!text) continue;
            asset.bytes = texts[i] = *std::move(text);
            assets.push_back(std::move(asset));
        }
        const std::string bytes = engine::BundleFile::Write(bundle->Name(), assets);
        // Goes to the same file name as before, where the unchanged list still leads.
        engine::Files::Write(FileOf(name), EncryptFileHelper::EncryptBuildBytes(name, bytes, seed));
    }

private:
    /// Beside it lie the packages, which a start without them doesn't read.
    std::string Stored() const
    {
        for (const std::string& stored : engine::Files::ListFolders(folder / "content/assets/Android"))
            if (std::filesystem::exists(stored + "/ABFiles.txt")) return stored + "/";
        throw std::runtime_error("the copy has no list of bundles");
    }
    resources::PatchManifest List() const
    {
        const std::string list = *engine::Files::Read(Stored() + "ABFiles.txt");
        return resources::PatchManifest(core::EncryptFileHelper::DecryptToString(list));
    }
    // The bundle must be on the list, as the result of Find is used at once. Each call reads and
    // decrypts the list again.
    std::string FileOf(const std::string& bundle) const { return Stored() + List().Find(bundle)->ObfuscatorName; }

    TemporaryFolder folder;
};

}  // namespace app
