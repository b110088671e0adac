#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

/// A part of a machine that does something of its own before and after each serving. The table of its stage calls it.
class BaseMachineCookingEvent : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<BaseMachineCookingEvent>& type)
    {
        type.Name("Game.BaseMachineCookingEvent").Base<engine::Component>();
    }
    virtual void BeforeCooking() = 0;
    virtual void AfterCooking() = 0;
};

/// A basket that is let down into the water and comes up again. It jumps; its first child, which one sees, eases after.
class FishBasketCookingEvent final : public BaseMachineCookingEvent {
public:
    static void Describe(engine::TypeBuilder<FishBasketCookingEvent>& type)
    {
        type.Name("Game.FishBasketCookingEvent").Base<BaseMachineCookingEvent>();
    }
    void BeforeCooking() override;
    void AfterCooking() override { JumpTo(above); }

private:
    void JumpTo(const glm::vec3& place);

    glm::vec3 above{0};
    engine::Tween easing;
};

}  // namespace game
