/*
 * Works out what each buff gives. Init takes the usual value from the settings, and Handle
 * replaces the current one by what the table's row for the player's level makes of it. Raised
 * starts from the usual value or from the row alone, never from the current one, so Handle can be
 * repeated. Announce runs at the end of Handle only; setting or resetting a value is silent.
 */
#include "game/progression/boosts/ShopBuffs.h"

#include <algorithm>
#include <cmath>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/LevelUpTables.h"
#include "game/player/PlayerDataControl.h"

namespace game {
namespace {

using core::CLog;
using engine::Format;

}  // namespace

void BaseShopBuff::Init()
{
    // Without settings both values stay as they were.
    if (const auto& settings = ConfigMgr::Instance().settingConfig) now = usual = Usual(*settings);
}

void BaseShopBuff::Handle()
{
    const int id = static_cast<int>(ShopBuffType), level = PlayerDataControl::I().ShopBuffData().GetBuffLevel(id);
    const auto& rows = ShopBuffLevelUpConfigMgr::Instance().LazyLoad(id);
    // Level 0 keeps the current value. Negative levels must stop here too, since the cast to
    // size_t below would make them huge.
    if (level <= 0 || rows.empty()) return;
    // A level beyond the table takes the last row: with 4 rows, level 6 reads rows[3].
    now = Raised(rows[std::min<std::size_t>(level, rows.size() - 1)].LevelUpAddition);
    Announce();
}

void ShopBuffGoldTipAddition::Announce() const
{
    CLog::Log(Format("增益道具:{0} -- 当前产生小费概率--{1} --当前加成倍数--{2}", ShopBuffType, now.value, now.reward));
}

BuffAddition FortuneCatRewardDiamondAddition::Usual(const SettingConfig& settings) const
{
    // The chance is 0 until a level is bought; only the amount is known before.
    return {0, static_cast<float>(settings.FortuneCatRewardDiamond)};
}

void FortuneCatRewardDiamondAddition::Announce() const
{
    CLog::Log(Format("增益道具:{0} -- 当前视频获取钻石概率--{1} --当前奖励钻石数量--{2}", ShopBuffType, now.value,
                     now.reward));
}

BuffAddition ShopBuffVideoAddition::Usual(const SettingConfig& settings) const
{
    // The fraction is dropped: 2.5 becomes 2.
    return {std::trunc(settings.EarnsBuffBaseRate)};
}

void ShopBuffVideoAddition::Announce() const
{
    CLog::Log(Format("增益道具:{0} --当前加成倍数--{1}", ShopBuffType, now.value));
    GlobalEventType::ShopBuffVideoAddition.Send();
}

BuffAddition ShopBuffVideoAdditionTime::Usual(const SettingConfig& settings) const
{
    return {std::trunc(settings.EarnsBuffBaseTime)};
}

// The row holds a factor: 1.5 on a usual 121 seconds gives 181.5, floored to 181.
BuffAddition ShopBuffVideoAdditionTime::Raised(float addition) const { return {std::floor(addition * usual.value)}; }

void ShopBuffVideoAdditionTime::Announce() const
{
    CLog::Log(Format("增益道具:{0} --当前加成时长（单位：秒）--{1}", ShopBuffType, now.value));
    GlobalEventType::ShopBuffVideoTimeAddition.Send();
}

void ShopBuffOfflineAddition::Announce() const
{
    CLog::Log(Format("增益道具:{0} --当前离线收益加成倍数--{1}", ShopBuffType, now.value));
}

void ShopBuffAcceptOrderAddition::Announce() const
{
    CLog::Log(Format("增益道具:{0}--当前询问订单时长--{1}", ShopBuffType, now.value));
}

}  // namespace game
