#pragma once

#include <optional>

#include "core/account/LoginUserData.h"
#include "engine/base/Payload.h"
#include "sdk/purchases/PurchaseRecords.h"

namespace sdk {

/// Reads what the platform says, and keeps the account that it has told.
class Util {
public:
    // Answers. A key that is missing reads as the empty text, and what is no number as 0.
    static engine::Payload DataParse(const std::string& data);
    /// The objects of a list; none if it is no list.
    static std::optional<std::vector<engine::Payload>> DataParses(const std::string& data);
    /// The same for answers about accounts: the log names their keys only.
    static engine::Payload DataParseQuietly(const std::string& data);
    static std::string TextOf(const engine::Payload& payload, std::string_view key);
    static int IntOf(const engine::Payload& payload, std::string_view key) { return IntOf(TextOf(payload, key)); }
    static int IntOf(std::string_view text, int otherwise = 0);
    static std::int64_t LongOf(const engine::Payload& payload, std::string_view key);

    // The account, enciphered. On a phone nobody else can read the file; here only its owner may.
    static std::optional<core::LoginUserData> ReadLoginUserInfo();
    static void SaveLoginUserInfo(const core::LoginUserData& user);
    static void DeleteLoginInfo();

    // What the player owns for good, enciphered too.
    static std::vector<Commodity> ReadCommodityInfo();
    static void SaveCommodityInfo(const std::vector<Commodity>& owned);
    static void DeleteCommodityInfo();

    static void DeleteSDKCashInfo();  ///< the account too

    /// "{userId=12, userName=a=b}"; none if there is nothing in it.
    static std::optional<core::LoginUserData> ResolveUserInfo(const std::string& text);
};

}  // namespace sdk
