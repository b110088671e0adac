#pragma once

#include <optional>

#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// What a piece brings at its level, and what the next one costs.
struct DecorationAddition {
    float percent = 0;          ///< on every price
    std::optional<float> next;  ///< none at the top
    int cost = 0;               ///< diamonds
};

/// The level tables, one for each quality. A piece above the end of its table counts as one at the top.
struct DecorationLevels {
    static int GetDecorationMaxLevel(DecorationQuality quality);
    static DecorationAddition DecorationAdditional(const DecorationData& decoration);
    /// The diamonds that the way from level 1 has cost.
    static int GetDecorationConsume(DecorationQuality quality, int level);
    /// What level 1 brings in the quality below and in this one.
    static std::pair<float, float> DecorationBaseAddition(DecorationQuality quality);
};

}  // namespace game
