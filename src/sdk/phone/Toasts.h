#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace sdk {

/// Short notices over everything else, for a few seconds each: the last one counts. They need no content, since some of
/// them say that there is none.
class Toasts : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Toasts>& type) { type.Name("Phone.Toasts").Base<engine::Component>(); }

    void Show(const std::string& text);

    void OnCreated() override;
    void Update() override;

private:
    engine::Ref<engine::SceneObject> plate;
    engine::Ref<engine::Label> label;
    double end = 0;
};

}  // namespace sdk
