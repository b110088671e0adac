#pragma once

#include <optional>

#include "engine/scene/BoxCollider.h"

namespace engine {

/// A component that hears of the pointer on the collider of its object, also through a window: who minds asks the
/// canvases what lies above.
class ColliderHandler {
public:
    virtual ~ColliderHandler() = default;
    virtual void OnColliderPressed() {}
    virtual void OnColliderClicked() {}  ///< pressed and released on it
};

/// Finds what the pointer meets in the scene, through the main camera.
class ColliderPresses {
public:
    /// The frame loop's step, after the input of the frame is known.
    void Step();

private:
    std::optional<int> finger;  ///< one at a time
    Ref<BoxCollider> pressed;
};

}  // namespace engine
