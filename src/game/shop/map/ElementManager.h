#pragma once

#include <map>

#include "engine/render/Camera.h"
#include "game/shop/map/GlobalSetting.h"
#include "game/shop/map/SceneScroll.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

/// Knows the places of the map that is open, its camera and where one can walk. One for the whole game.
class ElementManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ElementManager>& type);
    static bool Exists();
    static ElementManager& Get();
    void OnCreated() override;

    // A map was opened: its places first, the others once everything stands there.
    void SetMapElementData(const GlobalSetting& settings);
    void SetUpCamera(const GlobalSetting& settings);
    void SetUpGrids();  ///< tells everybody that the scene is ready: "SceneLoaded"
    /// An object that every map has; none, with an error line, if this one hasn't.
    static engine::SceneObject* Tagged(std::string_view tag);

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
    std::pair<glm::vec3, glm::vec3> PlaceInRow(int index) const;

    engine::Ref<engine::Camera> camera;
    SceneScroll scroll;
    std::map<MoveAreaType, Area> moveAreas;
    engine::Ref<engine::SceneObject> waiterSpawnPos;
    GlobalSetting::RolePlaceConfig rows;
    int waiterSpawnCount = 0;
};

}  // namespace game
