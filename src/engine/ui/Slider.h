#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// A value that is dragged from left to right; without a handle and not interactable, a progress bar.
///
/// The fill and the handle lie in rectangles of their own that they follow by their anchors: the fill reaches to the
/// value, the handle stands on it.
class Slider final : public Control, public DragHandler {
public:
    static void Describe(TypeBuilder<Slider>& type);

    float Value() const { return value; }
    /// Kept within the limits.
    void SetValue(float wanted);

    Event<float> onChange;

    void OnCreated() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    float Allowed(float wanted) const;
    void Follow(const PointerEvent& event);
    void Show() const;

    float value = 0, minimum = 0, maximum = 1;
    bool wholeNumbers = false;
    Ref<RectTransform> fill, handle;
};

}  // namespace engine
