/*
 * Moves the camera along z by vertical drags between an upper anchor and one of several lower
 * anchors. Pointer down clears the edge state, each drag works it out anew from which anchor the
 * camera sees, and pointer up uses the last result to decide whether to spring back. The current
 * lower anchor also bounds `Reaches`, so advancing the index lengthens both the scroll and the
 * reachable area.
 */
#include "game/shop/map/SceneScroll.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/motion/ObjectTweens.h"
#include "game/base/GameDefine.h"
#include "game/progression/guides/GuideControl.h"

namespace game {
namespace {

// A drag of 120 design pixels gives 120 * 0.5 / 60 = 1 unit; from 240 pixels on, `kLongestStep`
// caps the step at 2.
constexpr float kSpeed = 0.5f / 60;  ///< for each pixel of the design, however long the frame was
constexpr float kLongestStep = 2;
constexpr float kSpringBack = 5;

}  // namespace

void SceneScroll::SetAnchors(engine::SceneObject* up, engine::SceneObject* down)
{
    spring.Kill();
    sceneUpSide = up;
    sceneDownSides.clear();
    sceneDownSideIndex = 0;
    for (int i = 0; down && i < down->ChildCount(); ++i) sceneDownSides.emplace_back(down->Child(i));
    // Without children the object itself is the one lower end. It may be null, so the list has an
    // entry after this, but the entry can be empty.
    if (sceneDownSides.empty()) sceneDownSides.emplace_back(down);
}

void SceneScroll::AddSceneDownSideIndex()
{
    // Stays on the last anchor, which keeps the index valid for the unchecked accesses below.
    if (sceneDownSideIndex + 1 < sceneDownSides.size()) ++sceneDownSideIndex;
}

bool SceneScroll::Reaches(const glm::vec3& place) const
{
    // With no lower end set, nothing limits the way.
    if (sceneDownSides.empty() || !sceneDownSides[sceneDownSideIndex]) return true;
    return place.z > sceneDownSides[sceneDownSideIndex]->transform.Position().z;
}

bool SceneScroll::IsInViewport(const engine::Ref<engine::SceneObject>& anchor) const
{
    if (!anchor) return false;
    const glm::vec3 place = camera->WorldToViewport(anchor->transform.Position());
    return place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1 && place.z >= 0;
}

void SceneScroll::OnScenePointerDown(const engine::PointerEvent&)
{
    edgeState = SceneEdge::None;
    spring.Kill();
}

void SceneScroll::OnSceneDrag(const engine::PointerEvent& event)
{
    if (!camera || sceneDownSides.empty() || !GuideControl::I().BaseGuideCompleted()) return;
    const float drag = event.delta.y;
    edgeState = IsInViewport(sceneUpSide)                          ? SceneEdge::Up
                : IsInViewport(sceneDownSides[sceneDownSideIndex]) ? SceneEdge::Down
                                                                   : SceneEdge::None;
    // A negative drag raises the camera's z, so it is refused at the upper end; a positive one is
    // refused at the lower end. Dragging away from an end stays possible.
    if ((edgeState == SceneEdge::Up && drag < 0) || (edgeState == SceneEdge::Down && drag > 0)) return;
    const float designed = drag * GameDefine::DesignResolutionWidth / float(engine::Screen::Width());
    const float step = std::clamp(designed * kSpeed, -kLongestStep, kLongestStep);
    camera->GetTransform().SetPosition(camera->GetTransform().Position() - glm::vec3(0, 0, step));
}

void SceneScroll::OnScenePointerUp(const engine::PointerEvent&)
{
    // A tap without a drag leaves the state at `None`, so it starts no spring.
    if (!camera || edgeState == SceneEdge::None) return;
    const float back = edgeState == SceneEdge::Up ? -kSpringBack : kSpringBack;
    spring = engine::TweenPosition(camera->GetObject(), engine::Along::Z, back, 0.5f).Relative();
}

}  // namespace game
