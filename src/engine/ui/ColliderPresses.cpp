/*
 * Turns touches into presses and clicks on box colliders, found by a ray from the main camera.
 * Step follows one finger at a time and remembers between frames which collider it began on.
 */
#include "engine/ui/ColliderPresses.h"

#include <array>
#include <limits>

#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/Hooks.h"

namespace engine {
namespace {

BoxCollider* NearestAt(glm::vec2 screenPoint)
{
    const Camera* camera = Camera::Main();
    std::array<RayHit, 1> hit;
    constexpr float kAnywhere = std::numeric_limits<float>::max();
    if (!camera || !CastRay(camera->ScreenToRay(screenPoint), camera->LayerMask(), kAnywhere, hit)) return nullptr;
    return hit[0].collider.Get();
}

}  // namespace

void ColliderPresses::Step()
{
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began && !finger) {
            finger = touch.finger;
            pressed = NearestAt(touch.position);
            if (pressed) TellComponents(&pressed->GetObject(), &ColliderHandler::OnColliderPressed);
        } else if (touch.phase >= TouchPhase::Ended && finger == touch.finger) {
            // Freed before the click is told, so a touch further on in the list can begin a new
            // press.
            finger.reset();
            // Phases after Ended free the finger but click nothing.
            const Ref<BoxCollider> released = touch.phase == TouchPhase::Ended ? NearestAt(touch.position) : nullptr;
            if (released && released == pressed)
                TellComponents(&released->GetObject(), &ColliderHandler::OnColliderClicked);
        }
    }
}

}  // namespace engine
