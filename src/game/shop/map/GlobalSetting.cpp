/*
 * Registers the map's display settings with the engine's type system under fixed names. The text
 * names are independent of the C++ members, so renaming a member leaves its registered name as it
 * was.
 */
#include "game/shop/map/GlobalSetting.h"

namespace game {

// A description of its own, because GlobalSetting holds this struct as a single field.
void GlobalSetting::RolePlaceConfig::Describe(engine::TypeBuilder<RolePlaceConfig>& type)
{
    type.Name("Game.RolePlaceConfig").Field<&RolePlaceConfig::rolePadding>("rolePadding");
    type.Field<&RolePlaceConfig::isHorizontal>("isHorizontal").Field<&RolePlaceConfig::maxNumInRow>("maxNumInRow");
    type.Field<&RolePlaceConfig::rowSpacing>("rowSpacing").Field<&RolePlaceConfig::isReverse>("isReverse");
}

void GlobalSetting::Describe(engine::TypeBuilder<GlobalSetting>& type)
{
    type.Name("Game.GlobalSetting").Base<engine::Component>();
    type.Field<&GlobalSetting::DepthRenderFeatureState>("DepthRenderFeatureState");
    type.Field<&GlobalSetting::DefaultShowAllTables>("DefaultShowAllTables");
    type.Field<&GlobalSetting::SceneCameraSize>("SceneCameraSize").Field<&GlobalSetting::CatScale>("CatScale");
    // RolePlace is registered here as a whole; its members are listed in the description above, so
    // a new one has to be added there.
    type.Field<&GlobalSetting::CatMachineOffset>("CatMachineOffset").Field<&GlobalSetting::RolePlace>("RolePlace");
    type.Field<&GlobalSetting::DefaultMachineHeight>("DefaultMachineHeight");
    type.Field<&GlobalSetting::DefaultKitchenTagSize>("DefaultKitchenTagSize");
}

}  // namespace game
