/*
 * Hides and shows objects through their local scale, 0 or 1, and tells from that scale whether
 * they are visible.
 */
#include "ui/view/ExtensionMethods.h"

#include <glm/gtx/norm.hpp>

namespace ui {

void ExtensionMethods::SetVisible(engine::SceneObject* object, bool visible)
{
    if (!object) return;
    // Hiding activates the object too, so an inactive one starts to run even when `visible` is
    // false.
    if (!object->ActiveSelf()) object->SetActive(true);
    object->transform.SetLocalScale(glm::vec3(visible ? 1 : 0));
}

bool ExtensionMethods::IsVisible(const engine::SceneObject& object)
{
    constexpr float kNothing = 1e-10f;
    return glm::length2(object.transform.LocalScale()) >= kNothing;
}

void ExtensionMethods::ResetTransformation(engine::Transform& transform)
{
    transform.SetPosition(glm::vec3(0));
    transform.SetLocalRotation({1, 0, 0, 0});
    transform.SetLocalScale(glm::vec3(1));
}

}  // namespace ui
