/*
 * Runs one login at a time against an account server while the game goes on. Start stores the
 * choice of shop and calls Init, which sends the request; the answer goes through OnReceiveLogin
 * to the data exchange, and OnSynDataOver closes a login that worked. Errors, a save point or 30
 * seconds of silence lead to GiveUp instead. Both ways pass through End, and isWaiting tells
 * whether a login is still open.
 */
#include "debug/net/TesterLogin.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/AppSetting.h"
#include "engine/base/Identity.h"
#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "net/account/HttpManager.h"
#include "net/account/Responses.h"
#include "net/cloud/GameDataVersionMgr.h"
#include "sdk/AppUserManager.h"

namespace debug {

using core::GlobalEventType;
using net::GameDataVersionMgr;
using net::HttpManager;

TesterLogin& TesterLogin::Get()
{
    static TesterLogin login;
    return login;
}

void TesterLogin::Start(const std::string& address, const std::string& user, bool takesServersShop)
{
    // Kept for later calls of Init through ILoginProcedure, which bring no such choice of their
    // own.
    isDownload = takesServersShop;
    Init(address, user);
}

void TesterLogin::Init(const std::string& address, const std::string& user)
{
    if (isWaiting) GiveUp("another one begins");
    // Has to come before Dispose and Init below, while HttpManager is still set up for the player
    // until now.
    SendLastSave();
    // Leaving a game ends all listening.
    listeners.Clear();
    listeners.Add<&TesterLogin::OnReceiveLogin>(this, net::ReceiveLogin);
    listeners.Add<&TesterLogin::OnSynDataOver>(this, GlobalEventType::LoginSynDataOver);
    listeners.Add<&TesterLogin::OnRequestError>(this, GlobalEventType::HttpWebRequestError);
    listeners.Add<&TesterLogin::OnServerErrorCode>(this, GlobalEventType::HttpServerErrorCode);
    listeners.Add<&TesterLogin::OnEndLogin>(this, GlobalEventType::EndLogin);
    listeners.Add<&TesterLogin::OnEndLogin>(this, GlobalEventType::ReadyExitGame);
    sdk::AppUserManager::I().LoginProcedure = this;
    accountType = core::AccountType::None;
    isWaiting = true;

    HttpManager& server = HttpManager::Instance();
    if (server.BaseUrl() != address) server.Dispose();
    server.Init(address);
    core::PlatformPort& platform = core::Port<core::PlatformPort>::Get();
    net::RequestLogin request;
    request.userId = user;
    request.deviceID = engine::Md5(platform.GetDeviceId());  // tells devices apart, not which one it is
    request.packVersion = platform.GetVersionName();
    request.os = "Linux";
    server.Send(net::HttpProtocolType::Login, &request);
    limit.emplace(GiveUpLater());
}

/// Of who has played until now: the next login makes the token void.
void TesterLogin::SendLastSave()
{
    if (!core::Port<core::AccountPort>::Get().IsUseServer()) return;
    core::DataManagerPool::Instance().SaveData();
    HttpManager::Instance().SendLastUpload();
}

void TesterLogin::OnReceiveLogin(const net::ResponseLoginInfo& login)
{
    // An answer that arrives after GiveUp must not switch the account.
    if (!isWaiting) return;
    IsLoginInvalid = false;
    accountType = core::AccountType::Account;
    if (!GameDataVersionMgr::Instance().UserLogin(login.uid, isDownload, login.isNewPlayer, login.isDataUploaded))
        return GiveUp("this device's shop can't be saved");
    SetIsLogining(true);
}

void TesterLogin::OnSynDataOver()
{
    // Ends first, so that an EndLogin or ReadyExitGame raised by StartGame would find nothing
    // waiting and GiveUp would return at once.
    End();
    engine::Log::Info("login: done");
    if (core::DataManagerPool::Instance().IsAbandoned())
        core::GameFrameEntry::StartGame(core::AppSetting::MineGameName(), "");
}

engine::Task<> TesterLogin::GiveUpLater()
{
    constexpr double kLongest = 30;
    const double start = engine::Clock::Awake();
    co_await engine::Until([start] {
        // Silence counts from the later of start and last answer: begun at 100 with an answer at
        // 120, it gives up at 150; an answer at 80, before the start, leaves the limit at 130.
        const double answered = HttpManager::Instance().LoginTransmitter().LastAnswer();
        return engine::Clock::Awake() - std::max(start, answered) >= kLongest;
    });
    GiveUp("the server is silent");
}

void TesterLogin::GiveUp(const char* cause)
{
    // Several messages may report one failure; only the first is acted on and logged.
    if (!isWaiting) return;
    GameDataVersionMgr::Instance().CloseSynData();
    accountType = core::AccountType::None;
    End();
    engine::Log::Warning("login: {}; the game goes on without", cause);
}

void TesterLogin::End()
{
    isWaiting = false;
    // This class sets it only after the server's answer, so a login that fails earlier has nothing
    // to take back.
    if (IsLogining()) SetIsLogining(false);
    limit.reset();
}

}  // namespace debug
