/*
 * Counts the seconds in which a shop earned unattended, turns them into gold and pays or offers
 * it. A tick each second counts for the shop that is not being played; a resume counts for both
 * and goes on through ShowOfflineInfo to PayOrOffer. The totals live in PlayerDataControl and are
 * only ever raised here, so a payment has to be followed by the claim message that resets them.
 */
#include "game/shop/machines/OfflineReward.h"

#include <algorithm>
#include <limits>

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/EverySecond.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = OfflineReward;
using core::BigNumExtension;

constexpr const char* kWindow = "OfflineRewardUI";

}  // namespace

void OfflineReward::OnInit()
{
    // Without settings both limits stay 0, and PayOrOffer then clamps every absence to 0 seconds.
    if (const auto& settings = ConfigMgr::Instance().settingConfig) {
        silenceTime = settings->OfflineRewardSilenceTime;
        maxTime = settings->MaxOfflineRewardTime;
    }
    listeners.Add<&Self::OnSecond>(this, &EverySecond::EverySecondEvent);
    // Heard before the boosts, which the pause runs down: what ran when it began counts for all of it.
    listeners.Add<&Self::OnResume>(this, &EverySecond::PauseResumeEvent);
}

// --- time away -------------------------------------------------------------------------------------------------

void OfflineReward::OnSecond()
{
    const bool inActivity = LevelControl::I().IsInActivity();
    CountSeconds(inActivity, !inActivity, 1);
}

void OfflineReward::OnResume(int seconds)
{
    // Counted first, because ShowOfflineInfo reads the totals that this raises.
    CountSeconds(true, true, seconds);
    ShowOfflineInfo();
}

/// A shop whose machines run earns on while nobody plays it.
void OfflineReward::CountSeconds(bool normalShop, bool activity, int seconds)
{
    PlayerDataControl& player = PlayerDataControl::I();
    // Adds no more than still fits, so a long absence stops at the largest int instead of
    // overflowing: 5 below it, 60 seconds add only 5. This relies on `time` not being negative.
    const auto longer = [seconds](int time) {
        return time + std::min(seconds, std::numeric_limits<int>::max() - time);
    };
    // Only the normal shop waits for the base guide; the activity shop needs just an unlocked
    // machine.
    if (normalShop && GuideControl::I().BaseGuideCompleted() && player.IsUnlockKitchenware())
        player.SetGameOfflineTime(longer(player.GameOfflineTime()));
    if (activity && player.IsUnlockActivityKitchenware())
        player.SetActivityGameOfflineTime(longer(player.ActivityGameOfflineTime()));
}

// --- what it is worth ------------------------------------------------------------------------------------------

engine::BigInteger OfflineReward::GetOfflineReward(int seconds) const
{
    std::vector<KitchenwareOfflineData> machines;
    KitchenwareControl::I().GetOfflineDatas(machines);
    engine::BigInteger earned;
    // Servings are counted as a fraction, not in whole ones: 90 seconds at 4 seconds each are 22.5
    // servings, which at a price of 10 come to 225.
    for (const KitchenwareOfflineData& machine : machines)
        earned += BigNumExtension::MulityWithFloat(machine.price, static_cast<float>(seconds) / machine.productionTime);
    // A factor on the whole sum, applied once after the loop, so 1 would leave the sum as it is.
    const float addition = ShopBuffControl::I().GetAddition(ShopBuffType::OfflineAddition).value;
    core::CLog::LogByColor(kRed, engine::Format("道具Buff加成前：{0}---加成倍率：{1}", earned, addition));
    earned = BigNumExtension::MulityWithFloat(earned, addition);
    core::CLog::LogByColor(kRed, engine::Format("道具Buff加成后：{0}", earned));
    return earned;
}

// --- paying ----------------------------------------------------------------------------------------------------

void OfflineReward::ShowOfflineInfo()
{
    const PlayerDataControl& player = PlayerDataControl::I();
    const bool inActivity = LevelControl::I().IsInActivity();
    if (!inActivity && !GuideControl::I().BaseGuideCompleted()) return;
    const bool earns = inActivity ? player.IsUnlockActivityKitchenware() : player.IsUnlockKitchenware();
    // With no machine that earns there is nothing to pay, and the start pack is checked instead.
    if (!earns) return ShopControl::I().CheckStartPackState();
    PayOrOffer(inActivity ? player.ActivityGameOfflineTime() : player.GameOfflineTime());
}

/// The first absence since the start is always reported.
bool OfflineReward::IsSilent(int away)
{
    // A reference, so that the assignment below reaches the flag of the shop being played. Asking
    // therefore changes the answer: call it once for each absence.
    bool& wasShown = LevelControl::I().IsInActivity() ? shownInActivity : shownInShop;
    // An absence of 0 does not use up the first report. With a silence time of 60, a first absence
    // of 10 seconds is reported, and a later one of 30 is silent.
    const bool isFirst = !wasShown && away != 0;
    wasShown = wasShown || isFirst;
    return !isFirst && away < silenceTime;
}

void OfflineReward::PayOrOffer(int away)
{
    // Judged by the full time away; the limit on paid seconds comes only afterwards.
    const bool silent = IsSilent(away);
    const int paid = std::clamp(away, 0, maxTime);
    core::CLog::LogByColor(kRed, engine::Format("离线时长：{0}", paid));
    const engine::BigInteger reward = GetOfflineReward(paid);
    if (reward == 0) return;
    ui::UIModule& windows = ui::UIModule::I();
    ui::BaseUI* window = windows.GetUI(kWindow);
    // While the window is open its offer is still unclaimed, and the total includes those seconds.
    // Paying here would pay them and leave them on offer, so the offer is renewed instead.
    if (silent && !window) return PayAtOnce(reward);
    // Has to be filled before the window is refreshed or opened, since the window reads it then.
    // The limit is shown in whole hours: 7200 seconds give 2.
    offer = {paid, maxTime / 3600, reward};
    if (window)
        window->Refresh();
    else
        windows.Open("Game.UI.Shop", kWindow);
}

void OfflineReward::PayAtOnce(const engine::BigInteger& reward)
{
    PlayerDataControl::I().AddGold(reward);
    // Sets the counted time back to 0; without it the next payment would include the same seconds
    // again.
    GlobalEventType::CliamOfflineReward.Send();
    core::CLog::LogByColor(kRed, engine::Format("离线时长静默收益---{0} ", reward));
}

}  // namespace game
