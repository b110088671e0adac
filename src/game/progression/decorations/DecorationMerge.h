#pragma once

#include <optional>
#include <vector>

#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// Three equal pieces become one of the next quality. The player picks them while the wardrobe is in its merge mode.
class DecorationMerge {
public:
    static constexpr int kPieces = 3;

    /// Those of which there are enough equal ones, the best first.
    static std::vector<DecorationData> NewDecorationCompose(const std::vector<DecorationData>& source);

    void SetComposing(bool on);  ///< begins and ends with nothing picked
    bool IsComposing() const { return isComposing; }
    const std::vector<int>& Picked() const { return picked; }
    bool IsPicked(const DecorationData& decoration) const;
    /// Whether it can be picked, or taken back.
    bool IsFitCurrentComposeData(const DecorationData& decoration) const;
    /// Picks it or takes it back, and sends "DecorationCompose". Without the first one the others go, too.
    void UpdateComposeData(int piece);

    struct Result {
        std::vector<DecorationData> merged;
        DecorationData product;
        int refund = 0;  ///< the diamonds that their levels had cost; the player has them already
    };
    /// None unless three are picked.
    std::optional<Result> DecorationCombine();

private:
    std::vector<int> picked;
    bool isComposing = false;
};

}  // namespace game
