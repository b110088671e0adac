#pragma once

#include "sdk/purchases/IIap.h"

namespace sdk {

/// Purchases by the game's own keys. What is owned for good, and subscriptions, are remembered in a file.
class IapNewProcedureBase : public IIap {
public:
    void InitIap(bool useFrameworkLoading) override;

    /// `ext` goes to the shop with the order.
    void RequestBuyProduct(const std::string& gameKey, const std::string& ext = "");
    /// Asks the shop only if the player may own something that isn't here.
    void RequestRestoreBuy();
    void RequestCheckAllSubscription() const;
    bool HaveCommodity(const std::string& gameKey) const { return commodities.Contains(gameKey); }
    const Commodity* TryGetCommodity(const std::string& gameKey) const { return commodities.Find(gameKey); }

    void ReceiveSubscriptionResult(const std::string& productId, int state, const std::string& expiresDate) override;

protected:
    /// Gives what is used up. False if the game doesn't know the product: then its order stays open.
    virtual bool ReceiveConsumableCommodity(CommdityChannel channel, const std::string& gameKey) = 0;
    /// The player owns something for good, or has or has lost a subscription. False as above.
    virtual bool ReshNonConsumableState(const NonConsumableState& state) = 0;

    /// False for a product that stands in the file, but that the player has lost.
    virtual bool IsStillOwned(const std::string& gameKey) const { return true; }

    bool DeliverProduct(const std::string& productId, CommdityChannel channel) override;
    void InitOver() override;

private:
    bool GrantForGood(const ProductData& product, CommdityChannel channel);
    void SaveCommodities() const;

    engine::OrderedMap<std::string, Commodity> commodities;  ///< by `GameKey`
    bool designMode = false;                                 ///< the shop's examiners may buy everything again
};

}  // namespace sdk
