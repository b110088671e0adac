#pragma once

#include "engine/scene/SceneObject.h"

namespace ui {

/// Views are hidden by their size: a hidden one stays active, keeps running and keeps its place among its siblings.
class ExtensionMethods {
public:
    static void SetVisible(engine::SceneObject* object, bool visible);
    static bool IsVisible(const engine::SceneObject& object);
    static void ResetTransformation(engine::Transform& transform);
};

}  // namespace ui
