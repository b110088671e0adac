#pragma once

#include "core/utils/Utils.h"
#include "engine/scene/Event.h"
#include "engine/ui/ColliderPresses.h"

namespace ui {

/// Lets a model with a collider be pressed, but not through a window.
class ModelClick : public engine::Component, public engine::ColliderHandler {
public:
    static void Describe(engine::TypeBuilder<ModelClick>& type)
    {
        type.Name("GameFrame.UI.ModelClick").Base<engine::Component>();
        type.Field<&ModelClick::clickEvent>("clickEvent").Field<&ModelClick::needCheck>("needCheck");
    }

    engine::Event<> clickEvent;
    bool needCheck = true;  ///< otherwise windows don't count

    void OnColliderPressed() override { OnClickModel(); }

protected:
    virtual void OnClickModel()
    {
        if (!NeedCheck() || !core::Utils::IsClickOnUI()) clickEvent();
    }
    virtual bool NeedCheck() const { return needCheck; }
};

}  // namespace ui
