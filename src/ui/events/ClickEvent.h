#pragma once

#include "engine/scene/Component.h"
#include "ui/events/PointerListeners.h"

namespace ui {

/// Lets others hear of the pointer on an object.
class ClickEvent final : public engine::Component, public PointerListeners {
public:
    static void Describe(engine::TypeBuilder<ClickEvent>& type)
    {
        type.Name("GameFrame.UI.ClickEvent").Base<engine::Component>();
    }
};

}  // namespace ui
