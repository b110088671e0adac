#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace sdk {

/// Kinds of products, as the table has them.
struct IapDefine {
    static constexpr std::string_view Consumable = "1", NoConsumable = "0", subscription = "2";
};

/// How a product reached the player.
enum class CommdityChannel { Buy, FixOrders, FailedOrders, RestoreOrders };
inline std::span<const engine::EnumEntry> EnumNames(CommdityChannel)
{
    static constexpr engine::EnumEntry names[] = {
        {"Buy", 0}, {"FixOrders", 1}, {"FailedOrders", 2}, {"RestoreOrders", 3}};
    return names;
}

/// What the player owns for good (2), or for as long as a subscription runs (1).
struct Commodity {
    std::string GameKey;
    std::string productType;
    int state = 0;
    std::string dataTime;  ///< when the subscription ends, as the shop writes it
    static void Describe(engine::TypeBuilder<Commodity>& type)
    {
        type.Name("VorqSDK.Iap.Commodity").Field<&Commodity::GameKey>("GameKey");
        type.Field<&Commodity::productType>("productType").Field<&Commodity::state>("state");
        type.Field<&Commodity::dataTime>("dataTime");
    }
};

struct NonConsumableState {
    std::string Gamekey;
    int state = 0;  ///< 1 owned, 2 no longer
    CommdityChannel channel = CommdityChannel::Buy;
};

/// One order as the shop lists it.
struct PlatformOrder {
    std::string orderId;
    std::string productID;     ///< looked up in the product table
    std::string orderStats;    ///< "1": paid
    std::string clientStatus;  ///< "0": the player hasn't got the goods yet
    std::string orderSign, platOrderNo;
    std::string productId;  ///< told to the game's server
    std::string productPrice, platCreateTime;
    std::string ext;  ///< what the game has sent along: see `ExtOf`

    /// Who has placed it; empty without an account.
    std::string Player() const { return ext.substr(0, ext.find(' ')); }
    /// The player, and behind a blank the game's own text if it has one.
    static std::string ExtOf(const std::string& player, const std::string& text)
    {
        return text.empty() ? player : player + ' ' + text;
    }
};

/// What the game's server checks an order by.
struct ServerOrderInfo {
    std::string orderNo, orderSign;
    std::string gameId;
    int gameChannel = 0;
    std::string platOrderNo, platCreateTime, productId;
    int productPrice = 0;  ///< hundredths
    CommdityChannel commdityChannel = CommdityChannel::Buy;

    ServerOrderInfo(const PlatformOrder& order, CommdityChannel channel);
};

/// The orders that a player has paid for. Who keeps the goods keeps their ids too: one save has both or neither.
class IDeliveredOrders {
public:
    virtual ~IDeliveredOrders() = default;
    virtual bool Has(const std::string& orderId) const = 0;  ///< with its goods
    virtual void Add(const std::string& orderId, const std::string& productId) = 0;
    virtual void Owe(const std::string& orderId) = 0;  ///< its goods aren't there after all
    virtual std::vector<PlatformOrder> Owed() const = 0;
    virtual bool Save() = 0;  ///< whether goods and ids are safe on the disk, and in the last copy too
};

}  // namespace sdk
