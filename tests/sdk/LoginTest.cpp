#include "core/messages/GlobalEventType.h"
#include "sdk/AppUserManager.h"
#include "sdk/SdkStage.h"
#include "sdk/files/Util.h"

namespace sdk {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// A game's way to log in that writes down what it hears.
class Login : public core::ILoginProcedure {
public:
    std::vector<std::string> heard;

    void LoginInvalid() override { heard.push_back("invalid"); }
    void LoginInvalid(int code) override { heard.push_back("invalid " + std::to_string(code)); }
    void SdkLinginOutCallBack() override { heard.push_back("out"); }
    void Init(const std::string&, const std::string&) override {}
    void loginCallback(int result, const std::string& user) override
    {
        heard.push_back(std::to_string(result) + " " + user);
    }
    void loginCallback3p0(int result, const core::LoginUserData* user) override
    {
        heard.push_back(std::to_string(result) + (user ? " " + user->type + " " + user->userId : " nobody"));
    }
};

class LoginTest : public SdkStage {
protected:
    LoginTest() { AppUserManager::I().LoginProcedure = &login; }
    ~LoginTest() override
    {
        core::ILoginProcedure::accountType = core::AccountType::None;
        core::ILoginProcedure::IsLoginInvalid = false;
    }
    void Tell(const char* callback, const std::string& text = "")
    {
        Phone::Tell(callback, text);
        Run(0);
    }
    Login login;
};

TEST_F(LoginTest, AnAnswerReachesTheGameAndWhoAsked)
{
    std::vector<int> answers;
    AppUserManager::I().LoginComStatic_Override(1, [&](int code, const std::string&) { answers.push_back(code); });
    Tell("loginCallback", R"({"code":1,"userInfo":"token"})");
    Tell("loginCallback", "no JSON");
    EXPECT_THAT(login.heard, ElementsAre("1 token", "0 "));
    EXPECT_THAT(answers, ElementsAre(1));
    EXPECT_THAT(log.all, testing::Not(testing::Contains(HasSubstr("token"))));
}

TEST_F(LoginTest, AGuestIsKnownByTheDevice)
{
    Answer("serverLoginGetUserInfoStatic",
           R"({"accountInfo":[{"type":5,"subType":0}],"userId":"u","userInfo":{"deviceId":"d"}})");
    Tell("serverLoginResultCallBack", R"({"type":1})");
    Answer("serverLoginGetUserInfoStatic", R"({"accountInfo":[{"type":2,"subType":3}],"userId":"u"})");
    Tell("serverLoginResultCallBack", R"({"type":1})");
    Tell("serverLoginResultCallBack", R"({"type":2})");
    EXPECT_THAT(login.heard, ElementsAre("1 0 d", "1 7 u", "2 nobody"));
}

TEST_F(LoginTest, ATokenThatIsTurnedDownEndsTheServersPart)
{
    constexpr auto kError = core::GlobalEventType::HttpServerErrorCode;
    core::ILoginProcedure::accountType = core::AccountType::Account;
    EXPECT_TRUE(AppUserManager::IsUseServer());
    kError.Send(1005, "");
    EXPECT_TRUE(AppUserManager::IsUseServer());
    core::MsgDispatcher::ClearEvent();  // the game was left
    VorqSDKManager::InitSDK();
    kError.Send(1019, "");
    EXPECT_FALSE(AppUserManager::IsUseServer());
    EXPECT_THAT(login.heard, ElementsAre("invalid", "invalid 1019"));
}

TEST_F(LoginTest, WithoutAServerALogOutKeepsTheProgress)
{
    const std::string save = core::GamePath::Instance().MineGameDataBasePath + "save.txt";
    engine::Files::Write(save, "gold");
    core::ILoginProcedure::accountType = core::AccountType::Account;
    Tell("serverLoginStateExitCallBack");
    EXPECT_TRUE(saves.player.HasQuit());
    EXPECT_TRUE(engine::Files::Exists(save));
    Tell("serverLoginUserOverCallBack");
    EXPECT_FALSE(engine::Files::Exists(save)) << "the player has given the account up";
    core::DataManagerPool::SetStoreDisabled(false);
}

TEST(AccountTextTest, IsReadAsThePlatformWritesIt)
{
    const LogLines log;
    const auto user = Util::ResolveUserInfo("{ userId=12, userName=a=b,rubbish,userId=13,nobody=1}");
    ASSERT_TRUE(user);
    EXPECT_EQ(user->userId, "12");
    EXPECT_EQ(user->userName, "a=b");
    EXPECT_FALSE(Util::ResolveUserInfo(""));
}

TEST_F(LoginTest, TheAccountIsForItsOwnerOnly)
{
    EXPECT_FALSE(Util::ReadLoginUserInfo());
    core::LoginUserData user;
    user.password = "secret";
    Util::SaveLoginUserInfo(user);
    const std::string file = core::GamePath::Instance().UserDataPath + "LoginUserInfo.txt";
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions() & (perms::group_all | perms::others_all), perms::none);
    EXPECT_EQ(Util::ReadLoginUserInfo()->password, "secret");
    Util::DeleteLoginInfo();
    EXPECT_FALSE(Util::ReadLoginUserInfo());
}

}  // namespace
}  // namespace sdk
