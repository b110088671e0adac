#include "core/settings/GlobalData.h"
#include "sdk/AppInfoManager.h"
#include "sdk/AppUserManager.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/SdkStage.h"

namespace sdk {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PhoneTest : public SdkStage {
protected:
    static constexpr std::int64_t kDay = 86'400'000;
    std::string Record() const { return saves.folder / "device/record.json"; }
};

TEST_F(PhoneTest, DaysNeverGoBackAndTimeOfUseGoesOn)
{
    EXPECT_EQ(SDKToolManager::GetDaysByFirstLaunch(), 0);
    EXPECT_TRUE(AppInfoManager::IsFirstStartVer());
    RunFor(20);
    Run(0.1, {}, {engine::Notice::FocusLost});
    RunFor(60);
    utc += 2 * kDay;
    Restart();
    EXPECT_EQ(SDKToolManager::GetDaysByFirstLaunch(), 2);
    EXPECT_FALSE(AppInfoManager::IsFirstStartVer());
    EXPECT_EQ(AppInfoManager::GetStartNum(), 2);
    EXPECT_NEAR(SDKToolManager::GetDurationTimeStatic(), 20, 1);
    utc -= 11 * kDay;
    Restart();
    EXPECT_EQ(SDKToolManager::GetDaysByFirstLaunch(), 2);
}

TEST_F(PhoneTest, ACrashCostsAMinuteOfUse)
{
    RunFor(200);
    const std::string crashed = *engine::Files::Read(Record());
    VorqSDKManager::Shutdown();
    Phone::Find()->GetObject().Destroy();
    engine::Files::Write(Record(), crashed);
    Start();
    EXPECT_NEAR(SDKToolManager::GetDurationTimeStatic(), 170, 30);
}

TEST_F(PhoneTest, ADamagedMemoryIsReplacedByItsCopy)
{
    const std::string device = AppInfoManager::GetDeviceId();
    EXPECT_EQ(device.size(), 32u);
    ReportManager::OnEventOnlyOnce("first", "shop");
    RunFor(3);
    VorqSDKManager::Shutdown();
    Phone::Find()->GetObject().Destroy();
    const std::string text = *engine::Files::Read(Record());
    engine::Files::Write(Record(), text.substr(0, text.size() / 2));
    Start();
    TakeReports();
    ReportManager::OnEventOnlyOnce("first", "shop");
    ReportManager::OnEventOnlyOnce("first", "street");
    EXPECT_THAT(TakeReports(), ElementsAre("onEventOnlyOnce: first street"));
    EXPECT_EQ(AppInfoManager::GetDeviceId(), device);
}

TEST_F(PhoneTest, ATestersAnswersWin)
{
    engine::Files::Write(saves.folder / "device/platform.json",
                         R"({ "getAppChannel": "vivo12", "getOnlineConfigParams": { "EnShare": "Look: " } })");
    Restart();
    const auto channel = [] { return AppInfoManager::GetAppChannel_Override(); };
    using Channel = AppInfoManager::Channel;
    EXPECT_EQ(channel(), std::pair(Channel::Vivo, 12));
    Answer("getAppChannel", "huaweioppo");
    EXPECT_EQ(channel(), std::pair(Channel::Oppo, 0));
    Answer("getAppChannel", "desktop");
    EXPECT_EQ(channel(), std::pair(Channel::Unknown, 0));

    AppUserManager::ShowShare("title");
    EXPECT_EQ(SDKToolManager::GetClipboardMsg(), "Look: ");
    AppUserManager::ShowShareApp(0, "", "", {}, "");
    EXPECT_EQ(SDKToolManager::GetClipboardMsg(), "Phone.Share") << "never nothing";
    EXPECT_EQ(AppInfoManager::GetOnlineConfigParams("other"), "");
}

TEST_F(PhoneTest, AnAnswerOfTheWrongKindIsNamedAndTheDefaultServes)
{
    Answer("isShowPolicy", "maybe");
    EXPECT_FALSE(SDKToolManager::IsShowPolicy());
    Answer("getStartNum", "[1, 2]");
    EXPECT_EQ(AppInfoManager::GetStartNum(), 0);
    Answer("redeemGetCodeStatic", R"({ "callback": "redeemGetCodeCallback", "delay": "soon" })");
    SDKToolManager::RedeemGetCodeStatic("1");
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("isShowPolicy: Value 'maybe'"), HasSubstr("getStartNum: "),
                                              HasSubstr("redeemGetCodeStatic: Value 'soon'")));
}

TEST_F(PhoneTest, AnswersComeFramesLater)
{
    auto& tools = SDKToolManager::I();
    Answer(
        "redeemVerifyCodeStatic",
        R"({ "callback": "redeemVerifyCodeCallback", "delay": 0.3, "data": { "code": 1, "msg": { "name": "{0}" } } })");
    std::vector<std::string> heard;
    tools.VerifyCdk.Add([&](int code, const CDKInfo* info) { heard.push_back(info ? info->name : "none"); });
    SDKToolManager::RedeemVerifyCodeStatic("CATS");
    Run(0.1);
    EXPECT_THAT(heard, testing::IsEmpty());
    RunFor(0.5);
    EXPECT_THAT(heard, ElementsAre("CATS"));
    CDKInfo code;
    tools.VerifyCdk.Add([&](int, const CDKInfo* info) { code = *info; });
    tools.redeemVerifyCodeCallback(R"({"code":1,"msg":{"id":"7","status":3,"createTime":20260501}})");
    EXPECT_EQ(code.id, 7);
    EXPECT_EQ(code.status, 3);
    EXPECT_EQ(code.createTime, "20260501");

    std::string path = "none";
    tools.FileSelector("png", [&](const std::string&) { path = "the first"; });
    tools.FileSelector("png", [&](const std::string& chosen) { path = chosen; });
    tools.serverFileSelectorCallBack(R"({"path":"a.png"})");
    EXPECT_EQ(path, "a.png") << "a new request takes the place of the old one";

    bool isOk = true;
    tools.CheckThirdSensitiveInfo_M(
        "text", [&](CheckSensitiveReult result) { isOk = result.IsOk; }, 1, "");
    tools.checkThirdSensitiveInfoCallback(R"({"result":"{\"code\":\"500\",\"data\":{\"levelFlag\":true}}"})");
    EXPECT_FALSE(isOk);
    tools.checkThirdSensitiveInfoCallback(R"({"result":"{\"code\":\"200\",\"data\":{\"levelFlag\":true}}"})");
    EXPECT_TRUE(isOk);
    tools.checkThirdSensitiveInfoCallback("rubbish");
    EXPECT_FALSE(isOk);
}

TEST_F(PhoneTest, PacksOfTheStoreAreKnownByTheirTable)
{
    const std::string table = saves.folder / "GADConfig";
    auto paths = engine::Paths::Get();
    paths.streamingAssets = saves.folder.path;
    engine::Paths::Set(paths);
    engine::Files::Write(table, R"([ { "GameName": "cats", "GPAssetPackType": 3 }, { "GameName": "cats" } ])");
    Restart();
    auto& tools = SDKToolManager::I();
    RunFor(0.5);
    using State = SDKToolManager::AssetState;
    EXPECT_EQ(tools.GetGameAssetType("cats"), core::GPAssetPackType::Ondemand);
    EXPECT_EQ(tools.GetGameAssetState("cats"), State::Missing);
    tools.DownGameAsset("cats");
    EXPECT_EQ(tools.GetGameAssetState("cats"), State::Downloading);
    tools.downloadGoogleAssetFailCallBack(R"({"moduleName":"cats"})");
    EXPECT_EQ(tools.GetGameAssetState("cats"), State::Missing);
    Answer("getGoogleAssetPath", "/packs");
    EXPECT_EQ(tools.GetGameAssetState("cats"), State::There);

    engine::Files::Write(table, "[ {");  // the start goes on without it
    Restart();
    auto reading = SDKToolManager::I().AwaitLoadGameInfo();
    RunFor(0.5);
    EXPECT_TRUE(reading.Done());
    EXPECT_EQ(SDKToolManager::I().GetGameAssetType("cats"), core::GPAssetPackType::Disable);
}

TEST_F(PhoneTest, TheRatingIsRefusedWithAReason)
{
    using core::GlobalData;
    const auto refusal = [&] {
        log.all.clear();
        EXPECT_FALSE(AppUserManager::I().IsCanShowEvaluate());
        const auto line = std::find_if(log.all.begin(), log.all.end(), [](const std::string& text) {
            return text.find("失败----") != std::string::npos;
        });
        return line == log.all.end() ? "" : line->substr(line->find("----") + 4);
    };
    EXPECT_EQ(refusal(), "网络未打开");
    Answer("getNetworkingStateStatic", "1");
    EXPECT_EQ(refusal(), "评价开关被关闭");
    Answer("isShowEvaluate", "true");
    SDKExtension::IsOpen(SDKOpenFunction::ShowEvaluate, true);
    Answer("getOnlineConfigParams", R"({"pingjia2020":"0"})");
    EXPECT_EQ(refusal(), "pingjia2020在线参数为0");
    Answer("getOnlineConfigParams", R"({"pingjia2020":"3.4"})");
    EXPECT_EQ(refusal(), "该用户是自然量用户");
    Answer("getOrganicInstallStatic", "-1");
    EXPECT_TRUE(AppUserManager::I().IsCanShowEvaluate());
    AppUserManager::I().SetFirstEvaluateTimes(1000);
    EXPECT_EQ(refusal(), "时长还未达到");
    GlobalData::LastShowEvaluateUIDay = 0;
    EXPECT_EQ(refusal(), "今天已经弹出了评价了");
}

TEST_F(PhoneTest, AReleaseShowsTestersToolsOnlyInTheMakersNet)
{
    auto& tools = SDKToolManager::I();
    const auto answer = [&](const char* code, const std::string& parameter) {
        Answer("checkTestModeStatic",
               std::string(R"({"callback":"checkTestModeCallback","data":{"code":)") + code + "}}");
        Answer("getOnlineConfigParams", R"({"gm_tool_param":")" + parameter + "\"}");
        auto gate = tools.IsCanShowGM();
        Run(0);
        Run(0);
        return gate.Done() && gate.Take();
    };
    EXPECT_FALSE(answer("0", ""));
    EXPECT_TRUE(answer("1", ""));
    EXPECT_FALSE(answer("1", "0"));
    EXPECT_TRUE(answer("0", "1"));
}

}  // namespace
}  // namespace sdk
