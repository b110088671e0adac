#include "game/base/GameNames.h"
#include "game/player/EverySecond.h"
#include "game/player/ProgressFixture.h"
#include "game/player/TimeUtil.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/activities/TaskControl.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using State = ActivityControl::ActivityState;

/// Two activities: the beach for 100 seconds after a notice of 20, the moon for 50 after one of 30.
class ActivityTest : public ProgressFixture {
protected:
    static constexpr int kBeach = 1001, kMoon = 1002;

    ActivityTest()
    {
        ConfigMgr& tables = ConfigMgr::Instance();
        tables.settingConfig.emplace().ActivityUnlockLevel = 1;
        for (const int id : {kBeach, kMoon}) {
            level.ID = id;
            tables.dicLevel.Add(id, level);
        }
        AddActivity(kBeach, 100, 20);
        AddActivity(kMoon, 50, 30);
    }
    ~ActivityTest() override
    {
        ActivityControl::I().OnDispose();
        TaskControl::I().OnDispose();
        EverySecond::I().OnDispose();
    }
    static void AddActivity(int id, int length, int notice)
    {
        ActivityMapConfig row;
        row.ID = id;
        row.ActivityTime = length;
        row.ActivityPrepareTime = notice;
        row.ActivityTask = {"2001_2003", "2005"};
        row.ActiveActivityMap = 1;
        ConfigMgr::Instance().dicActivityMap.Add(id, row);
    }

    void Start()
    {
        EverySecond::I();
        ActivityControl::I().OnInit();
        ActivityControl::I().CheckState();
    }
    void Play(int seconds)
    {
        for (int i = 0; i < seconds; ++i) {
            PassTime(1);
            EverySecond::I().Updata(1.1f, 1.1f);
        }
    }
    void StayAway(int seconds)
    {
        PlayerDataControl::I().SetGameExitTicks(TimeUtil::GetTimeTicks());
        ActivityControl::I().OnDispose();
        PassTime(seconds);
        Start();
    }
    void PassTime(int seconds)
    {
        now += seconds * 1000LL;
        saves.player.Frame({.utcMilliseconds = now, .draws = false});
    }
    static std::string Today()
    {
        const ActivityControl& activities = ActivityControl::I();
        return engine::Format("{0} {1} {2}", activities.CurActivityID(), static_cast<int>(activities.State()),
                              PlayerDataControl::I().ActivityRemain());
    }

    std::int64_t now = 1'750'000'000'000;
};

TEST_F(ActivityTest, TheCalendarGoesOnWhileTheGameIsClosedAsIfItHadStayedOpen)
{
    for (const int away : {0, 40, 100, 101, 129, 130, 131, 180, 181, 200, 201, 460, 1234}) {
        PlayerDataControl::I().SetActivityID(0);
        Start();
        Play(10);
        const std::string begin = Today();
        Play(away);
        const std::string played = Today();
        ActivityControl::I().OnDispose();

        PlayerDataControl::I().SetActivityID(0);
        Start();
        Play(10);
        ASSERT_EQ(Today(), begin);
        StayAway(away);
        EXPECT_EQ(Today(), played) << away;
        ActivityControl::I().OnDispose();
    }
}

TEST_F(ActivityTest, AClockThatWasSetBackMakesNoActivityLonger)
{
    Start();
    Play(10);
    const std::string today = Today();
    StayAway(-100'000);
    EXPECT_EQ(Today(), today);
}

TEST_F(ActivityTest, EachActivityBeginsWithNothingOfTheOneBefore)
{
    PlayerDataControl& player = PlayerDataControl::I();
    const auto earn = [&] {
        player.AddNewKitchenwareData({100101, 3, 1});
        player.ShopFacilitySaveDatas() = {10001, 1010001};
        player.ClaimTaskReward(2001);
    };
    const auto left = [&] {
        return player.ClaimedTasks().size() + player.KitchenwareDatas().size() + player.ShopFacilitySaveDatas().size();
    };
    Start();
    earn();
    Play(99);
    EXPECT_EQ(left(), 4u);
    Play(2);
    EXPECT_EQ(left(), 1u);  // the shop's own facility
    Play(30);
    earn();
    StayAway(10);
    EXPECT_EQ(left(), 4u);
    StayAway(170);  // the moon again
    EXPECT_EQ(ActivityControl::I().CurActivityID(), kMoon);
    EXPECT_EQ(left(), 1u);
}

TEST_F(ActivityTest, AnActivityThatIsHeldNoMoreGivesWayToTheFirstOne)
{
    Start();
    PlayerDataControl::I().SetActivityID(1009);
    StayAway(1000);
    EXPECT_EQ(Today(), "1001 1 100");

    ActivityControl::I().OnDispose();
    ConfigMgr::Instance().dicActivityMap.clear();
    Start();
    EXPECT_FALSE(ActivityControl::I().IsOpen());
    Play(200);
}

TEST_F(ActivityTest, FasterMountsAddUpUntilTheMapIsLeft)
{
    Start();
    ActivityControl& activities = ActivityControl::I();
    for (int i = 0; i < 2; ++i) GlobalEventType::VehicleSpeedAddition.Send(0.25f);
    EXPECT_FLOAT_EQ(activities.ActivityMountSpeed(), 9);
    activities.Clear();
    EXPECT_FLOAT_EQ(activities.ActivityMountSpeed(), 6);
}

// --- tasks -----------------------------------------------------------------------------------------------------

void AddTask(int id, const char* condition, const char* reward)
{
    TaskConfig task;
    task.ID = id;
    task.TaskCondition = condition;
    task.TaskReward = reward;
    ConfigMgr::Instance().dicTask.Add(id, task);
}

TEST_F(ActivityTest, ATaskIsRewardedOnceAndOnlyWhenItIsDone)
{
    AddTask(2001, "1001_100101", "1001_10");
    AddTask(2002, "1002_100101_10", "2002_3");
    AddTask(2003, "1003_5", "2001_1");
    Start();
    TaskControl& tasks = TaskControl::I();
    EXPECT_THAT(tasks.GetTaskIDList({"2001_2003", "2005", "2009_2007"}), ElementsAre(2001, 2002, 2003, 2005));
    PlayerDataControl& player = PlayerDataControl::I();
    player.AddNewKitchenwareData({101, 1, 1});  // a shop's: it doesn't count
    player.AddNewKitchenwareData({100101, 0, 1});
    player.AddNewKitchenwareData({100102, 5, 1});
    const auto states = [&] {
        std::string text;
        for (const int id : {2001, 2002, 2003, 2005}) text += std::to_string(static_cast<int>(tasks.GetTaskState(id)));
        return text;
    };
    int diamonds = 0;
    const TaskControl::DiamondHandler fly([&](int count) { diamonds += count; });
    EXPECT_EQ(states(), "1110");
    tasks.ClaimTaskReward(2001, fly);
    EXPECT_THAT(player.ClaimedTasks(), IsEmpty());

    player.GetKitchenwareDataByID(100101)->level = 9;
    EXPECT_EQ(states(), "2120");
    player.GetKitchenwareDataByID(100101)->level = 10;
    EXPECT_EQ(states(), "2220");
    std::vector<std::string> offered;
    const auto note = [&](const std::string& reward) { offered.push_back(reward.substr(reward.find('\n') + 1)); };
    tasks.taskListeners.Add(note);
    for (const int id : {2001, 2001, 2002, 2002, 2003}) tasks.ClaimTaskReward(id, fly);
    EXPECT_EQ(states(), "3330");
    EXPECT_THAT(offered, ElementsAre("x10", "x3", "x1", ""));
    EXPECT_EQ(diamonds, 10);
    EXPECT_EQ(player.ShopBoxData().VintageKeyNum, 3);
    EXPECT_EQ(player.ShopBoxData().NormalKeyNum, 1);
}

}  // namespace
}  // namespace game
