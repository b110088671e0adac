#pragma once

#include <optional>

#include "engine/scene/Event.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/RectTransform.h"

namespace engine {

/// Moves a content that is larger than its viewport: by drags, after which it coasts, and by the wheel. Drawn past its
/// end it gives way less and less, and springs back.
///
/// Switched off, it takes no drags and stands still.
class ScrollView final : public Component, public DragHandler, public WheelHandler {
public:
    static void Describe(TypeBuilder<ScrollView>& type);

    RectTransform* Content() const { return content.Get(); }
    void SetContent(RectTransform* rect) { content = rect; }
    const RectTransform& Viewport() const;  ///< its own rectangle unless the template names one

    bool Scrolls(Axis axis) const { return axis == Axis::Horizontal ? horizontal : vertical; }
    void SetScrolls(Axis axis, bool on) { (axis == Axis::Horizontal ? horizontal : vertical) = on; }

    glm::vec2 Velocity() const { return velocity; }  ///< canvas units a second
    void Stop() { velocity = glm::vec2(0); }

    /// What part of the hidden rest lies to the left and below, each 0…1. A content that fits stands at the left top.
    glm::vec2 Position() const;
    void SetPosition(Axis axis, float value);

    Event<glm::vec2> onChange;  ///< with the new position, once for each frame in which the content has moved

    void OnEnabled() override;
    void OnDisabled() override;
    void LateUpdate() override;
    void OnDragPossible(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

private:
    struct Range {
        float min, max;
        float Length() const { return max - min; }
    };
    glm::vec2 ContentPosition() const { return content->AnchoredPosition(); }
    Range ViewAlong(int axis) const;
    Range ContentAlong(int axis) const;  ///< in the viewport's space
    /// How far a content that were moved by `shift` would have to move on to leave no gap.
    glm::vec2 Gap(glm::vec2 shift) const;
    void Coast(float seconds);

    Ref<RectTransform> content, viewport;
    bool horizontal = false, vertical = true;
    bool elastic = true;
    bool inertia = true;
    float deceleration = 0.135f;  // part of the velocity that is left after a second
    float wheelStep = 100;        // canvas units

    glm::vec2 velocity{0};
    std::optional<int> finger;  // that drags it
    glm::vec2 grip{0};          // where in the viewport, and where the content was then
    glm::vec2 gripped{0};
    glm::vec2 last{0};  // position of the content in the last frame
};

}  // namespace engine
