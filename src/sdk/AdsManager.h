#pragma once

#include "core/settings/GlobalData.h"
#include "sdk/SdkManager.h"

namespace sdk {

/// Advertisements. Here there are none to show.
class AdsManager : public SdkManager<AdsManager, core::LogTAG::Ads> {
public:
    static void Describe(engine::TypeBuilder<AdsManager>& type)
    {
        type.Name("VorqSDK.AdsManager").Base<engine::Component>();
    }
#define ADS SDK_DECLARE
#include "sdk/operations/Operations.inc"

    std::string GameName = "SDKTest";  ///< what interstitials are asked for
    bool IsOpenAdsRepory = false;      ///< a video that was seen is also reported the old way

    static bool IsOpenRemoveAds_Override() { return false; }  ///< the player has paid to see none
    static bool IsCanShowVideo() { return core::AppSetting::IsVersionPackage || IsShowVideoStatic(); }
    static bool isVideoReady() { return false; }
    /// Tells whether a rewarded video was seen. Testers may skip them.
    static void ShowVide(const engine::Callback<void(bool)>& ended) { ended(core::GlobalData::JumpVideo()); }
};

}  // namespace sdk
