/*
 * Wires a gallery page to the advertisement code, so that testers can start each kind by a button
 * and read the outcome through Report. Awake connects the buttons and then builds the cat's stage;
 * video buttons share Hear for their results. The page keeps the id of one native ad, with -1 for
 * none, and whether it has switched the banner on. Dispose takes down the ads and the stage before
 * the base class ends the page.
 */
#include "debug/gallery/AdsPage.h"

#include "engine/scene/BoxCollider.h"
#include "sdk/AdsManager.h"
#include "sdk/ads/ModelVideoBtn.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/prompts/EvaluateUI.h"
#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

using sdk::AdsManager;

constexpr const char* kStyles[] = {"2.5", "2.1", "2.4", "2.51", "1"};
constexpr int kCatsVideo = 1005, kAnyScene = 7;

}  // namespace

void AdsPage::Awake()
{
    using Click = engine::Callback<void()>;
    Hear(singleButton, "the first button");
    Hear(otherButton, "the second button");
    Hear(conditionalButton, "the conditional button");
    ui::UIExtension::AddClick(
        checkButton,
        {this, [this] { Report(conditionalButton->CheckCanShowVideo() ? "there is one" : "there is none"); }});
    BindPlatformButton();
    ui::UIExtension::AddClick(bannerButton, Click::To<&AdsPage::SwitchBanner>(this));
    ui::UIExtension::AddClick(interstitialButton, [] { AdsManager::I().ShowInterstNew("gallery", true); });
    ui::UIExtension::AddClick(rateButton, Click::To<&AdsPage::Rate>(this));
    // The exchange forgets the id as it is handed over, so a second press passes -1 and not an old
    // id.
    ui::UIExtension::AddClick(removeButton,
                              {this, [this] { AdsManager::I().RemoveInformationFlow(std::exchange(nativeAd, -1)); }});
    // The inner callback runs after Awake has returned, so it copies byOutlets and takes the
    // RectTransform now, instead of holding on to the local reference.
    const auto show = [this](const ui::Outlet<engine::Button>& place, bool byOutlets) {
        ui::UIExtension::AddClick(
            place, {this, [=, this, root = engine::Ref(place->GetObject().GetComponent<engine::RectTransform>())] {
                        AdsManager& ads = AdsManager::I();
                        // The former ad goes before its successor takes over the id; otherwise
                        // nothing here could remove it any more.
                        ads.RemoveInformationFlow(nativeAd);
                        nativeAd =
                            byOutlets ? ads.ShowInformationFlowNew(*root, kAnyScene) : ads.ShowInformationFlow(*root);
                    }});
    };
    show(ad, false);
    show(newAd, true);
    ShowCat();
}

void AdsPage::Hear(const engine::Ref<sdk::VideoButton>& button, const char* name)
{
    // The callback keeps name as a bare pointer, so callers must pass a text that lives as long as
    // the button, such as a literal.
    button->AddVideoPlayCallBack(
        {this, [this, name](bool seen) { Report(std::string(name) + (seen ? " pays" : " pays nothing")); }});
}

void AdsPage::BindPlatformButton()
{
    sdk::SDKExtension::BindFunctionBtn(sdk::SDKOpenFunction::AdsVideo, *stateButton);
    stateButton->TSonClick.Add({this, [this] { Report("there is no video"); }});
    stateButton->onClick.Add({this, [this] {
                                  AdsManager::I().ShowVide(
                                      0, {this, [this](const std::string&, bool seen) {
                                              Report(seen ? "a video was seen" : "a video was closed");
                                          }});
                              }});
    // Asked last, when both listeners are in place.
    sdk::VorqSDKManager::Instance().CheckVideoIsReady();
}

void AdsPage::ShowCat()
{
    stage = CatStage::Build(*stageOriginal, *floor);
    engine::SceneObject& cat = stage->Cat();
    auto& body = cat.AddComponent<engine::BoxCollider>();
    // The centre is half the height, so the box reaches from 0 to 1.5 and stands on the cat's
    // origin.
    body.SetCentre({0, 0.75f, 0});
    body.SetSize({1, 1.5f, 0.8f});
    auto& video = cat.AddComponent<sdk::ModelVideoBtn>();
    video.ResetVideoBtnData(kCatsVideo);
    // The cat is switched on only when its collider and video id are set.
    cat.SetActive(true);
    Hear(&video, "the cat");
}

void AdsPage::SwitchBanner()
{
    hasBanner = !hasBanner;
    hasBanner ? AdsManager::ShowBanner(0, false) : AdsManager::HideBanner();
}

void AdsPage::Rate()
{
    sdk::EvaluateUI::Forget();
    // The styles take turns: the first press shows "2.5", the fifth "1", and the sixth starts
    // over.
    sdk::EvaluateUI::ShowEvaluateUI(kStyles[rated++ % std::size(kStyles)], nullptr, {});
}

void AdsPage::Dispose()
{
    // Hidden whatever hasBanner says.
    AdsManager::HideBanner();
    AdsManager::I().RemoveInformationFlow(nativeAd);
    // Destroying the stage also gives the shop its camera back, through CatStage::OnDestroyed.
    if (stage) stage->GetObject().Destroy();
    GalleryPage::Dispose();
}

}  // namespace debug
