/*
 * Moves a creature in a straight line at even speed. The object itself faces the target at once,
 * while its "Rig" child starts from the old heading and swings round during the move.
 */
#include "game/world/vehicles/VehicleGoStraight.h"

#include <cmath>

#include "engine/motion/ObjectTweens.h"

namespace game {

VehicleGoStraight::VehicleGoStraight(engine::SceneObject& creature)
    : BaseVehicle(creature), seats(creature), animation(creature.GetComponentBelow<AnimationPlayable>())
{
    SetSeats(seats.Count());
}

engine::Task<> VehicleGoStraight::MoveTo(glm::vec3 from, glm::vec3 to)
{
    if (!object) co_return;
    if (animation) animation->Play(AnimationType::Run);
    object->transform.SetPosition(from);
    TurnTo(to);
    co_await engine::TweenPosition(*object, to, SharkMoveTime).Eased(engine::Ease::Linear).Wait();
}

/// At once; what one sees of it follows.
void VehicleGoStraight::TurnTo(const glm::vec3& point) const
{
    constexpr float kSeconds = 1;
    const float before = object->transform.Euler().y;
    object->transform.LookAt(point);
    engine::SceneObject* body = object->Find("Rig");
    if (!body) return;
    // The remainder picks the shorter way round: from heading 350 to 10 the difference of 340
    // becomes -20, so the body turns 20 degrees.
    body->transform.SetLocalEuler({0, std::remainder(before - object->transform.Euler().y, 360.0f), 0});
    engine::TweenLocalRotation(*body, glm::vec3(0), kSeconds);
}

}  // namespace game
