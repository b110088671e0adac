#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

namespace net {

using Text = std::optional<std::string>;  ///< null where there is none

/// What goes to the account server, as JSON with the fields in this order.
class IRequesData {
public:
    virtual ~IRequesData() = default;
    virtual std::string ToJson() const = 0;
};

template <class T>
class RequestRecord : public IRequesData {
public:
    std::string ToJson() const override { return engine::WriteRecord(static_cast<const T&>(*this)); }
};

struct RequestLogin : RequestRecord<RequestLogin> {
    Text userId, userCategory, userExt, phone, channel, env, packVersion, deviceID, packId, os;
    static void Describe(engine::TypeBuilder<RequestLogin>& type);
};

struct RequestList : RequestRecord<RequestList> {
    std::vector<std::string> keys;
    static void Describe(engine::TypeBuilder<RequestList>& type);
};

struct RequestOtherList : RequestRecord<RequestOtherList> {
    std::int64_t uid = 0;
    std::vector<std::string> keys;
    static void Describe(engine::TypeBuilder<RequestOtherList>& type);
};

struct RequestSendGameData : RequestRecord<RequestSendGameData> {
    engine::OrderedMap<std::string, std::string> Datas;  ///< each record's text by its key
    static void Describe(engine::TypeBuilder<RequestSendGameData>& type);
};

/// Makes a guest's account that of a user.
struct CutoverLoginData : RequestRecord<CutoverLoginData> {
    Text userId, guestUserId;
    std::int64_t guestUid = 0;
    bool keepGuestUserId = false;
    Text attachment;
    static void Describe(engine::TypeBuilder<CutoverLoginData>& type);
};

struct LoginOutData : RequestRecord<LoginOutData> {
    int mode = 0;
    Text userId;
    static void Describe(engine::TypeBuilder<LoginOutData>& type);
};

struct UploadUserExtData : RequestRecord<UploadUserExtData> {
    Text userExt;
    static void Describe(engine::TypeBuilder<UploadUserExtData>& type);
};

}  // namespace net
