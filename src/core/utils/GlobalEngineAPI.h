/*
 * Hands copying and destroying on to the engine and holds no state. Copying null gives null, and a
 * component is copied by way of its object, so each form of Instantiate ends in SceneObject::Copy.
 */
#pragma once

#include "engine/scene/SceneObject.h"

namespace core {

/// Copies and destroys what may be gone already.
class GlobalEngineAPI {
public:
    static void Destroy(engine::SceneObject* object) { engine::Destroy(object); }
    static void Destroy(engine::Component* component) { engine::Destroy(component); }
    static void Destroy(engine::SceneObject* object, float seconds)
    {
        // A member call, unlike the two above, so null must be caught here.
        if (object) object->Destroy(seconds);
    }

    static engine::SceneObject* Instantiate(const engine::SceneObject* original)
    {
        return original ? &engine::SceneObject::Copy(*original) : nullptr;
    }
    static engine::SceneObject* Instantiate(const engine::SceneObject* original, const glm::vec3& position,
                                            const glm::quat& rotation)
    {
        if (!original) return nullptr;
        return &engine::SceneObject::Copy(*original, {.position = position, .rotation = rotation});
    }
    /// The component's whole object is copied.
    template <std::derived_from<engine::Component> T>
    static T* Instantiate(const T* original)
    {
        // The inner call takes the overload for scene objects; the component returned belongs to
        // the copy, not to the original.
        return original ? Instantiate(&original->GetObject())->template GetComponent<T>() : nullptr;
    }
};

}  // namespace core
