/*
 * Finds the tagged objects of each map that opens and answers from them where people enter, walk
 * and stand. The one instance outlives the scenes, so SetMapElementData has to replace what the
 * last map left before anyone asks for a place. SetUpCamera then frames the map, and SetUpGrids
 * lays out the path grids and announces the scene. GetSpawnData keeps count, so the order of its
 * calls decides who stands where.
 */
#include "game/shop/map/ElementManager.h"

#include <limits>

#include "core/log/CLog.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/base/Text.h"
#include "engine/nav/PathGrids.h"
#include "engine/scene/World.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/base/GameSound.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/shop/map/CameraAdjust.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

engine::Ref<ElementManager> instance;

// The areas that SetMapElementData looks for. One without a row here is never stored, and
// RamdomPosInRect answers the origin for it.
constexpr std::pair<MoveAreaType, std::string_view> kAreas[] = {
    {MoveAreaType::WaiterArea, GameTags::WaiterArea},
    {MoveAreaType::ChefArea, GameTags::ChefArea},
    {MoveAreaType::FortuneCatArea, GameTags::FortuneCatArea},
    {MoveAreaType::BusyChefArea, GameTags::BusyChefArea},
    {MoveAreaType::CatHelperArea, GameTags::CatHelperArea}};

// A missing object gives the origin, after Tagged has logged the error.
glm::vec3 PlaceOf(std::string_view tag)
{
    const engine::SceneObject* object = ElementManager::Tagged(tag);
    return object ? object->transform.Position() : glm::vec3(0);
}

/// "width_depth_nodeSize" for each grid, which stands round a child of the centre or the centre itself.
std::vector<engine::PathGrids::Layout> ReadGrids(const std::vector<std::string>& sizes,
                                                 const engine::SceneObject& centre)
{
    std::vector<engine::PathGrids::Layout> grids;
    // The index ties an entry to a child of the centre, so a malformed entry is skipped without
    // moving the later ones to another child.
    for (int i = 0; i < static_cast<int>(sizes.size()); ++i) {
        const auto parts = engine::Split(sizes[i], '_');
        if (parts.size() != 3) {
            core::CLog::Error("MapPrams: " + sizes[i]);
            continue;
        }
        // With two children, the third entry and those after it are laid round the centre itself.
        const engine::SceneObject& middle = i < centre.ChildCount() ? centre.Child(i) : centre;
        grids.push_back({.centre = middle.transform.Position(),
                         .width = Number(parts[0], 1),
                         .depth = Number(parts[1], 1),
                         .nodeSize = engine::ParseFloat(parts[2]).value_or(1.0f)});
    }
    return grids;
}

}  // namespace

void ElementManager::Describe(engine::TypeBuilder<ElementManager>& type)
{
    type.Name("Game.ElementManager").Base<engine::Component>();
}

// --- the map ---------------------------------------------------------------------------------------------------

bool ElementManager::Exists() { return static_cast<bool>(instance); }
// Dereferences the instance unchecked: ask Exists first wherever the component may not have been
// created yet.
ElementManager& ElementManager::Get() { return *instance; }

glm::vec2 ElementManager::UISize()
{
    const auto& canvas = ui::UIModule::I().UIRoot;
    return canvas ? canvas->Size() : glm::vec2(0);
}

void ElementManager::OnCreated()
{
    instance = *this;
    // Keeps the object when scenes change; the instance set above has to serve all later maps.
    engine::World::Get().KeepAcrossScenes(GetObject());
    camera = engine::Camera::Main();
    if (camera) scroll.SetCamera(*camera);
    PlaySound(GameSound::Music);  // one piece for all shops: it plays on from level to level
}

engine::SceneObject* ElementManager::Tagged(std::string_view tag)
{
    engine::SceneObject* object = engine::World::Get().FindWithTag(tag);
    if (!object) core::CLog::Error("the map has no " + std::string(tag));
    return object;
}

void ElementManager::SetMapElementData(const GlobalSetting& settings)
{
    // The row starts again on each map; otherwise the first waiter would stand behind the places
    // of the last map's staff.
    waiterSpawnCount = 0;
    rows = settings.RolePlace;
    // PlaceInRow divides by this number, so 0 must not get through. With the largest int, the
    // division gives row 0 for every waiter.
    if (rows.maxNumInRow < 1) rows.maxNumInRow = std::numeric_limits<int>::max();
    if (engine::Approximately(rows.rowSpacing, 0)) rows.rowSpacing = 2;
    StartPos = PlaceOf(GameTags::StartPos);
    EndPos = PlaceOf(GameTags::EndPos);
    moveAreas.clear();
    for (const auto& [area, tag] : kAreas) {
        const engine::SceneObject* marker = Tagged(tag);
        // An absent marker is left out of the map instead of being stored with size 0, so a later
        // request for it is logged.
        if (!marker) continue;
        const glm::vec3 place = marker->transform.Position(), size = marker->transform.LocalScale();
        // The centre lies on the ground, in x and z, but the size comes from the marker's own x
        // and y scale; its z scale is not used.
        moveAreas[area] = {{place.x, place.z}, {size.x, size.y}};
    }
    waiterSpawnPos = Tagged(GameTags::WaiterSpawnPos);
    scroll.SetAnchors(Tagged(GameTags::SceneUpSide), Tagged(GameTags::SceneDownSide));
}

void ElementManager::SetUpCamera(const GlobalSetting& settings)
{
    const engine::SceneObject* place = Tagged(GameTags::CameraInitPos);
    if (!camera || !place) return;
    camera->GetTransform().SetPosition(place->transform.Position());
    // Stored before the Refresh below, which scales from this size and gives up while it is 0.
    CameraOrignSize = settings.SceneCameraSize;
    camera->SetOrthographicSize(CameraOrignSize);
    camera->SetNeedsDepth(settings.DepthRenderFeatureState);
    // Last, because it corrects the position and size just set. With a size of 14, a design of
    // 1080 by 1920 and a screen ratio of 0.75, the size becomes 10.5 and the camera rises by 3.5 *
    // 0.6 = 2.1.
    if (auto* adjust = camera->GetObject().GetComponent<CameraAdjust>()) adjust->Refresh();
}

void ElementManager::SetUpGrids()
{
    engine::PathGrids* grids = engine::PathGrids::Active();
    const LevelConfig* level = LevelControl::I().CurLevelConfig();
    const engine::SceneObject* centre = Tagged(GameTags::MapCenter);
    if (grids && level && centre) grids->layouts = ReadGrids(level->MapPrams, *centre);
    // Sent before the scan, so that what listeners place on the map during the call is there when
    // the grids are scanned. It is sent even if the map has no grids.
    GlobalEventType::SceneLoaded.Send();
    if (grids) grids->Scan();
}

// --- places ----------------------------------------------------------------------------------------------------

glm::vec3 ElementManager::RamdomPosInRect(MoveAreaType area) const
{
    const auto found = moveAreas.find(area);
    if (found != moveAreas.end()) return ExtensionMethod::RamdomPosInRect(found->second.centre, found->second.size);
    core::CLog::Error("Move Area Is Not Find In Dictionary!");
    return glm::vec3(0);
}

// Each call for a waiter takes the next place, so it should be made once for each waiter. Other
// roles than these two, or a map without the anchor, get the origin twice.
std::pair<glm::vec3, glm::vec3> ElementManager::GetSpawnData(RoleType role)
{
    const bool isStaff = role == RoleType::Waiter || role == RoleType::ShopManager;
    if (!isStaff || !waiterSpawnPos) return {glm::vec3(0), glm::vec3(0)};
    // Raised before use: the first waiter is 1, and 0 stays with the manager, who does not move
    // the count.
    return PlaceInRow(role == RoleType::Waiter ? ++waiterSpawnCount : 0);
}

/// The manager, who is 0, stands before the first of the row.
std::pair<glm::vec3, glm::vec3> ElementManager::PlaceInRow(int index) const
{
    const engine::Transform& anchor = waiterSpawnPos->transform;
    // With 3 in a row, waiter 5 has place 4: row 1, column 1. The manager has place -1, which
    // division rounds to row 0 with remainder -1, one step before the first waiter. With 1 in a
    // row he gets row -1 instead.
    const int place = index - 1, row = place / rows.maxNumInRow;
    glm::vec3 position = anchor.Position();
    if (rows.isHorizontal)
        position += anchor.Right() * rows.rolePadding * static_cast<float>(place % rows.maxNumInRow);
    else
        position -= anchor.Forward() * rows.rolePadding * static_cast<float>(index);
    const glm::vec3 acrossRows = rows.isHorizontal ? anchor.Forward() : anchor.Right();
    // Without isReverse further rows go against the direction chosen above, which for horizontal
    // rows means backwards.
    position += acrossRows * (rows.isReverse ? 1.0f : -1.0f) * rows.rowSpacing * static_cast<float>(row);
    // The second value is a point one unit ahead of the first, not a direction.
    return {position, position + anchor.Forward()};
}

}  // namespace game
