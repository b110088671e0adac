#pragma once

#include "engine/scene/Component.h"

namespace game {

/// A part of a machine that does something of its own before and after each serving; its clip calls it.
class BaseMachineCookingEvent : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<BaseMachineCookingEvent>& type)
    {
        type.Name("Game.BaseMachineCookingEvent").Base<engine::Component>();
    }
    virtual void BeforeCooking() = 0;
    virtual void AfterCooking() = 0;
};

/// A basket that is let down into the water and comes up again.
class FishBasketCookingEvent final : public BaseMachineCookingEvent {
public:
    static void Describe(engine::TypeBuilder<FishBasketCookingEvent>& type)
    {
        type.Name("Game.FishBasketCookingEvent").Base<BaseMachineCookingEvent>();
    }
    void BeforeCooking() override
    {
        constexpr glm::vec3 kIntoTheWater{0, -2.4f, -1.5f};
        above = GetTransform().Position();
        GetTransform().SetPosition(above + kIntoTheWater);
    }
    void AfterCooking() override { GetTransform().SetPosition(above); }

private:
    glm::vec3 above{0};
};

}  // namespace game
