/*
 * Gives the game static calls that send its events, with no object to create and no state to set
 * up first.
 */
#pragma once

#include <span>
#include <string>

#include "game/base/tables/StoreTables.h"

namespace game {

// The numbers go out in the reports: None is 0, Kitchenware is 4. Add new kinds at the end, or the
// ones already in use would change their meaning.
enum class ReportType { None, Money, Decoration, Prop, Kitchenware };

/// The game's events for the analysts.
class ReportControl {
public:
    static constexpr int NoQuality = -1;  ///< only decorations have one

    static void Report_game_start();
    static void Report_game_fail();
    static void Report_game_complete(int seconds);
    static void Report_game_revive();
    // Takes the level from the caller, unlike start, fail, complete and revive, which read the
    // current one.
    static void Report_game_skip(int level);
    static void Report_game_quit();

    // `total` is what the player has after the change: RemoveDecorationData sends the count that
    // is left.
    static void Report_item_get(int item, const std::string& amount, const std::string& total, ReportType type,
                                int quality = NoQuality);
    static void Report_item_cost(int item, const std::string& amount, const std::string& total, ReportType type,
                                 int quality = NoQuality);
    // There is no default here, so pass NoQuality for an item that isn't a decoration.
    static void Report_item_use(int item, ReportType type, int quality);

    static void Report_develop_unlock(const std::string& name, ReportType type);
    static void Report_develop_levelup(const std::string& name, int level, ReportType type);

    static void Report_activity_warmup(int activity, const std::string& name);
    static void Report_activity_unlock(int activity, const std::string& name);
    static void Report_activity_enter(int activity, const std::string& name);
    static void Report_activity_complete(int activity, const std::string& name);
    static void Report_activity_reward(int activity, int a, int b, int c, const std::string& name);

    static void Report_resume_request();
    static void Report_resume_success();
    static void Report_pay_show(std::span<const GameKeyType> products);
    static void Report_pay_show(const std::vector<std::string>& gameKeys);
    static void Report_ShopPurchased();  ///< what the store still has to sell
};

}  // namespace game
