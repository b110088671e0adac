#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"

namespace ui {

/// Shows only where the masks above it don't let through.
class ReverseMark : public engine::Image {
public:
    static void Describe(engine::TypeBuilder<ReverseMark>& type)
    {
        type.Name("GameFrame.UI.ReverseMark").Base<engine::Image>();
    }

protected:
    Look GetLook(int masks) const override
    {
        const auto* own = GetObject().GetComponent<engine::Mask>();
        return {GetMaterial().get(), masks > 0 && !(own && own->IsActiveAndEnabled())};
    }
};

}  // namespace ui
