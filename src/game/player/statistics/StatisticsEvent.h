#pragma once

#include <string_view>

#include "core/messages/Message.h"

namespace game::statistics {

/// What is counted. Counts with a second id are split by it.
struct StatisticsEvent {
    static constexpr int None = 0;
    static constexpr int Date = 10000;  ///< the time of the first start; its value is the time now
    static constexpr int AddUpInsertTimes = 10001;
    static constexpr int AddUpADTimes = 10002;
    static constexpr int AddUpRecharge = 10003;
    static constexpr int TodayInsert = 10004;
    static constexpr int TodayAD = 10005;
    static constexpr int TodayRecharge = 10006;
    static constexpr int ItemsConsume = 10007;  ///< by item
    static constexpr int ItemsGet = 10008;      ///< by item
    static constexpr int TodayItemsConsume = 10009;
    static constexpr int TodayItemsGet = 10010;
    static constexpr int Lv = 10011;
    static constexpr int LvUpgrade = 10012;
    static constexpr int Chapter = 10015;
    static constexpr int TodayArrChapter = 10016;
    static constexpr int StoreBuyTimes = 10017;       ///< by place in the store
    static constexpr int BuyShopTimes = 10018;        ///< by product
    static constexpr int ShopRefreshADTimes = 10019;  ///< by product

    // The calendar: values without a count.
    static constexpr int HourInDaily = 10500;
    static constexpr int DayInWeekly = 10501;  ///< Sunday is 0
    static constexpr int DayInMonthly = 10502;

    static constexpr int LaterWarmUpMinute = 10600;
    static constexpr int BeforeUnlockMinute = 10700;
    static constexpr int AddUpOnlineTime = 10800;
    static constexpr int TodayOnlineTime = 10801;
    static constexpr int LaunchLoginDays = 10900;  ///< whole days since the first start
    static constexpr int AddUpLoginDays = 10901;   ///< days on which the game was played
    static constexpr int LoginTimes = 10902;
    static constexpr int ClockSetBack = 10903;  ///< the day on which the clock stood before the last day that counts
    static constexpr int ActivityLaunchTimes = 20000;  ///< by activity
    static constexpr int ActivityLaunchArrDays = 20001;
    static constexpr int PassPortLv = 20100;
    static constexpr int PassPortGetReward = 20101;
    static constexpr int BoxOpenTimes = 20300;
    static constexpr int DonateItem = 30001;
    static constexpr int FBComplete = 30002;
    static constexpr int GoldNumber = 100001;
};

/// The messages by which others tell of what is to be counted, and the one that tells them of the counts.
struct GlobalEventType {
    // --- on the `CommonMsgDispatcher`
    static constexpr std::string_view CommonModule_StatisticsData_Refresh = "CommonModule_StatisticsData_Refresh";
    static constexpr std::string_view CommonModule_Activity_Lunch = "CommonModule_Activity_Lunch";  ///< int: activity

    // --- on the `core::MsgDispatcher`
    static constexpr core::Message<int, std::int64_t> Item_ItemChange{"Item_ItemChange"};  ///< the item; what came
    static constexpr core::Message<int> ItemUI_ProductReset{"ItemUI_ProductReset"};        ///< the product
    /// The product; how many; its place in the store. Of the last two, others may leave out one or both.
    static constexpr core::Message<int, int, int> ItemUI_ProductReward{"ItemUI_ProductReward"};
    static constexpr core::Message<int, int> ItemUI_PlacelessReward{"ItemUI_ProductReward"};
    static constexpr core::Message<int> ItemUI_UncountedReward{"ItemUI_ProductReward"};
};

}  // namespace game::statistics
