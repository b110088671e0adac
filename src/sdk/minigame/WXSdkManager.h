/*
 * Defines the interface that a mini-game build implements, and a manager that forwards calls to
 * it. Init hands over the handler, and from then on Do calls any of its operations through a
 * member pointer. While there is no handler, Do gives the default of the operation's result type.
 * The structs carry the settings of the ads to create and the account information that comes back.
 */
#pragma once

#include <span>
#include <string>

#include "engine/base/Callback.h"

namespace sdk {

struct Style {
    int left = 0, top = 0, width = 0, height = 0;
};
struct WXCreateBannerAdParam {
    std::string adUnitId;
    int adIntervals = 0, FixedHeight = 0;
    Style style;
};
struct WXCreateInterstitialAdParam {
    std::string adUnitId;
};
struct WXCreateRewardedVideoAdParam {
    std::string adUnitId;
    bool multiton = false;
};

enum class WXEnvVersion { develop, trial, release };
struct WXAccountInfo {
    struct {
        std::string appId;
        // Value-initialised, so the info that Do gives without a handler reads as develop, the
        // first enumerator.
        WXEnvVersion envVersion{};
        std::string version;
    } miniProgram;
    struct {
        std::string appId, version;
    } plugin;
};

/// What a build for that mini-game platform supplies.
class WXSdkHandler : public engine::Tracked {
public:
    using VideoSeen = engine::Callback<void(const std::string&, bool)>;
    using LoggedIn = engine::Callback<void(int, const std::string&)>;

    virtual void Update() = 0;
    virtual void CreateBanner(std::span<const WXCreateBannerAdParam> banners) = 0;
    virtual void CreateInterstitial(std::span<const WXCreateInterstitialAdParam> interstitials) = 0;
    virtual void CreateVideo(std::span<const WXCreateRewardedVideoAdParam> videos) = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    virtual void ShowInterstitial() = 0;
    virtual void ShowVideo(VideoSeen seen) = 0;
    virtual bool AdsIsReady() = 0;
    virtual void ReportEventNow(const std::string& event, const std::string& label) = 0;
    virtual void ReportEventCount(const std::string& event, const std::string& label, int type) = 0;
    virtual void OnNewEvent(const std::string& eventId, const std::string& jsonProperties) = 0;
    virtual void ShareAppMessage(const std::string& title, const std::string& imgURL) = 0;
    virtual std::string GetOnlineConfigParams(const std::string& paramKey) = 0;
    virtual void ShowToast(const std::string& msg) = 0;
    virtual WXAccountInfo GetAccountInfoSync() = 0;
    // The only operation with a body: a handler need not override it, and then the answer is not
    // called.
    virtual void Login(int inOrOut, LoggedIn answer) {}
};

/// A second, much smaller road, for one mini-game platform. Without a handler it does nothing.
class WXSdkManager {
public:
    void Init(WXSdkHandler* handler) { adsHandler = handler; }
    /// Any operation of the handler: `wx.Do(&WXSdkHandler::ShowToast, "hello")`.
    template <class Result, class... Parameters, class... Arguments>
    Result Do(Result (WXSdkHandler::*operation)(Parameters...), Arguments&&... arguments) const
    {
        // Result() is valid for void too, so one expression serves all operations: a bool becomes
        // false, a string empty. Parameters and Arguments are deduced apart, which lets a literal
        // be converted to std::string at the call.
        return adsHandler ? (adsHandler.Get()->*operation)(std::forward<Arguments>(arguments)...) : Result();
    }
    bool AdsIsReady() const;
    void OnNewEventOnlyOnce(const std::string& eventId, const std::string& jsonProperties) const;

private:
    engine::Ref<WXSdkHandler> adsHandler;
};

}  // namespace sdk
