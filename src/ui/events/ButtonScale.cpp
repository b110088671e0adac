/*
 * Scales a button's target when it is hovered, pressed or held. Hover and Press go through
 * ScaleTo, which multiplies the resting scale that Prepare has stored. With IsRepeating set,
 * pointer down and up no longer scale the target; instead each OnHold message plays a short pulse.
 * The flag isPressed keeps hovering from disturbing a press, and holdReady keeps pulses from
 * overlapping.
 */
#include "ui/events/ButtonScale.h"

#include "engine/motion/ObjectTweens.h"
#include "engine/ui/Control.h"
#include "engine/ui/EventSystem.h"

namespace ui {

void ButtonScale::Describe(engine::TypeBuilder<ButtonScale>& type)
{
    type.Name("GameFrame.UI.ButtonScale").Base<engine::Component>();
    type.Field<&ButtonScale::tweenTarget>("tweenTarget")
        .Field<&ButtonScale::showHover>("showHover")
        .Field<&ButtonScale::hoverScale>("hoverScale")
        .Field<&ButtonScale::hoverDuration>("hoverDuration")
        .Field<&ButtonScale::showPressed>("showPressed")
        .Field<&ButtonScale::pressedScale>("pressedScale")
        .Field<&ButtonScale::pressedDuration>("pressedDuration")
        .Field<&ButtonScale::IsRepeating>("IsRepeating");
}

void ButtonScale::Prepare()
{
    // The resting scale is read just once, before the first tween; read later, it could be a scale
    // halfway through an animation and the button would drift.
    if (std::exchange(isInitialised, true)) return;
    if (!tweenTarget) tweenTarget = GetObject();
    baseScale = tweenTarget->transform.LocalScale();
}

void ButtonScale::ScaleTo(const glm::vec3& factor, float seconds)
{
    Prepare();
    // The factor is relative to rest: a target resting at 2 with factor 1.1 goes to 2.2, and
    // factor 1 brings it back.
    engine::TweenLocalScale(*tweenTarget, baseScale * factor, seconds).Eased(engine::Ease::InOutQuad);
}

void ButtonScale::Hover(bool on)
{
    if (Enabled() && showHover && !isPressed) ScaleTo(on ? hoverScale : glm::vec3(1), hoverDuration);
}

void ButtonScale::OnPointerDown(const engine::PointerEvent&)
{
    // A control on the same object overrides the template's showPressed at every press, so one
    // that can't be used doesn't react.
    if (const auto* control = GetObject().GetComponent<engine::Control>()) showPressed = control->Interactable();
    if (!IsRepeating) Press(true);
}

void ButtonScale::OnPointerUp(const engine::PointerEvent&)
{
    if (!IsRepeating) Press(false);
}

void ButtonScale::Press(bool pressed)
{
    // Stored before the early return, so that Hover knows the true state even when no press is
    // shown.
    isPressed = pressed;
    if (!Enabled() || !showPressed) return;
    const engine::EventSystem* events = engine::EventSystem::Current();
    const bool selected = events && events->Selected() == &GetObject();
    // On release a button that is still selected goes back to its hover size, any other to rest.
    ScaleTo(pressed ? pressedScale : selected ? hoverScale : glm::vec3(1), pressedDuration);
}

void ButtonScale::OnHold()
{
    // Taking holdReady here makes further messages do nothing until the running pulse has ended.
    if (!IsRepeating || !std::exchange(holdReady, false)) return;
    Prepare();
    const auto scaleTo = [this](const glm::vec3& scale) {
        return engine::TweenLocalScale(*tweenTarget, scale, 0.05f).Eased(engine::Ease::InOutQuad);
    };
    // The flag is set again only after the second tween, so with two tweens of 0.05 seconds a new
    // pulse can start after about 0.1.
    const auto springBack = [this, scaleTo] { scaleTo(hoverScale).Then({this, [this] { holdReady = true; }}); };
    scaleTo(pressedScale).Then({this, springBack});
}

}  // namespace ui
