#pragma once

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Runs code of a component. What it throws costs a line in the log that names the object and the class.
template <class Code>
void RunGuarded(Component& component, Code code) noexcept
{
    try {
        code();
    } catch (...) {
        Log::Exception(fmt::format("{} on {}", component.GetType().Name(), component.GetObject().Path()),
                       std::current_exception());
    }
}

template <class... Parameters, class... Arguments>
void CallHook(Component& component, void (Component::*hook)(Parameters...), Arguments&&... arguments) noexcept
{
    RunGuarded(component, [&] { (component.*hook)(std::forward<Arguments>(arguments)...); });
}

/// Calls an operation of every enabled component of an object that implements an interface. Harmless for none.
template <class Interface, class... Parameters, class... Arguments>
void TellComponents(SceneObject* object, void (Interface::*operation)(Parameters...), const Arguments&... arguments)
{
    if (!object) return;
    std::vector<Ref<Component>> told;  // who is told may change the object
    for (const auto& component : object->Components())
        if (dynamic_cast<Interface*>(component.get())) told.emplace_back(component.get());
    for (const Ref<Component>& each : told) {
        Component* component = each.Get();
        if (!component || !component->IsActiveAndEnabled()) continue;
        RunGuarded(*component, [&] { (dynamic_cast<Interface*>(component)->*operation)(arguments...); });
    }
}

}  // namespace engine
