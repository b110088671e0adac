#pragma once

#include "engine/scene/SceneObject.h"

namespace core {

struct Helper {
    /// A component on a new scene object that bears its class's name.
    template <class T>
    static T& CreateHelper()
    {
        return engine::SceneObject::Create(std::string(engine::TypeOf<T>().Name())).template AddComponent<T>();
    }
};

}  // namespace core
