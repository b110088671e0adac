#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "sdk/VorqSDKManager.h"

namespace app {

/// Short notices over everything else, for a few seconds each: the last one counts. They need no content, since some of
/// them say that there is none.
class Toasts : public engine::Component, public sdk::VorqSDKManager {
public:
    static void Describe(engine::TypeBuilder<Toasts>& type) { type.Name("App.Toasts").Base<engine::Component>(); }

    void ShowToast(const std::string& text) override;

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override { core::Port<core::PlatformPort>::Install(nullptr); }

private:
    engine::Ref<engine::SceneObject> plate;
    engine::Ref<engine::Label> label;
    double end = 0;
};

}  // namespace app
