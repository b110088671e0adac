/*
 * Carries a rider along a path and then destroys its own object. SetMountData has to come before
 * MoveTo, since the ride uses the rider, target and callbacks stored there. Ride seats the rider,
 * reports the departure and follows the path frame by frame; a rider still seated at the end is
 * let go, and done is called.
 */
#include "game/world/islands/Mount.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/tasks/Wait.h"
#include "game/base/ExtensionMethod.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/shop/roles/AnimationPlayable.h"
#include "game/shop/roles/RoleControl.h"

namespace game {
namespace {

constexpr int kFramesOfAHeight = 20;

}  // namespace

void Mount::Describe(engine::TypeBuilder<Mount>& type)
{
    type.Name("Game.Mount").Base<engine::Component>().Field<&Mount::mountPoint>("mountPoint");
    type.Field<&Mount::body>("body");
}

void Mount::SetMountData(engine::Ref<engine::SceneObject> newRider, const glm::vec3& newTarget,
                         BaseTransport::Departed onDeparture, BaseTransport::Done onEnd)
{
    rider = newRider;
    target = newTarget;
    departed = std::move(onDeparture);
    done = std::move(onEnd);
}

engine::Task<> Mount::Ride(bool toIsland, engine::Ref<engine::FlyPath> path)
{
    if (rider && mountPoint) {
        rider->SetParent(mountPoint.Get(), engine::Keep::LocalPlace);
        ExtensionMethod::Reset(rider->transform, RoleControl::I().RoleScale());
    }
    if (auto* animation = GetObject().GetComponent<AnimationPlayable>()) animation->Play(AnimationType::Run);
    departed(target);
    co_await FollowPath(path, !toIsland);
    if (rider && rider->Parent() == mountPoint.Get()) {  // else its role has taken it back
        // Taken off before Destroy, which would remove the rider along with the mount.
        rider->SetParent(nullptr);
        done();
    }
    GetObject().Destroy();
}

engine::Task<> Mount::FollowPath(engine::Ref<engine::FlyPath> path, bool backwards)
{
    if (!path) co_return;
    path->Measure();
    // The ride is over within half a unit of this point on x and z. Height doesn't count, as the
    // mount keeps its own instead of the path's.
    const glm::vec3 end = path->At(backwards ? 0 : path->Length()).position;
    for (float ridden = 0; path; ridden += ActivityControl::I().ActivityMountSpeed() * engine::Clock::Delta()) {
        // Backwards, a path of length 10 is read from 10 down towards 0, and its direction is
        // turned round so that the creature faces the way it swims.
        const engine::FlyPath::Place place = path->At(backwards ? path->Length() - ridden : ridden);
        const glm::vec3 ahead = backwards ? -place.direction : place.direction;
        if (engine::Clock::Frame() % kFramesOfAHeight == 0 && engine::Clock::Delta() > 0) Dive();
        GetTransform().SetPosition({place.position.x, height, place.position.z});
        GetTransform().SetEuler({0, glm::degrees(std::atan2(ahead.x, ahead.z)), 0});
        if (std::hypot(place.position.x - end.x, place.position.z - end.z) < 0.5f) co_return;
        co_await engine::NextFrame();
    }
}

/// To another height at once; what one sees of it follows.
void Mount::Dive()
{
    const float before = std::exchange(height, engine::Random::Shared().Range(-1.5f, -1.2f));
    if (!body) return;
    // The body is shifted by as much as the mount is about to jump, the other way: from -1.2 to
    // -1.4 it gets +0.2 and seems to stay put. The tween then brings it back to zero.
    body->transform.SetLocalPosition(body->transform.LocalPosition() + glm::vec3(0, before - height, 0));
    engine::TweenLocalPosition(*body, glm::vec3(0), kFramesOfAHeight / 60.0f);
}

}  // namespace game
