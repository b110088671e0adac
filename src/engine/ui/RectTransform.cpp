/*
 * Keeps an object's local position in step with its parent's rectangle. The setters and the
 * joining of a parent end in `Place`, which works out the position from the anchors and writes it
 * to the transform; `Announce` then tells listeners and places the children, so a change of size
 * runs down the tree. `placed` remembers what was last written, and any difference from the
 * transform counts as a move made from outside.
 */
#include "engine/ui/RectTransform.h"

#include <limits>

#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScreenRay.h"

namespace engine {
namespace {

glm::vec2 Flat(const glm::vec3& point) { return glm::vec2(point); }

}  // namespace

void RectTransform::Describe(TypeBuilder<RectTransform>& type)
{
    type.Name("Engine.RectTransform").Base<Component>();
    type.Field<&RectTransform::anchorMin>("anchorMin").Field<&RectTransform::anchorMax>("anchorMax");
    type.Field<&RectTransform::pivot>("pivot").Field<&RectTransform::extra>("size");
    type.Field<&RectTransform::position>("position").Unstored<&RectTransform::placed>("placed");
}

RectTransform* RectTransform::Parent() const
{
    const SceneObject* parent = GetObject().Parent();
    return parent ? parent->GetComponent<RectTransform>() : nullptr;
}

Rect RectTransform::ParentRect() const
{
    const RectTransform* parent = Parent();
    return parent ? parent->OwnRect() : Rect{};
}

/// The size of the rectangle between the anchors.
glm::vec2 RectTransform::Stretch() const
{
    if (anchorMin == anchorMax) return glm::vec2(0);
    const RectTransform* parent = Parent();
    return parent ? parent->Size() * (anchorMax - anchorMin) : glm::vec2(0);
}

Rect RectTransform::OwnRect() const
{
    const glm::vec2 size = Size();
    // With size (100, 40) and pivot (0.5, 0) the corner is (-50, 0).
    return {-size * pivot, size};
}

/// Where the pivot stands when the anchored position is 0, in the parent's space.
glm::vec2 RectTransform::AnchorPoint() const
{
    const Rect parent = ParentRect();
    return parent.min + parent.size * glm::mix(anchorMin, anchorMax, pivot);
}

// If `Place` left it at x = 50 with `position` 10 and the transform has since been moved to 55,
// this gives 15.
glm::vec2 RectTransform::AnchoredPosition() const { return position + (Flat(GetTransform().LocalPosition()) - placed); }

void RectTransform::SetAnchoredPosition(glm::vec2 value)
{
    position = value;
    // Takes the present place as the written one, so that `Place` finds no outside move to add to
    // the new value.
    placed = Flat(GetTransform().LocalPosition());
    Place();
}

/// An object that was moved to a place of its own in the new parent's space stays there.
void RectTransform::JoinParent()
{
    const glm::vec2 stands = Flat(GetTransform().LocalPosition());
    // Standing elsewhere than `placed` means it was moved, and the anchored position is worked out
    // from there. Otherwise the anchored position is kept and `Place` moves the object.
    if (stands != placed) SetAnchoredPosition(stands - AnchorPoint());
    Place();
}

/// Takes the place that follows from the parent's rectangle.
void RectTransform::Place()
{
    // Must be read before `placed` changes, or an outside move would be lost.
    position = AnchoredPosition();
    placed = AnchorPoint() + position;
    Transform& transform = GetTransform();
    const glm::vec3& stands = transform.LocalPosition();
    if (Flat(stands) != placed) transform.SetLocalPosition({placed, stands.z});
    Announce();
}

/// Tells the object's components and children of a new size or pivot.
void RectTransform::Announce()
{
    const Rect now = OwnRect();
    // Ends the descent where nothing changed. A mere move needs no news, since children stand
    // relative to this object.
    if (now == announced) return;
    // Noted before anyone is told, so that a listener that comes back here with the same rectangle
    // does not start another round.
    announced = now;
    MarkParentLayouts();
    SceneObject& object = GetObject();
    for (std::size_t i = 0; i < object.Components().size(); ++i)
        if (auto* listener = dynamic_cast<RectListener*>(object.Components()[i].get())) listener->OnRectChanged();
    for (int i = 0; i < object.ChildCount(); ++i)
        if (auto* child = object.Child(i).GetComponent<RectTransform>()) child->Place();
}

void RectTransform::SetAnchors(glm::vec2 min, glm::vec2 max)
{
    anchorMin = min;
    anchorMax = max;
    Place();
}

void RectTransform::SetPivot(glm::vec2 value)
{
    pivot = value;
    Place();
}

void RectTransform::SetExtra(glm::vec2 value)
{
    if (value == extra) return;
    extra = value;
    Place();
}

void RectTransform::SetOffsets(glm::vec2 min, glm::vec2 max)
{
    extra = max - min;
    // Offsets (10, 10) and (-10, -10) give an extra size of -20 each way; with the pivot at 0.5
    // the anchored position is 10 - 10 = 0.
    SetAnchoredPosition(min + extra * pivot);
}

void RectTransform::Fill()
{
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({0, 0}, {0, 0});
}

// Between anchors that span a parent 400 wide, a width of 300 makes the extra -100.
void RectTransform::SetSize(glm::vec2 value) { SetExtra(value - Stretch()); }

void RectTransform::SetSize(Axis axis, float value)
{
    glm::vec2 size = Size();
    size[static_cast<int>(axis)] = value;
    SetSize(size);
}

Rect RectTransform::BoundsOf(const RectTransform& other) const
{
    const glm::mat4 toOwn = glm::inverse(GetTransform().Matrix()) * other.GetTransform().Matrix();
    const Rect rect = other.OwnRect();
    glm::vec2 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
    // All four corners are needed, because a turned rectangle can have its extremes at any of
    // them.
    for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(0, 1), glm::vec2(1, 1)}) {
        const glm::vec2 point = Flat(toOwn * glm::vec4(rect.min + rect.size * corner, 0, 1));
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low, high - low};
}

glm::vec2 RectTransform::FromScreen(glm::vec2 screenPoint, const Camera* camera) const
{
    return MeetPlane(ScreenRay(screenPoint, camera), GetTransform()).value_or(glm::vec2(0));
}

void RectTransform::MarkParentLayouts() const
{
    if (const SceneObject* parent = GetObject().Parent()) Layout::MarkDirty(*parent);
}

void RectTransform::OnChildrenChanged()
{
    if (const Canvas* canvas = GetObject().GetComponentInParents<Canvas>()) canvas->MarkOrder();
}

}  // namespace engine
