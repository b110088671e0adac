#pragma once

#include "engine/scene/SceneObject.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

/// An order as the tips and windows show it.
struct BaseOrderData {
    int OrderID = 0;
    int KitchenwareID = 0;
    game::OrderType OrderType = game::OrderType::None;
};

/// Where an order's tip stands; the argument of "BindFoodOrder".
struct BindTipData {
    engine::Ref<engine::SceneObject> trans;
    game::BaseOrderData BaseOrderData;
};

}  // namespace game
