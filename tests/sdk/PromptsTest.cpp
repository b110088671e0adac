/*
 * Covers the prompts for permissions, the panel that rewards a player for agreeing, an event that
 * goes out once, and the lookup of domains. The first tests put a recording Platform behind
 * VorqSDKManager, so what the code asks of the system shows up as words in a list, and the online
 * parameters come from a map that the test fills. Definitions in PermissionMgr are shared state:
 * they last until Shutdown, which the tests call between cases. The domain test needs no phone. It
 * packs a small table, points the engine's paths at it and reads it back.
 */
#include "core/settings/GlobalData.h"
#include "engine/TemporaryFolder.h"
#include "packer/Packer.h"
#include "sdk/DomainIsolationMgr.h"
#include "sdk/SdkStage.h"
#include "sdk/files/CashDataUtility.h"
#include "sdk/minigame/WXSdkManager.h"
#include "sdk/prompts/IDFAHelper.h"
#include "sdk/prompts/PermissionMgr.h"

namespace sdk {
namespace {

using core::GlobalData;
using testing::ElementsAre;

/// A platform that has such permissions.
class Platform : public ISDK {
public:
    // Requests in the order they were made, so a test can check both what was asked and that
    // nothing was asked twice.
    std::vector<std::string> asked;
    std::map<std::string, std::string> parameters;
    // What GetATTrackStateStatic answers. The panel test changes it to 1 to play the player's
    // consent.
    int tracking = -1;

    int GetATTrackStateStatic() override { return tracking; }
    void ShowAllowedUserATTrackStatic() override { asked.push_back("tracking"); }
    void ShowAllowedUserNotificationStatic() override { asked.push_back("notices"); }
    void JumpToAppSetting() override { asked.push_back("settings"); }
    // A key that wasn't set gives an empty text, since the map's operator[] adds an empty entry
    // for it.
    Text GetOnlineConfigParams(const Text& key) override { return parameters[key]; }
};

class PromptsTest : public SdkStage {
protected:
    PromptsTest()
    {
        // This comes after SdkStage has started the services. SdkStage's destructor puts the type
        // back to None.
        core::AppSetting::EPlatformType = core::EReleasePlatform::RPWebGL_DY;
        VorqSDKManager::SetOtherPlatformSdk(&platform);
    }
    ~PromptsTest() override
    {
        // The platform member dies right after this body, before SdkStage shuts the services down,
        // so the pointer to it must be gone by then.
        PermissionMgr::Shutdown();
        VorqSDKManager::SetOtherPlatformSdk(nullptr);
    }
    Platform platform;
};

TEST_F(PromptsTest, TheMostImportantPermissionIsAskedForWhenItsTimeHasCome)
{
    // "3_120" is due from the pair (3, 120) on: (3, 119) asks for nothing here but the notices,
    // which have no parameter.
    platform.parameters = {{"IDFA_touchtime", "3_120"}};
    PermissionMgr::DefineRequestPermission(PermissionType::Push);
    PermissionMgr::DefineRequestPermission(PermissionType::IDFA);
    PermissionMgr::TriggerRequestPermission(3, 119);
    EXPECT_THAT(platform.asked, ElementsAre("notices")) << "due at once without a parameter";
    PermissionMgr::TriggerRequestPermission(3, 120);
    EXPECT_THAT(platform.asked, ElementsAre("notices", "tracking"));

    // Push was already asked for above, so a second request leads to the app's settings instead of
    // the system's question.
    PermissionMgr::ActivelyRequestPermission(PermissionType::Push);
    EXPECT_EQ(platform.asked.back(), "settings") << "the system asks only once";
    PermissionMgr::Shutdown();
    // The pair is beyond any used before, but Shutdown has dropped the definitions. The count
    // stays at three: notices, tracking, settings.
    PermissionMgr::TriggerRequestPermission(9, 999);
    EXPECT_EQ(platform.asked.size(), 3u);
}

TEST_F(PromptsTest, ABrokenParameterIsIgnored)
{
    // A wrong separator, one part too many, and a second part that is no number. The trigger (9,
    // 999) lies past both 3 and 120, so a parameter that was read after all would show as a
    // request.
    for (const char* text : {"3-120", "3_120_1", "3_abc"}) {
        platform.parameters = {{"IDFA_touchtime", text}};
        PermissionMgr::DefineRequestPermission(PermissionType::IDFA);
        PermissionMgr::TriggerRequestPermission(9, 999);
        PermissionMgr::Shutdown();
    }
    EXPECT_THAT(platform.asked, testing::IsEmpty());
}

TEST_F(PromptsTest, ThePanelRewardsWhoAgreesOnce)
{
    const auto add = [] { return &engine::SceneObject::Create("Part").AddComponent<engine::Button>(); };
    engine::SceneObject& object = engine::SceneObject::Create("Panel");
    // The panel sleeps until its buttons, callback and parameter are in place, so its first frame
    // finds them all.
    object.SetActive(false);
    auto& panel = object.AddComponent<IDFAMono>();
    panel.btnOpenIDFA = add();
    panel.btnReceiveAward = add();
    panel.objReceiveTips = &add()->GetObject();
    int rewards = 0;
    panel.ReceiveAwardCallBack = [&] { ++rewards; };
    platform.parameters = {{"IDFA_Game_cats", "1"}};
    EXPECT_TRUE(IDFAHelper::RefreshIDFAEnterState());
    object.SetActive(true);
    Run(0.1);
    EXPECT_TRUE(panel.btnOpenIDFA->GetObject().ActiveSelf());
    panel.btnOpenIDFA->onClick();
    EXPECT_THAT(platform.asked, ElementsAre("tracking"));
    // Consent comes only after the request. The three seconds that follow are many frames, and the
    // reward must still be counted once.
    platform.tracking = 1;
    RunFor(3);
    EXPECT_EQ(rewards, 1);
    EXPECT_TRUE(panel.objReceiveTips->ActiveSelf());
    EXPECT_FALSE(IDFAHelper::RefreshIDFAEnterState());
}

/// Of the other small road only what it does by itself.
TEST_F(PromptsTest, AnEventOfAMiniGameGoesOutOnce)
{
    const WXSdkManager wx;
    EXPECT_FALSE(wx.AdsIsReady());
    wx.OnNewEventOnlyOnce("event", "{}");
    wx.OnNewEventOnlyOnce("event", "{}");
    EXPECT_THAT(CashDataUtility::SDKCashData().OnceReportKeys, ElementsAre("event"));
    // SdkStage clears only the shared record when it ends, so this one is emptied here, or the
    // event's key would reach the next test.
    CashDataUtility::SDKCashData() = {};
}

TEST(DomainTest, DomainsComeFromTheTableOfMiniGames)
{
    LogLines log;
    const core::SaveFolder saves;
    const TemporaryFolder folder;
    engine::Files::CreateFolders(folder / "content/Resources");
    // The game "cats" stands in the table twice, with one domain in each entry. Both must be
    // found: "chat" gives "talk" from the first, and an empty purpose falls back to "default",
    // which gives "home" from the second.
    engine::Files::Write(folder / "content/Resources/Domain.txt.json", R"({
        "publish": { "domain": "privacy" }, "sdk": { "pay": { "domain": "till" } },
        "game": [ { "game_key": "cats", "domains": [ { "biz": "chat", "domain": "talk" } ] },
                  { "game_key": "cats", "domains": [ { "biz": "default", "domain": "home" } ] } ] })");
    ASSERT_THAT(packer::Pack(folder / "content", folder / "packed", "Domain").mistakes, testing::IsEmpty());
    engine::Paths paths = engine::Paths::Get();
    paths.data = paths.streamingAssets = folder / "packed";
    engine::Paths::Set(paths);
    core::AppSetting::EPlatformType = core::EReleasePlatform::RPWebGL_DY;
    DomainIsolationMgr::LoadDomainCongfig();

    EXPECT_EQ(DomainIsolationMgr::GetGameDonmain("cats", ""), "home");
    EXPECT_EQ(DomainIsolationMgr::GetGameDonmain("cats", "chat"), "talk");
    EXPECT_EQ(DomainIsolationMgr::GetPubliish(), "privacy");
    const XYXSDKBiz keys[] = {XYXSDKBiz::pay, XYXSDKBiz::rn};
    // The answers keep the order and number of the keys. "rn" isn't in the table and gives an
    // empty text in its place.
    EXPECT_THAT(DomainIsolationMgr::GetSDKDomain(keys), ElementsAre("till", ""));
    EXPECT_EQ(DomainIsolationMgr::GetGameDonmain("dogs", ""), "");
    EXPECT_EQ(log.TakeErrors().size(), 2u);

    core::AppSetting::EPlatformType = core::EReleasePlatform::RPAndroid;
    DomainIsolationMgr::LoadDomainCongfig();
    // On this platform no table is kept, so the list itself is empty instead of holding an empty
    // text for each key.
    EXPECT_THAT(DomainIsolationMgr::GetSDKDomain(keys), testing::IsEmpty());
    core::AppSetting::EPlatformType = core::EReleasePlatform::None;
}

}  // namespace
}  // namespace sdk
