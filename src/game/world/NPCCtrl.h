#pragma once

#include <vector>

#include "core/frame/IControl.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Cancel.h"
#include "resources/UILoads.h"

namespace game {

/// Cats who ride past the shop, one about every second. Those that have arrived come again.
class NPCCtrl : public core::ControlBase<NPCCtrl> {
public:
    void OnInit() override;
    void OnDispose() override;
    void FillStreet();  ///< of the map that is open, if it has one
    /// Each "StartPos…" below it leads to the first "EndPos…" whose name has the same last character.
    void GetNpcElement(const engine::SceneObject& root);

private:
    struct Route {
        engine::Ref<const engine::SceneObject> start;
        glm::vec3 end;
    };
    using Walker = engine::Ref<engine::SceneObject>;

    engine::Task<> SpawnLoop();
    engine::Task<> SpawnWalker();
    engine::Task<Walker> GetWalkerObject();
    std::string PickModel();
    void Send(engine::SceneObject& walker);
    void ResetWalkers();

    engine::CancelSource street;  ///< whose walkers these are
    engine::Ref<engine::SceneObject> poolRoot;
    std::vector<Route> routes;
    std::vector<Walker> freeWalkers;
    std::vector<std::string> loadedModels;
    std::vector<std::shared_ptr<resources::LoadHandle>> loads;
};

}  // namespace game
