/*
 * Turns the game's messages, a tick each second and the change of days into changes of the
 * manager's counts, and registers the functions through which values are read. InitData attaches
 * the listeners and then starts the load, OnLoaded goes on once the record is there, and Release
 * detaches the listeners. Days come from TimeToRefreshControl; LastDay and OnDailyRefresh share
 * the saved lastRefreshTimeStamp and ClockSetBack to decide what a new day is when the clock was
 * turned.
 */
#include "game/player/statistics/GameStatisticsOffNetStrategy.h"

#include <algorithm>

#include "core/frame/UpdateManager.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Clock.h"
#include "game/player/statistics/CommonMsgDispatcher.h"
#include "game/player/statistics/GameStatisticsControl.h"
#include "game/player/statistics/GameStatisticsExpansion.h"
#include "game/player/statistics/StatisticsEvent.h"
#include "game/player/statistics/TimeToRefreshControl.h"
#include "sdk/SDKToolManager.h"

namespace game::statistics {
namespace {

using Strategy = GameStatisticsOffNetStrategy;
using Handler = core::MsgDispatcher::EventHandler;
using Event = StatisticsEvent;

constexpr int kDay = 86400;

/// Test versions follow the device, so that testers can turn its clock.
std::int64_t GetNow()
{
    return core::GlobalData::IsReleaseVersion() ? TimeToRefreshControl::Now()
                                                : core::TimeHelper::ToTimestampLong(core::TimeHelper::Now());
}

engine::DateTime::Parts Calendar()
{
    // This asks the value function of Date, so RegisterValueFuncs has to run before the first
    // call.
    return core::TimeHelper::ToDateTime(GameStatisticsExpansion::GameValue(Event::Date)).GetParts();
}

std::int64_t OnlineTime() { return sdk::SDKToolManager::GetDurationTimeStatic(); }

}  // namespace

// --- from load to release --------------------------------------------------------------------------------------

void Strategy::InitData()
{
    CommonMsgDispatcher::AddEventListener(GlobalEventType::CommonModule_Activity_Lunch,
                                          Handler::To<&Strategy::OnActivityLunch>(this));
    listeners.Add<&Strategy::OnShowInterst>(this, core::GlobalEventType::ShowInterst);
    listeners.Add<&Strategy::OnAdsPlayCallBack>(this, core::GlobalEventType::AdsPlayCallBack);
    listeners.Add<&Strategy::OnItemChange>(this, GlobalEventType::Item_ItemChange);
    listeners.Add<&Strategy::OnProductReset>(this, GlobalEventType::ItemUI_ProductReset);
    // This message and the two after it share the text ItemUI_ProductReward and differ in their
    // arguments, so each form has its own handler: with a place, without one, or with the product
    // alone.
    listeners.Add<&Strategy::OnProductReward>(this, GlobalEventType::ItemUI_ProductReward);
    listeners.Add<&Strategy::OnPlacelessReward>(this, GlobalEventType::ItemUI_PlacelessReward);
    listeners.Add<&Strategy::OnProductReset>(this, GlobalEventType::ItemUI_UncountedReward);
    core::UpdateManager::AddHandle(core::UpdateManager::UpdateHandle::To<&Strategy::UpdateDate>(this));
    manager.UpdataData();
}

void Strategy::OnLoaded(bool isNew)
{
    if (isNew) manager.data.firstStartTimeStamp = TimeToRefreshControl::Now();
    // Adding and removing take the same delegate, which is how a second load finds the entry of
    // the first instead of leaving two.
    const auto refresh = TimeToRefreshControl::RefreshDelegate::To<&Strategy::OnDailyRefresh>(this);
    TimeToRefreshControl& days = TimeToRefreshControl::I();
    days.RemoveRefreshHandle(0, refresh);  // of the record before this one
    days.AddRefreshHandle(0, LastDay(), refresh, {}, kDay);
    RegisterValueFuncs();
    // Needs the functions registered above, and gives UpdateDate something to compare with, so
    // that the first tick announces no false change.
    lastTick = Calendar();
    GameStatisticsControl::I().OnLoaded();

    if (isNew) manager.SetCount(Event::Date, manager.data.firstStartTimeStamp);
    manager.SetCount(Event::AddUpOnlineTime, OnlineTime());
    manager.AddCount(Event::LoginTimes, 1);
}

void Strategy::Release()
{
    CommonMsgDispatcher::RemoveEventListener(GlobalEventType::CommonModule_Activity_Lunch,
                                             Handler::To<&Strategy::OnActivityLunch>(this));
    listeners.Clear();
    if (core::UpdateManager::Find())  // it goes before the records do when the game is left
        core::UpdateManager::RemoveHandle(core::UpdateManager::UpdateHandle::To<&Strategy::UpdateDate>(this));
}

// --- messages --------------------------------------------------------------------------------------------------

void Strategy::OnShowInterst()
{
    manager.AddCount(Event::AddUpInsertTimes, 1);
    manager.AddCount(Event::TodayInsert, 1);
}

void Strategy::OnAdsPlayCallBack(bool seen)
{
    if (!seen) return;
    manager.AddCount(Event::AddUpADTimes, 1);
    manager.AddCount(Event::TodayAD, 1);
}

void Strategy::OnItemChange(int item, std::int64_t change)
{
    // Both counts grow upwards: a change of -3 adds 3 to ItemsConsume. A change of 0 goes to
    // ItemsGet and adds nothing.
    if (change >= 0)
        manager.AddItemCount(Event::ItemsGet, item, change);
    else
        manager.AddItemCount(Event::ItemsConsume, item, -change);
}

void Strategy::OnProductReset(int product) { manager.SetItemCount(Event::ShopRefreshADTimes, product, 0); }

void Strategy::OnPlacelessReward(int product, int amount)
{
    manager.AddItemCount(Event::BuyShopTimes, product, amount);
    OnProductReset(product);
}

void Strategy::OnProductReward(int product, int amount, int place)
{
    // The handlers build on each other: product 5, amount 2, place 3 adds 2 to StoreBuyTimes for
    // place 3 and to BuyShopTimes for product 5, then sets ShopRefreshADTimes of product 5 to 0.
    manager.AddItemCount(Event::StoreBuyTimes, place, amount);
    OnPlacelessReward(product, amount);
}

void Strategy::OnActivityLunch(core::MessageArgs activity)
{
    if (!activity.empty()) manager.AddItemCount(Event::ActivityLaunchTimes, activity[0].ToInt(), 1);
}

// --- time ------------------------------------------------------------------------------------------------------

void Strategy::UpdateDate()
{
    sinceTick += engine::Clock::UnscaledDelta();
    if (sinceTick < 1) return;
    // Taking off 1 instead of setting 0 keeps the remainder: 1.25 leaves 0.25. After a frame of
    // 3.5 seconds the ticks still owed follow in the next frames, one in each.
    sinceTick -= 1;

    // Sends the id's message without touching a count: the calendar values have none, and that of
    // Date must stay the first start.
    const auto tell = [](int id, core::MessageArgs args = {}) {
        CommonMsgDispatcher::SendMessageGetKey(GameStatisticsExpansion::MessageKey(id), args);
    };
    const engine::Value second[] = {1000};
    tell(Event::Date, second);
    const auto before = std::exchange(lastTick, Calendar());
    if (lastTick.hour != before.hour) tell(Event::HourInDaily);
    if (lastTick.weekday != before.weekday) tell(Event::DayInWeekly);
    if (lastTick.day != before.day) tell(Event::DayInMonthly);
    // SetCount announces the change, so it is called only when the time has moved.
    if (OnlineTime() != manager.GetCount(Event::AddUpOnlineTime))
        manager.SetCount(Event::AddUpOnlineTime, OnlineTime());
}

/// The one after which the next day counts. Where the clock stands before the last day that was counted, it was ahead
/// then or is behind now. So its first day there doesn't count, but those after it do.
std::int64_t Strategy::LastDay()
{
    const std::int64_t counted = manager.data.lastRefreshTimeStamp, today = TimeToRefreshControl::LastTimeAt(0);
    if (today >= counted) return counted;
    // Say day 10 was counted and the clock now shows day 7. The first load stores and returns day
    // 7, so nothing is due that day. A load on day 8 returns the stored day 7, and day 8 is
    // refreshed. If the clock went back further, to day 5, the stored day lies ahead and is
    // replaced.
    const std::int64_t setBack = manager.GetCount(Event::ClockSetBack);
    if (setBack != 0 && setBack <= today) return setBack;
    manager.SetCount(Event::ClockSetBack, today);
    return today;
}

void Strategy::OnDailyRefresh(std::int64_t midnight)
{
    if (midnight == manager.data.lastRefreshTimeStamp) return;  // the clock was turned, and turned back
    manager.data.lastRefreshTimeStamp = midnight;
    manager.AddCount(Event::AddUpLoginDays, 1);
    // ClockSetBack is among them because a newly counted day ends that state: lastRefreshTimeStamp
    // is in step with the clock again.
    for (const int id : {Event::TodayInsert, Event::TodayAD, Event::TodayItemsConsume, Event::TodayItemsGet,
                         Event::TodayArrChapter, Event::TodayOnlineTime, Event::ClockSetBack})
        manager.ResetCount(id);
    const std::int64_t sinceStart = GameStatisticsExpansion::GameValue(Event::Date) - manager.data.firstStartTimeStamp;
    // Whole spans of 24 hours, not calendar days: after a first start at 20:00, a refresh at the
    // next midnight gives 0 (4 hours), and at the one after it 1 (28 hours).
    manager.SetCount(Event::LaunchLoginDays, sinceStart / 1000 / kDay);
}

// --- how counts are read ---------------------------------------------------------------------------------------

void Strategy::RegisterValueFuncs()
{
    const auto add = [this](int id, auto value) {
        GameStatisticsExpansion::RegisteredValueFunc(id, GameStatisticsExpansion::ValueFunc(this, std::move(value)));
    };
    add(Event::Date, [](core::MessageArgs) { return GetNow(); });
    add(Event::HourInDaily, [](core::MessageArgs) { return Calendar().hour; });
    add(Event::DayInWeekly, [](core::MessageArgs) { return Calendar().weekday; });
    add(Event::DayInMonthly, [](core::MessageArgs) { return Calendar().day; });

    for (const int id : {Event::Chapter, Event::Lv, Event::AddUpLoginDays, Event::LaunchLoginDays,
                         Event::AddUpOnlineTime, Event::AddUpRecharge, Event::AddUpADTimes, Event::AddUpInsertTimes,
                         Event::LoginTimes, Event::ActivityLaunchTimes})
        add(id, [this, id](core::MessageArgs) { return manager.GetCount(id); });

    const auto addItems = [&](int id, const char* complaint) {
        // Called long after this method has returned, so id and complaint are captured by value.
        // Both returns must have the same type, hence the explicit int64 zero.
        add(id, [this, id, complaint](core::MessageArgs item) {
            if (!item.empty()) return manager.GetItemCount(id, item[0].ToInt());
            if (complaint) core::CLog::Error(complaint);
            return std::int64_t{0};
        });
    };
    addItems(Event::ItemsGet, "参数为空");
    addItems(Event::ItemsConsume, "参数不能为空");
    // Without an item these two answer 0 silently, where the two above log an error first.
    addItems(Event::LaterWarmUpMinute, nullptr);
    addItems(Event::BeforeUnlockMinute, nullptr);
}

}  // namespace game::statistics
