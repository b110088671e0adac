#include "game/progression/store/LimitedTimePackCtrl.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/ShopControl.h"

namespace game {
namespace {

constexpr int kSummerPack = static_cast<int>(LimitedPackType::SummerPack);

const LimitedTimePackConfig* SummerPack() { return ConfigMgr::Instance().dicLimitedTimePack.Find(kSummerPack); }

/// Seconds from now, below 0 for a moment that has passed. What isn't a date lies in the far past.
std::int64_t SecondsUntil(const std::string& moment)
{
    const engine::DateTime date = ExtensionMethod::Trans2DateTime(moment, "yyyy/MM/dd/HH:mm:ss");
    const engine::DateTime now = ExtensionMethod::UnixLongTicks2DateTime(TimeUtil::GetTimeTicks());
    return (date.UnixMilliseconds() - now.UnixMilliseconds()) / 1000;
}

}  // namespace

bool LimitedTimePackCtrl::IsOnSale()
{
    const LimitedTimePackConfig* pack = SummerPack();
    return pack && !IapControl::HasPack(kSummerPack) && LevelControl::I().CurLevelId() >= pack->Level &&
           SecondsUntil(pack->StartTime) < 0 && SecondsUntil(pack->EndTime) > 0;
}

void LimitedTimePackCtrl::Updata(float, float realElapsed)
{
    sinceLastSecond += realElapsed;
    if (sinceLastSecond <= 1) return;
    sinceLastSecond = 0;
    const bool isOnSale = IsOnSale();
    SummerPackEntryEvent(isOnSale);
    if (isOnSale) GlobalEventType::RefreshLimitedTimePackTime.Send();
    if (SummerPack() && SecondsUntil(SummerPack()->EndTime) < 0) GlobalEventType::SummerPackEnd.Send();
}

bool LimitedTimePackCtrl::Deliver(int id)
{
    const LimitedTimePackConfig* pack = ConfigMgr::Instance().dicLimitedTimePack.Find(id);
    if (!pack) {
        core::CLog::Error(engine::Format("无效的购买项 {0}", id));
        return false;
    }
    PlayerDataControl::I().AddPurchasedPack2Data(id);
    ShopControl::I().ParsingConfigurationStrings(pack->PackContent);
    SummerPackEntryEvent(IsOnSale());
    return true;
}

std::string LimitedTimePackCtrl::SummerPackRemainingTime() const
{
    constexpr std::int64_t kMonth = 30 * 86400;
    const std::int64_t left = SummerPack() ? std::max<std::int64_t>(SecondsUntil(SummerPack()->EndTime), 0) : 0;
    if (left > kMonth) return "";
    return engine::Format(core::Lang{"ShopUI.PackCountdown"}.Value(), left / 86400, left / 3600 % 24, left / 60 % 60,
                          left % 60);
}

}  // namespace game
