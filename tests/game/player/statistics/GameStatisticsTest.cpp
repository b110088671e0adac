#include "engine/base/Files.h"
#include "game/player/statistics/StatisticsFixture.h"

namespace game::statistics {
namespace {

using core::MsgDispatcher;
using testing::ElementsAre;
using Event = StatisticsEvent;
using Counts = GameStatisticsExpansion;

struct GameStatisticsTest : StatisticsFixture {
    GameStatisticsTest() { Start(); }

    void Start() { GameStatisticsControl::I().OnInit({}); }
    void Restart(std::int64_t away = 0)
    {
        Leave();
        now += away;
        Pass(0);
        core::SaveFolder::Restart();
        Start();
    }
    static std::int64_t ValueOf(int id, const engine::Value& argument)
    {
        return Counts::GameValue(id, core::MessageArgs(&argument, 1));
    }
    static std::string FilePath()
    {
        return core::EncryptFileHelper::UserDataPath("CommonGameModuleGameStatisticsManager", true);
    }
};

TEST_F(GameStatisticsTest, CountsWhatTheMessagesTell)
{
    core::GlobalEventType::ShowInterst.Send();
    core::GlobalEventType::AdsPlayCallBack.Send(true);
    core::GlobalEventType::AdsPlayCallBack.Send(false);
    GlobalEventType::Item_ItemChange.Send(1000, 5'000'000'000);
    GlobalEventType::Item_ItemChange.Send(1000, -200);
    GlobalEventType::Item_ItemChange.Send(1001, 3);
    Counts::SetEventCount(Event::ShopRefreshADTimes, 7, 4);
    GlobalEventType::ItemUI_ProductReward.Send(7, 2, 9);
    GlobalEventType::ItemUI_PlacelessReward.Send(7, 1);
    CommonMsgDispatcher::SendMessage("CommonModule_Activity_Lunch", std::vector<engine::Value>{1001});

    EXPECT_EQ(Counts::GameValue(Event::AddUpInsertTimes), 1);
    EXPECT_EQ(Counts::GameValue(Event::TodayInsert), 1);
    EXPECT_EQ(Counts::GameValue(Event::AddUpADTimes), 1);
    EXPECT_EQ(Counts::GameValue(Event::TodayAD), 1);
    EXPECT_EQ(ValueOf(Event::ItemsGet, 1000), 5'000'000'000);
    EXPECT_EQ(ValueOf(Event::ItemsGet, 1001), 3);
    EXPECT_EQ(ValueOf(Event::ItemsConsume, 1000), 200);
    EXPECT_EQ(ValueOf(Event::BuyShopTimes, "7"), 3);
    EXPECT_EQ(ValueOf(Event::StoreBuyTimes, 9), 2);
    EXPECT_EQ(ValueOf(Event::ShopRefreshADTimes, 7), 0);
    EXPECT_EQ(Counts::EventCount(Event::ActivityLaunchTimes, 1001), 1);

    const int errors = engine::Log::ErrorCount();
    EXPECT_EQ(ValueOf(Event::BuyShopTimes, "x"), 0);
    EXPECT_EQ(Counts::GameValue(Event::ItemsGet), 0);
    EXPECT_EQ(engine::Log::ErrorCount(), errors + 2);
}

TEST_F(GameStatisticsTest, EachChangeIsAnnounced)
{
    std::vector<std::string> heard;
    CommonMsgDispatcher::AddEventListener(Counts::MessageKey(Event::Lv), [&](core::MessageArgs args) {
        std::string& line = heard.emplace_back();
        for (const engine::Value& each : args) line += each.ToText() + " ";
    });
    Counts::SetEventCount(Event::Lv, 0);
    Counts::SetEventCount(Event::Lv, 5);
    Counts::SetEventCount(Event::Lv, 2);
    Counts::AddEventCount(Event::Lv, 5);
    Counts::AddEventCount(Event::Lv, 31, 8);
    Counts::SetEventCount(Event::Lv, 31, 6);
    Counts::ResetEventCount(Event::Lv);
    Counts::ResetEventCount(Event::Lv);
    Counts::SetEventCount(Event::Lv, 0, 4);
    EXPECT_THAT(heard, ElementsAre("0 10011 ", "5 10011 ", "-3 10011 ", "5 10011 ", "8 31 10011 ", "-2 31 10011 ",
                                   "-7 10011 ", "0 10011 ", "4 0 10011 "));
    EXPECT_EQ(Counts::EventCount(Event::Lv), 4);
}

TEST_F(GameStatisticsTest, ANewDayCountsOnce)
{
    Pass(1);
    EXPECT_EQ(Counts::EventCount(Event::AddUpLoginDays), 1);
    core::GlobalEventType::AdsPlayCallBack.Send(true);
    int hours = 0;
    CommonMsgDispatcher::AddEventListener("10500", [&](core::MessageArgs) { ++hours; });
    now = kMidnight + kDay - 5 * kSecond;
    Pass(0);
    core::DataManagerPool::Instance().SaveData();
    core::DataManagerPool::Instance().UpdateAll();  // the record is read anew, as after a login
    Pass(4);
    EXPECT_EQ(Counts::EventCount(Event::TodayAD), 1);
    EXPECT_EQ(hours, 0);
    Pass(10);
    EXPECT_EQ(hours, 1);
    EXPECT_EQ(Counts::EventCount(Event::AddUpLoginDays), 2);
    EXPECT_EQ(Counts::EventCount(Event::TodayAD), 0);
    EXPECT_EQ(Counts::EventCount(Event::AddUpADTimes), 1);

    Restart(3 * kDay);
    Pass(10);
    EXPECT_EQ(Counts::EventCount(Event::AddUpLoginDays), 3);
    EXPECT_EQ(Counts::EventCount(Event::LaunchLoginDays), 3) << "since the first start, at nine in the morning";
    Restart();
    Pass(10);
    EXPECT_EQ(Counts::EventCount(Event::AddUpLoginDays), 3);
}

TEST_F(GameStatisticsTest, AClockThatIsWrongForOnceNeitherAddsDaysNorStopsTheCount)
{
    const auto daysAfter = [this](std::int64_t turned) {
        Restart(turned);
        Pass(2);
        return Counts::EventCount(Event::AddUpLoginDays);
    };
    EXPECT_EQ(daysAfter(0), 1);
    EXPECT_EQ(daysAfter(-1000 * kDay), 1);
    EXPECT_EQ(daysAfter(1000 * kDay), 1);
    now -= 1000 * kDay;  // while the game runs
    Pass(2);
    now += 1000 * kDay;
    Pass(2);
    EXPECT_EQ(daysAfter(0), 1);

    EXPECT_EQ(daysAfter(1000 * kDay), 2);
    EXPECT_EQ(daysAfter(-1000 * kDay), 2);
    EXPECT_EQ(daysAfter(kDay), 3);
}

TEST_F(GameStatisticsTest, TheRecordKeepsItsForm)
{
    Counts::AddEventCount(Event::ItemsGet, 1000, 5);
    Counts::AddEventCount(Event::Lv, 3);
    Counts::AddEventCount(Event::Lv, -3);  // nothing to keep
    core::DataManagerPool::Instance().SaveData();
    const std::string text = core::EncryptFileHelper::ReadGameDataFile(FilePath());
    EXPECT_EQ(text, R"({"firstStartTimeStamp":1748739600000,"lastRefreshTimeStamp":0,"datas":[)"
                    R"({"StatisticsEvent":10000,"count":1748739600000,"items":[]},)"
                    R"({"StatisticsEvent":10902,"count":1,"items":[]},)"
                    R"({"StatisticsEvent":10008,"count":0,"items":[{"eventId":1000,"count":5}]}]})");
    Restart();
    EXPECT_EQ(ValueOf(Event::ItemsGet, 1000), 5);
    EXPECT_EQ(Counts::EventCount(Event::LoginTimes), 2);
}

TEST_F(GameStatisticsTest, NeitherDamageNorAListenerCostsTheCounts)
{
    Counts::SetEventCount(Event::BoxOpenTimes, 5);
    core::DataManagerPool::Instance().SaveData();
    Counts::SetEventCount(Event::BoxOpenTimes, 6);
    Leave();
    const std::string whole = *engine::Files::Read(FilePath());
    engine::Files::Write(FilePath(), whole.substr(0, whole.size() / 2));
    Restart();
    EXPECT_EQ(Counts::EventCount(Event::BoxOpenTimes), 5);

    ASSERT_TRUE(core::EncryptFileHelper::SaveGameDataFile(FilePath(), "{"));
    CommonMsgDispatcher::AddEventListener("10902", [](core::MessageArgs) { throw std::runtime_error("no"); });
    core::DataManagerPool::Instance().UpdateAll();
    EXPECT_EQ(Counts::EventCount(Event::BoxOpenTimes), 5);
}

TEST_F(GameStatisticsTest, TheFirstFunctionOfAnIdStays)
{
    Leave();
    Counts::RegisteredValueFunc(Event::Chapter, [](core::MessageArgs) { return 7; });
    Start();
    Counts::RegisteredValueFunc(Event::Chapter, [](core::MessageArgs) { return 8; });
    EXPECT_EQ(Counts::GameValue(Event::Chapter), 7);
    Restart();
    EXPECT_EQ(Counts::GameValue(Event::Chapter), 0) << "it was another game's";
}

}  // namespace
}  // namespace game::statistics
