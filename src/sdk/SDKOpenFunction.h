#pragma once

#include <span>

namespace engine {
class Button;
}

namespace sdk {

/// What the platform may offer or not. Some are things that a button can do.
enum class SDKOpenFunction {
    InstallVersion,
    FirstStartVer,
    IsWifi,
    isRootSystem,
    ShowMoreGameStatic,
    AdsVideo,
    DesignMode,  ///< closed while the store reviews the game
    ShowShare,
    ShowLogin,
    ShowFeedback,
    GDPRUser,
    ShowPolicy,
    ShowUserProtocol,
    ShowRealName,
    ShowContactInfo,
    VideoIsReady,
    ShowEvaluate,
    ShowGameBanHao,
    isSupportIap,
    isNeedResotre,
    ShowOppoGameCenter,
    DrawVideo,
    PrivacyRecall,
};

/// For the game: whether a function is open, and buttons that do it.
///
///     SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowPolicy, *policy);
struct SDKExtension {
    /// Asked once and remembered, unless it shall be refreshed.
    static bool IsOpen(SDKOpenFunction function, bool refresh = false);
    /// Shows the buttons while the function is open, and lets them do it.
    static void BindFunctionBtn(SDKOpenFunction function, std::span<engine::Button* const> buttons);
    static void BindFunctionBtn(SDKOpenFunction function, engine::Button& button);
};

}  // namespace sdk
