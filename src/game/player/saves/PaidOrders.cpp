#include "game/player/saves/PaidOrders.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Record.h"

namespace game {
namespace {

constexpr const char* kOwed = "owed";

}  // namespace

/// A line for each order, since older programs know a list of texts.
std::optional<PaidOrders> PaidOrders::Read(const std::string& text)
{
    const auto lines = engine::ReadRecord<std::vector<std::string>>(text);
    if (!lines) return std::nullopt;
    PaidOrders read;
    for (const std::string& line : *lines) {
        std::istringstream words(line);
        Order order;
        std::string state;
        words >> order.id >> order.product >> state;
        order.isOwed = state == kOwed;
        if (!order.id.empty()) read.orders.push_back(std::move(order));
    }
    if (read.orders.empty() && !lines->empty()) return std::nullopt;  // a list of something else
    return read;
}

std::string PaidOrders::Write() const
{
    std::vector<std::string> lines;
    for (const Order& order : orders) {
        if (order.isOwed && Has(order.id)) continue;
        std::string& line = lines.emplace_back(order.id);
        if (!order.product.empty()) line += " " + order.product;
        if (order.isOwed) line += std::string(" ") + kOwed;
    }
    return engine::WriteRecord(lines);
}

bool PaidOrders::Has(const std::string& orderId) const
{
    return std::ranges::any_of(orders, [&](const Order& order) { return order.id == orderId && !order.isOwed; });
}

void PaidOrders::Add(const std::string& orderId, const std::string& productId)
{
    constexpr std::size_t kRemembered = 500;
    if (orders.size() >= kRemembered) orders.erase(orders.begin());
    orders.push_back({orderId, productId});
}

void PaidOrders::Remove(const std::string& orderId)
{
    std::erase_if(orders, [&](const Order& order) { return order.id == orderId && !order.isOwed; });
}

std::vector<sdk::PlatformOrder> PaidOrders::Owed() const
{
    std::vector<sdk::PlatformOrder> owed;
    for (const Order& order : orders)
        if (order.isOwed && !Has(order.id)) owed.push_back({.orderId = order.id, .productID = order.product});
    return owed;
}

/// Two shops of one player begin with the same orders, of which the older ones may be forgotten in one of them.
bool PaidOrders::Owe(const PaidOrders& other)
{
    const auto isKnown = [&](const Order& order) { return std::ranges::count(orders, order.id, &Order::id) > 0; };
    const auto own = std::find_if(other.orders.rbegin(), other.orders.rend(), isKnown).base();
    const std::size_t before = orders.size();
    for (auto order = own; order != other.orders.end(); ++order)
        if (!order->product.empty()) orders.push_back({order->id, order->product, true});
    return orders.size() > before;
}

}  // namespace game
