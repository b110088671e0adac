#pragma once

#include "core/utils/GlobalEngineAPI.h"

namespace ui {

/// How the object pools make and free their windows.
class UIFormHelper {
public:
    static engine::SceneObject* InstantiateUIForm(const engine::SceneObject* asset)
    {
        return core::GlobalEngineAPI::Instantiate(asset);
    }
    static void ReleaseUIForm(const engine::SceneObject* asset, engine::SceneObject* instance)
    {
        core::GlobalEngineAPI::Destroy(instance);
    }
};

}  // namespace ui
