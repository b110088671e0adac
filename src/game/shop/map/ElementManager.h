#pragma once

#include <map>

#include "engine/render/Camera.h"
#include "game/shop/map/GlobalSetting.h"
#include "game/shop/map/SceneScroll.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

/// Turns a freshly loaded map into a running shop, and knows its places afterwards. One for the whole game.
class ElementManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ElementManager>& type);
    static bool Exists();
    static ElementManager& Get();
    void OnCreated() override;

    /// A missing object costs its own step and a line in the log.
    void SetMapElementData(engine::SceneObject& map);

    glm::vec3 StartPos{0};  ///< where customers come in
    glm::vec3 EndPos{0};    ///< where they leave
    float CameraOrignSize = 0;
    engine::Camera* MainCamera() const { return camera.Get(); }
    static glm::vec2 UISize();  ///< of the canvas that the windows stand on

    glm::vec3 RamdomPosInRect(MoveAreaType area) const;
    /// Where the next one of the staff stands, and where it looks.
    std::pair<glm::vec3, glm::vec3> GetSpawnData(RoleType role);
    SceneScroll& Scroll() { return scroll; }

private:
    struct Area {
        glm::vec2 centre, size;
    };
    void ReadPlaces(const GlobalSetting& settings);
    void FillShop(const GlobalSetting& settings);
    static void CheckFeatures();
    void SetUpCamera(const GlobalSetting& settings);
    void SetUpGrids();
    std::pair<glm::vec3, glm::vec3> PlaceInRow(int index) const;

    engine::Ref<engine::Camera> camera;
    SceneScroll scroll;
    std::map<MoveAreaType, Area> moveAreas;
    engine::Ref<engine::SceneObject> waiterSpawnPos;
    GlobalSetting::RolePlaceConfig rows;
    int waiterSpawnCount = 0;
};

}  // namespace game
