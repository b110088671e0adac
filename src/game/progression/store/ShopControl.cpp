#include "game/progression/store/ShopControl.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "game/base/ConfigMgr.h"
#include "game/player/TimeUtil.h"
#include "game/progression/store/PiggyBankControl.h"

namespace game {
namespace {

/// Reckoned anew from the moment of the last one, so that neither a pause nor a changed clock spoils the wait.
int SecondsToFreeBox()
{
    ShopBoxData& boxes = PlayerDataControl::I().ShopBoxData();
    if (boxes.OpenNormalBoxTick == 0) return 0;
    const std::int64_t now = TimeUtil::GetTimeTicks();
    boxes.OpenNormalBoxTick = std::min(boxes.OpenNormalBoxTick, now);  // the clock was set back
    if (TimeUtil::CheckAcrossDays(boxes.OpenNormalBoxTick, now) > 0) {
        boxes.OpenNormalBoxTick = boxes.OpenNormalBoxTimes = 0;
        return 0;
    }
    const SettingConfig& settings = *ConfigMgr::Instance().settingConfig;
    const int untilTomorrow = TimeUtil::RestTimeTodayFromNow();
    if (boxes.OpenNormalBoxTimes >= settings.NormalBoxOpenTimes) return untilTomorrow;
    int wait = 0;
    TimeUtil::CheckAcrossInterval(boxes.OpenNormalBoxTick, settings.NormalBoxOpenInterval, wait);
    return std::min(wait, untilTomorrow);
}

template <class Row>
bool HasDiamondsFor(const Row* row, std::string& message)
{
    if (!row) return false;
    const bool isEnough = PlayerDataControl::I().CheckDiamondEnoughState(row->DiamondConsumeNum);
    if (!isEnough) message = core::Lang{GameDefine::DiamondNotEnoughKey}.Value();
    return isEnough;
}

}  // namespace

void ShopControl::OnInit()
{
    OpenLevel = ConfigMgr::Instance().settingConfig->ShopUnlockLevel;
    RefreshNormalBoxColding();
}

// --- the free box ----------------------------------------------------------------------------------------------

void ShopControl::Updata(float, float realElapsed)
{
    sinceLastSecond += realElapsed;
    if (sinceLastSecond < 1) return;
    sinceLastSecond = 0;
    RefreshNormalBoxColding();
}

void ShopControl::RefreshNormalBoxColding()
{
    const bool hadToWait = ShopBoxColdingState();
    normalBoxColdingSeconds = SecondsToFreeBox();
    if (ShopBoxColdingState())
        boxColding(normalBoxColdingSeconds);
    else if (hadToWait)
        boxColdingEnded();
}

void ShopControl::RegisterShopBoxColdingEvent(SecondsHandler everySecond, EndHandler ended)
{
    if (ShopBoxColdingState()) everySecond(normalBoxColdingSeconds);
    boxColding.Add(std::move(everySecond));
    boxColdingEnded.Add(std::move(ended));
}

void ShopControl::UnRegisterShopBoxColdingEvent(const SecondsHandler& everySecond, const EndHandler& ended)
{
    boxColding.Remove(everySecond);
    boxColdingEnded.Remove(ended);
}

// --- what can be had -------------------------------------------------------------------------------------------

bool ShopControl::CheckShopBoxState(ShopBoxType box, std::string& message) const
{
    message.clear();
    if (box == ShopBoxType::Normal) return SecondsToFreeBox() == 0;
    if (PlayerDataControl::I().HasBoxKey(box)) return true;
    return HasDiamondsFor(ConfigMgr::Instance().dicShopSuitcases.Find(static_cast<int>(box)), message);
}

bool ShopControl::CheckShopBoosterState(ShopBoosterType booster, std::string& message) const
{
    message.clear();
    if (!HasDiamondsFor(ConfigMgr::Instance().dicShopBoosters.Find(static_cast<int>(booster)), message)) return false;
    if (booster != ShopBoosterType::EarnRightNow || PlayerDataControl::I().IsUnlockKitchenware()) return true;
    message = core::Lang{GameDefine::NoEarnsKey}.Value();
    return false;
}

bool ShopControl::CheckPiggyBankState(std::string& message) const
{
    const bool isFull = PiggyBankControl::I().IsFull();
    message = isFull ? "" : core::Lang{"ShopUI.PiggyBankNotFull"}.Value();
    return isFull;
}

}  // namespace game
