/*
 * Finds which boxes a ray meets. Colliders enter a shared list while they are enabled; `CastRay`
 * goes through it, leaves out other layers, asks `Meets` for a distance and keeps the nearest hits
 * in order. `Meets` takes the ray into the box's own axes, where the box is three pairs of
 * parallel planes.
 */
#include "engine/scene/BoxCollider.h"

#include <algorithm>
#include <limits>

#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

std::vector<BoxCollider*> enabledColliders;

}  // namespace

void BoxCollider::Describe(TypeBuilder<BoxCollider>& type)
{
    type.Name("Engine.BoxCollider")
        .Base<Component>()
        .Field<&BoxCollider::centre>("centre")
        .Field<&BoxCollider::size>("size");
}

void BoxCollider::OnEnabled() { enabledColliders.push_back(this); }
void BoxCollider::OnDisabled() { std::erase(enabledColliders, this); }

glm::vec3 BoxCollider::WorldCentre() const { return GetTransform().ToWorld(centre); }

std::array<glm::vec3, 3> BoxCollider::HalfEdges() const
{
    const glm::mat3 axes(GetTransform().Matrix());
    const glm::vec3 half = size / 2.0f;
    return {axes[0] * half.x, axes[1] * half.y, axes[2] * half.z};
}

Bounds BoxCollider::WorldBounds() const
{
    const auto edges = HalfEdges();
    // The absolute values add up to the farthest corner along each world axis: a half size of 1 by
    // 1, turned by 45 degrees, reaches about 1.41.
    const glm::vec3 reach = glm::abs(edges[0]) + glm::abs(edges[1]) + glm::abs(edges[2]);
    return {WorldCentre() - reach, WorldCentre() + reach};
}

std::optional<float> BoxCollider::Meets(const Ray& ray) const
{
    const glm::mat4& toWorld = GetTransform().Matrix();
    const glm::mat3 axes(toWorld);
    if (glm::determinant(axes) == 0) return {};  // an object without extent
    const glm::mat3 toLocal = glm::inverse(axes);
    const glm::vec3 origin = toLocal * (ray.origin - glm::vec3(toWorld[3])) - centre;
    const glm::vec3 direction = toLocal * ray.direction;  // not of length 1, so that distances stay the world's

    float entry = -std::numeric_limits<float>::infinity();
    float exit = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; ++axis) {
        const float half = std::abs(size[axis]) / 2;
        // A ray parallel to this pair of planes would divide by zero. It lies between them all the
        // way, or misses the box.
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) > half) return {};
            continue;
        }
        const float one = (-half - origin[axis]) / direction[axis];
        const float other = (half - origin[axis]) / direction[axis];
        // Against the axis the far plane comes first, hence `min` and `max`. From -3 with
        // direction 1 and a half size of 1, the ray enters at 2 and leaves at 4.
        entry = std::max(entry, std::min(one, other));
        exit = std::min(exit, std::max(one, other));
    }
    // The ray must have entered all three pairs before it leaves one. A negative entry lies behind
    // its start, so a box it starts in isn't met.
    if (entry > exit || entry < 0) return {};
    return entry;
}

int CastRay(const Ray& ray, std::uint32_t layerMask, float maxDistance, std::span<RayHit> hits)
{
    const auto nearer = [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; };
    std::size_t count = 0;
    for (BoxCollider* collider : enabledColliders) {
        if (!(layerMask >> collider->GetObject().Layer() & 1)) continue;
        const std::optional<float> distance = collider->Meets(ray);
        if (!distance || *distance > maxDistance) continue;
        const RayHit hit{collider, *distance};
        // Among equal distances the collider enabled earlier stays in front.
        const auto place = std::upper_bound(hits.begin(), hits.begin() + count, hit, nearer);
        // The span is full of nearer hits, or has no room at all.
        if (place == hits.end()) continue;
        if (count < hits.size()) ++count;
        // Makes room by moving farther hits back by one; in a full span the last drops out: 1 and
        // 3 with a new 2 become 1 and 2.
        std::move_backward(place, hits.begin() + count - 1, hits.begin() + count);
        *place = hit;
    }
    return static_cast<int>(count);
}

}  // namespace engine
