#pragma once

#include "engine/ui/Graphic.h"

namespace ui {

/// Covers its rectangle but for a hole with round corners over a target, and lets the pointer through there: it leads a
/// beginner to the one button to press. Without a target it covers everything.
class UIHollowOutImage : public engine::Graphic, public engine::PointerFilter {
public:
    static void Describe(engine::TypeBuilder<UIHollowOutImage>& type);

    float Radius = 10;    ///< the corners' radius is the hole's width divided by this, half of it at most
    int TriangleNum = 6;  ///< for each corner
    engine::Ref<engine::RectTransform> inner_trans;  ///< the target
    bool realtimeRefresh = false;  ///< the hole follows the target; else it stays where it was first drawn
    bool ShowHollowOut = true;     ///< the pointer goes through either way

    void LateUpdate() override;
    bool TakesPointerAt(glm::vec2 screenPoint, const engine::Camera* camera) const override;

protected:
    void Build(engine::VertexList& mesh) override;

private:
    struct Place {
        engine::Rect inner, outer;
        bool isHollow;
        friend bool operator==(const Place&, const Place&) = default;
    };
    bool IsHollow() const { return ShowHollowOut && inner_trans; }
    Place Measure() const;
    void AddCorners(engine::VertexList& mesh, engine::Color32 color) const;

    std::optional<Place> place;
};

}  // namespace ui
