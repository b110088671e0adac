/*
 * Speaks the account server's protocols and gathers the player's records into batches.
 * QueuePlayerDataUpload collects records and arms a countdown, and Update sends them once it has
 * run out and no earlier upload is under way. uploadId is the number of the upload under way, or
 * 0. The remaining requests are filled in and sent at once. InitProtocol has to come first, or
 * Send finds no protocol.
 */
#include "net/account/LoginTransmitter.h"

#include "net/cloud/GameDataVersionMgr.h"
#include "net/requests/WebRequestManager.h"

namespace net {

void LoginTransmitter::InitProtocol()
{
    for (const Protocol& protocol : Protocols()) AddHttpProtocol(protocol);
}

// --- uploads ---------------------------------------------------------------------------------------------------

void LoginTransmitter::QueuePlayerDataUpload(const std::string& dataKey, const std::string& json)
{
    // A newer text for the same key replaces the one that waits.
    pendingUploads.Datas[dataKey] = json;
    // Only the first record starts the countdown; later ones join the batch without putting it
    // off.
    if (!std::exchange(uploadArmed, true)) uploadCountdown = kFramesToGather;
}

void LoginTransmitter::Update()
{
    if (!uploadArmed) return;
    // With a countdown of 2, two calls count and the third sends. If an upload is still out by
    // then, uploadArmed stays set and each later call looks again.
    if (uploadCountdown > 0)
        --uploadCountdown;
    else if (!uploadId)
        SendPlayerDataBatch();
}

void LoginTransmitter::SendPlayerDataBatch()
{
    uploadArmed = false;
    GameDataVersionMgr::Instance().OnUploadSent();
    // Emptied here, so that records queued later form a new batch. The batch may live on the
    // stack, since Send turns it into JSON before it returns.
    const auto batch = std::exchange(pendingUploads, {});
    uploadId = Send(HttpProtocolType::UpLoadPlayerData, &batch);
}

void LoginTransmitter::Hurry()
{
    uploadCountdown = 0;
    // Only if newer records wait is the upload under way taken back, as its number would hold up
    // the next Update. Otherwise it is left to finish.
    if (uploadArmed) WebRequestManager::Instance().RemoveWebRequest(std::exchange(uploadId, 0));
}

void LoginTransmitter::OnEnded(HttpProtocolType protocol)
{
    if (protocol == HttpProtocolType::UpLoadPlayerData) uploadId = 0;
}

void LoginTransmitter::ForgetRequests()
{
    BaseHttpNetTransmitter::ForgetRequests();
    // Records that wait now belong to the time before the next login and must not go out under it.
    pendingUploads = {};
    uploadArmed = false;
    // The base drops the answer of a forgotten upload, so OnEnded won't clear this number; left as
    // it is, it would block later batches for good.
    uploadId = 0;
}

// --- questions -------------------------------------------------------------------------------------------------

void LoginTransmitter::SendList(HttpProtocolType protocol, const std::vector<std::string>& keys)
{
    RequestList list;
    list.keys = keys;
    Send(protocol, &list);
}

void LoginTransmitter::GetOtherPlayerData(std::int64_t uid, const std::vector<std::string>& keys)
{
    RequestOtherList list;
    list.uid = uid;
    list.keys = keys;
    Send(HttpProtocolType::GetOtherPlayerData, &list);
}

void LoginTransmitter::RequestAllDataVersions() { RequestDataVersions(GameDataVersionMgr::AccountKeys()); }

void LoginTransmitter::RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId,
                                               std::int64_t guestUid)
{
    // keepGuestUserId and attachment keep their defaults here; the longer overload sets them and
    // sends the same record as LoginForcedBind.
    CutoverLoginData data;
    data.userId = userId;
    data.guestUserId = guestUserId;
    data.guestUid = guestUid;
    Send(HttpProtocolType::CutoverLogin, &data);
}

void LoginTransmitter::RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId,
                                               std::int64_t guestUid, bool keepGuestUserId,
                                               const std::string& attachment)
{
    CutoverLoginData data;
    data.userId = userId;
    data.guestUserId = guestUserId;
    data.guestUid = guestUid;
    data.keepGuestUserId = keepGuestUserId;
    data.attachment = attachment;
    Send(HttpProtocolType::LoginForcedBind, &data);
}

void LoginTransmitter::RequestLoginOut(int mode, const std::string& userId)
{
    LoginOutData data;
    data.mode = mode;
    data.userId = userId;
    Send(HttpProtocolType::LoginOut, &data);
}

void LoginTransmitter::UploadUserExtNet(const std::string& userExt)
{
    UploadUserExtData data;
    data.userExt = userExt;
    Send(HttpProtocolType::UploadUserExt, &data);
}

}  // namespace net
