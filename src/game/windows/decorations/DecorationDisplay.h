#pragma once

#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace game {

/// A cat on a stage of its own, which a camera of its own shows in a picture. Now and then it stretches.
class DecorationDisplay : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<DecorationDisplay>& type)
    {
        type.Name("Game.DecorationDisplay").Base<engine::Component>();
    }
    void OnCreated() override;
    void OnEnabled() override { idle.emplace(Idle()); }
    void OnDisabled() override { idle.reset(); }

    void SetRT(std::shared_ptr<engine::RenderTexture> picture);  ///< in place of the template's
    void Rotate(float delta);                                    ///< for a drag of so many units of the canvas
    engine::SceneObject* CatModel() const;

private:
    engine::Task<> Idle();

    engine::Ref<engine::SceneObject> catParent;
    std::optional<engine::Task<>> idle;
};

}  // namespace game
