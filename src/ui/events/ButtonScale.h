#pragma once

#include "engine/ui/PointerHandlers.h"

namespace ui {

/// Lets a button give way under the finger: it shrinks while it is pressed and springs back.
class ButtonScale final : public engine::Component, public engine::HoverHandler, public engine::PressHandler {
public:
    static void Describe(engine::TypeBuilder<ButtonScale>& type);

    engine::Ref<engine::SceneObject> tweenTarget;  ///< none: its own object
    bool showHover = false;
    float hoverDuration = 0.2f;
    bool showPressed = true;
    float pressedDuration = 0.1f;
    bool IsRepeating = false;  ///< held down it pulses, once for each `OnHold`

    void Start() override { Prepare(); }
    void OnPointerEnter(const engine::PointerEvent& event) override { Hover(true); }
    void OnPointerExit(const engine::PointerEvent& event) override { Hover(false); }
    void OnPointerDown(const engine::PointerEvent& event) override;
    void OnPointerUp(const engine::PointerEvent& event) override;
    void OnHold();

private:
    void Prepare();
    void Hover(bool on);
    void Press(bool pressed);
    void ScaleTo(const glm::vec3& factor, float seconds);

    // Factors on the size that the target has at first.
    glm::vec3 hoverScale{1};
    glm::vec3 pressedScale{0.8f};
    glm::vec3 baseScale{1};
    bool isInitialised = false;
    bool isPressed = false;
    bool holdReady = true;
};

}  // namespace ui
