#pragma once

namespace core {

/// Codes of the account server that mean that the player's token is of no use any more.
struct HttpErrorCode {
    static constexpr int TOKEN_NO = 1004, TOKEN_INVALID = 1006, TOKEN_Replaced = 1019;
    static constexpr bool IsOfToken(int code)
    {
        return code == TOKEN_NO || code == TOKEN_INVALID || code == TOKEN_Replaced;
    }
};

}  // namespace core
