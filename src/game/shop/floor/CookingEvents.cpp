/*
 * Lowers a basket before cooking and returns it to its remembered place afterwards.
 */
#include "game/shop/floor/CookingEvents.h"

#include "engine/motion/ObjectTweens.h"

namespace game {

void FishBasketCookingEvent::BeforeCooking()
{
    constexpr glm::vec3 kIntoTheWater{0, -2.4f, -1.5f};
    above = GetTransform().Position();
    JumpTo(above + kIntoTheWater);
}

void FishBasketCookingEvent::JumpTo(const glm::vec3& place)
{
    constexpr float kSeconds = 0.8f;
    engine::SceneObject* look = GetObject().ChildCount() > 0 ? &GetObject().Child(0) : nullptr;
    // Moving the parent drags the child along, so the child's world place is noted, put back after
    // the jump, and then eased to local zero.
    const glm::vec3 seen = look ? look->transform.Position() : place;
    GetTransform().SetPosition(place);
    if (!look) return;
    easing.Kill();
    look->transform.SetPosition(seen);
    easing = engine::TweenLocalPosition(*look, glm::vec3(0), kSeconds);
}

}  // namespace game
