#pragma once

#include <optional>

#include "core/data/ConfigRead.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/ProgressTables.h"
#include "game/base/tables/SettingTables.h"
#include "game/base/tables/StoreTables.h"

namespace game {

/// The configuration tables, read once at the start. Rows are found by their first field; what a missing row means is
/// for those who look for it.
class ConfigMgr {
public:
    static ConfigMgr& Instance();

    void SetConfigABRes(std::shared_ptr<core::IResCallBackInfo> bundle);
    void Initialize();
    bool IsInitialize = false;

    core::ConfigTable<MapPassConfig> dicMapPass;
    core::ConfigTable<MapPassUIConfig> dicMapPassUI;
    core::ConfigTable<LargeNumConfig> dicLargeNum;
    core::ConfigTable<TaskConfig> dicTask;
    core::ConfigTable<TaskConditionConfig> dicTaskCondition;
    core::ConfigTable<LevelConfig> dicLevel;
    core::ConfigTable<LevelResponsibilityConfig> dicLevelResponsibility;
    core::ConfigTable<KitchenwareConfig> dicKitchenware;
    core::ConfigTable<ShopSuitcasesConfig> dicShopSuitcases;
    core::ConfigTable<ShopSpecialsConfig> dicShopSpecials;
    core::ConfigTable<ShopBoostersConfig> dicShopBoosters;
    core::ConfigTable<ShopGemsConfig> dicShopGems;
    core::ConfigTable<LimitedTimePackConfig> dicLimitedTimePack;
    core::ConfigTable<ShopGamekeyConfig> dicShopGamekey;
    core::ConfigTable<ShopBuffConfig> dicShopBuff;
    core::ConfigTable<GuideConfig> dicGuide;
    core::ConfigTable<ActivityMapConfig> dicActivityMap;
    core::ConfigTable<PropsTypeConfig> dicPropsType;
    core::ConfigTable<CatNameConfig> dicCatName;
    core::ConfigTable<CatConfig> dicCat;
    core::ConfigTable<SkinConfig> dicSkin;
    core::ConfigTable<ChapterConfig> dicChapter;
    core::ConfigTable<DecorationConfig> dicDecoration;
    core::ConfigTable<DecorationQualityConfig> dicDecorationQuality;
    core::ConfigTable<DecorationPropertyConfig> dicDecorationProperty;
    core::ConfigTable<ShopFacilityConfig> dicShopFacility;
    core::ConfigTable<CarConfig> dicCar;
    std::optional<SettingConfig> settingConfig;

    /// Forgets all tables, those of levels too: the next start of the game may find newer ones.
    static void Reset();
};

}  // namespace game
