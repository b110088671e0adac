#pragma once

#include "engine/scene/SceneObject.h"

namespace ui {

/// Where lists get their cells from. The game installs its pool as the `core::Port` of this; until then cells are
/// copied and destroyed.
class CellPool {
public:
    virtual ~CellPool() = default;
    virtual void CreatePool(const engine::SceneObject& original) {}
    virtual engine::SceneObject& Spawn(const engine::SceneObject& original, engine::SceneObject& parent)
    {
        return engine::SceneObject::Copy(original, {.parent = &parent});
    }
    virtual void Recycle(engine::SceneObject& cell) { cell.Destroy(); }
};

}  // namespace ui
