#include "debug/gallery/AdsPage.h"

#include "engine/scene/BoxCollider.h"
#include "sdk/AdsManager.h"
#include "sdk/ads/ModelVideoBtn.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/prompts/EvaluateUI.h"

namespace debug {
namespace {

using sdk::AdsManager;

constexpr const char* kStyles[] = {"2.5", "2.1", "2.4", "2.51", "1"};
constexpr int kCatsVideo = 1005, kAnyScene = 7;

}  // namespace

void AdsPage::Awake()
{
    using Click = engine::Callback<void()>;
    auto* conditional = Get<sdk::UIVideoBtn>("BtnConditional");
    Hear(Get<sdk::UIVideoBtn>("BtnSingle"), "the first button");
    Hear(Get<sdk::UIVideoBtn>("BtnOther"), "the second button");
    Hear(conditional, "the conditional button");
    OnClick("BtnCheck", {this, [this, button = engine::Ref(conditional)] {
                             Report(button->CheckCanShowVideo() ? "there is one" : "there is none");
                         }});
    BindPlatformButton();
    OnClick("BtnBanner", Click::To<&AdsPage::SwitchBanner>(this));
    OnClick("BtnInterstitial", [] { AdsManager::I().ShowInterstNew("gallery", true); });
    OnClick("BtnRate", Click::To<&AdsPage::Rate>(this));
    OnClick("BtnRemove", {this, [this] { AdsManager::I().RemoveInformationFlow(std::exchange(nativeAd, -1)); }});
    const auto show = [this](const char* name, bool byOutlets) {
        OnClick(name, {this, [=, this] {
                           auto& root = *Get<engine::RectTransform>(name);
                           AdsManager& ads = AdsManager::I();
                           ads.RemoveInformationFlow(nativeAd);
                           nativeAd =
                               byOutlets ? ads.ShowInformationFlowNew(root, kAnyScene) : ads.ShowInformationFlow(root);
                       }});
    };
    show("Ad", false);
    show("AdNew", true);
    ShowCat();
}

void AdsPage::Hear(sdk::VideoButton* button, const char* name)
{
    button->AddVideoPlayCallBack(
        {this, [this, name](bool seen) { Report(std::string(name) + (seen ? " pays" : " pays nothing")); }});
}

void AdsPage::BindPlatformButton()
{
    auto* button = Get<sdk::VorqVideoBtn>("BtnState");
    sdk::SDKExtension::BindFunctionBtn(sdk::SDKOpenFunction::AdsVideo, *button);
    button->TSonClick.Add({this, [this] { Report("there is no video"); }});
    button->onClick.Add({this, [this] {
                             AdsManager::I().ShowVide(0, {this, [this](const std::string&, bool seen) {
                                                              Report(seen ? "a video was seen" : "a video was closed");
                                                          }});
                         }});
    sdk::VorqSDKManager::Instance().CheckVideoIsReady();
}

void AdsPage::ShowCat()
{
    stage = CatStage::Build(*Get("Stage"), *Get<engine::RectTransform>("Floor"));
    engine::SceneObject& cat = stage->Cat();
    auto& body = cat.AddComponent<engine::BoxCollider>();
    body.SetCentre({0, 0.75f, 0});
    body.SetSize({1, 1.5f, 0.8f});
    auto& video = cat.AddComponent<sdk::ModelVideoBtn>();
    video.ResetVideoBtnData(kCatsVideo);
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
    sdk::EvaluateUI::ShowEvaluateUI(kStyles[rated++ % std::size(kStyles)], nullptr, {});
}

void AdsPage::Dispose()
{
    AdsManager::HideBanner();
    AdsManager::I().RemoveInformationFlow(nativeAd);
    if (stage) stage->GetObject().Destroy();
    GalleryPage::Dispose();
}

}  // namespace debug
