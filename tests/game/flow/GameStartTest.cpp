/*
 * Starts the real game, leaves it and starts it again within one process, and checks that nothing
 * of the first game leaks into the next. Much of the evidence is the log, from which the fixture
 * picks the steps of a start and the state of the controls; both helpers share it, and one of them
 * empties it, so the order of their calls matters. Other tests compare two whole runs line by
 * line, or check that changed tables and loaded templates are gone.
 */
#include "core/frame/GameFrameEntry.h"
#include "core/settings/AppSetting.h"
#include "engine/scene/World.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"
#include "resources/UILoads.h"
#include "sdk/phone/Phone.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class GameStartTest : public ShopStage {
protected:
    void BeginAgain()
    {
        core::GameFrameEntry::StartGame(core::AppSetting::MineGameName(), "");
        // The old game's picture is still complete right after the call. Without waiting for it to
        // go first, the next wait would end at once.
        ASSERT_TRUE(run->RunUntil([] { return !app::IsPictureComplete(); }));
        ASSERT_TRUE(run->RunUntil(&app::IsPictureComplete));
    }
    /// The steps of a start, as the log has told them since the last call.
    std::vector<std::string> TakeSteps()
    {
        std::vector<std::string> steps;
        // Takes the log and leaves it empty, so a later call sees the steps of the next start
        // only.
        for (const std::string& line : std::exchange(log.all, {}))
            for (const char* step :
                 {"VersionMondule初始化完成", "资源模块初始化完成，开始初始化其他次级模块", "核心模块初始化完成",
                  "OpenLoadingUI", "LoadingUIOpen", "ConfigLoadOver", "开始初始化进游戏前的逻辑", "开始游戏"})
                if (line.ends_with(std::string("</color>") + step) || line == step) steps.push_back(step);
        return steps;
    }
    /// What testers see of the player and the controls.
    std::string State()
    {
        // The action writes its report to the log, where it is picked up again. The log isn't
        // emptied here, so two calls without TakeSteps between them would give the first report
        // twice.
        engine::Actions::Get().Run("state");
        std::string state;
        for (const std::string& line : log.all)
            if (line.starts_with("state: level") || line.starts_with("state: controls")) state += line + "\n";
        return state;
    }
};

TEST_F(GameStartTest, TheGameBeginsInItsOrderAndCanBeLeftAndBegunAgain)
{
    GameRun& game = Open();
    app::AddActions(engine::Actions::Get());
    const std::string before = State();
    // Must follow State: it clears that report away, so the comparison after the second start sees
    // one report on either side.
    const std::vector<std::string> steps = TakeSteps();
    // Each guest listens, and how many there are by now is chance.
    const auto countListeners = [] { return core::MessageListeners::Count() - Guests().size(); };
    const std::size_t listeners = countListeners();
    const int objects = engine::World::Get().ObjectCount();
    EXPECT_THAT(steps, ElementsAre("VersionMondule初始化完成", "资源模块初始化完成，开始初始化其他次级模块",
                                   "核心模块初始化完成", "OpenLoadingUI", "LoadingUIOpen", "ConfigLoadOver",
                                   "开始初始化进游戏前的逻辑", "开始游戏"));
    EXPECT_THAT(
        before,
        HasSubstr(
            "PlayerDataControl LevelControl LevelChange UITipsControl EverySecond ProcessControl RoleSpeeds SceneTaps "
            "OfflineReward FortuneCat ShopExpansion InsertControl KitchenwareControl CustomerControl OrderControl "
            "BusyChefControl WaiterControl ShopFacilityControl "
            "ShopPublicityControl RoleControl ShopBuffControl GuideControl GoldTipControl ShopControl "
            "PiggyBankControl DecorationSpecialPropertyControl DecorationControl PrefabPoolControl EffectControl "
            "ActivityControl TaskControl VehicleControl TransPortControl MapPassCtrl NPCCtrl "
            "LimitedTimePackCtrl InviteControl OrderProcessControl ServiceControl"));

    BeginAgain();
    CloseOffer();
    EXPECT_EQ(State(), before);
    EXPECT_EQ(TakeSteps(), steps);
    EXPECT_LE(countListeners(), listeners);  // fewer, if controls of earlier tests went with the first game
    // The count may vary a little between starts, hence the margin of 50; a whole old game left
    // behind should exceed it.
    EXPECT_LT(engine::World::Get().ObjectCount(), objects + 50) << "the old game's objects are still there";

    // A request from the platform to show a game that is already running must not start it anew,
    // so the picture has to stay complete.
    sdk::Phone::Tell("showTelvoGame", R"({"gameName":"orvex"})");
    game.RunFor(0.5);
    EXPECT_TRUE(app::IsPictureComplete()) << "the platform has begun the game on top of itself";
}

TEST_F(GameStartTest, TheFirstGameOfAProcessAndTheNextOnePlayAlike)
{
    const auto play = [&] {
        // One play is 60 * 60 frames of 1/60 second, that is a minute of game time, with the
        // automatic player at the controls.
        log.all.clear();
        run.emplace(saves.path);
        app::AutoPlayer player;
        for (int frame = 0; frame < 60 * 60; ++frame) run->Frame(1.0 / 60, &player);
        // The run ends before its saves are deleted, so nothing it writes at the end is left for
        // the next play, which has to begin as a new player.
        run.reset();
        engine::Files::DeleteTree(saves.path);
        // Lines with this key are kept out of the comparison.
        std::erase_if(log.all, [](const std::string& line) { return line.find("dev_id") != line.npos; });
        return log.all;
    };
    const std::vector<std::string> first = play(), next = play();
    // Stops at the first line that differs, where the cause is, instead of reporting all that
    // follow. The lengths are compared only afterwards, as the shorter log bounds the loop.
    for (std::size_t line = 0; line < std::min(first.size(), next.size()); ++line) ASSERT_EQ(next[line], first[line]);
    EXPECT_EQ(next.size(), first.size());
}

TEST_F(GameStartTest, TheNextGameReadsItsTablesAndTheLastOneLeavesNoPicturesBehind)
{
    constexpr int kOlder = 1;
    Open();
    // Changes the table in memory. The next game must show a higher value, which it can have only
    // by reading the table again.
    ConfigMgr::Instance().settingConfig->KitchenStarDiamondNum = kOlder;
    // Weak pointers, so that the test itself doesn't keep the templates alive.
    std::vector<std::weak_ptr<engine::Asset>> templates;  // which hold them
    for (const char* path : {"Prefabs/Maps/Map1.prefab", "UI/Hud/GameUI.prefab", "UI/Tip/HudTipUI.prefab"}) {
        templates.push_back(resources::UILoads::Get().FindLoaded(path));
        // Shows that the template was loaded in the first game; otherwise its absence later would
        // prove nothing.
        EXPECT_FALSE(templates.back().expired()) << path;
    }
    BeginAgain();
    EXPECT_GT(KitchenwareControl::I().KitchenStarDiamondNum, kOlder);
    // The name is asked for only when the check fails, and then the template is still there to be
    // locked.
    for (const auto& each : templates) EXPECT_TRUE(each.expired()) << each.lock()->Name();
}

TEST_F(GameStartTest, AnActivityThatEndsOnTheWayInStillLeadsHome)
{
    GameRun& game = Open();
    const LevelControl& levels = LevelControl::I();
    // Enters the activity and leaves it again with no frame in between, while the way in is still
    // under way. The game must arrive at 1001 first and then still return to shop 1.
    GlobalEventType::EnterOrExitActivity.Send(1001);
    GlobalEventType::EnterOrExitActivity.Send(levels.BackUpLevelID());
    EXPECT_TRUE(game.RunUntil([&] { return levels.CurLevelId() == 1001; }));
    EXPECT_TRUE(game.RunUntil([&] { return levels.CurLevelId() == 1; }));
}

}  // namespace
}  // namespace game
