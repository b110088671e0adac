#pragma once

#include "engine/base/Callback.h"

namespace game {

/// Where bought products reach the game. Nothing can be bought yet.
class IapControl : public engine::Tracked {
public:
    static IapControl& Instance();

    /// Keeps for good that the player has the pack, then tells everybody.
    void PackPurchased(int pack, bool redelivered);

    engine::CallbackList<void(int pack, bool redelivered)> PackBePurchasedEvent;
};

}  // namespace game
