#pragma once

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "sdk/ads/UIVideoBtn.h"

namespace sdk {
class VideoButton;
}

namespace debug {

/// Every kind of advertisement and of video button, a purchase button, and the rating window in all its styles. The cat
/// is a video button too.
class AdsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<AdsPage>& type) { type.Name("Gallery.AdsPage").Base<GalleryPage>(); }
    bool ShowsScene() const override { return true; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void Hear(const engine::Ref<sdk::VideoButton>& button, const char* name);
    void BindPlatformButton();
    void ShowCat();
    void SwitchBanner();
    void Rate();

    ui::Outlet<> stageOriginal{this, "Stage"};
    ui::Outlet<sdk::UIVideoBtn> conditionalButton{this, "BtnConditional"}, singleButton{this, "BtnSingle"},
        otherButton{this, "BtnOther"};
    ui::Outlet<sdk::VorqVideoBtn> stateButton{this, "BtnState"};
    ui::Outlet<engine::RectTransform> floor{this, "Floor"};
    ui::Outlet<engine::Button> checkButton{this, "BtnCheck"}, bannerButton{this, "BtnBanner"},
        interstitialButton{this, "BtnInterstitial"}, rateButton{this, "BtnRate"}, removeButton{this, "BtnRemove"};
    ui::Outlet<engine::Button> ad{this, "Ad"}, newAd{this, "AdNew"};
    engine::Ref<CatStage> stage;
    bool hasBanner = false;
    int nativeAd = -1;
    std::size_t rated = 0;
};

}  // namespace debug
