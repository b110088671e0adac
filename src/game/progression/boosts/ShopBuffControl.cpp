/*
 * Keeps the buffs that are levelled up with diamonds and the boosts that run for a time. OnInit
 * first gives the buffs their values, then restores the boosts from the save and starts to listen.
 * A purchase comes in as a ShopBuffLevelUp event, raises the saved level, takes the diamonds and
 * has the buff work out its value again. The video boost leans on two buffs, one for its rate and
 * one for its length, while the store boosts have fixed lengths from the settings.
 */
#include "game/progression/boosts/ShopBuffControl.h"

#include <algorithm>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/LevelUpTables.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"

namespace game {
namespace {

using Self = ShopBuffControl;

// A fold makes one buff for each type, in the order given. An initializer list wouldn't do, since
// it would have to copy the unique_ptrs.
template <class... Buffs>
std::vector<std::unique_ptr<BaseShopBuff>> MakeBuffs()
{
    std::vector<std::unique_ptr<BaseShopBuff>> buffs;
    (buffs.push_back(std::make_unique<Buffs>()), ...);
    return buffs;
}

}  // namespace

// --- life ------------------------------------------------------------------------------------------------------

ShopBuffControl::ShopBuffControl()
    : buffs(MakeBuffs<ShopBuffGoldTipAddition, FortuneCatRewardDiamondAddition, ShopBuffVideoAddition,
                      ShopBuffVideoAdditionTime, ShopBuffOfflineAddition, ShopBuffAcceptOrderAddition>())
{
    // Connected here, so that it is in place before OnInit restores the boost.
    earnsBuff.stateChanged.Add(engine::Callback<void(int)>::To<&Self::OnEarnsBuffState>(this));
}

void ShopBuffControl::OnInit()
{
    // Before the boosts are restored, since OnEarnsBuffState reads the video time from a buff.
    AutoHandleAddition();
    if (const auto& settings = ConfigMgr::Instance().settingConfig) {
        OpenLevel = settings->ShopBuffUnlockLevel;
        earn2Second = settings->ShopEarn2Second;
        earn5Second = settings->ShopEarn5Second;
    }
    PlayerDataControl& player = PlayerDataControl::I();
    ShopEarnData& bought = player.ShopEarnData();
    isDoubledForever = bought.UnlockEarns2AdditionForever;
    earn2.Restore(bought.Earn2Tick, bought.Earn2Second);
    earn5.Restore(bought.Earn5Tick, bought.Earn5Second);
    earnsBuff.Restore(player.EarnsBuffData().earnBuffTick, player.EarnsBuffData().restSecond);
    listeners.Add<&Self::OnShopBuffLevelUp>(this, GlobalEventType::ShopBuffLevelUp);
    listeners.Add<&Self::OnUnlockEarns2AdditionForever>(this, GlobalEventType::UnlockEarns2AdditionForever);
    listeners.Add<&Self::OnDiamondChange>(this, &PlayerDataControl::DiamondChangeEvent);
}

void ShopBuffControl::OnDispose()
{
    // The boosts stop before the base class is disposed of.
    for (TimedBoost* boost : {&earn2, &earn5, &earnsBuff}) boost->StopTicking();
    ControlBase::OnDispose();
}

void ShopBuffControl::AutoHandleAddition()
{
    // Every buff goes back to its usual value before the bought levels are applied. Levels are
    // reckoned from the usual value, so calling this again doesn't add them twice. Saved ids
    // without a buff are skipped.
    for (const auto& buff : buffs) buff->Init();
    for (const int id : PlayerDataControl::I().ShopBuffIDList())
        if (BaseShopBuff* buff = Find(static_cast<ShopBuffType>(id))) buff->Handle();
}

void ShopBuffControl::CheckState()
{
    SendOpenState(ShopFunctionOpenType::BuffAddition);
    // Otherwise this is sent only when the diamonds change, so a newly opened map would have to
    // wait for it.
    SendAffordability();
}

// --- buffs -----------------------------------------------------------------------------------------------------

BaseShopBuff* ShopBuffControl::Find(ShopBuffType type) const
{
    for (const auto& buff : buffs)
        if (buff->ShopBuffType == type) return buff.get();
    return nullptr;
}

BuffAddition ShopBuffControl::GetAddition(ShopBuffType type) const
{
    const BaseShopBuff* buff = Find(type);
    return buff ? buff->GetAddition() : BuffAddition();
}

bool ShopBuffControl::IsUnlocked(int id) const
{
    // The ids follow one another: 1002 opens once 1001 has a level. 1001 has none before it and is
    // open from the start.
    const bool isFirst = id == static_cast<int>(ShopBuffType::GoldTip);
    return isFirst || PlayerDataControl::I().ShopBuffData().GetBuffLevel(id - 1) > 0;
}

bool ShopBuffControl::CanLevelUp(int id) const
{
    PlayerDataControl& player = PlayerDataControl::I();
    const ShopBuffData& levels = player.ShopBuffData();
    // Find comes first and turns away ids that no buff has, before any level or table is asked for
    // them.
    if (!Find(static_cast<ShopBuffType>(id)) || !IsUnlocked(id) || levels.BuffIsFullLevel(id)) return false;
    const auto& rows = ShopBuffLevelUpConfigMgr::Instance().LazyLoad(id);
    // The row at the present level holds the price of the next one: from level 2 to 3 costs what
    // rows[2] says. At the end of the table there is nothing left to buy.
    const std::size_t level = levels.GetBuffLevel(id);
    return level < rows.size() && player.CheckDiamondEnoughState(rows[level].LevelUpCost);
}

void ShopBuffControl::OnShopBuffLevelUp(int id, int cost)
{
    PlayerDataControl& player = PlayerDataControl::I();
    // The cost in the event and the one in the table must both be affordable, and the level must
    // be open; otherwise nothing is changed. After this check Find can't return null below.
    if (!player.CheckDiamondEnoughState(cost) || !CanLevelUp(id))
        return core::CLog::Error("出现异常：钻石不足的情况下依然进行了增益道具升级");
    player.ShopBuffData().BuffLevelUp(id);  // first, since the purse tells everybody
    player.ReduceDiamond(cost);
    Find(static_cast<ShopBuffType>(id))->Handle();
    const int level = player.ShopBuffData().GetBuffLevel(id);
    // The first level is reported twice, as an unlock and as a level.
    if (level == 1) ReportControl::Report_develop_unlock(std::to_string(id), ReportType::Prop);
    ReportControl::Report_develop_levelup(std::to_string(id), level, ReportType::Prop);
    core::CLog::Log(engine::Format("增益道具BuffID：{0}升级 -- 升级后等级 {1}", id, level));
}

void ShopBuffControl::SendAffordability() const
{
    const auto canBuy = [this](const auto& buff) { return CanLevelUp(static_cast<int>(buff->ShopBuffType)); };
    GlobalEventType::ShopBuffAble.Send(std::any_of(buffs.begin(), buffs.end(), canBuy));
}

void ShopBuffControl::GMSetAddition(ShopBuffType type, BuffAddition addition)
{
    // Holds only until the buff is next initialised, handled or reset; the saved level stays as it
    // is.
    if (BaseShopBuff* buff = Find(type)) buff->SetAddition(addition);
}

void ShopBuffControl::GMClearAllBuff()
{
    for (const auto& buff : buffs) buff->Reset();
    PlayerDataControl::I().ShopBuffData().Clear();
    // Reset announces nothing by itself, so the new video time is sent from here.
    GlobalEventType::ShopBuffVideoTimeAddition.Send();
}

// --- boosts ----------------------------------------------------------------------------------------------------

void ShopBuffControl::AddNewEarnsBuff()
{
    earnsBuff.Add(EarnsBuffTime());
    core::CLog::Log(engine::Format("增加收益buff时长：{0}--- 当前时长：{1}", EarnsBuffTime(), earnsBuff.Left()));
}

void ShopBuffControl::AddEarnTime(ShopBoosterType booster)
{
    // The other boosters of the store add no time.
    if (booster == ShopBoosterType::Earn2) earn2.Add(earn2Second);
    if (booster == ShopBoosterType::Earn5) earn5.Add(earn5Second);
}

/// Over, it tells what the next video would bring.
void ShopBuffControl::OnEarnsBuffState(int seconds)
{
    // With 30 seconds left it tells true and 30; at 0 it tells false and the full length that the
    // buff gives now.
    NormalBuffEvent(seconds > 0, seconds > 0 ? seconds : EarnsBuffTime());
}

void ShopBuffControl::OnUnlockEarns2AdditionForever()
{
    isDoubledForever = true;
    core::CLog::Log("永久双倍收益开启");
}

}  // namespace game
