#pragma once

#include <string>

#include "core/settings/Languages.h"

namespace core {
struct TableType;
}

namespace ui {

/// The framework's own texts, in the present language. They are there before any bundle is loaded.
class GameFrameWorkLang {
public:
    /// Texts that are part of the program, in five languages; the others read English.
    enum class GameFrameWorkLangKey {
        VideoNoReady,
        AntiAddictionTips,
        BuyFailed,
        UnFinishOrderTips,
        True,
        Fasle,
        IapRestoreSuc,
        IapBuySuc,
        TimeOutTipes,
        Evaluate_Title,
        Evaluate_unLike,
        Evaluate_wait,
        Evaluate_GoEvaluate,
        Login_Reconnect,
        Iap_ContinueBuy,
        Login_GoLogin,
        Login_LoginTimeOut,
        Iap_UserTourist,
        Count
    };
    static std::string Get(GameFrameWorkLangKey key);

    /// Texts of the built-in table "Config/GFLanguageConfig". A key that has none stands for itself.
    static std::string Get(const std::string& key);  ///< "\n" in the table is a new line
    static std::string Get(const std::string& key, core::ELangType language);
    /// That table, for who checks the content.
    static core::TableType Table();
};

/// Keys of the built-in table.
struct GFLangKey {
    static constexpr const char* Iap_AlreadyBuy = "Iap.AlreadyBuy";
    static constexpr const char* Sdk_UserProtocol = "Sdk_UserProtocol";
    static constexpr const char* Sdk_Policy = "Sdk_Policy";
    static constexpr const char* Sdk_And = "Sdk_And";
};

}  // namespace ui
