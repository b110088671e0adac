/*
 * Puts a wrapper in the place of the game's bundle services, which can deny a single bundle, and
 * lets one open the window that needs it. While the page is there, every lookup passes through the
 * wrapper; `Dispose` puts the real services back.
 */
#include "debug/gallery/MissingPage.h"

#include "core/frame/GameFrameEntry.h"
#include "engine/ui/Image.h"
#include "resources/bundles/AssetBundleManager.h"
#include "resources/bundles/ResourcesModule.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/LangText.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

using resources::IBundleServices;

constexpr const char* kBundle = "ui/gallery/lostui.prefab.zentra3d";

// Returns the module's own pointer by reference, so that assigning to it swaps the services for
// everybody who asks the module.
std::shared_ptr<IBundleServices>& Shelf()
{
    return core::GameFrameEntry::GetModule<resources::ResourcesModule>().bundleServices;
}

}  // namespace

/// Finds what the real one finds, but for one bundle while that is taken away.
class ShelfWithGap final : public IBundleServices {
public:
    explicit ShelfWithGap(std::shared_ptr<IBundleServices> real) : real(std::move(real)) {}

    bool CheckContentIntegrity(const std::string& name) override { return real->CheckContentIntegrity(name); }
    resources::BundleAssetInfo GetAssetBundleInfo(const std::string& name) override
    {
        // Only the info of `kBundle` is held back, and only while `isThere` is false; other names
        // get the real answer.
        return isThere || name != kBundle ? real->GetAssetBundleInfo(name) : resources::BundleAssetInfo(name, "");
    }
    resources::RawAssetInfo GetRawAssetInfo(const std::string& name) override { return real->GetRawAssetInfo(name); }
    bool CheckHaveLocalAsset(const std::string& name) override { return real->CheckHaveLocalAsset(name); }

    // Kept so that `Dispose` can put it back.
    const std::shared_ptr<IBundleServices> real;
    // The bundle is away from the start, until the toggle is switched on.
    bool isThere = false;
};

void MissingPage::Awake()
{
    // Wraps whatever services are in place now, so this has to come before the pointer is
    // replaced.
    shelf = std::make_shared<ShelfWithGap>(Shelf());
    Shelf() = shelf;
    ui::UIExtension::AddChange(there, engine::Callback<void(bool, engine::Toggle&)>::To<&MissingPage::SetThere>(this));
    ui::UIExtension::AddClick(openButton, [] { ui::UIModule::I().Show<LostUI>(); });
    ui::UIExtension::AddClick(moreButton, engine::Callback<void()>::To<&MissingPage::AskForMore>(this));
}

void MissingPage::SetThere(bool isThere, engine::Toggle&)
{
    shelf->isThere = isThere;
    if (isThere) return;
    // Closes the window before the bundle it came from is unloaded.
    ui::UIModule::I().Close<LostUI>();
    resources::AssetBundleManager::ForceUnloadBundle(kBundle);  // else it would stay in memory for a minute
}

void MissingPage::AskForMore()
{
    // The names are wrong on purpose, to show what each part looks like without its content.
    ui::UIExtension::SetSprite(sprite, "cat", "Nowhere");
    ui::UIExtension::SetTexturesSprite(texture, "Nowhere");
    if (keyText) keyText->SetKey("Gallery.Nowhere");
}

void MissingPage::Dispose()
{
    // Without this the wrapper would stay in use after the page. `shelf` is empty if `Awake` never
    // ran.
    if (shelf) Shelf() = shelf->real;
    ui::UIModule::I().Close<LostUI>();
    GalleryPage::Dispose();
}

}  // namespace debug
