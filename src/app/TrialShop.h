#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace app {

/// Shows the content the way the game will: the loading window while the game starts, then the first shop, with the
/// sound of a coin. Everything comes from bundles.
class TrialShop : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TrialShop>& type)
    {
        type.Name("Trial.TrialShop").Base<engine::Component>();
    }

    void OnCreated() override;
    engine::Task<> ShowLoading(std::function<void()> shown);
    engine::Task<> Open();
    /// Where the interface stands, below the loading window.
    engine::SceneObject& Interface() const { return *root->Find("UIMain"); }

private:
    engine::Task<> PutOnCanvas(std::string name, engine::Ref<engine::SceneObject> parent,
                               engine::Ref<engine::SceneObject>& object);

    engine::Ref<engine::SceneObject> root, loading;
};

}  // namespace app
