#pragma once

#include <span>
#include <string>

#include "engine/base/Type.h"

namespace net {

/// What the account server can be asked. The numbers are the server's too.
enum class HttpProtocolType {
    Heart = 1,
    ServerTime,
    Login,
    UpLoadPlayerData,
    GetAllPlayerData,
    GetPlayerData,
    DeletePlayerData,
    GetOtherPlayerData,
    UploadCommonData,
    GetCommonData,
    DeleteCommonData,
    Version,
    UserIsExists,
    CutoverLogin,
    LoginOut,
    UploadUserExt,
    LoginForcedBind,
    DataUploaded,
    GetUserAttachment,
};
std::span<const engine::EnumEntry> EnumNames(HttpProtocolType);

struct Protocol {
    HttpProtocolType id;
    const char* path;  ///< below the server's address
    /// Takes the server's answer. False if that lacks what it should have.
    bool (*handler)(const std::string& body) = nullptr;
    bool wantsRefusals = false;  ///< the handler is called for an answer that says no, too
};
/// All but `Heart`, which has no address.
std::span<const Protocol> Protocols();

}  // namespace net
