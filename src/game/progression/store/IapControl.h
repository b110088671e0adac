#pragma once

#include "engine/base/Callback.h"
#include "sdk/purchases/IapNewProcedureBase.h"

namespace game {

/// Where bought products reach the game: it knows them by the tables' product keys. What it doesn't know yet stays an
/// open order. As yet only diamonds come.
class IapControl : public sdk::IapNewProcedureBase {
public:
    static IapControl& Instance();

    void RestoreBuy();
    /// Keeps for good that the player has the pack, then tells everybody.
    void PackPurchased(int pack, bool redelivered);

    // `redelivered`: the goods come late, so nobody waits for them to fly in.
    engine::CallbackList<void(int count, bool redelivered)> DiamondBePurchasedEvent;
    engine::CallbackList<void(int pack, bool redelivered)> PackBePurchasedEvent;

protected:
    bool ReceiveConsumableCommodity(sdk::CommdityChannel channel, const std::string& gameKey) override;
    bool ReshNonConsumableState(const sdk::NonConsumableState& state) override { return false; }
    sdk::IDeliveredOrders& Delivered() override;
};

}  // namespace game
