#pragma once

#include <array>
#include <optional>
#include <span>

#include "engine/scene/Component.h"
#include "engine/scene/Ray.h"

namespace engine {

/// A box with its edges along the world's axes.
struct Bounds {
    glm::vec3 min{0};
    glm::vec3 max{0};
};

/// The box of a scene object that taps, rays and the search for paths meet. It turns and grows with its object.
class BoxCollider final : public Component {
public:
    static void Describe(TypeBuilder<BoxCollider>& type);

    void SetCentre(const glm::vec3& value) { centre = value; }  ///< in the object's own space, as is the size
    const glm::vec3& Size() const { return size; }
    void SetSize(const glm::vec3& value) { size = value; }

    glm::vec3 WorldCentre() const;
    /// The ways from the centre to three of its sides, in the world.
    std::array<glm::vec3, 3> HalfEdges() const;
    Bounds WorldBounds() const;

    /// How far along the ray it is entered; nothing if the ray misses it or begins inside.
    std::optional<float> Meets(const Ray& ray) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    glm::vec3 centre{0};
    glm::vec3 size{1};
};

struct RayHit {
    Ref<BoxCollider> collider;
    float distance = 0;
};

/// Fills `hits` with the nearest enabled colliders on these layers, nearest first, and returns how many there are in
/// it. Allocates nothing.
int CastRay(const Ray& ray, std::uint32_t layerMask, float maxDistance, std::span<RayHit> hits);

}  // namespace engine
