#pragma once

#include <vector>

#include "core/frame/IControl.h"
#include "ui/lists/CellPool.h"

namespace game {

/// Keeps the cells of lists for reuse, each with the template that it was copied from. Who comes back first goes first.
class PrefabPoolControl : public core::ControlBase<PrefabPoolControl>, public ui::CellPool {
public:
    static void Describe(engine::TypeBuilder<PrefabPoolControl>& type) { type.Name("Game.PrefabPoolControl"); }
    void OnInit() override;
    void OnDispose() override;

    void CreatePool(const engine::SceneObject& original) override;
    /// Without a pool of the template the copy is one that no pool takes back.
    engine::SceneObject& Spawn(const engine::SceneObject& original, engine::SceneObject& parent) override;
    void Recycle(engine::SceneObject& copy) override;

private:
    struct Pool {
        engine::Ref<const engine::SceneObject> original;
        std::vector<engine::Ref<engine::SceneObject>> free, used;
    };
    Pool* Find(const engine::SceneObject& original);
    void ForgetPoolsOfClosedWindows();

    engine::Ref<engine::SceneObject> root;
    std::vector<Pool> pools;
};

}  // namespace game
