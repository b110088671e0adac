#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/RectTransform.h"
#include "sdk/SdkManager.h"

namespace sdk {

/// Advertisements: rewarded videos, interstitials, banners, and whether the player has paid to see none.
class AdsManager : public SdkManager<AdsManager, core::LogTAG::Ads> {
public:
    static void Describe(engine::TypeBuilder<AdsManager>& type)
    {
        type.Name("VorqSDK.AdsManager").Base<engine::Component>();
    }
#define ADS SDK_DECLARE
#include "sdk/operations/Operations.inc"

    std::string GameName = "SDKTest";  ///< what interstitials are asked for

    // --- rewarded videos
    using VideoResult = engine::Callback<void(const std::string& flag, bool seen)>;
    /// Plays one, unless the last one began a moment ago: then nobody is answered.
    engine::Task<> ShowVide(int videFlag, VideoResult CallBack);
    static bool isVideoReady();
    static bool IsCanShowVideo() { return core::AppSetting::IsVersionPackage || IsShowVideoStatic(); }
    bool IsOpenAdsRepory = false;  ///< a video that was seen is also reported the old way
    /// When the next tap on a `UIVideoBtn` or a `ModelVideoBtn` counts.
    double buttonsCoolUntil = 0, modelsCoolUntil = 0;

    // --- interstitials. Each question counts as a display among the statistics.
    void ShowInterst(bool IsPauseGame);
    void ShowInterstNew(const std::string& interName, bool IsPauseGame) { ShowInterst(interName, kPlain, IsPauseGame); }
    void ShowTimerInterst(const std::string& interName, bool IsPauseGame)
    {
        ShowInterst(interName, kTimed, IsPauseGame);
    }
    bool IsCanShowInters(const std::string& mtype = kPlain);
    bool IsCanShowTimerInters() { return IsCanShowInters(kTimed); }
    void SetFirstInterstTimes(float tiems) { FirstInterstTimes = tiems; }
    engine::CallbackList<void(bool shown)> InterstPlayCallBack;
    engine::CallbackList<void()> InterstCloseCallBack;

    // --- banners
    static void ShowBanner(int Pos, bool filterHighMemorySDK);
    static void HideBanner() { HideBannerStatic(); }

    // --- advertisements inside a window. The answer names the one that shows; -1 is none.
    int ShowInformationFlow(engine::RectTransform& root);
    int ShowInformationFlowNew(engine::RectTransform& root, int SceneId);
    void RemoveInformationFlow(int id);
    engine::Task<> NotifyScreenSizeChanged();
    Ints TitleColor{0, 0, 0}, ActionBackgroundColor{0, 0, 0}, ActionColor{0, 0, 0};  ///< red, green, blue

    // --- none of these for who has paid: the platform knows it, and so does the game
    static void SetRemoveAds_M();
    static void SetRestoreAdsStatic_Override();
    static int GetRemoveAdsState_Override();
    static bool IsOpenRemoveAds_Override() { return GetRemoveAdsState_Override() == 1; }

    // --- the platform's answers
    void afterVideo(const std::string& data);
    void setVideoButtonStatus(const std::string& data);
    void showInterstitialResult(const std::string& data);
    void showInterstitialClose();
    void requestGameOverBigAdsCallback(const std::string& data);

private:
    struct NativeAd {
        engine::Ref<engine::RectTransform> root;
        int scene = 0;
        bool hasOutlets = false;
    };
    int ShowNativeAd(const NativeAd& ad);

    static constexpr const char *kPlain = "0", *kTimed = "1";

    void ShowInterst(const std::string& name, const char* type, bool pausesGame);
    bool MayShowInterst() const;
    engine::Task<> PauseForInterst();

    NativeAd nativeAd;  ///< the last one
    int currInformationFlowId = -1;
    VideoResult videoPlayAction;
    double ShowVideoInterval = 0;  ///< until then no other video begins
    float FirstInterstTimes = 0;   ///< seconds of use before the first interstitial
};

}  // namespace sdk
