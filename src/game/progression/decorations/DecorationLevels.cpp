/*
 * Answers questions about level tables, which LevelsOf fetches by quality. A quality without rows
 * yields an empty table, and the methods then return zeros or an empty addition.
 */
#include "game/progression/decorations/DecorationLevels.h"

#include <algorithm>

#include "game/base/LevelUpTables.h"

namespace game {
namespace {

using Rows = DecorationLevelUpConfigMgr::Rows;

const Rows& LevelsOf(DecorationQuality quality)
{
    // Static, because a reference to it is returned.
    static const Rows none;
    if (quality == DecorationQuality::None) return none;
    return DecorationLevelUpConfigMgr::Instance().LazyLoad(static_cast<int>(quality));
}

float FirstAddition(DecorationQuality quality)
{
    const Rows& levels = LevelsOf(quality);
    return levels.empty() ? 0 : levels[0].LevelUpPriceIncrease;
}

}  // namespace

int DecorationLevels::GetDecorationMaxLevel(DecorationQuality quality)
{
    return static_cast<int>(LevelsOf(quality).size());
}

DecorationAddition DecorationLevels::DecorationAdditional(const DecorationData& decoration)
{
    const Rows& levels = LevelsOf(decoration.Quality);
    if (levels.empty()) return {};
    // Level 12 in a table of 10 rows counts as 10, and level 0 as 1, so the indexing below stays
    // in range.
    const int top = static_cast<int>(levels.size()), level = std::clamp(decoration.Level, 1, top);
    float multiplier = 1;
    // Without an unlocked bonus the factor is 1, whatever the call wrote into it.
    if (!decoration.UnLockSelfAddition(multiplier)) multiplier = 1;
    DecorationAddition addition{.percent = levels[level - 1].LevelUpPriceIncrease * multiplier};
    if (level == top) return addition;
    // Rows count from 0: at level 3, levels[2] holds the present percentage and the cost of
    // rising, levels[3] the next percentage.
    addition.next = levels[level].LevelUpPriceIncrease * multiplier;
    addition.cost = levels[level - 1].LevelUpCost;
    return addition;
}

int DecorationLevels::GetDecorationConsume(DecorationQuality quality, int level)
{
    int diamonds = 0;
    for (const DecorationLevelUpConfig& row : LevelsOf(quality))
        if (row.Level < level) diamonds += row.LevelUpCost;
    return diamonds;
}

std::pair<float, float> DecorationLevels::DecorationBaseAddition(DecorationQuality quality)
{
    return {FirstAddition(static_cast<DecorationQuality>(static_cast<int>(quality) - 1)), FirstAddition(quality)};
}

}  // namespace game
