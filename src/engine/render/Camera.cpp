/*
 * Turns a camera's settings and its object's place into view and projection matrices, and uses
 * them to carry points between world, viewport and screen. Whatever needs the matrices goes
 * through `GetSight`, which has `MakeView` build them anew only when something they follow from
 * has changed. The screen conversions are the viewport ones scaled by `Pixels`. While enabled, a
 * camera stands in the list of the `SceneRenderer`.
 */
#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/device/Screen.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"

namespace engine {

void Camera::Describe(TypeBuilder<Camera>& type)
{
    type.Name("Engine.Camera").Base<Component>();
    type.Field<&Camera::orthographic>("orthographic").Field<&Camera::orthographicSize>("orthographicSize");
    type.Field<&Camera::fieldOfView>("fieldOfView").Field<&Camera::nearest>("near").Field<&Camera::farthest>("far");
    type.Field<&Camera::order>("order").Field<&Camera::layerMask>("layerMask");
    type.Field<&Camera::clears>("clears").Field<&Camera::clearColor>("clearColor").Field<&Camera::target>("target");
}

// The first tagged object with a working camera wins, so disabled ones are passed over rather than
// ending the search.
Camera* Camera::Main()
{
    for (const SceneObject* object : World::Get().FindAllWithTag("MainCamera"))
        if (auto* camera = object->GetComponent<Camera>(); camera && camera->IsActiveAndEnabled()) return camera;
    return nullptr;
}

void Camera::OnEnabled() { SceneRenderer::Get().cameras.push_back(this); }
void Camera::OnDisabled() { std::erase(SceneRenderer::Get().cameras, this); }

glm::ivec2 Camera::Pixels() const
{
    // At least one pixel each way, so that neither `Aspect` nor `ScreenToWorld` divides by zero.
    return glm::max(target ? glm::ivec2(target->Width(), target->Height()) : Screen::Size(), 1);
}

/// Templates and copies set the fields past the setters, so that only a look at each tells whether one has changed.
const Camera::Sight& Camera::GetSight() const
{
    const Lens now{orthographic, shadows,  orthographicSize, fieldOfView,
                   nearest,      farthest, Pixels(),         GetTransform().Version()};
    // A fresh `Lens` has no pixels while `Pixels` gives at least one, so the first call never
    // matches and always builds.
    if (now == lens) return sight;
    lens = now;
    sight.view = MakeView();
    sight.toWorld = glm::inverse(sight.view.toCamera);
    return sight;
}

View Camera::MakeView() const
{
    // Given matrices replace only the two matrices; size and shadows still follow the camera.
    if (given) return {given->toCamera, given->projection, Pixels(), shadows};
    const Transform& place = GetTransform();
    const glm::mat3 axes(place.Rotation());
    // GL looks along -z, the scene's cameras along +z.
    const glm::mat4 turned = glm::transpose(glm::mat4(glm::mat3(axes[0], axes[1], -axes[2])));
    // A size of 5 at an aspect of 0.75 gives a `wide` of 3.75, so the picture shows 7.5 by 10
    // units.
    const float aspect = Aspect(), high = orthographicSize, wide = high * aspect;
    return {glm::translate(turned, -place.Position()),
            orthographic ? glm::ortho(-wide, wide, -high, high, nearest, farthest)
                         : glm::perspective(glm::radians(fieldOfView), aspect, nearest, farthest),
            Pixels(), shadows};
}

void Camera::SetMatrices(const glm::mat4& toCamera, const glm::mat4& projection)
{
    given = View{toCamera, projection};
    // `given` is no part of `Lens`. Without this reset, an unchanged camera would go on with its
    // old matrices.
    lens = {};
}

/// Puts the near side into the plane. The far side tilts with it, and still holds the corner that lies deepest.
glm::mat4 Camera::ProjectionFrom(const glm::vec4& plane) const
{
    glm::mat4 rows = glm::transpose(GetView().projection);
    // The far corner on the side to which the plane's normal points, brought back from clip space,
    // where its w is 1.
    const glm::vec4 deepest = glm::inverse(GetView().projection) * glm::vec4(glm::sign(glm::vec2(plane)), 1, 1);
    // The near side lies where z + w = 0. With this row that sum is the scaled plane, so its
    // points land there. The factor makes the sum 2 at the deepest corner: z = 2 - 1 = 1, just on
    // the far side.
    rows[2] = plane * (2 / glm::dot(plane, deepest)) - rows[3];
    return glm::transpose(rows);
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const
{
    const View& view = GetView();
    const glm::vec4 seen = view.toCamera * glm::vec4(point, 1), clip = view.projection * seen;
    return {glm::vec2(clip) / clip.w * 0.5f + 0.5f, -seen.z};
}

glm::vec3 Camera::ViewportToWorld(const glm::vec3& point) const
{
    const auto& [view, toWorld] = GetSight();
    const glm::vec2 scale(view.projection[0][0], view.projection[1][1]);
    // From 0..1 to -1..1, then back through the projection's scale. With perspective the result
    // holds at distance 1 and grows with z; an orthographic view is equally wide everywhere. At a
    // size of 5 the scale is 0.2, so the top edge lies 1 / 0.2 = 5 up.
    const glm::vec2 side = (glm::vec2(point) * 2.0f - 1.0f) / scale * (orthographic ? 1.0f : point.z);
    return toWorld * glm::vec4(side, -point.z, 1);
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const
{
    return WorldToViewport(point) * glm::vec3(Pixels(), 1);
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& point) const
{
    return ViewportToWorld(point / glm::vec3(Pixels(), 1));
}

Ray Camera::ScreenToRay(glm::vec2 point) const
{
    // Two points under the same pixel, one unit apart in depth, give the direction for both kinds
    // of projection. The ray starts at the near side, not at the camera.
    const glm::vec3 near = ScreenToWorld({point, nearest});
    return {near, glm::normalize(ScreenToWorld({point, nearest + 1}) - near)};
}

}  // namespace engine
