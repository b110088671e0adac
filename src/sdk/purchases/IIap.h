#pragma once

#include <map>
#include <set>

#include "core/messages/MessageListeners.h"
#include "engine/tasks/Task.h"
#include "sdk/purchases/ProductTable.h"
#include "sdk/purchases/PurchaseRecords.h"

namespace sdk {

/// Follows a purchase from the tap to the goods, and brings what was paid while nobody listened.
///
/// An order is open until its goods are saved: only then the shop hears that they were delivered. Until it does, it
/// offers the order again and again, and the ids of delivered orders keep anybody from getting goods twice.
class IIap : public engine::TaskOwner {
public:
    /// Reads the product table. The player waits under the framework's cover or under the game's own.
    virtual void InitIap(bool useFrameworkLoading);

    // --- what a game may add
    virtual void SendOrderServer(const std::vector<ServerOrderInfo>& orders) {}
    virtual void ProductBuyOver(bool success) {}
    virtual void RestoreOver() {}  ///< all that the shop has listed is there
    virtual void ReceiveSubscriptionResult(const std::string& productId, int state, const std::string& expiresDate) {}
    virtual void ShowWaitLodingUI() {}
    virtual void CloseWaitLodingUI() {}

    bool IsUserServer = false;  ///< the game's server checks each order before the goods come
    /// What it says: 0 is a good order.
    void ReceiveServerBuyResult(const std::string& orderId, CommdityChannel channel, int code);

    // --- products
    /// Sku, title, description, price and its currency; each empty if the shop doesn't know it.
    struct ProductInfo {
        std::string sku, title, description, price, priceCountry;
    };
    ProductInfo GetProductInfo(const std::string& gameKey) const;
    void LoadProductInfo(const std::vector<std::string>& gameKeys) const;
    void ReportPayShow(const std::vector<std::string>& gameKeys) const;

    // --- subscriptions
    void CheckSubscription(const std::string& gameKey) const;
    void ManageSubscription(const std::string& gameKey) const;
    void ManageAllSubscription() const;

    // --- what the shop says
    void StartNewOrder(const std::string& orderId);  ///< an empty one: there is no order
    void OnPurchaseSuccess(const std::string& orderId, const std::string& json);
    void OnPurchaseFailed();
    void RepairPendingOrders(bool isFixOrders, std::vector<PlatformOrder> orders);
    void OnRestoreResult(std::vector<PlatformOrder> orders);
    void OnSubscriptionStatus(const std::string& productId, const std::string& status, const std::string& expiresDate);
    /// Each frame.
    void PollPendingOrders();

protected:
    /// Gives the goods to the player. False if nobody knows what they are.
    virtual bool DeliverProduct(const std::string& productId, CommdityChannel channel) = 0;
    virtual IDeliveredOrders& Delivered() = 0;
    virtual void InitOver();

    /// `ext` goes to the shop with the order.
    void StartBuyProduct(const std::string& productId, const std::string& ext);
    void StartRestore();
    /// The row, if it is a subscription; else a line in the log.
    const ProductData* FindSubscription(const std::string& gameKey, const char* task) const;

    ProductTable products;
    bool initialised = false;

private:
    engine::Task<> LoadProductTable();
    void OnProductTableLoaded(const std::string& xml);
    void ResetOnExit();

    bool Deliver(const std::string& orderId, const std::string& productId, CommdityChannel channel);
    void FinishPurchaseSuccess();
    bool BringBack(const std::vector<PlatformOrder>& orders);
    void ForgetPurchase() { currentProductId = currentOrderId = ""; }

    void ShowWaitingAndWatch();
    void CloseWaiting();
    void StartTimeoutWatch();
    void CheckPurchaseTimeout();

    bool payEnabled = true;
    bool useFrameworkLoading = false;
    double lastFixPoll = 0, lastFailedPoll = 0;
    std::string currentProductId, currentOrderId;
    std::map<std::string, std::string> ordersAtServer;  ///< with their products
    std::set<std::string> strangeOrders;                ///< left open, since nobody knows their product
    bool watchingTimeout = false;
    double watchStart = 0;
    core::MessageListeners listeners;
};

}  // namespace sdk
