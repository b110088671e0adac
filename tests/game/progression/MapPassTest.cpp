/*
 * Drives the map pass through its controller and two global signals, without a window. A test
 * first fills the config table and the saved record, then calls Start, and from there moves the
 * player with Enter and collects with Take. Both end by sending the check event, after which the
 * tip and entry flags show what a player would see.
 */
#include "game/base/GameNames.h"
#include "game/player/ProgressFixture.h"
#include "game/progression/store/MapPassCtrl.h"

namespace game {
namespace {

/// Two shops of the first chapter have rewards, and one of the second.
class MapPassTest : public ProgressFixture {
protected:
    MapPassTest()
    {
        ConfigMgr::Instance().settingConfig.emplace().MapPassUnlockLevel = 2;
        for (const auto& [id, chapter] : {std::pair{1, 1}, {2, 1}, {3, 2}}) {
            MapPassConfig row;
            row.id = row.LevelId = id;
            row.ChapterId = chapter;
            ConfigMgr::Instance().dicMapPass.Add(id, row);
        }
        // The pool takes over the model. The plain pointer into it lets a test write an older save
        // before Start reads it.
        record = &core::DataManagerPool::Instance().AddModel(std::make_unique<MapPassMgr>(), true).data;
    }
    // The controller is a singleton and outlives the test, and its listeners hold this fixture.
    ~MapPassTest() override { MapPassCtrl::I().OnDispose(); }

    void Start()
    {
        MapPassCtrl::I().OnInit();
        MapPassCtrl::I().AcceptableTipEvent.Add([this](bool on) { isTipShown = on; });
        MapPassCtrl::I().MapPassEntryEvent.Add([this](bool on) { isEntryShown = on; });
    }
    void Enter(int levelId)
    {
        auto& saved = core::DataManagerPool::Instance().GetModel<LevelManager>()->LevelData;
        // The backup has to come first: after the next line levelId is already the activity's
        // number and the ordinary level would be lost.
        if (GameDefine::IsActivity(levelId)) saved.levelBackUpId = saved.levelId;
        saved.levelId = levelId;
        GlobalEventType::CheckMapPassAndAllPackEntryTip.Send();
    }
    void Take(int id, MapPassType reward)
    {
        MapPassCtrl::I().Claim(*ConfigMgr::Instance().dicMapPass.Find(id), reward);
        GlobalEventType::CheckMapPassAndAllPackEntryTip.Send();
    }

    MapPassData* record = nullptr;
    bool isTipShown = false, isEntryShown = false;
};

TEST_F(MapPassTest, TheTipStaysUntilAllThatCanBeTakenIsTaken)
{
    Start();
    EXPECT_FALSE(isTipShown);
    Enter(1);
    EXPECT_TRUE(isTipShown);
    // The entry opens at level 2, as the constructor set it, while the tip already counts the
    // reward of shop 1.
    EXPECT_FALSE(isEntryShown);
    Take(1, MapPassType::Normal);
    EXPECT_FALSE(isTipShown) << "the next shop isn't reached, and nobody has bought the pass";
    Enter(2);
    EXPECT_TRUE(isTipShown);
    EXPECT_TRUE(isEntryShown);
    Take(2, MapPassType::Normal);
    EXPECT_FALSE(isTipShown);

    MapPassCtrl::I().ProcessingMapPassIAP(2, true);
    EXPECT_FALSE(isTipShown) << "that is another chapter's";
    MapPassCtrl::I().ProcessingMapPassIAP(1, true);
    EXPECT_TRUE(isTipShown) << "at once, although no window has asked";
    // With the first chapter's pass bought and shop 2 reached, two advanced rewards are open, so
    // the tip outlasts the first of them.
    Take(1, MapPassType::Advanced);
    EXPECT_TRUE(isTipShown);
    Take(2, MapPassType::Advanced);
    EXPECT_FALSE(isTipShown);
    Enter(GameDefine::ActivityLevelDivideLine + 1);
    EXPECT_FALSE(isTipShown) << "an activity's number is no progress";
    EXPECT_FALSE(isEntryShown);
}

TEST_F(MapPassTest, ASaveKeepsWhatWasTakenWhenTheTableGrowsOrShrinks)
{
    using enum ReceivingState;
    // Row 1 has its normal reward taken, and 77 is in no row of the table. The purchased pass is
    // the second chapter's, so the advanced reward of shop 1 stays shut.
    record->MapPassReceivingDic = {{"1", {Received, Unreceived}}, {"77", {Unreceived, Unreceived}}};
    record->MapPassPurchasedList = {2};
    Start();
    Enter(1);
    EXPECT_FALSE(isTipShown);
    // Rows 1, 2 and 3 of the table, and 77, which is kept although the table doesn't know it.
    EXPECT_EQ(record->MapPassReceivingDic.size(), 4u);
    EXPECT_EQ(record->MapPassReceivingDic["1"].front(), Received);
    Enter(3);
    EXPECT_TRUE(isTipShown);
}

TEST_F(MapPassTest, OnlyKnownChaptersHaveAPass)
{
    Start();
    // Chapter 1 comes twice: both calls succeed, but the list holds it once. Chapter 3 is accepted
    // although no row added here belongs to it.
    for (const int chapter : {0, 4, 1, 1, 3})
        EXPECT_EQ(MapPassCtrl::I().ProcessingMapPassIAP(chapter, false), chapter == 1 || chapter == 3);
    EXPECT_THAT(MapPassCtrl::I().UserMapPassPhraseList(), testing::ElementsAre(1, 3));
}

}  // namespace
}  // namespace game
