/*
 * Holds the fixed tables that tie the requests of the account server to their names, numbers,
 * paths and answer handlers. EnumNames pairs each enum value with its text, and Protocols gives
 * the path a request goes to and the HttpNetAcion function that takes the answer. Both return
 * views of static arrays, which stay valid after the call, so callers may keep them and no order
 * of calls matters. A new HttpProtocolType needs a row in both tables, or in the first alone if it
 * has no address.
 */
#include "net/account/Protocols.h"

#include "net/account/HttpNetAcion.h"

namespace net {

using Type = HttpProtocolType;

// The parameter is unnamed because its value doesn't matter: its type alone picks this overload.
std::span<const engine::EnumEntry> EnumNames(Type)
{
    // The numbers repeat those of the enum, which counts up from Heart = 1, so GetUserAttachment
    // has to be 19. A value put in the middle there shifts all that follow, and these must then be
    // changed by hand.
    static constexpr engine::EnumEntry names[] = {{"Heart", 1},
                                                  {"ServerTime", 2},
                                                  {"Login", 3},
                                                  {"UpLoadPlayerData", 4},
                                                  {"GetAllPlayerData", 5},
                                                  {"GetPlayerData", 6},
                                                  {"DeletePlayerData", 7},
                                                  {"GetOtherPlayerData", 8},
                                                  {"UploadCommonData", 9},
                                                  {"GetCommonData", 10},
                                                  {"DeleteCommonData", 11},
                                                  {"Version", 12},
                                                  {"UserIsExists", 13},
                                                  {"CutoverLogin", 14},
                                                  {"LoginOut", 15},
                                                  {"UploadUserExt", 16},
                                                  {"LoginForcedBind", 17},
                                                  {"DataUploaded", 18},
                                                  {"GetUserAttachment", 19}};
    return names;
}

std::span<const Protocol> Protocols()
{
    using Do = HttpNetAcion;
    // Look rows up by id, not by position: Login is 3 but stands at index 1. Rows without a
    // handler hold a null pointer, so test it before calling.
    static constexpr Protocol protocols[] = {
        {Type::ServerTime, "/sys/nowTime", &Do::ServerTimeNetAction},
        {Type::Login, "/auth/login", &Do::LoginNetAction},
        {Type::UpLoadPlayerData, "/data/private/update", &Do::UpLoadPlayerDataNetAction},
        {Type::GetAllPlayerData, "/data/private/getall"},
        {Type::GetPlayerData, "/data/private/get", &Do::GetPlayerDataNetAction},
        {Type::DeletePlayerData, "/data/private/delete"},
        {Type::GetOtherPlayerData, "/data/visit/get", &Do::GetOtherPlayerDataNetAction},
        {Type::UploadCommonData, "/data/public/update"},
        {Type::GetCommonData, "/data/public/get"},
        {Type::DeleteCommonData, "/data/public/delete"},
        {Type::Version, "/data/private/version", &Do::ReceiveGameDataVersion},
        {Type::UserIsExists, "/data/private/exists"},
        {Type::CutoverLogin, "/data/bind", &Do::ReceiveCutoverLoginData},
        {Type::LoginOut, "/data/unreg", &Do::LoginOutNetAction, true},
        {Type::UploadUserExt, "/data/user/ext"},
        {Type::LoginForcedBind, "/auth/unsafe/bind", &Do::ReceiveForcedBind, true},
        {Type::DataUploaded, "/data/user/uploaded", &Do::DataUploadedNetAction},
        {Type::GetUserAttachment, "/data/attachment/get", &Do::ReceiveUserAttachment},
    };
    return protocols;
}

}  // namespace net
