/*
 * Notes once a minute of game time what a shop has earned and what two hours away would pay, and
 * works out at the end how long one had to play for the same sum. `Look` takes the samples, `Note`
 * files them by shop, and `Summary` has `WorthInMinutes` compare the moments of each shop. They
 * must be noted in the order of time, as the first match is taken for the earliest.
 */
#include "app/TimeAway.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Clock.h"
#include "game/player/LevelControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/machines/OfflineReward.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/CustomerControl.h"

namespace app {

void TimeAway::Look()
{
    constexpr double kBetweenLooks = 60;
    constexpr int kTwoHours = 7200;
    if (engine::Clock::Scaled() < nextLook || !game::ElementManager::Exists()) return;
    nextLook = engine::Clock::Scaled() + kBetweenLooks;
    // The next look is already set, so a moment skipped here is not made up for until a minute
    // later.
    if (game::LevelControl::I().IsChanging() || game::KitchenwareControl::I().IsAllKitchenFullLevel()) return;
    Note(game::LevelControl::I().CurLevelId(), engine::Clock::Scaled() / 60, game::CustomerControl::I().Earned(),
         game::OfflineReward::I().GetOfflineReward(kTwoHours));
}

void TimeAway::Note(int shop, double minute, const engine::BigInteger& earned, const engine::BigInteger& reward)
{
    // A reward of 0 would be caught up with at once and pull the least down to 0 minutes.
    if (reward != 0) shops[shop].push_back({minute, earned.ToDouble(), reward.ToDouble()});
}

/// Each with the minute in which one left. The last ones of a shop are missing: there one didn't earn as much any more.
std::vector<std::pair<double, double>> TimeAway::WorthInMinutes(const std::vector<Moment>& moments)
{
    std::vector<std::pair<double, double>> worth;
    for (const Moment& left : moments) {
        const auto hasAsMuch = [&left](const Moment& then) { return then.earned - left.earned >= left.reward; };
        // Who leaves in minute 10 with 500 and a reward of 300 needs 800: minute 14 with 790 is
        // too early, minute 15 with 820 makes it worth 5 minutes.
        const auto caughtUp = std::ranges::find_if(moments, hasAsMuch);
        if (caughtUp != moments.end()) worth.emplace_back(caughtUp->minute - left.minute, left.minute);
    }
    return worth;
}

std::string TimeAway::Summary() const
{
    std::string text;
    for (const auto& [shop, moments] : shops) {
        const auto worth = WorthInMinutes(moments);
        if (worth.empty()) continue;
        // Pairs compare by worth first, then by the minute of leaving: among equals, the least is
        // the earliest and the most the latest.
        const auto [least, most] = std::ranges::minmax(worth);
        text += fmt::format("{} {:.0f} (after {:.0f}) to {:.0f} (after {:.0f}) in shop {}",
                            text.empty() ? "two hours away, in minutes of play:" : ",", least.first, least.second,
                            most.first, most.second, shop);
    }
    return text.empty() ? text : text + "\n";
}

}  // namespace app
