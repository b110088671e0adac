#pragma once

#include <vector>

#include "core/frame/IControl.h"
#include "ui/lists/CellPool.h"

namespace game {

/// Keeps copies of templates for reuse, above all the cells of lists. Who comes back first goes first.
class PrefabPoolControl : public core::ControlBase<PrefabPoolControl>, public ui::CellPool {
public:
    static void Describe(engine::TypeBuilder<PrefabPoolControl>& type) { type.Name("Game.PrefabPoolControl"); }
    void OnInit() override;
    void OnDispose() override;

    void CreatePool(const engine::SceneObject& original) override { CreatePool(original, 0); }
    /// With so many copies made ahead. A template's first pool stays.
    void CreatePool(const engine::SceneObject& original, int count);
    /// Without a pool of the template the copy is one that no pool takes back.
    engine::SceneObject& Spawn(const engine::SceneObject& original, engine::SceneObject& parent) override
    {
        return Spawn(original, &parent, glm::vec3(0));
    }
    /// The place is that in the parent, or in the world.
    engine::SceneObject& Spawn(const engine::SceneObject& original, engine::SceneObject* parent,
                               const glm::vec3& position, const glm::vec3& scale = glm::vec3(1),
                               const glm::quat& rotation = {1, 0, 0, 0});
    void Recycle(engine::SceneObject& copy) override;

private:
    struct Pool {
        engine::Ref<const engine::SceneObject> original;
        std::vector<engine::Ref<engine::SceneObject>> free, used;
    };
    Pool* Find(const engine::SceneObject& original);
    static engine::SceneObject& Take(Pool& pool, engine::SceneObject* parent);
    void ForgetPoolsOfClosedWindows();

    engine::Ref<engine::SceneObject> root;
    std::vector<Pool> pools;
};

}  // namespace game
