#pragma once

#include "engine/scene/PolygonCollider.h"
#include "engine/ui/Image.h"

namespace ui {

/// Not seen: takes the pointer inside the `PolygonCollider` on the same object.
class UIPolygonImage : public engine::Image {
public:
    static void Describe(engine::TypeBuilder<UIPolygonImage>& type)
    {
        type.Name("GameFrame.UI.UIPolygonImage").Base<engine::Image>();
    }
    bool TakesPointerAt(glm::vec2 screenPoint, const engine::Camera* camera) const override
    {
        const auto* shape = GetObject().GetComponent<engine::PolygonCollider>();
        return shape && camera && shape->Contains(camera->ScreenToWorld({screenPoint, 0}));
    }

protected:
    void Build(engine::VertexList& mesh) override {}
};

}  // namespace ui
