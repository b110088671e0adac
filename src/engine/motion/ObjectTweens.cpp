/*
 * Makes tweens for an object's transform from pairs of getters and setters, either for a whole
 * vector or for one axis of it. The public functions only choose the pair; two templates wrap it
 * in functions that take the object, and `Tween::To` does the rest.
 */
#include "engine/motion/ObjectTweens.h"

namespace engine {

namespace {

template <class Value>
Tween TweenTransform(SceneObject& object, Value (Transform::*get)() const, void (Transform::*set)(const glm::vec3&),
                     glm::vec3 end, float seconds)
{
    // The getter's result is converted to `glm::vec3`, so the tween's value has that type whatever
    // `Value` is, and `ChangeEnd` must be given the same type.
    return Tween::To(
        object, [get](SceneObject& target) -> glm::vec3 { return (target.transform.*get)(); },
        [set](SceneObject& target, const glm::vec3& value) { (target.transform.*set)(value); }, end, seconds);
}

/// Leaves the other axes to whoever moves them.
template <class Value>
Tween TweenAxis(SceneObject& object, Value (Transform::*get)() const, void (Transform::*set)(const glm::vec3&),
                Along axis, float end, float seconds)
{
    const int index = static_cast<int>(axis);
    return Tween::To(
        object, [=](SceneObject& target) { return float((target.transform.*get)()[index]); },
        [=](SceneObject& target, float value) {
            // The vector is read again at every write: with one kept from the start, a tween of X
            // would undo what a tween of Y has done.
            glm::vec3 all = (target.transform.*get)();
            all[index] = value;
            (target.transform.*set)(all);
        },
        end, seconds);
}

}  // namespace

Tween TweenPosition(SceneObject& object, glm::vec3 end, float seconds)
{
    return TweenTransform(object, &Transform::Position, &Transform::SetPosition, end, seconds);
}

Tween TweenPosition(SceneObject& object, Along axis, float end, float seconds)
{
    return TweenAxis(object, &Transform::Position, &Transform::SetPosition, axis, end, seconds);
}

Tween TweenLocalPosition(SceneObject& object, glm::vec3 end, float seconds)
{
    return TweenTransform(object, &Transform::LocalPosition, &Transform::SetLocalPosition, end, seconds);
}

Tween TweenLocalPosition(SceneObject& object, Along axis, float end, float seconds)
{
    return TweenAxis(object, &Transform::LocalPosition, &Transform::SetLocalPosition, axis, end, seconds);
}

Tween TweenLocalScale(SceneObject& object, glm::vec3 end, float seconds)
{
    return TweenTransform(object, &Transform::LocalScale, &Transform::SetLocalScale, end, seconds);
}

Tween TweenLocalRotation(SceneObject& object, glm::vec3 end, float seconds)
{
    // The angles are blended as plain numbers: from 0 to 720 the tween is at 360 halfway and makes
    // two turns.
    return TweenTransform(object, &Transform::LocalEuler, &Transform::SetLocalEuler, end, seconds);
}

Tween SwingLocalRotation(SceneObject& object, glm::vec3 degrees, float seconds, int swings)
{
    // `Relative` makes the degrees the width of the swing, whatever the rotation is now. The curve
    // ends at 0, which adds nothing to the start, so the rotation comes back to it.
    return TweenLocalRotation(object, degrees, seconds).Relative().Curved(SwingCurve(swings));
}

}  // namespace engine
