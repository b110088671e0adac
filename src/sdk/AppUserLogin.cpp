/*
 * Receives the platform's and the server's word on the player's account and passes it to
 * `LoginProcedure`, if one is set. The older login answer carries a code and a text and also goes
 * to the callback stored by LoginComStatic_Override. The newer one carries just a type, after
 * which the account is fetched as a record and turned into `core::LoginUserData`. The remaining
 * callbacks deal with the end of a login and decide what becomes of the local data.
 */
#include "core/account/HttpErrorCode.h"
#include "core/files/EncryptFileHelper.h"
#include "engine/Player.h"
#include "engine/base/Record.h"
#include "sdk/AppUserManager.h"
#include "sdk/files/Util.h"

// What `AppUserManager` does about the player's account.

namespace sdk {
namespace {

using core::CLog;
using core::ILoginProcedure;

struct SDKLoginAccount {
    std::string name, openId, unionId;
    int type = 0, subType = 0;

    /// The account's kind as `LoginUserData` has it; empty for one that is none of them.
    std::string Kind() const
    {
        static const std::map<int, std::string> kinds{{21, "2"}, {22, "1"},  {23, "7"},
                                                      {27, "8"}, {28, "11"}, {50, kGuest}};
        // Both numbers make one key: type 2 with subType 1 gives 21 and so "2", type 5 with
        // subType 0 gives 50, the guest. This holds while subType has a single digit.
        const auto kind = kinds.find(type * 10 + subType);
        return kind == kinds.end() ? "" : kind->second;
    }
    static constexpr const char* kGuest = "0";

    static void Describe(engine::TypeBuilder<SDKLoginAccount>& type)
    {
        type.Name("VorqSDK.SDKLoginAccount").Field<&SDKLoginAccount::name>("name");
        type.Field<&SDKLoginAccount::openId>("openId").Field<&SDKLoginAccount::subType>("subType");
        type.Field<&SDKLoginAccount::type>("type").Field<&SDKLoginAccount::unionId>("unionId");
    }
};

struct SDKLoginUser {
    std::string deviceId;
    static void Describe(engine::TypeBuilder<SDKLoginUser>& type)
    {
        type.Name("VorqSDK.SDKLoginUser").Field<&SDKLoginUser::deviceId>("deviceId");
    }
};

struct SDKLoginInfo {
    std::vector<SDKLoginAccount> accountInfo;
    std::string userId;
    SDKLoginUser userInfo;
    static void Describe(engine::TypeBuilder<SDKLoginInfo>& type)
    {
        type.Name("VorqSDK.SDKLoginInfo").Field<&SDKLoginInfo::accountInfo>("accountInfo");
        type.Field<&SDKLoginInfo::userId>("userId").Field<&SDKLoginInfo::userInfo>("userInfo");
    }
};

// Only the first account decides the kind. Without accounts the ids are still copied and the lack
// is logged.
core::LoginUserData ToUserData(const SDKLoginInfo& login)
{
    core::LoginUserData user;
    if (login.accountInfo.empty())
        CLog::Error("Login:登录异常，SDK返回的accountInfo账号信息为空");
    else
        user.type = login.accountInfo.front().Kind();
    user.userId = login.userId;
    user.deviceId = login.userInfo.deviceId;
    if (user.type == SDKLoginAccount::kGuest) {
        CLog::Log("Login:当前账号是游客，设备ID作为userid");
        // Replaces whatever `userId` the platform sent for a guest.
        user.userId = user.deviceId;
    }
    return user;
}

}  // namespace

bool AppUserManager::IsUseServer()
{
    return ILoginProcedure::accountType > core::AccountType::None && !ILoginProcedure::IsLoginInvalid;
}

void AppUserManager::LoginComStatic_Override(int inOrOut, engine::Callback<void(int, const std::string&)> answer)
{
    // Stored first, so it is in place whenever the platform answers.
    LoginCallBack = std::move(answer);
    LoginComStatic(inOrOut);
}

void AppUserManager::loginCallback(const std::string& data)
{
    CLog::Log("Login:收到登陆回调");
    const engine::Payload answer = Util::DataParseQuietly(data);
    const int code = Util::IntOf(answer, "code");
    const std::string user = Util::TextOf(answer, "userInfo");
    if (LoginProcedure)
        LoginProcedure->loginCallback(code, user);
    else
        CLog::Warning("登录流程为null");
    // Cleared before the call, so one answer is given once and a login begun inside the callback
    // keeps its own.
    std::exchange(LoginCallBack, nullptr)(code, user);
}

void AppUserManager::serverLoginResultCallBack(const std::string& data)
{
    constexpr int kLoggedIn = 1;
    CLog::Log("Login:收到3.0登陆回调");
    const int type = Util::IntOf(Util::DataParseQuietly(data), "type");
    if (type != kLoggedIn) {
        // There is no user without a login, so the procedure must cope with a null pointer here.
        if (LoginProcedure) LoginProcedure->loginCallback3p0(type, nullptr);
        return;
    }
    const auto login = engine::ReadRecord<SDKLoginInfo>(ServerLoginGetUserInfoStatic());
    CLog::Log("Login:解析SDK用户信息");
    // A record that can't be read becomes an empty login: the procedure is still told of type 1,
    // with empty ids.
    const core::LoginUserData user = ToUserData(login.value_or(SDKLoginInfo()));
    CLog::Log("Login:登录用户信息 type[" + user.type + "]");
    // Points to a local, so the procedure must copy what it wants to keep.
    if (LoginProcedure) LoginProcedure->loginCallback3p0(type, &user);
}

/// What the server hasn't got is nowhere but here: it stays.
void AppUserManager::serverLoginStateExitCallBack()
{
    CLog::GFDefaultLog("收到登出回调：serverLoginStateExitCallBack");
    // Saved first, so that `SendLastSave` has the latest state to send. The local data goes only
    // if the server is in use and the sending succeeded.
    core::DataManagerPool::Instance().SaveData();
    if (IsUseServer() && core::Port<core::CloudPort>::Get().SendLastSave()) core::EncryptFileHelper::ClearLocalData();
    engine::Player::Quit();
}

void AppUserManager::serverLoginUserOverCallBack()
{
    CLog::GFDefaultLog("收到注销回调：serverLoginUserOverCallBack");
    SDKLoginOutUserOver();
    if (LoginProcedure) LoginProcedure->SdkLinginOutCallBack();
    // Unlike on logging out, nothing is sent first and no condition protects the local data.
    core::EncryptFileHelper::ClearLocalData();
}

void AppUserManager::HttpServerErrorCode(int code, const std::string&)
{
    if (!core::HttpErrorCode::IsOfToken(code)) return;
    // Set even without a procedure, since IsUseServer reads it.
    ILoginProcedure::IsLoginInvalid = true;
    if (!LoginProcedure) return;
    LoginProcedure->LoginInvalid();
    LoginProcedure->LoginInvalid(code);
}

}  // namespace sdk
