#pragma once

#include "engine/base/Callback.h"
#include "game/base/tables/StoreTables.h"
#include "sdk/purchases/IapNewProcedureBase.h"

namespace game {

enum class LimitedPackType;

/// The store's till: it asks for purchases, and leads what was bought to who gives it. Products are known by the
/// tables' keys; the order of one that no table has stays open.
class IapControl : public sdk::IapNewProcedureBase {
public:
    static constexpr const char* PiggyBankGameKey = "orvex.kittybank";

    static IapControl& Instance();

    // --- what the player asks for
    void RequestPack(ShopPackType pack);
    void RequestLimitedPack(LimitedPackType pack);
    void RequestPiggybank() { RequestBuyProduct(PiggyBankGameKey); }
    void RequestMapPass(const std::string& gameKey) { RequestBuyProduct(gameKey); }
    void RestoreBuy();

    // --- prices as the shop writes them; until it has told them, the text of this key
    std::string GetDynamicPrice(ShopPackType pack, const std::string& langKey) const;
    std::string GetDynamicPrice(const std::string& gameKey, const std::string& langKey) const;
    std::string GetDynamicPriceDefaultUSPrice(const std::string& gameKey, const std::string& langKey) const;
    void LoadMissingPrices() const;  ///< asks the shop once more for those that it hasn't told

    // --- what comes. All of it belongs to the player already when an event tells of it.
    // `redelivered`: it comes late and nobody waits for it, so no window shows it.
    engine::CallbackList<void(bool redelivered)> PiggyBankBePurchasedEvent;
    engine::CallbackList<void(int chapter, bool redelivered)> MapPassPurchaseEvent;
    engine::CallbackList<void(int count, bool redelivered)> DiamondBePurchasedEvent;
    engine::CallbackList<void(int pack, bool redelivered)> PackBePurchasedEvent;
    engine::CallbackList<void(int pack, bool redelivered)> LimitedPackPurchaseEvent;

    /// Keeps for good that the player has the pack, then tells everybody.
    void PackPurchased(int pack, bool redelivered);
    static bool HasPack(int pack);
    static bool HasPack(ShopPackType pack) { return HasPack(static_cast<int>(pack)); }

protected:
    bool ReceiveConsumableCommodity(sdk::CommdityChannel channel, const std::string& gameKey) override;
    bool ReshNonConsumableState(const sdk::NonConsumableState& state) override;
    bool IsStillOwned(const std::string& gameKey) const override;
    void RestoreOver() override;
    void InitOver() override;
    sdk::IDeliveredOrders& Delivered() override;

private:
    bool DeliverMapPass(const std::string& gameKey, bool redelivered);
    bool DeliverDiamonds(const std::string& gameKey, bool redelivered);
    bool DeliverPack(const std::string& gameKey, bool redelivered);
    bool DeliverLimitedPack(const std::string& gameKey, bool redelivered);
    void ReportRestored();

    double lastRestoreReport = -1e9;  // real seconds
};

}  // namespace game
