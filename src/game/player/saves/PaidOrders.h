#pragma once

#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace game {

/// An order that was paid for. Its goods are in the purse that lists it, or they are owed to it: because they were in a
/// shop that has given way to this one, or because nobody here knew them.
struct PaidOrder {
    std::string id;
    std::string product;  ///< empty in what the oldest programs wrote
    bool isOwed = false;
    static void Describe(engine::TypeBuilder<PaidOrder>& type);
};
using PaidOrders = std::vector<PaidOrder>;

/// Older programs kept the list in this record of its own.
inline constexpr const char* kFormerOrders = "DeliveredOrdersMgr";
PaidOrders ReadFormerOrders(const std::string& text);

}  // namespace game
