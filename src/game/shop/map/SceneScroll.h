#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/render/Camera.h"
#include "engine/ui/PointerHandlers.h"

namespace game {

/// Slides the camera along the shop with the finger. The map's two ends stop it; behind them it springs back.
class SceneScroll : public engine::TaskOwner {
public:
    void SetCamera(engine::Camera& value) { camera = value; }
    /// The lower end may have several anchors, since a map can grow.
    void SetAnchors(engine::SceneObject* up, engine::SceneObject* down);
    void AddSceneDownSideIndex();
    /// Whether one can slide the camera there.
    bool Reaches(const glm::vec3& place) const;

    void OnScenePointerDown(const engine::PointerEvent&);
    void OnSceneDrag(const engine::PointerEvent& event);
    void OnScenePointerUp(const engine::PointerEvent&);

private:
    enum class SceneEdge { Up, Down, None };
    bool IsInViewport(const engine::Ref<engine::SceneObject>& anchor) const;

    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::SceneObject> sceneUpSide;
    std::vector<engine::Ref<engine::SceneObject>> sceneDownSides;
    std::size_t sceneDownSideIndex = 0;
    SceneEdge edgeState = SceneEdge::None;
    engine::Tween spring;
};

}  // namespace game
