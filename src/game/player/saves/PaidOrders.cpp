/*
 * Describes the stored fields of a paid order and reads the list of orders from its former text
 * form.
 */
#include "game/player/saves/PaidOrders.h"

#include <sstream>

#include "engine/base/Record.h"

namespace game {

void PaidOrder::Describe(engine::TypeBuilder<PaidOrder>& type)
{
    type.Name("Game.PaidOrder").Field<&PaidOrder::id>("id").Field<&PaidOrder::product>("product");
    type.Field<&PaidOrder::isOwed>("isOwed");
}

/// Lines like "order product owed".
PaidOrders ReadFormerOrders(const std::string& text)
{
    PaidOrders orders;
    for (const std::string& line :
         engine::ReadRecord<std::vector<std::string>>(text).value_or(std::vector<std::string>())) {
        std::istringstream words(line);
        PaidOrder order;
        std::string state;
        words >> order.id >> order.product >> state;
        order.isOwed = state == "owed";
        // Words missing at the end of a line leave the product empty and the order not owed. Only
        // a line without an id is dropped.
        if (!order.id.empty()) orders.push_back(std::move(order));
    }
    return orders;
}

}  // namespace game
