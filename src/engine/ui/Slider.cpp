/*
 * Turns a pointer's place on the track into a value, and the value into anchors for the fill and
 * handle. Presses and drags go through `Follow` to `SetValue`, which limits the value, shows it
 * and then reports it if it changed.
 */
#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Slider::Describe(TypeBuilder<Slider>& type)
{
    type.Name("Engine.Slider")
        .Base<Control>()
        .Field<&Slider::value>("value")
        .Field<&Slider::minimum>("minimum")
        .Field<&Slider::maximum>("maximum")
        .Field<&Slider::wholeNumbers>("wholeNumbers")
        .Field<&Slider::fill>("fill")
        .Field<&Slider::handle>("handle")
        .Field<&Slider::onChange>("onChange");
}

void Slider::OnCreated()
{
    // A stored value may lie outside the limits; correcting it here calls no `onChange`.
    value = Allowed(value);
    Show();
}

void Slider::SetValue(float wanted)
{
    const float next = Allowed(wanted);
    if (next == value) return;
    value = next;
    Show();
    onChange(value);
}

float Slider::Allowed(float wanted) const
{
    if (std::isnan(wanted)) return value;
    // The inner `max` keeps `clamp` defined when the limits are reversed; the result is then
    // `minimum`.
    return std::clamp(wholeNumbers ? std::round(wanted) : wanted, minimum, std::max(minimum, maximum));
}

void Slider::OnPointerDown(const PointerEvent& event)
{
    Control::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event)
{
    const RectTransform* moving = handle ? handle.Get() : fill.Get();
    const RectTransform* track = moving ? moving->Parent() : nullptr;
    if (!Interactable() || !track || track->Width() <= 0) return;
    // The track is the parent of what moves. At 0.47 of it, limits 0 and 10 give 4.7, or 5 in
    // whole numbers.
    const float part = (PointIn(*track, event.position).x - track->OwnRect().min.x) / track->Width();
    SetValue(minimum + std::clamp(part, 0.0f, 1.0f) * (maximum - minimum));
}

void Slider::Show() const
{
    const float part = maximum > minimum ? (value - minimum) / (maximum - minimum) : 0;
    if (fill) fill->SetAnchors({0, fill->AnchorMin().y}, {part, fill->AnchorMax().y});
    if (handle) handle->SetAnchors({part, handle->AnchorMin().y}, {part, handle->AnchorMax().y});
}

}  // namespace engine
