#include "game/progression/store/ShopControl.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/tables/Numbers.h"
#include "game/player/TimeUtil.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "sdk/AdsManager.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using core::CLog;
using engine::Format;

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

void GrantItem(int item, int count)
{
    PlayerDataControl& player = PlayerDataControl::I();
    const auto log = [=](const char* what) { CLog::Log(Format("礼包购买成功:增加{0}--{1}", what, count)); };
    switch (item) {
        case ItemId::Gold:
            player.AddGold(std::to_string(count));
            return log("金币");
        case ItemId::Diamond:
            return player.AddDiamond(count);
        case ItemId::VintageKey:
            player.AddBoxKey(ShopBoxType::Vintage, count);
            return log("复古宝箱钥匙");
        case ItemId::LuxuriousKey:
            player.AddBoxKey(ShopBoxType::Luxurious, count);
            return log("奢华宝箱钥匙");
        default:
            return;
    }
}

}  // namespace

void ShopControl::OnInit()
{
    OpenLevel = ConfigMgr::Instance().settingConfig->ShopUnlockLevel;
    RefreshNormalBoxColding();
    listeners.Add<&ShopControl::OnPackBePurchased>(this, IapControl::Instance().PackBePurchasedEvent);
}

// --- packs -----------------------------------------------------------------------------------------------------

void ShopControl::OnPackBePurchased(int pack, bool redelivered)
{
    CLog::Log(Format("礼包购买回调：{0}是否补单：{1}", pack, redelivered));
    SwitchOn(static_cast<ShopPackType>(pack));
    if (const auto* row = ConfigMgr::Instance().dicShopSpecials.Find(pack))
        ParsingConfigurationStrings(row->PackContent);
    CLog::Log(Format("礼包购买成功:{0}", static_cast<ShopPackType>(pack)));
}

void ShopControl::SwitchOn(ShopPackType pack)
{
    switch (pack) {
        case ShopPackType::RevenuePack:
            PlayerDataControl::I().ShopEarnData().UnlockEarns2AdditionForever = true;
            return GlobalEventType::UnlockEarns2AdditionForever.Send();
        case ShopPackType::RemoveAdsPack:
            sdk::AdsManager::SetRemoveAds_M();
            return GlobalEventType::RemoveAdsPackBePurchased.Send();
        case ShopPackType::RemoveISADPack:
            sdk::AdsManager::SetRemoveAds_M();
            return GlobalEventType::RemoveISADPackBePurchased.Send();
        default:
            return;
    }
}

void ShopControl::ParsingConfigurationStrings(const std::vector<std::string>& content)
{
    for (const std::string& entry : content) {
        const std::vector<int> parts = Numbers(entry);
        if (parts.size() == 2) GrantItem(parts[0], parts[1]);
        if (parts.size() != 3) continue;
        PlayerDataControl::I().AddDecorationData(
            {.ID = parts[1], .Quality = static_cast<DecorationQuality>(parts[2]), .Level = 1});
        CLog::Log(Format("礼包购买成功:增加装饰品--{0} 品质--{1}", parts[1], parts[2]));
    }
}

void ShopControl::CheckStartPackState()
{
    const bool isGuideDue =
        ShopBuffControl::I().IsOpen() && !GuideControl::I().CheckGuideCompleted(GudieType::UnlockShopBuff);
    if (starterPackOffered || !IsOpen() || isGuideDue) return;
    starterPackOffered = true;
    if (!IapControl::HasPack(ShopPackType::StartPack)) ui::UIModule::I().Open("Game.UI.Store", "StarterPackUI");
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
    const ShopBoxData& boxes = PlayerDataControl::I().ShopBoxData();
    const bool hadToWait = ShopBoxColdingState();
    const int opened = boxes.OpenNormalBoxTimes;
    normalBoxColdingSeconds = SecondsToFreeBox();
    if (ShopBoxColdingState())
        ShopBoxColdingEvent(normalBoxColdingSeconds);
    else if (hadToWait || opened != boxes.OpenNormalBoxTimes)  // a new day makes one free that wanted a video
        ShopBoxColdingEndEvent();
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
    const PlayerDataControl& player = PlayerDataControl::I();
    const bool earns =
        LevelControl::I().IsInActivity() ? player.IsUnlockActivityKitchenware() : player.IsUnlockKitchenware();
    if (earns || booster != ShopBoosterType::EarnRightNow) return true;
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
