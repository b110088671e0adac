#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Message.h"

namespace engine {
class Button;
}

namespace core {

enum class PauseSource;

/// The framework's own messages. Those that carry a type of an upper layer stand beside it: `OpenUI` and `CloseUI` in
/// `ui::BaseUI`, `GlobalVolumeChange` in `media`, `ReceiveLogin` and other answers of the account server in `net`.
struct GlobalEventType {
    // --- the application
    static constexpr Message<> ApplicationWillResignActive{"GF_ApplicationWillResignActive"};
    static constexpr Message<bool> GamePause{"GamePause"};  ///< it lost the focus
    static constexpr Message<bool, PauseSource> NewGamePause{"GF_NewGamePause"};
    static constexpr Message<bool> GameFocus{"GF_GameFocus"};
    static constexpr Message<> AndroidBackKey{"AndroidBackKey"};
    static constexpr Message<int> AppChangeTestMode{"AppChangeTestMode"};   ///< 1: testers want their console
    static constexpr Message<int, int> GameEnterNewDay{"GameEnterNewDay"};  ///< the new day; the one before

    // --- leaving the game, in this order
    static constexpr Message<> ReadyExitGame{"ReadyExitGame"};
    static constexpr Message<> MineGameExitLogic{"MineGameExitLogic"};
    static constexpr Message<> ExitGame{"ExitGame"};

    // --- what the player sees and hears
    static constexpr Message<engine::Button*> GF_UIButtonClick{"GF_UIButtonClick"};
    static constexpr Message<int> AudioPlayStart{"AudioPlayStart"};  ///< the sound's own number
    static constexpr Message<int> AudioPlayEnd{"AudioPlayEnd"};      ///< the sound's own number

    // --- advertisements
    /// "0" hidden, "1" not yet, "2" ready.
    static constexpr Message<std::string> VideoButtonStatus{"VideoButtonStatus"};
    static constexpr Message<> ShowAdsVideo{"GF_ShowAdsVideo"};
    static constexpr Message<bool> AdsPlayCallBack{"GF_AdsPlayCallBack"};  ///< seen to the end
    static constexpr Message<> ShowInterst{"GF_ShowInterst"};

    // --- the account server
    /// What went wrong; the address.
    static constexpr Message<std::string, std::string> HttpWebRequestError{"GF_HttpWebRequestError"};
    static constexpr Message<int, std::string> HttpServerErrorCode{"GF_HttpServerErrorCode"};  ///< the code; its text
    static constexpr Message<std::int64_t> ReceiveServerTime{"GF_ReceiveServerTime"};
    static constexpr Message<int> ReceiveLoginOut{"GF_ReceiveLoginOut"};  ///< the account's state, -1 if it failed
    static constexpr Message<> ReceiveDataUploaded{"GF_ReceiveDataUploaded"};
    static constexpr Message<std::string> ServerBindOver{"GF_ServerBindOver"};  ///< the whole answer
    static constexpr Message<> LoginSynDataOver{"GF_LoginSynDataOver"};
    static constexpr Message<> EndLogin{"GF_EndLogin"};  ///< a login is under way, but now the game is saved

    // --- names that other games and platforms know; nothing here sends them
    static constexpr std::string_view PreLoadStart = "PreLoadStart";
    static constexpr std::string_view SceneLoadOver = "SceneLoadOver";
    static constexpr std::string_view EnterGame = "EnterGame";
    static constexpr std::string_view BackGameCollection = "BackGameCollection";
    static constexpr std::string_view CutoverLoginSuccess = "GF_CutoverLoginSuccess";
    static constexpr std::string_view GF_CloseBefore = "GF_CloseBefore";
    static constexpr std::string_view ReceiveGameDataVer = "GF_ReceiveGameDataVer";
    static constexpr std::string_view LoginForcedbind = "GF_LoginForcedbind";
};

}  // namespace core
