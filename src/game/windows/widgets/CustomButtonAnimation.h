#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/PointerHandlers.h"

namespace game {

/// Lets its object pop up for a moment whenever it is pressed. Nothing else may scale the object.
class CustomButtonAnimation : public engine::Component, public engine::PressHandler {
public:
    static void Describe(engine::TypeBuilder<CustomButtonAnimation>& type);
    void OnPointerDown(const engine::PointerEvent& event) override;

private:
    float scaleRate = 1.2f;  ///< at its largest
    float clickTime = 0.1f;  ///< seconds of each half
    engine::Tween pop;
};

}  // namespace game
