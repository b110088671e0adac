/*
 * Defines what the account server's answers are read into, and the messages that carry some of it
 * to the rest of the game. An answer has two views: IResponseData takes msg and code, and
 * Response<Data> takes the part that differs by protocol. Numbers and flags start at 0 or false,
 * so a record that was never filled still has defined values.
 */
#pragma once

#include "core/messages/Message.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

namespace net {

using Versions = engine::OrderedMap<std::string, int>;  ///< of records, by their keys

/// What every answer of the account server begins with.
struct IResponseData {
    std::string msg;
    int code = 0;  ///< 0: it went well
    static void Describe(engine::TypeBuilder<IResponseData>& type)
    {
        type.Field<&IResponseData::msg>("msg").Field<&IResponseData::code>("code");
    }
};

// The part "data" of the answers, by protocol.

struct ResponseServerTime {
    std::int64_t nowTime = 0;
    static void Describe(engine::TypeBuilder<ResponseServerTime>& type);
};

struct ResponseLoginInfo {
    std::int64_t uid = 0;
    std::string shortId;
    bool isNewPlayer = false, isDataUploaded = false, isNewDevice = false;
    std::string userId, attachment, token, userExt, openId;
    int lobby = 0;
    std::vector<int> haroute;
    std::string lobbyHost, param;
    static void Describe(engine::TypeBuilder<ResponseLoginInfo>& type);
};
// Listeners get the whole login record, not single fields.
inline constexpr core::Message<ResponseLoginInfo> ReceiveLogin{"GF_ReceiveLogin"};

struct ResponseBindInfo {
    std::int64_t uid = 0;
    std::string userId, token;
    static void Describe(engine::TypeBuilder<ResponseBindInfo>& type);
};

// The map is wrapped in a struct because the server puts it under a key "version" within the data
// part.
struct ResponseDataVersion {
    Versions version;
    static void Describe(engine::TypeBuilder<ResponseDataVersion>& type);
};

// The two maps are filled separately, so a key found in one needn't be in the other; look it up in
// each.
struct ResponsePlayerData {
    engine::OrderedMap<std::string, std::string> data;
    Versions version;
    static void Describe(engine::TypeBuilder<ResponsePlayerData>& type);
};

// Unlike ResponsePlayerData this has no versions, but it names the player whose records these are.
struct ResponseOtherPlayerData {
    std::int64_t uid = 0;
    engine::OrderedMap<std::string, std::string> data;
    static void Describe(engine::TypeBuilder<ResponseOtherPlayerData>& type);
};
/// The other player's number; the records by their keys.
inline constexpr core::Message<std::int64_t, engine::OrderedMap<std::string, std::string>> ReceiveGetOtherGameData{
    "GF_ReceiveGetOtherGameData"};

struct ResponseLoginOut {
    std::int64_t timeUnReg = 0, uid = 0;
    int state = 0;
    std::string userId;
    static void Describe(engine::TypeBuilder<ResponseLoginOut>& type);
};

struct UserAttachmentInfo {
    std::string attachment, userId;
    static void Describe(engine::TypeBuilder<UserAttachmentInfo>& type);
};

struct ResponseGetAttachement {
    std::vector<UserAttachmentInfo> list;
    static void Describe(engine::TypeBuilder<ResponseGetAttachement>& type);
};
// Carries the bare list, without the ResponseGetAttachement around it.
inline constexpr core::Message<std::vector<UserAttachmentInfo>> ReceiveUserAttachment{"GF_ReceiveUserAttachment"};

/// A whole answer.
template <class Data>
struct Response {
    // Empty until a data part has been read, which keeps a missing one apart from one full of
    // defaults. Check it before use.
    std::optional<Data> data;
    // The word template is needed because the builder's type depends on Data; without it the <
    // would be parsed as less-than.
    static void Describe(engine::TypeBuilder<Response>& type) { type.template Field<&Response::data>("data"); }
};

}  // namespace net
