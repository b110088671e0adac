#pragma once

#include <optional>

#include "sdk/purchases/PurchaseRecords.h"

namespace game {

/// The shop's last orders, as a player's records keep them. The goods of most are there; those of others were in a shop
/// that has given way to this one, and are owed.
class PaidOrders {
public:
    /// None if it can't be read.
    static std::optional<PaidOrders> Read(const std::string& text);
    std::string Write() const;

    bool Has(const std::string& orderId) const;  ///< with its goods
    void Add(const std::string& orderId, const std::string& productId);
    void Remove(const std::string& orderId);

    std::vector<sdk::PlatformOrder> Owed() const;
    /// From now on the goods that only the other shop had are owed. False if there are none.
    bool Owe(const PaidOrders& other);

private:
    struct Order {
        std::string id;
        std::string product;  ///< empty in the records of older programs
        bool isOwed = false;
    };
    std::vector<Order> orders;
};

}  // namespace game
