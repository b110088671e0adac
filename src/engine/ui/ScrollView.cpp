/*
 * Scrolls by changing the content's anchored position. While a finger holds the content, drags
 * place it and `LateUpdate` derives the velocity from its movement; once released, `Coast` uses
 * that velocity up or springs back. `Gap` serves drags, wheel and coasting alike, by telling how
 * far the content falls short of the viewport's edges. All comparing is done in the viewport's
 * space.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/ui/Control.h"

namespace engine {
namespace {

constexpr float kStiffness = 20;      // of the spring that closes a gap, in 1 / seconds
constexpr float kLongestStep = 0.1f;  // seconds: after a stand-still it goes on from where it was

/// How far the content follows a finger that has drawn it past its end by this much.
float GiveWay(float distance, float length)
{
    if (length <= 0) return 0;
    // Nears `length` but never reaches it: drawn 100 past the end of a 100 long view, the content
    // follows by about 35.
    return (1 - 1 / (std::abs(distance) * 0.55f / length + 1)) * length * std::copysign(1.0f, distance);
}

}  // namespace

void ScrollView::Describe(TypeBuilder<ScrollView>& type)
{
    type.Name("Engine.ScrollView")
        .Base<Component>()
        .Field<&ScrollView::content>("content")
        .Field<&ScrollView::viewport>("viewport")
        .Field<&ScrollView::horizontal>("horizontal")
        .Field<&ScrollView::vertical>("vertical")
        .Field<&ScrollView::elastic>("elastic")
        .Field<&ScrollView::inertia>("inertia")
        .Field<&ScrollView::deceleration>("deceleration")
        .Field<&ScrollView::wheelStep>("wheelStep")
        .Field<&ScrollView::onChange>("onChange");
}

const RectTransform& ScrollView::Viewport() const
{
    return viewport ? *viewport : GetObject().GetOrAddComponent<RectTransform>();
}

ScrollView::Range ScrollView::ViewAlong(int axis) const
{
    const Rect view = Viewport().OwnRect();
    return {view.min[axis], view.Max()[axis]};
}

ScrollView::Range ScrollView::ContentAlong(int axis) const
{
    const Rect bounds = Viewport().BoundsOf(*content);
    return {bounds.min[axis], bounds.Max()[axis]};
}

glm::vec2 ScrollView::Gap(glm::vec2 shift) const
{
    glm::vec2 gap(0);
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(static_cast<Axis>(axis))) continue;
        const Range view = ViewAlong(axis);
        Range moved = ContentAlong(axis);
        // A content that fits rests where its pivot is: a list at the top.
        const float spare = std::max(0.0f, view.Length() - moved.Length());
        // The content is widened to the view's length by its pivot. In a view of 0 to 100, one
        // from 0 to 60 with its pivot at the top counts as -40 to 60, so the gap is 40 and it
        // moves up to the top.
        moved.min += shift[axis] - spare * content->Pivot()[axis];
        moved.max += shift[axis] + spare * (1 - content->Pivot()[axis]);
        if (moved.min > view.min)
            gap[axis] = view.min - moved.min;
        else if (moved.max < view.max)
            gap[axis] = view.max - moved.max;
        // Rounding errors must not keep the spring at work.
        if (std::abs(gap[axis]) < 0.01f) gap[axis] = 0;
    }
    return gap;
}

glm::vec2 ScrollView::Position() const
{
    glm::vec2 position(0, 1);
    if (!content) return position;
    for (int axis = 0; axis < 2; ++axis) {
        const Range view = ViewAlong(axis), whole = ContentAlong(axis);
        const float hidden = whole.Length() - view.Length();
        // With a view of 0 to 100 and a content of -150 to 100, 150 are hidden, all of them below,
        // which gives 1.
        if (hidden > 0.01f) position[axis] = std::clamp((view.min - whole.min) / hidden, 0.0f, 1.0f);
    }
    return position;
}

void ScrollView::SetPosition(Axis along, float value)
{
    if (!content) return;
    const int axis = static_cast<int>(along);
    const Range view = ViewAlong(axis), whole = ContentAlong(axis);
    const float hidden = whole.Length() - view.Length();
    velocity[axis] = 0;
    if (hidden <= 0) return;
    glm::vec2 position = ContentPosition();
    // Shifts by the difference between the wanted lower edge and the present one, so it holds for
    // any anchors.
    position[axis] += view.min - std::clamp(value, 0.0f, 1.0f) * hidden - whole.min;
    content->SetAnchoredPosition(position);
}

void ScrollView::OnEnabled()
{
    if (content) last = ContentPosition();
}

void ScrollView::OnDisabled()
{
    finger.reset();
    Stop();
}

void ScrollView::OnDragPossible(const PointerEvent& event) { Stop(); }

void ScrollView::OnBeginDrag(const PointerEvent& event)
{
    // The first finger keeps the content until it lets go; others are ignored.
    if (finger || !content) return;
    finger = event.finger;
    // Measured in the viewport, since the content itself moves under the finger.
    grip = PointIn(Viewport(), event.position);
    gripped = ContentPosition();
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    if (finger != event.finger || !content) return;
    const glm::vec2 moved = PointIn(Viewport(), event.position) - grip;
    glm::vec2 target = ContentPosition();
    if (horizontal) target.x = gripped.x + moved.x;
    if (vertical) target.y = gripped.y + moved.y;
    const glm::vec2 gap = Gap(target - ContentPosition());
    // First back to where no gap is left, then past it again by the lesser distance that `GiveWay`
    // allows.
    target += gap;
    if (elastic) target -= glm::vec2(GiveWay(gap.x, Viewport().Width()), GiveWay(gap.y, Viewport().Height()));
    content->SetAnchoredPosition(target);
}

void ScrollView::OnEndDrag(const PointerEvent& event)
{
    if (finger == event.finger) finger.reset();
}

void ScrollView::OnWheel(const PointerEvent& event)
{
    if (!content) return;
    glm::vec2 step(0);
    if (vertical)
        step.y = -event.wheel.y;
    else if (horizontal)  // most mice have but one wheel
        step.x = event.wheel.y;
    if (horizontal) step.x -= event.wheel.x;
    step *= wheelStep;
    Stop();
    // `Gap` cuts the step at the content's end, so the wheel does not draw it past.
    content->SetAnchoredPosition(ContentPosition() + step + Gap(step));
}

void ScrollView::LateUpdate()
{
    if (!content) return;
    const float seconds = std::min(Clock::UnscaledDelta(), kLongestStep);
    if (seconds > 0) {
        if (!finger)
            Coast(seconds);
        else if (inertia)
            velocity = glm::mix(velocity, (ContentPosition() - last) / seconds, std::min(1.0f, seconds * 10));
    }
    // Comes after the velocity, which needs the old `last`. It reports a movement whoever caused
    // it, code outside included.
    if (std::exchange(last, ContentPosition()) != last) onChange(Position());
}

void ScrollView::Coast(float seconds)
{
    const glm::vec2 gap = Gap(glm::vec2(0));
    if (gap == glm::vec2(0) && velocity == glm::vec2(0)) return;
    glm::vec2 position = ContentPosition();
    for (int axis = 0; axis < 2; ++axis) {
        float& speed = velocity[axis];
        if (gap[axis] != 0 && elastic) {  // a spring that comes to rest without swinging, whatever the frame rate
            // The exact solution for a critically damped spring, not a step by step approximation.
            // From rest with a gap of 10, after 0.05 seconds `pull` is -10 and `left` 0.37, so the
            // content moves by about 2.6.
            const float pull = (speed - kStiffness * gap[axis]) * seconds;
            const float left = std::exp(-kStiffness * seconds);
            speed = (speed - kStiffness * pull) * left;
            position[axis] += gap[axis] + (pull - gap[axis]) * left;
        } else if (gap[axis] != 0) {
            speed = 0;
            position[axis] += gap[axis];
        } else {
            // The power makes the loss independent of the frame rate: with 0.135, half a second
            // leaves about 0.37 of the speed.
            speed *= inertia ? std::pow(deceleration, seconds) : 0;
            // Without this the speed would fade for long without reaching 0, and the early return
            // above would not be taken.
            if (std::abs(speed) < 1) speed = 0;
            position[axis] += speed * seconds;
        }
    }
    content->SetAnchoredPosition(position);
}

}  // namespace engine
