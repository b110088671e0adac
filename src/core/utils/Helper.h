#pragma once

#include "engine/scene/World.h"

namespace core {

struct Helper {
    /// A component on a new scene object that bears its class's name.
    template <class T>
    static T& CreateHelper()
    {
        return engine::SceneObject::Create(std::string(engine::TypeOf<T>().Name())).template AddComponent<T>();
    }

    /// The component on the object of this name, which survives scene changes. Both are made if there are none.
    template <class T>
    static T& PersistentHelper(const std::string& name)
    {
        engine::World& world = engine::World::Get();
        engine::SceneObject* host = world.FindByName(name);
        if (!host) host = &engine::SceneObject::Create(name);
        world.KeepAcrossScenes(*host);
        return host->GetOrAddComponent<T>();
    }
};

}  // namespace core
