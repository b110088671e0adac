#include "core/account/HttpErrorCode.h"
#include "core/messages/GlobalEventType.h"
#include "core/messages/MessageListeners.h"
#include "core/settings/GlobalData.h"
#include "net/NetFixture.h"
#include "net/NetTypes.h"
#include "net/account/HttpManager.h"
#include "net/account/Responses.h"
#include "net/cloud/GameDataVersionMgr.h"
#include "net/requests/WebRequestManager.h"
#include "net/server/AccountServer.h"

namespace net {
namespace {

using core::AccountType;
using core::DataManagerPool;
using core::GlobalData;
using testing::HasSubstr;
using testing::Not;

/// A record of one number.
template <int kIndex>
struct Part : core::DataManagerBase {
    static constexpr core::ModelRegister kRegister{"cats", true};
    struct Content {
        int number = 0;
        static void Describe(engine::TypeBuilder<Content>& type) { type.template Field<&Content::number>("number"); }
    };
    static void Describe(engine::TypeBuilder<Part>& type) { type.Name(kIndex == 1 ? "Test.Gold" : "Test.Level"); }
    void OnInit() override { UpdataData(); }
    void OnSave() override { SaveLocalData(engine::WriteRecord(content)); }
    bool CanRead(const std::string& text) const override
    {
        return engine::ReadRecord<Content>(text, {.mustBeOwn = true}).has_value();
    }
    bool UpdateDataCallBack(const std::string& text) override
    {
        const auto read = text.empty() ? std::optional(Content()) : engine::ReadRecord<Content>(text);
        if (read) content = *read;
        return read.has_value();
    }
    Content content;
};
using Gold = Part<1>;
using Level = Part<2>;

/// A game on one device or another, with its login.
class CloudTest : public NetFixture, public engine::Tracked, core::AccountPort, ProgressPort {
protected:
    CloudTest()
    {
        core::Port<core::AccountPort>::Install(this);
        core::Port<ProgressPort>::Install(this);
        RegisterNetTypes();
        DataManagerPool::AddModelTypes<Gold, Level>();
        listeners.Add<&CloudTest::OnLogin>(this, ReceiveLogin);
        listeners.Add<&CloudTest::OnOver>(this, core::GlobalEventType::LoginSynDataOver);
        listeners.Add<&CloudTest::OnFailure>(this, core::GlobalEventType::HttpWebRequestError);
        listeners.Add<&CloudTest::OnFailure>(this, core::GlobalEventType::HttpServerErrorCode);
        Start("a");
    }
    ~CloudTest() override
    {
        Stop();
        core::Port<core::AccountPort>::Install(nullptr);
        core::Port<core::CloudPort>::Install(nullptr);
        core::Port<ProgressPort>::Install(nullptr);
    }

    // --- the device
    void Start(const std::string& device)
    {
        engine::Paths::Set({.persistent = saves.folder / device});
        core::SaveFolder::Restart();
        pool.OnInit();
    }
    /// As by a crash, apart from what was saved.
    void Stop()
    {
        GameDataVersionMgr::Instance().CloseSynData();
        HttpManager::Instance().Dispose();
        kind = AccountType::None;
    }
    void MoveTo(const std::string& device)
    {
        pool.SaveData();
        core::UserDataPrefs::OnSave();
        if (kind == AccountType::Account) WaitForUpload();
        Stop();
        Start(device);
    }
    void WaitForUpload()
    {
        EXPECT_TRUE(RunUntil([] { return !HttpManager::Instance().LoginTransmitter().IsUploading(); }));
    }
    int& GoldNumber() { return pool.GetModel<Gold>()->content.number; }
    int& LevelNumber() { return pool.GetModel<Level>()->content.number; }
    void Play(int gold, int level)
    {
        GoldNumber() = gold;
        LevelNumber() = level;
        pool.SaveData();
    }
    std::string Shop() { return fmt::format("{} gold, level {}", GoldNumber(), LevelNumber()); }

    // --- the login
    bool Login(const std::string& user, bool download = false)
    {
        state = State::Waiting;
        isDownload = download;
        GameDataVersionMgr::Instance().CloseSynData();
        HttpManager::Instance().Init(server.Address());
        RequestLogin request;
        request.userId = user;
        HttpManager::Instance().Send(HttpProtocolType::Login, &request);
        RunUntil([&] { return state != State::Waiting; });
        if (state == State::Over) return true;
        GameDataVersionMgr::Instance().CloseSynData();
        kind = AccountType::None;
        return false;
    }
    void OnLogin(const ResponseLoginInfo& login)
    {
        kind = AccountType::Account;
        token = login.token;
        if (!GameDataVersionMgr::Instance().UserLogin(login.uid, isDownload, login.isNewPlayer, login.isDataUploaded))
            OnFailure();
    }
    void OnOver()
    {
        state = State::Over;
        pool.OnRelease();  // the old shop, which mustn't spoil the new one
        pool.OnInit();
    }
    void OnFailure() { state = State::Failed; }

    AccountType GetAccountType() override { return kind; }
    bool HasLoginProcedure() override { return true; }
    bool IsUseServer() override { return kind == AccountType::Account; }
    bool IsFurther(const Records& device, const Records& other, bool isPlayed) override
    {
        const auto level = [](const Records& shop) {
            const std::string* text = shop.Find("Level");
            return text ? engine::ReadRecord<Level::Content>(*text)->number : -1;
        };
        return level(device) > level(other);
    }

    AccountServer server;
    DataManagerPool& pool = DataManagerPool::Instance();
    AccountType kind = AccountType::None;
    enum class State { Waiting, Over, Failed } state = State::Waiting;
    bool isDownload = false;
    std::string token;
    core::MessageListeners listeners;
};

TEST_F(CloudTest, AShopMovesFromOneDeviceToTheNextAndBack)
{
    Play(500, 2);
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "500 gold, level 2") << "the first account takes the progress along";
    Play(600, 3);
    MoveTo("b");
    EXPECT_EQ(Shop(), "0 gold, level 0");
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "600 gold, level 3");
    Play(700, 3);
    MoveTo("a");
    EXPECT_EQ(Shop(), "600 gold, level 3") << "without the net a device opens its own last shop";
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "700 gold, level 3");
}

TEST_F(CloudTest, EachPlayerHasAShop)
{
    Play(500, 2);
    ASSERT_TRUE(Login("anna"));
    ASSERT_TRUE(Login("ben"));
    EXPECT_EQ(Shop(), "0 gold, level 0") << "progress goes to one account only";
    Play(50, 1);
    WaitForUpload();
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "500 gold, level 2");
    ASSERT_TRUE(Login("ben"));
    EXPECT_EQ(Shop(), "50 gold, level 1");
    EXPECT_EQ(server.RecordsOf("anna").at("Gold").text, R"({"number":500})");
}

TEST_F(CloudTest, AnAnswerToThePlayerBeforeIsForNobody)
{
    ASSERT_TRUE(Login("anna"));
    int answers = 0;
    listeners.Add(ReceiveLogin, [&](const ResponseLoginInfo&) { ++answers; });
    RequestLogin request;
    request.userId = "anna";
    HttpManager::Instance().Send(HttpProtocolType::Login, &request);
    ASSERT_TRUE(Login("ben"));
    EXPECT_EQ(answers, 1);
}

TEST_F(CloudTest, WhenBothDevicesHaveGoneOnTheFurtherShopWins)
{
    for (const std::string first : {"further", "other"}) {
        SCOPED_TRACE(first);
        const std::string user = "first the " + first, further = user + "further", other = user + "other";
        MoveTo(further);
        Play(100, 1);
        ASSERT_TRUE(Login(user));
        MoveTo(other);
        ASSERT_TRUE(Login(user));
        MoveTo(other);
        for (int save = 0; save < 20; ++save) Play(900 + save, 2);  // more often, but not as far
        MoveTo(further);
        Play(300, 5);

        const std::string second = first == "further" ? other : further;
        MoveTo(user + first);
        ASSERT_TRUE(Login(user));
        for (const std::string& device : {second, user + first, second}) {
            MoveTo(device);
            ASSERT_TRUE(Login(user));
            EXPECT_EQ(Shop(), "300 gold, level 5") << device;
        }
    }
}

TEST_F(CloudTest, AfterDamageTheFurtherShopIsKept)
{
    Play(100, 5);
    ASSERT_TRUE(Login("anna"));
    const std::string folder = core::GamePath::Instance().MineGameDataPath;
    const auto damage = [&](const std::string& file) {
        MoveTo("a");
        for (const char* copy : {".txt", ".txt.last"}) engine::Files::Write(folder + file + copy, "no");
        Start("a");
    };
    damage("Level");
    EXPECT_EQ(Shop(), "100 gold, level 0");
    Play(200, 1);
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "100 gold, level 5");
    Play(300, 6);
    damage("GameDataVer");
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "300 gold, level 6");
}

TEST_F(CloudTest, AShopIsWholeOrNothing)
{
    Play(900, 9);
    ASSERT_TRUE(Login("anna"));
    MoveTo("b");
    for (const char* fault : {"lacking", "none", "none"}) {
        server.SetFault(fault);
        EXPECT_FALSE(Login("anna")) << fault;
    }
    server.SetFault("");
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "900 gold, level 9");
    MoveTo("b");
    auto records = server.RecordsOf("anna");
    records.erase("Gold");
    server.SetRecords("anna", records);
    Play(901, 9);
    ASSERT_TRUE(Login("anna")) << "who has the whole shop brings back what the server has lost";
    EXPECT_EQ(server.RecordsOf("anna").at("Gold").text, R"({"number":901})");
}

TEST_F(CloudTest, AServerThatHasLostTheShopDoesntBringAnOldOneBack)
{
    for (int level = 1; level <= 5; ++level) {
        Play(100, level);
        ASSERT_TRUE(Login("anna"));
    }
    MoveTo("b");
    ASSERT_TRUE(Login("anna"));
    MoveTo("a");
    server.SetRecords("anna", {});
    EXPECT_FALSE(Login("anna")) << "it isn't believed at once";
    ASSERT_TRUE(Login("anna"));
    Play(100, 6);
    for (const std::string device : {"b", "a"}) {
        MoveTo(device);
        ASSERT_TRUE(Login("anna"));
        EXPECT_EQ(Shop(), "100 gold, level 6") << device;
    }
}

TEST_F(CloudTest, WhoseFirstLoginWasCutOffGetsInWhoeverElseLogsIn)
{
    constexpr const char* kCutOff[] = {"anna", "ben"};
    server.SetFault("cut");
    for (const char* player : kCutOff) EXPECT_FALSE(Login(player));
    server.SetFault("");
    for (const char* player : kCutOff) EXPECT_FALSE(Login(player)) << "the server might have lost the shop";
    EXPECT_TRUE(Login("cleo"));
    for (const char* player : kCutOff) EXPECT_TRUE(Login(player)) << player;
}

TEST_F(CloudTest, TheServersShopCanBeHadWhateverTheDeviceHas)
{
    Play(100, 1);
    ASSERT_TRUE(Login("anna"));
    MoveTo("a");
    Play(300, 5);
    ASSERT_TRUE(Login("anna", true));
    EXPECT_EQ(Shop(), "100 gold, level 1");
}

TEST_F(CloudTest, ABrokenLoginChangesNothingAndTheNextOneWorks)
{
    Play(900, 9);
    ASSERT_TRUE(Login("anna"));
    MoveTo("b");
    Play(70, 1);
    for (const char* fault : {"page", "cut", "code 1", "code 1004", "status 500", "empty", "torn", "elsewhere",
                              "objects", "lists", "endless"}) {
        SCOPED_TRACE(fault);
        server.SetFault(fault);
        EXPECT_FALSE(Login("anna"));
        EXPECT_EQ(Shop(), "70 gold, level 1");
        Play(71, 1);
        Start("b");
        EXPECT_EQ(Shop(), "71 gold, level 1");
        Play(70, 1);
    }
    EXPECT_FALSE(server.WasBetrayed());
    server.SetFault("");
    EXPECT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "900 gold, level 9");
}

TEST_F(CloudTest, NobodyTakesTheProgressWhoKnowsNoPlayers)
{
    Play(100, 1);
    server.SetFault("blank");
    EXPECT_FALSE(Login("anna"));
    server.SetFault("");
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "100 gold, level 1");
}

TEST_F(CloudTest, ProgressOutlivesALostAnswer)
{
    Play(100, 1);
    server.SetFault("mute");
    WebRequestManager::Instance().Timeout = 2;  // what comes before the lost answer has to be in time
    ASSERT_FALSE(Login("anna"));
    EXPECT_EQ(server.RecordsOf("anna").at("Gold").text, R"({"number":100})");
    Play(200, 2);
    MoveTo("a");
    Play(300, 3);
    server.SetFault("");
    WebRequestManager::Instance().Timeout = 30;
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "300 gold, level 3");
    MoveTo("b");
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "300 gold, level 3");
}

TEST_F(CloudTest, TheNextUploadMakesUpForAFailedOne)
{
    Play(100, 1);
    ASSERT_TRUE(Login("anna"));
    WebRequestManager::Instance().Timeout = 0.3;
    for (const char* fault : {"silent", "mute", "page", "elsewhere"}) {
        server.SetFault(fault);
        Play(GoldNumber() + 1, LevelNumber() + 1);
        WaitForUpload();
    }
    server.SetFault("");
    ++GoldNumber();  // one record alone has changed
    pool.SaveData();
    WaitForUpload();
    const auto stored = server.RecordsOf("anna");
    EXPECT_EQ(stored.at("Gold").text, R"({"number":105})");
    EXPECT_EQ(stored.at("Level").text, R"({"number":5})");
    EXPECT_FALSE(server.WasBetrayed());

    pool.SaveData();
    WaitForUpload();
    EXPECT_EQ(server.RecordsOf("anna").at("Gold").version, stored.at("Gold").version) << "nothing has changed";
}

TEST_F(CloudTest, WhoLogsInElsewhereIsLoggedOutHereAndLosesNothing)
{
    Play(100, 1);
    ASSERT_TRUE(Login("anna"));
    std::vector<int> codes;
    listeners.Add(core::GlobalEventType::HttpServerErrorCode, [&](int code, const std::string&) {
        codes.push_back(code);
        kind = AccountType::None;
    });
    server.LogOut("anna");
    Play(200, 2);
    WaitForUpload();
    Play(300, 3);
    EXPECT_FALSE(HttpManager::Instance().LoginTransmitter().IsUploading());
    EXPECT_THAT(codes, testing::ElementsAre(core::HttpErrorCode::TOKEN_Replaced));
    ASSERT_TRUE(Login("anna"));
    EXPECT_EQ(Shop(), "300 gold, level 3");
}

TEST_F(CloudTest, AServerCantWriteWhereItLikes)
{
    Play(100, 1);
    ASSERT_TRUE(Login("anna"));
    MoveTo("b");
    server.SetRecords("anna", {{"Gold", {R"({"number":5})", 2147483647}},
                               {"Level", {R"({"number":6})", 2147483647}},
                               {"../../../stolen", {"{}", 9}}});
    ASSERT_TRUE(Login("anna", true));
    EXPECT_EQ(Shop(), "5 gold, level 6");
    Play(7, 8);
    for (const std::string& file : engine::Files::ListTree(saves.folder.path))
        EXPECT_THAT(file, Not(HasSubstr("stolen")));
}

TEST_F(CloudTest, TheLogKeepsSecrets)
{
    std::string lines;
    const engine::Log::Observer observer([&](const engine::LogLine& line) { lines += line.text + "\n"; });
    engine::Log::AddObserver(observer);
    Play(123456, 2);
    EXPECT_TRUE(Login("anna"));
    Play(123457, 2);
    WaitForUpload();
    MoveTo("b");
    server.SetFault("torn");
    EXPECT_FALSE(Login("anna"));
    server.SetFault("");
    EXPECT_TRUE(Login("anna"));
    engine::Log::RemoveObserver(observer);
    EXPECT_THAT(lines, HasSubstr("GetPlayerData"));
    for (const std::string& secret : {token, std::string("12345"), std::string("number"), std::string("anna")})
        EXPECT_THAT(lines, Not(HasSubstr(secret)));
}

}  // namespace
}  // namespace net
