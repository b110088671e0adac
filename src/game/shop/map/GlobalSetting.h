#pragma once

#include "engine/scene/Component.h"

namespace game {

/// How a map wants to be shown and filled; a component of its root.
class GlobalSetting : public engine::Component {
public:
    struct RolePlaceConfig {
        float rolePadding = 0;
        bool isHorizontal = false;
        int maxNumInRow = 0;   ///< below 1: one endless row
        float rowSpacing = 0;  ///< 0: 2
        bool isReverse = false;
        static void Describe(engine::TypeBuilder<RolePlaceConfig>& type);
    };
    static void Describe(engine::TypeBuilder<GlobalSetting>& type);

    bool DepthRenderFeatureState = false;
    bool DefaultShowAllTables = false;
    float SceneCameraSize = 14;
    float CatScale = 1;
    float CatMachineOffset = 0.8f;
    RolePlaceConfig RolePlace;
    float DefaultMachineHeight = 0.85f;
    float DefaultKitchenTagSize = 1.2f;
};

}  // namespace game
