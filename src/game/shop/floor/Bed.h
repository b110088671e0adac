#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"

namespace game {

/// Shows how long something in the shop still takes. Whoever can do that installs itself as the port.
class Countdowns {
public:
    virtual ~Countdowns() = default;
    virtual void WaitingMakeFoodNoOffset(engine::SceneObject& over, float seconds, std::optional<glm::vec4> color = {})
    {
    }
};

/// What shows on a table that one lies on.
class Bed : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Bed>& type);

    void SetBedState(bool clean);
    void SetLightState(bool on);  ///< who sleeps lies in the dark
    /// A countdown over it, as long as somebody rests on it or makes it.
    void SetWaitingTip(float seconds) const;

    engine::Ref<engine::SceneObject> ClearTagTrans;  ///< where its bubbles stand

private:
    engine::Ref<engine::SceneObject> CleanBed, DirtyBed, LightMask;
};

}  // namespace game
