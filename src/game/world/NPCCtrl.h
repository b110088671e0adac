#pragma once

#include "core/frame/IControl.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Cats who stroll past the shop. None do yet.
class NPCCtrl : public core::ControlBase<NPCCtrl> {
public:
    /// Takes the ends of their ways from the map; without them nobody strolls there.
    void GetNpcElement(const engine::SceneObject* ways) {}
};

}  // namespace game
