#pragma once

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Calls a hook of a component. What it throws costs a line in the log that names the object and the class.
template <class... Parameters, class... Arguments>
void CallHook(Component& component, void (Component::*hook)(Parameters...), Arguments&&... arguments) noexcept
{
    try {
        (component.*hook)(std::forward<Arguments>(arguments)...);
    } catch (...) {
        Log::Exception(fmt::format("{} on {}", component.GetType().Name(), component.GetObject().Path()),
                       std::current_exception());
    }
}

}  // namespace engine
