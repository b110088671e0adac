#pragma once

#include "core/frame/IControl.h"
#include "game/player/LevelRoad.h"
#include "resources/UILoads.h"

namespace game {

/// Leads from one shop to the next, behind a window: the old one is left, cleared away and saved, the new map is
/// opened.
class LevelChange : public core::ControlBase<LevelChange>, public LevelRoad {
public:
    void OnInit() override;
    void OnDispose() override;

    engine::Task<bool> OpenFirst(int levelId) override;
    engine::Task<> MoveTo(int levelId) override;

private:
    using Map = resources::UILoads::Handle;

    engine::Task<bool> OpenShop(int levelId);
    engine::Task<> OpenOperationLayer();
    engine::Task<> Go(int levelId);
    void GiveUp() const;
    void StayOpen() const;
    engine::Task<> Leave(int levelId);
    engine::Task<Map> LoadMap(int levelId);  ///< none if there is no such map
    engine::Task<> ShowTransition(int levelId) const;
    void CloseTransition() const;
    engine::Task<> ClearScene(bool beginsAnew);  ///< with a shop that isn't the one left before
    void CloseWindows() const;
    engine::Task<> OpenMap(Map map);

    Map openMap;
    engine::Ref<engine::SceneObject> mapObject;
};

}  // namespace game
