/*
 * Keeps an object's place relative to its parent and works out its world matrix only when asked. A
 * change marks the object and everything below it as outdated, and `Matrix` makes them anew from
 * the parent down. A poser can be left to supply the local values later: `LeaveTo` opens the
 * object and all below it, and the first read or write that passes `Settled` asks the posers,
 * ancestors first. The free functions convert between quaternions, Euler angles and directions.
 */
#include "engine/scene/Transform.h"

#include <cmath>

#include "engine/scene/Poser.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Transform* Transform::Parent() const
{
    SceneObject* parent = object.Parent();
    return parent ? &parent->transform : nullptr;
}

void Transform::Changed()
{
    ++version;
    // `Matrix` keeps this true: it brings the parent up to date before it clears its own flag.
    if (outdated) return;  // then everything below is already
    outdated = true;
    for (const auto& child : object.children) child->transform.Changed();
}

/// `Changed` can't do this, too: it stops where the matrix is outdated, which says nothing about places.
void Transform::Open()
{
    if (open) return;  // then everything below is already
    open = true;
    for (const auto& child : object.children) child->transform.Open();
}

void Transform::LeaveTo(Poser& next)
{
    // The former poser has its last say before it is replaced.
    if (Poser* former = poser.Get(); former && former != &next) former->Settle();
    poser = next;
    Open();
}

void Transform::Settle() const
{
    // Ancestors settle first, so that this object's poser finds them in place.
    if (const Transform* parent = Parent()) parent->Settled();
    // Cleared before the poser is asked: whatever it reads or sets here passes `Settled` again and
    // would otherwise recurse without end.
    open = false;
    if (Poser* asked = poser.Get()) asked->Settle();
}

void Transform::SetLocalPosition(const glm::vec3& position) { SetLocal(position, LocalRotation(), LocalScale()); }
void Transform::SetLocalRotation(const glm::quat& rotation) { SetLocal(LocalPosition(), rotation, LocalScale()); }
void Transform::SetLocalScale(const glm::vec3& scale) { SetLocal(LocalPosition(), LocalRotation(), scale); }
void Transform::SetLocalEuler(const glm::vec3& degrees) { SetLocalRotation(FromEuler(degrees)); }
glm::vec3 Transform::LocalEuler() const { return ToEuler(LocalRotation()); }

void Transform::SetLocal(const glm::vec3& position, const glm::quat& rotation, const glm::vec3& scale)
{
    // A pending pose is applied now, or it would later overwrite the values set here.
    Settled();
    if (position == localPosition && rotation == localRotation && scale == localScale) return;
    localPosition = position;
    localRotation = rotation;
    localScale = scale;
    Changed();
}

const glm::mat4& Transform::Matrix() const
{
    if (!Settled().outdated) return matrix;
    const glm::mat3 turned = glm::mat3_cast(localRotation);
    // The scaled axes fill three columns, the place the fourth. Unturned, with position (1, 0, 0)
    // and scale 2, the local point (1, 0, 0) lands on (3, 0, 0).
    matrix = glm::mat4(glm::vec4(turned[0] * localScale.x, 0), glm::vec4(turned[1] * localScale.y, 0),
                       glm::vec4(turned[2] * localScale.z, 0), glm::vec4(localPosition, 1));
    if (const Transform* parent = Parent()) matrix = parent->Matrix() * matrix;
    outdated = false;
    return matrix;
}

// Multiplies the turns up to the root instead of reading the matrix, whose axes also carry scale.
glm::quat Transform::Rotation() const
{
    const Transform* parent = Parent();
    return parent ? parent->Rotation() * LocalRotation() : LocalRotation();
}

glm::vec3 Transform::Euler() const { return ToEuler(Rotation()); }

void Transform::SetPosition(const glm::vec3& position)
{
    const Transform* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

void Transform::SetRotation(const glm::quat& rotation)
{
    const Transform* parent = Parent();
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

void Transform::SetEuler(const glm::vec3& degrees) { SetRotation(FromEuler(degrees)); }

void Transform::LookAt(const glm::vec3& point, const glm::vec3& up) { LookAlong(point - Position(), up); }

void Transform::LookAlong(const glm::vec3& direction, const glm::vec3& up)
{
    // Looking at its own position gives no direction, so the rotation stays as it is.
    if (glm::dot(direction, direction) > 0) SetRotation(LookRotation(direction, up));
}

glm::vec3 Transform::ToWorld(const glm::vec3& point) const { return glm::vec3(Matrix() * glm::vec4(point, 1)); }

glm::vec3 Transform::ToLocal(const glm::vec3& worldPoint) const
{
    const glm::mat4& toWorld = Matrix();
    const glm::mat3 axes(toWorld);
    if (glm::determinant(axes) == 0) return glm::vec3(0);  // flattened: no point of it is nearer than another
    return glm::inverse(axes) * (worldPoint - glm::vec3(toWorld[3]));
}

/// The product of the turns about y, x and z, written out: each part of each model that moves and is seen needs one a
/// frame.
glm::quat FromEuler(const glm::vec3& degrees)
{
    const glm::vec3 half = glm::radians(degrees) * 0.5f;
    glm::vec3 s, c;
    for (int axis = 0; axis < 3; ++axis) sincosf(half[axis], &s[axis], &c[axis]);
    // In the order w, x, y, z. Yaw 90 alone has a half angle of 45°, so w and y are 0.7071 and the
    // others 0, which turns +z to +x.
    return {c.y * c.x * c.z + s.y * s.x * s.z,  //
            c.y * s.x * c.z + s.y * c.x * s.z,  //
            s.y * c.x * c.z - c.y * s.x * s.z,  //
            c.y * c.x * s.z - s.y * s.x * c.z};
}

glm::vec3 ToEuler(const glm::quat& rotation)
{
    const glm::mat3 m = glm::mat3_cast(rotation);
    // Rounding can carry the value past 1, where `asin` gives NaN.
    const float sine = glm::clamp(-m[2][1], -1.0f, 1.0f);
    glm::vec3 angles;
    angles.x = std::asin(sine);
    if (std::abs(sine) < 0.9999995f) {
        angles.y = std::atan2(m[2][0], m[2][2]);
        angles.z = std::atan2(m[0][1], m[1][1]);
    } else {  // straight up or down: yaw and roll are one turn
        // With pitch 90, yaw 30 and roll 10 come out as yaw 20 and roll 0; with pitch -90, as yaw
        // 40.
        angles.y = std::atan2(-m[0][2], m[0][0]);
        angles.z = 0;
    }
    glm::vec3 degrees = glm::degrees(angles);
    for (int i = 0; i < 3; ++i) {
        // Tiny values become 0 first, or -0.00005 would come out as 359.99995.
        if (std::abs(degrees[i]) < 1e-4f) degrees[i] = 0;
        if (degrees[i] < 0) degrees[i] += 360;
    }
    return degrees;
}

glm::quat LookRotation(const glm::vec3& direction, const glm::vec3& up)
{
    if (glm::dot(direction, direction) == 0) return glm::quat(1, 0, 0, 0);
    const glm::vec3 forward = glm::normalize(direction);
    glm::vec3 right = glm::cross(up, forward);
    // `up` runs along `forward` or has no length, so it gives no right. Looking straight down
    // becomes a quarter turn about x.
    if (glm::dot(right, right) < 1e-12f) return FromTo({0, 0, 1}, forward);
    right = glm::normalize(right);
    return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

glm::quat FromTo(const glm::vec3& from, const glm::vec3& to)
{
    const glm::vec3 a = glm::normalize(from), b = glm::normalize(to);
    const float cosine = glm::dot(a, b);
    if (cosine < -0.999999f) {  // opposite: any axis across will do
        glm::vec3 axis = glm::cross(glm::vec3(0, 1, 0), a);
        if (glm::dot(axis, axis) < 1e-6f) axis = glm::cross(glm::vec3(1, 0, 0), a);
        return glm::angleAxis(glm::pi<float>(), glm::normalize(axis));
    }
    // This has the direction of the half-angle quaternion: at 90° it is 1 and an axis of length 1,
    // which normalize to 0.7071 each.
    return glm::normalize(glm::quat(1 + cosine, glm::cross(a, b)));
}

}  // namespace engine
