#pragma once

#include "engine/scene/Component.h"

namespace game {

/// A fruit on a machine. Once it was served, another one grows in its place.
class FruitFoodGrow final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<FruitFoodGrow>& type)
    {
        type.Name("Game.FruitFoodGrow").Base<engine::Component>();
    }
    void Grow(float seconds);
};

}  // namespace game
