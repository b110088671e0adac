#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace game {

/// Its object moves with the parent but doesn't turn with it, such as a balloon on a string.
class InheriParentMovement : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<InheriParentMovement>& type)
    {
        type.Name("Game.InheriParentMovement").Base<engine::Component>();
    }
    void SetDefaultRotation(const glm::quat& value) { rotation = value; }  ///< in the world
    void LateUpdate() override { GetTransform().SetRotation(rotation); }

private:
    glm::quat rotation{1, 0, 0, 0};
};

}  // namespace game
