/*
 * Lists which members of each request body go into the JSON, and under which keys. ToJson passes
 * the concrete record to engine::WriteRecord, and the chain of Field calls sets the order of the
 * output. The quoted keys are what the server sees, so a member can be renamed as long as its
 * string stays.
 */
#include "net/account/Requests.h"

namespace net {

void RequestLogin::Describe(engine::TypeBuilder<RequestLogin>& type)
{
    type.Field<&RequestLogin::userId>("userId").Field<&RequestLogin::userCategory>("userCategory");
    type.Field<&RequestLogin::userExt>("userExt").Field<&RequestLogin::phone>("phone");
    type.Field<&RequestLogin::channel>("channel").Field<&RequestLogin::env>("env");
    type.Field<&RequestLogin::packVersion>("packVersion").Field<&RequestLogin::deviceID>("deviceID");
    type.Field<&RequestLogin::packId>("packId").Field<&RequestLogin::os>("os");
}

void RequestList::Describe(engine::TypeBuilder<RequestList>& type) { type.Field<&RequestList::keys>("keys"); }

void RequestOtherList::Describe(engine::TypeBuilder<RequestOtherList>& type)
{
    type.Field<&RequestOtherList::uid>("uid").Field<&RequestOtherList::keys>("keys");
}

// The map's values are plain strings, so a record's own JSON travels as text inside this JSON, not
// as a nested object.
void RequestSendGameData::Describe(engine::TypeBuilder<RequestSendGameData>& type)
{
    type.Field<&RequestSendGameData::Datas>("Datas");
}

// guestUid and keepGuestUserId aren't optional: left unset they stand for 0 and false, while the
// Text fields can be null.
void CutoverLoginData::Describe(engine::TypeBuilder<CutoverLoginData>& type)
{
    type.Field<&CutoverLoginData::userId>("userId").Field<&CutoverLoginData::guestUserId>("guestUserId");
    type.Field<&CutoverLoginData::guestUid>("guestUid");
    type.Field<&CutoverLoginData::keepGuestUserId>("keepGuestUserId");
    type.Field<&CutoverLoginData::attachment>("attachment");
}

void LoginOutData::Describe(engine::TypeBuilder<LoginOutData>& type)
{
    type.Field<&LoginOutData::mode>("mode").Field<&LoginOutData::userId>("userId");
}

void UploadUserExtData::Describe(engine::TypeBuilder<UploadUserExtData>& type)
{
    type.Field<&UploadUserExtData::userExt>("userExt");
}

}  // namespace net
