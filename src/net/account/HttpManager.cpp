/*
 * Owns the transmitters and looks after the token that goes to the account server. Init makes the
 * LoginTransmitter, and Send passes on to it what IsValid accepts. Update drives all transmitters,
 * and Dispose clears them, after which Init can be called again.
 */
#include "net/account/HttpManager.h"

#include "core/log/CLog.h"
#include "core/utils/Helper.h"
#include "net/account/HttpNetAcion.h"
#include "net/cloud/GameDataVersionMgr.h"
#include "net/requests/WebRequestManager.h"

namespace net {
namespace {

using core::CLog;

constexpr const char* kToken = "token";

engine::Ref<HttpManager> instance;

}  // namespace

HttpManager& HttpManager::Instance()
{
    if (!instance) instance = core::Helper::PersistentHelper<HttpManager>("HttpManager");
    return *instance;
}

HttpManager* HttpManager::Find() { return instance.Get(); }

void HttpManager::Init(const std::string& server, IProtocolVerify* verify)
{
    if (login) return;
    baseUrl = server;
    protocolVerify = verify;
    login = &CreateTransmotter<net::LoginTransmitter>(baseUrl);
    login->InitProtocol();
}

void HttpManager::Dispose()
{
    // This also removes the actions that others have set; they have to be set again after the next
    // Init.
    HttpNetAcion::ClearHandlers();
    // login only points at an object that transmitters owns, so it is cleared before that object
    // goes.
    login = nullptr;
    transmitters.clear();
    DropToken();
}

net::LoginTransmitter& HttpManager::LoginTransmitter() const
{
    if (login) return *login;
    throw engine::FrameworkException("请先初始化HttpManager");
}

BaseHttpNetTransmitter* HttpManager::GetTransmotter(int id) const
{
    const auto* found = transmitters.Find(id);
    return found ? found->get() : nullptr;
}

void HttpManager::Send(HttpProtocolType protocol, const IRequesData* data)
{
    if (!IsValid(protocol, data))
        return CLog::Warning(fmt::format("NetHtpp:请求数据不合法协议号[{}]的规则", static_cast<int>(protocol)));
    if (protocol == HttpProtocolType::Login) {
        // Has to come before Send, which remembers the generation: raised afterwards, it would
        // void the login's own answer too. Uploads still waiting for the previous player are
        // discarded with it.
        LoginTransmitter().ForgetRequests();
        DropToken();
    }
    LoginTransmitter().Send(protocol, data);
}

bool HttpManager::IsValid(HttpProtocolType protocol, const IRequesData* data) const
{
    if (protocolVerify && protocolVerify->VerifyProtocolByRequestData(protocol, data)) return true;
    // A null pointer stays null in dynamic_cast, so these three are refused without data, while
    // the others pass with or without it.
    switch (protocol) {
        case HttpProtocolType::UpLoadPlayerData:
            return dynamic_cast<const RequestSendGameData*>(data);
        case HttpProtocolType::CutoverLogin:
            return dynamic_cast<const CutoverLoginData*>(data);
        case HttpProtocolType::Version:
            return dynamic_cast<const RequestList*>(data);
        default:
            return true;
    }
}

void HttpManager::UploadUserExtNet(const std::string& userExt)
{
    if (!login) return CLog::NetLog("请先初始化HttpManager");
    if (userExt.empty()) return CLog::NetLog("字段不能为空");
    login->UploadUserExtNet(userExt);
}

void HttpManager::SetTokenHeader(const std::string& token)
{
    WebRequestManager::Instance().SetRequestHeader(kToken, token, baseUrl);
}

void HttpManager::DropToken() { WebRequestManager::Instance().RemoveRequestHeader(kToken); }

void HttpManager::OnTokenRefused()
{
    DropToken();
    GameDataVersionMgr::Instance().CloseSynData();
}

void HttpManager::SendLastUpload()
{
    constexpr double kLongestWait = 2;
    if (!login || !login->IsUploading()) return;
    // Hurry ends the countdown, so that the Update below sends waiting records at once. RunAlone
    // then goes on until the upload has ended, login is gone or the longest wait is over.
    login->Hurry();
    login->Update();
    WebRequestManager::Instance().RunAlone([this] { return !login || !login->IsUploading(); }, kLongestWait);
}

void HttpManager::Update()
{
    // Before the loop, so that the countdown is already 0 when the transmitter's Update looks at
    // it.
    if (isInBackground && login) login->Hurry();
    for (const auto& [id, transmitter] : transmitters) transmitter->Update();
}

}  // namespace net
