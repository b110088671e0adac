#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/base/Ref.h"

namespace engine {

class Poser;
class SceneObject;

/// Where a scene object stands, how it is turned and how large it is, relative to its parent.
///
/// y is up, +z forward, +x right. Angles are degrees; positive yaw turns forward towards right. Euler angles turn
/// about z first, then x, then y.
class Transform {
public:
    explicit Transform(SceneObject& object) : object(object) {}
    Transform(const Transform&) = delete;
    SceneObject& Object() const { return object; }

    const glm::vec3& LocalPosition() const { return Settled().localPosition; }
    const glm::quat& LocalRotation() const { return Settled().localRotation; }
    glm::vec3 LocalEuler() const;
    const glm::vec3& LocalScale() const { return Settled().localScale; }
    void SetLocalPosition(const glm::vec3& position);
    void SetLocalRotation(const glm::quat& rotation);
    void SetLocalEuler(const glm::vec3& degrees);
    void SetLocalScale(const glm::vec3& scale);
    void SetLocal(const glm::vec3& position, const glm::quat& rotation, const glm::vec3& scale);

    glm::vec3 Position() const { return glm::vec3(Matrix()[3]); }
    glm::quat Rotation() const;
    glm::vec3 Euler() const;
    void SetPosition(const glm::vec3& position);
    void SetRotation(const glm::quat& rotation);
    void SetEuler(const glm::vec3& degrees);

    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    void LookAt(const glm::vec3& point, const glm::vec3& up = {0, 1, 0});
    void LookAlong(const glm::vec3& direction, const glm::vec3& up = {0, 1, 0});

    /// Local to world; made anew only after a change here or above.
    const glm::mat4& Matrix() const;
    glm::vec3 ToWorld(const glm::vec3& point) const;
    glm::vec3 ToLocal(const glm::vec3& worldPoint) const;

    /// Grows with each change of the matrix, so that others can tell whether theirs is out of date.
    std::uint32_t Version() const { return Settled().version; }

    /// From now on its place is what the poser says once somebody asks for it, or for that of anything below.
    void LeaveTo(Poser& next);

private:
    friend class SceneObject;
    Transform* Parent() const;
    void Changed();
    void Open();
    void Settle() const;
    const Transform& Settled() const
    {
        if (open) Settle();
        return *this;
    }

    SceneObject& object;
    glm::vec3 localPosition{0};
    glm::quat localRotation{1, 0, 0, 0};
    glm::vec3 localScale{1};
    mutable glm::mat4 matrix{1};
    mutable bool outdated = false;
    /// A poser still has to say where it or something above stands. All below is open, too, or has just come and is
    /// outdated.
    mutable bool open = false;
    std::uint32_t version = 0;
    Ref<Poser> poser;
};

glm::quat FromEuler(const glm::vec3& degrees);
glm::vec3 ToEuler(const glm::quat& rotation);  ///< each angle within 0…360
/// The rotation that looks along a direction; none for a direction of no length.
glm::quat LookRotation(const glm::vec3& direction, const glm::vec3& up = {0, 1, 0});
/// The shortest turn from one direction to another.
glm::quat FromTo(const glm::vec3& from, const glm::vec3& to);

}  // namespace engine
