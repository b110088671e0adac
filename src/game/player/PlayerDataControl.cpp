#include "game/player/PlayerDataControl.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/saves/UserDataPrefs.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/LevelControl.h"
#include "game/player/ReportControl.h"
#include "game/player/TimeUtil.h"
#include "game/player/saves/SaveManagers.h"

namespace game {
namespace {

void ReportGold(bool gained, const engine::BigInteger& amount, const engine::BigInteger& total)
{
    const std::string text = ExtensionMethod::ToGoldString(amount), totalText = ExtensionMethod::ToGoldString(total);
    if (gained)
        ReportControl::Report_item_get(ItemId::Gold, text, totalText, ReportType::Money);
    else
        ReportControl::Report_item_cost(ItemId::Gold, text, totalText, ReportType::Money);
}

/// Never below 0, nor beyond what the number holds.
void Change(int& count, int difference)
{
    constexpr std::int64_t kMost = std::numeric_limits<int>::max();
    count = static_cast<int>(std::clamp<std::int64_t>(std::int64_t{count} + difference, 0, kMost));
}

int KeyItem(ShopBoxType type)
{
    switch (type) {
        case ShopBoxType::Normal:
            return ItemId::NormalKey;
        case ShopBoxType::Vintage:
            return ItemId::VintageKey;
        case ShopBoxType::Luxurious:
            return ItemId::LuxuriousKey;
    }
    return 0;
}

/// Of a record and those in it, but not those in its lists.
void MoveMoments(const engine::Type& type, void* record, std::int64_t change)
{
    for (const engine::Field& field : type.Fields()) {
        if (field.type->kind == engine::ValueKind::Record) MoveMoments(*field.type->type(), field.In(record), change);
        if (field.type->kind != engine::ValueKind::Int64) continue;
        auto& moment = *static_cast<std::int64_t*>(field.In(record));
        if (moment != 0) moment += change;
    }
}

}  // namespace

// --- life ------------------------------------------------------------------------------------------------------

void PlayerDataControl::OnInit()
{
    auto* manager = core::DataManagerPool::Instance().GetModel<PlayerDataManager>();
    if (!manager) throw std::logic_error("the player's record isn't loaded");
    data = &manager->PlayerSaveData;
    for (DecorationData& decoration : data->decorationDatas) decoration.piece = ++lastPiece;
    listeners.Add<&PlayerDataControl::OnOfflineRewardClaimed>(this, GlobalEventType::CliamOfflineReward);
    listeners.Add<&PlayerDataControl::OnSaveGameData>(this, GlobalEventType::SaveGameData);
    if (data->GameExitTicks == 0) return;
    FollowClock();
    CountOfflineTime();
}

/// A phone whose battery was empty begins in another year, and one clock was ahead once. So time away counts from the
/// latest save that the clock has passed.
std::int64_t PlayerDataControl::SecondsAway(std::int64_t since) const
{
    const std::int64_t now = TimeUtil::GetTimeTicks();
    return std::max<std::int64_t>(now - data->LatestPassed(since, now), 0);
}

/// All moments in the record lie as far back as before, by the clock of now.
void PlayerDataControl::FollowClock()
{
    const std::int64_t lastSave = TimeUtil::GetTimeTicks() - SecondsAway(data->GameExitTicks);
    const std::int64_t change = lastSave - data->GameExitTicks;
    if (change != 0) MoveMoments(engine::TypeOf<PlayerSaveData>(), data, change);
}

/// Time away adds up over several runs until its reward is claimed. A shop without an open machine earns nothing
/// meanwhile.
void PlayerDataControl::CountOfflineTime()
{
    const std::int64_t away = TimeUtil::GetTimeTicks() - data->GameExitTicks;
    const auto add = [&](int& seconds) {
        seconds = static_cast<int>(std::min<std::int64_t>(seconds + away, std::numeric_limits<int>::max()));
    };
    if (IsUnlockKitchenware()) add(data->GameOfflineTime);
    core::CLog::LogByColor(kRed, engine::Format("游戏离线时长--{0}", data->GameOfflineTime));
    if (!IsUnlockActivityKitchenware()) return;
    add(data->activityData.ActivityGameOfflineTime);
    core::CLog::LogByColor(kRed, engine::Format("活动离线时长--{0}", data->activityData.ActivityGameOfflineTime));
}

void PlayerDataControl::OnOfflineRewardClaimed()
{
    core::CLog::LogByColor(kRed, "领取离线奖励---重置离线时长");
    (LevelControl::I().IsInActivity() ? data->activityData.ActivityGameOfflineTime : data->GameOfflineTime) = 0;
}

void PlayerDataControl::OnSaveGameData()
{
    const bool isSaved = core::DataManagerPool::Instance().SaveData();
    if (core::UserDataPrefs::OnSave() && isSaved) core::CLog::Log("数据存储完成");
}

// --- gold ------------------------------------------------------------------------------------------------------

engine::BigInteger PlayerDataControl::Parsed(const std::string& amount)
{
    const auto value = BigInteger::Parse(amount);
    if (!value) throw std::invalid_argument("no amount of gold: \"" + amount + "\"");
    return *value;
}

void PlayerDataControl::InitGold(const std::string& text)
{
    gold = text.empty() ? BigInteger() : ExtensionMethod::ToBigInteger(text);
    holdsActivityGold = false;
}

void PlayerDataControl::ChangeGold(const BigInteger& difference)
{
    gold += difference;
    GoldChangeEvent(gold);
}

void PlayerDataControl::AddGold(const BigInteger& amount, bool report)
{
    ChangeGold(amount);
    if (report)
        ReportGold(true, amount, gold);
    else
        goldOnItsWay -= std::min(amount, goldOnItsWay);
}

void PlayerDataControl::ReduceGold(const BigInteger& amount)
{
    ChangeGold(-amount);
    ReportGold(false, amount, gold);
}

void PlayerDataControl::ReportGetGold(const BigInteger& amount)
{
    goldOnItsWay += amount;
    ReportGold(true, amount, gold + amount);
}

void PlayerDataControl::SaveGold()
{
    if (data) PurseText() = engine::ToText(gold + goldOnItsWay);
}

std::string PlayerDataControl::GoldIn(bool activityPurse) const
{
    if (activityPurse == holdsActivityGold) return GetGoldStr();
    return activityPurse ? data->activityData.activityGold : data->gold;
}

void PlayerDataControl::ResetGoldNum()
{
    const bool entersActivity = LevelControl::I().IsInActivity();
    if (entersActivity != holdsActivityGold) SaveGold();  // what was earned while the shops changed
    holdsActivityGold = entersActivity;
    gold = PurseText().empty() ? BigInteger() : ExtensionMethod::ToBigInteger(PurseText());
}

void PlayerDataControl::Clear()
{
    if (holdsActivityGold) SaveGold();
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    gold = level ? level->InitGoldNum : 0;
    holdsActivityGold = false;
    SaveGold();
    data->GameOfflineTime = 0;  // the new shop doesn't pay, at its prices, what the old one earned
    std::erase_if(data->levelGameTimes,
                  [](const LevelGameTime& time) { return !GameDefine::IsActivity(time.levelID); });
    std::erase_if(data->ShopFacilitySaveDatas, [](int id) { return id < GameDefine::ShopFacilityActivityIDLine; });
    std::erase_if(data->kitchenwareDatas,
                  [](const KitchenwareData& machine) { return machine.id < GameDefine::KitchenActivityIDLine; });
}

// --- diamonds and keys -----------------------------------------------------------------------------------------

int PlayerDataControl::ChangeDiamond(int difference, bool notify)
{
    Change(data->diamond, difference);
    if (notify) DiamondChangeEvent(data->diamond);
    return data->diamond;
}

void PlayerDataControl::AddDiamond(int count, bool report, bool notify)
{
    const int total = ChangeDiamond(count, notify);
    if (report)
        ReportControl::Report_item_get(ItemId::Diamond, std::to_string(count), std::to_string(total),
                                       ReportType::Money);
}

void PlayerDataControl::ReduceDiamond(int count)
{
    const int total = ChangeDiamond(-count, true);
    ReportControl::Report_item_cost(ItemId::Diamond, std::to_string(count), std::to_string(total), ReportType::Money);
}

void PlayerDataControl::ReportGetDiamond(int count)
{
    ReportControl::Report_item_get(ItemId::Diamond, std::to_string(count), std::to_string(data->diamond + count),
                                   ReportType::Money);
}

int* PlayerDataControl::KeyCount(ShopBoxType type) const
{
    switch (type) {
        case ShopBoxType::Normal:
            return &data->shopBoxData.NormalKeyNum;
        case ShopBoxType::Vintage:
            return &data->shopBoxData.VintageKeyNum;
        case ShopBoxType::Luxurious:
            return &data->shopBoxData.LuxuriousKeyNum;
    }
    return nullptr;
}

void PlayerDataControl::AddBoxKey(ShopBoxType type, int count)
{
    int* keys = KeyCount(type);
    if (!keys) return;
    Change(*keys, count);
    ReportControl::Report_item_get(KeyItem(type), std::to_string(count), std::to_string(*keys), ReportType::Prop);
    BoxKeyChangeEvent(type);
}

/// Normal boxes open without using up a key.
void PlayerDataControl::ReduceBoxKey(ShopBoxType type)
{
    int* keys = type == ShopBoxType::Normal ? nullptr : KeyCount(type);
    if (!keys) return;
    Change(*keys, -1);
    ReportControl::Report_item_cost(KeyItem(type), "1", std::to_string(*keys), ReportType::Prop);
    BoxKeyChangeEvent(type);
}

bool PlayerDataControl::HasBoxKey(ShopBoxType type) const
{
    const int* keys = type == ShopBoxType::Normal ? nullptr : KeyCount(type);
    return keys && *keys > 0;
}

}  // namespace game
