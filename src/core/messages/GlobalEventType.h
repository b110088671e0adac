#pragma once

#include <string_view>

namespace core {

/// The names of the framework's own messages, with what they carry where the framework itself sends them.
struct GlobalEventType {
    static constexpr std::string_view VideoButtonStatus = "VideoButtonStatus";
    static constexpr std::string_view ApplicationWillResignActive = "GF_ApplicationWillResignActive";
    static constexpr std::string_view ShowAdsVideo = "GF_ShowAdsVideo";
    static constexpr std::string_view AdsPlayCallBack = "GF_AdsPlayCallBack";
    static constexpr std::string_view ShowInterst = "GF_ShowInterst";
    static constexpr std::string_view GlobalVolumeChange = "GlobalVolumeChange";
    static constexpr std::string_view GamePause = "GamePause";           ///< bool: the application lost focus
    static constexpr std::string_view NewGamePause = "GF_NewGamePause";  ///< bool: paused; the pause's source
    static constexpr std::string_view GameFocus = "GF_GameFocus";        ///< bool: the application has focus
    static constexpr std::string_view PreLoadStart = "PreLoadStart";
    static constexpr std::string_view AudioPlayStart = "AudioPlayStart";
    static constexpr std::string_view AudioPlayEnd = "AudioPlayEnd";
    static constexpr std::string_view SceneLoadOver = "SceneLoadOver";
    static constexpr std::string_view EnterGame = "EnterGame";
    static constexpr std::string_view ReadyExitGame = "ReadyExitGame";
    static constexpr std::string_view MineGameExitLogic = "MineGameExitLogic";
    static constexpr std::string_view ExitGame = "ExitGame";
    static constexpr std::string_view BackGameCollection = "BackGameCollection";
    static constexpr std::string_view AndroidBackKey = "AndroidBackKey";
    static constexpr std::string_view AppChangeTestMode = "AppChangeTestMode";
    static constexpr std::string_view OpenUI = "OpenUI";
    static constexpr std::string_view CloseUI = "CloseUI";
    static constexpr std::string_view GameEnterNewDay = "GameEnterNewDay";  ///< int: the new day; int: the one before
    static constexpr std::string_view CutoverLoginSuccess = "GF_CutoverLoginSuccess";
    static constexpr std::string_view GF_UIButtonClick = "GF_UIButtonClick";
    static constexpr std::string_view GF_CloseBefore = "GF_CloseBefore";
    static constexpr std::string_view HttpWebRequestError = "GF_HttpWebRequestError";
    static constexpr std::string_view HttpServerErrorCode = "GF_HttpServerErrorCode";
    static constexpr std::string_view ReceiveServerTime = "GF_ReceiveServerTime";
    static constexpr std::string_view ReceiveLogin = "GF_ReceiveLogin";
    static constexpr std::string_view ReceiveLoginOut = "GF_ReceiveLoginOut";
    static constexpr std::string_view ReceiveGameDataVer = "GF_ReceiveGameDataVer";
    static constexpr std::string_view LoginSynDataOver = "GF_LoginSynDataOver";
    static constexpr std::string_view ReceiveDataUploaded = "GF_ReceiveDataUploaded";
    static constexpr std::string_view ReceiveGetOtherGameData = "GF_ReceiveGetOtherGameData";
    static constexpr std::string_view ReceiveUserAttachment = "GF_ReceiveUserAttachment";
    static constexpr std::string_view ServerBindOver = "GF_ServerBindOver";
    static constexpr std::string_view EndLogin = "GF_EndLogin";  ///< a login is under way, but now the game is saved
    static constexpr std::string_view LoginForcedbind = "GF_LoginForcedbind";
};

}  // namespace core
