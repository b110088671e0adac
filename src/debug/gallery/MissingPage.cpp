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

class LostUI final : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<LostUI>& type) { type.Name("Gallery.LostUI").Base<ui::BaseUI>(); }

protected:
    void Awake() override
    {
        ui::UIExtension::AddClick(Get<engine::Button>("BtnClose"),
                                  engine::Callback<void()>::To<&LostUI::CloseSelf>(this));
    }
};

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
        return isThere || name != kBundle ? real->GetAssetBundleInfo(name) : resources::BundleAssetInfo(name, "");
    }
    resources::RawAssetInfo GetRawAssetInfo(const std::string& name) override { return real->GetRawAssetInfo(name); }
    bool CheckHaveLocalAsset(const std::string& name) override { return real->CheckHaveLocalAsset(name); }

    const std::shared_ptr<IBundleServices> real;
    bool isThere = false;
};

void MissingPage::Awake()
{
    shelf = std::make_shared<ShelfWithGap>(Shelf());
    Shelf() = shelf;
    ui::UIExtension::AddChange(Get<engine::Toggle>("There"),
                               engine::Callback<void(bool, engine::Toggle&)>::To<&MissingPage::SetThere>(this));
    OnClick("BtnOpen", [] { ui::UIModule::I().Show<LostUI>(); });
    OnClick("BtnMore", engine::Callback<void()>::To<&MissingPage::AskForMore>(this));
}

void MissingPage::SetThere(bool there, engine::Toggle&)
{
    shelf->isThere = there;
    if (there) return;
    ui::UIModule::I().Close<LostUI>();
    resources::AssetBundleManager::ForceUnloadBundle(kBundle);  // else it would stay in memory for a minute
}

void MissingPage::AskForMore()
{
    ui::UIExtension::SetSprite(Get<engine::Image>("Sprite"), "cat", "Nowhere");
    ui::UIExtension::SetTexturesSprite(Get<engine::Image>("Texture"), "Nowhere");
    if (auto* text = Get<ui::UILangText>("TxtKey")) text->SetKey("Gallery.Nowhere");
}

void MissingPage::Dispose()
{
    if (shelf) Shelf() = shelf->real;
    ui::UIModule::I().Close<LostUI>();
    GalleryPage::Dispose();
}

}  // namespace debug
