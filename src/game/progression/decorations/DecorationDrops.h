#pragma once

#include <optional>
#include <vector>

#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// Where pieces come from: the three boxes, and chance.
struct DecorationDrops {
    struct TierChance {
        DecorationQuality quality = DecorationQuality::None;
        float chance = 0;  ///< 0…1
    };
    static std::vector<TierChance> GetTierChanceByShopBoxType(ShopBoxType box);
    /// So many luxurious boxes without a legend, and the next one has it.
    static DecorationQuality DrawQuality(ShopBoxType box, int& withoutLegend);

    /// Pays for a box with a key, or else with diamonds, gives the player what was in it and shows the box opening. Who
    /// has neither pays and gets nothing.
    static std::optional<DecorationData> ProduceDecoration(ShopBoxType box);

    // Pieces that nobody owns yet.
    /// For a cat that helps out, about as good as the player's best. One of its three may be better still:
    /// `higherGiven` says whether that was drawn.
    static DecorationData RandomDecorationByType(DecorationType kind, bool& higherGiven);
    static DecorationData GM_RandomDecoration();
};

}  // namespace game
