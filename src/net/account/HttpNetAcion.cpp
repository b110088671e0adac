/*
 * Turns the bodies of the server's answers into messages, token changes and calls to
 * GameDataVersionMgr. Most handlers use With, which reads the body as a response with the wanted
 * data and passes that data to a lambda. A false result goes back to
 * BaseHttpNetTransmitter::OnAnswer, which treats it as a failure. Otherwise CallResponseActions
 * gives the same body to the actions registered for the protocol, in one map shared by all
 * transmitters.
 */
#include "net/account/HttpNetAcion.h"

#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/saves/DataManagerPool.h"
#include "net/account/HttpManager.h"
#include "net/account/Responses.h"
#include "net/cloud/GameDataVersionMgr.h"

namespace net {
namespace {

using core::GlobalEventType;

/// False if there is no such data in the answer.
template <class Data, class Take>
bool With(const std::string& body, Take take)
{
    const auto answer = engine::ReadRecord<Response<Data>>(body);
    if (!answer || !answer->data) return false;
    // A lambda that returns bool judges for itself whether the data can be used. For one that
    // returns nothing, the comma gives true once it has run.
    if constexpr (std::is_same_v<decltype(take(*answer->data)), bool>)
        return take(*answer->data);
    else
        return take(*answer->data), true;
}

std::map<HttpProtocolType, engine::CallbackList<void(const std::string&)>>& ResponseActions()
{
    // Made at first use, so that actions can be registered even while other static objects are
    // being constructed.
    static std::map<HttpProtocolType, engine::CallbackList<void(const std::string&)>> actions;
    return actions;
}

}  // namespace

void HttpNetAcion::SetResponseActcion(HttpProtocolType protocol, Action action)
{
    ResponseActions()[protocol].Add(std::move(action));
}

void HttpNetAcion::RemoveResponseActcion(HttpProtocolType protocol, const Action& action)
{
    // Repeats until nothing more is found, so an action that was added twice goes altogether.
    while (ResponseActions()[protocol].Remove(action)) {
    }
}

void HttpNetAcion::CallResponseActions(HttpProtocolType protocol, const std::string& body)
{
    const auto actions = ResponseActions().find(protocol);
    if (actions != ResponseActions().end()) actions->second(body);
}

void HttpNetAcion::ClearHandlers() { ResponseActions().clear(); }

// --- the program's own -----------------------------------------------------------------------------------------

bool HttpNetAcion::ServerTimeNetAction(const std::string& body)
{
    return With<ResponseServerTime>(body, [](const ResponseServerTime& time) {
        GlobalEventType::ReceiveServerTime.Send(time.nowTime);
        for (const auto& [type, manager] : core::DataManagerPool::Instance().GetRecords())
            manager->OnSynServerTime(time.nowTime);
    });
}

bool HttpNetAcion::LoginNetAction(const std::string& body)
{
    return With<ResponseLoginInfo>(body, [](const ResponseLoginInfo& login) {
        if (login.uid <= 0 || login.token.empty()) return false;  // JSON, but of somebody who knows no players
        // Set before the message, so that a request sent by a listener can already carry the new
        // token.
        HttpManager::Instance().SetTokenHeader(login.token);
        ReceiveLogin.Send(login);
        return true;
    });
}

bool HttpNetAcion::UpLoadPlayerDataNetAction(const std::string& body)
{
    return With<ResponseDataVersion>(body, [](const ResponseDataVersion& stored) {
        // If the manager returns false, the upload is reported as failed although the server has
        // answered.
        return GameDataVersionMgr::Instance().OnUploadAcknowledged(stored.version);
    });
}

bool HttpNetAcion::GetPlayerDataNetAction(const std::string& body)
{
    return With<ResponsePlayerData>(body, [](const ResponsePlayerData& records) {
        std::vector<PlayerDataItem> items;
        for (const auto& [key, text] : records.data) {
            // A record without a version is passed on with -1 and not left out: with texts for "a"
            // and "b" but only version 5 for "a", the items get 5 and -1.
            const int* version = records.version.Find(key);
            if (!version) core::CLog::Log("GameData:[" + key + "]数据的服务器版本未找到");
            items.push_back({key, text, version ? *version : -1});
        }
        return GameDataVersionMgr::Instance().OnPlayerDataReceived(items);
    });
}

bool HttpNetAcion::GetOtherPlayerDataNetAction(const std::string& body)
{
    return With<ResponseOtherPlayerData>(
        body, [](const ResponseOtherPlayerData& other) { ReceiveGetOtherGameData.Send(other.uid, other.data); });
}

bool HttpNetAcion::ReceiveGameDataVersion(const std::string& body)
{
    // The same type of data as after an upload, but OnServerVersions gets it, so that it isn't
    // taken for the receipt of one.
    return With<ResponseDataVersion>(body, [](const ResponseDataVersion& stored) {
        return GameDataVersionMgr::Instance().OnServerVersions(stored.version);
    });
}

bool HttpNetAcion::ReceiveCutoverLoginData(const std::string& body)
{
    return With<ResponseBindInfo>(body, [&](const ResponseBindInfo& bound) {
        // The new token is in place before listeners hear of the binding. They are given the whole
        // body, not the data read here.
        HttpManager::Instance().SetTokenHeader(bound.token);
        GlobalEventType::ServerBindOver.Send(body);
    });
}

bool HttpNetAcion::LoginOutNetAction(const std::string& body)
{
    const auto answer = engine::ReadRecord<IResponseData>(body);
    const auto tell = [](int state) { GlobalEventType::ReceiveLoginOut.Send(state); };
    // A refusal, say code 3, is told as state -1 and counts as handled. OnAnswer lets it come this
    // far only if the protocol has wantsRefusals.
    if (!answer || answer->code != 0) return tell(-1), true;
    return With<ResponseLoginOut>(body, [&](const ResponseLoginOut& out) { tell(out.state); });
}

bool HttpNetAcion::ReceiveForcedBind(const std::string& body)
{
    // The body goes out unread and the token header stays as it is, so a listener has to take from
    // the body what it needs.
    GlobalEventType::ServerBindOver.Send(body);
    return true;
}

bool HttpNetAcion::DataUploadedNetAction(const std::string&)
{
    GlobalEventType::ReceiveDataUploaded.Send();
    return true;
}

bool HttpNetAcion::ReceiveUserAttachment(const std::string& body)
{
    // The message needs its net:: here, since inside the class the bare name means this method.
    return With<ResponseGetAttachement>(
        body, [](const ResponseGetAttachement& attachments) { net::ReceiveUserAttachment.Send(attachments.list); });
}

}  // namespace net
