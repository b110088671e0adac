#include "game/shop/MapRules.h"

#include <fmt/format.h>

#include "engine/scene/SceneObject.h"
#include "game/flow/GameNames.h"

namespace game {
namespace {

/// By these the shop finds its way about a map.
constexpr std::string_view kWanted[] = {GameTags::StartPos,      GameTags::EndPos,         GameTags::Table,
                                        GameTags::WaiterArea,    GameTags::ChefArea,       GameTags::FortuneCatArea,
                                        GameTags::BusyChefArea,  GameTags::CatHelperArea,  GameTags::SceneUpSide,
                                        GameTags::SceneDownSide, GameTags::WaiterSpawnPos, GameTags::CameraInitPos,
                                        GameTags::MapCenter};

bool HasTag(const engine::SceneObject& object, std::string_view tag)
{
    if (object.Tag() == tag) return true;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (HasTag(object.Child(i), tag)) return true;
    return false;
}

void CheckMap(const engine::SceneObject& map, const engine::TemplateRule::Complain& complain)
{
    for (const std::string_view tag : kWanted)
        if (!HasTag(map, tag)) complain(map, fmt::format("has nothing with the tag \"{}\"", tag));
}

}  // namespace

void AddMapRules(engine::ContentTypes& types) { types.rules.push_back({"Prefabs/Maps/", &CheckMap}); }

}  // namespace game
