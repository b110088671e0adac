/*
 * Regrows a fruit: a waiting tip runs for the given seconds while the fruit scales up linearly
 * over the same time, and the swing starts once it has full size.
 */
#include "game/shop/machines/FruitFoodGrow.h"

#include "engine/motion/ObjectTweens.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {

void FruitFoodGrow::Grow(float seconds)
{
    constexpr glm::vec4 kYellow{0xfb / 255.0f, 0xe1 / 255.0f, 0x30 / 255.0f, 1};
    constexpr float kAbove = 80;
    engine::SceneObject& fruit = GetObject();
    UITipsControl::I().WaitingMakeFood(fruit, seconds, kYellow, Upwards(kAbove));
    // Depth stays at 1; just width and height start from nothing.
    fruit.transform.SetLocalScale({0, 0, 1});
    const auto swing = [&fruit] {
        engine::SwingLocalRotation(fruit, {0, 0, 30}, 1, 5).Looped(engine::Loops::Restart, 2);
    };
    engine::TweenLocalScale(fruit, glm::vec3(1), seconds).Eased(engine::Ease::Linear).Then({&fruit, swing});
}

}  // namespace game
