/*
 * Ties the members of the answer records to the keys under which the account server sends them.
 * Each Describe covers just the "data" part of one answer; the Response template in the header
 * wraps it, while msg and code belong to IResponseData. Members and keys are listed by hand, so a
 * member added to a struct stays at its default until it gets a Field here.
 */
#include "net/account/Responses.h"

namespace net {

void ResponseServerTime::Describe(engine::TypeBuilder<ResponseServerTime>& type)
{
    type.Field<&ResponseServerTime::nowTime>("nowTime");
}

// The strings must match the server's spelling letter for letter. The compiler checks the member
// pointers but not the text beside them, so a slip in a key still builds.
void ResponseLoginInfo::Describe(engine::TypeBuilder<ResponseLoginInfo>& type)
{
    type.Field<&ResponseLoginInfo::uid>("uid").Field<&ResponseLoginInfo::shortId>("shortId");
    type.Field<&ResponseLoginInfo::isNewPlayer>("isNewPlayer")
        .Field<&ResponseLoginInfo::isDataUploaded>("isDataUploaded");
    type.Field<&ResponseLoginInfo::isNewDevice>("isNewDevice").Field<&ResponseLoginInfo::userId>("userId");
    type.Field<&ResponseLoginInfo::attachment>("attachment").Field<&ResponseLoginInfo::token>("token");
    type.Field<&ResponseLoginInfo::userExt>("userExt").Field<&ResponseLoginInfo::openId>("openId");
    type.Field<&ResponseLoginInfo::lobby>("lobby").Field<&ResponseLoginInfo::haroute>("haroute");
    type.Field<&ResponseLoginInfo::lobbyHost>("lobbyHost").Field<&ResponseLoginInfo::param>("param");
}

void ResponseBindInfo::Describe(engine::TypeBuilder<ResponseBindInfo>& type)
{
    type.Field<&ResponseBindInfo::uid>("uid")
        .Field<&ResponseBindInfo::userId>("userId")
        .Field<&ResponseBindInfo::token>("token");
}

void ResponseDataVersion::Describe(engine::TypeBuilder<ResponseDataVersion>& type)
{
    type.Field<&ResponseDataVersion::version>("version");
}

// Both maps go by record key: a text under data["a"] has its number under version["a"].
void ResponsePlayerData::Describe(engine::TypeBuilder<ResponsePlayerData>& type)
{
    type.Field<&ResponsePlayerData::data>("data").Field<&ResponsePlayerData::version>("version");
}

void ResponseOtherPlayerData::Describe(engine::TypeBuilder<ResponseOtherPlayerData>& type)
{
    type.Field<&ResponseOtherPlayerData::uid>("uid").Field<&ResponseOtherPlayerData::data>("data");
}

void ResponseLoginOut::Describe(engine::TypeBuilder<ResponseLoginOut>& type)
{
    type.Field<&ResponseLoginOut::timeUnReg>("timeUnReg").Field<&ResponseLoginOut::uid>("uid");
    type.Field<&ResponseLoginOut::state>("state").Field<&ResponseLoginOut::userId>("userId");
}

void UserAttachmentInfo::Describe(engine::TypeBuilder<UserAttachmentInfo>& type)
{
    type.Field<&UserAttachmentInfo::attachment>("attachment").Field<&UserAttachmentInfo::userId>("userId");
}

// The array isn't the data part itself but sits in it under "list", so an answer nests as data,
// list, then attachment and userId.
void ResponseGetAttachement::Describe(engine::TypeBuilder<ResponseGetAttachement>& type)
{
    type.Field<&ResponseGetAttachement::list>("list");
}

}  // namespace net
