#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "core/data/ConfigRead.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/ProgressTables.h"
#include "game/base/tables/SettingTables.h"
#include "game/base/tables/StoreTables.h"

namespace game {

/// The configuration tables, read once at the start. Rows are found by their first field; what a missing row means is
/// for those who look for it.
class ConfigMgr {
    /// Enters itself into what `Initialize` reads, so that no table can be left out.
    template <class Row>
    struct Table : core::ConfigTable<Row> {
        explicit Table(ConfigMgr* owner)
        {
            owner->reads.emplace_back([this] { core::ConfigRead::readConfigByEngineJson<Row>(*this); });
        }
        Table(const Table&) = delete;
    };
    std::vector<std::function<void()>> reads;  // above the tables

public:
    ConfigMgr();
    static ConfigMgr& Instance();

    void SetConfigABRes(std::shared_ptr<core::IResCallBackInfo> bundle);
    void Initialize();
    bool IsInitialize = false;

    Table<MapPassConfig> dicMapPass{this};
    Table<MapPassUIConfig> dicMapPassUI{this};
    Table<LargeNumConfig> dicLargeNum{this};
    Table<TaskConfig> dicTask{this};
    Table<TaskConditionConfig> dicTaskCondition{this};
    Table<LevelConfig> dicLevel{this};
    Table<LevelResponsibilityConfig> dicLevelResponsibility{this};
    Table<KitchenwareConfig> dicKitchenware{this};
    Table<ShopSuitcasesConfig> dicShopSuitcases{this};
    Table<ShopSpecialsConfig> dicShopSpecials{this};
    Table<ShopBoostersConfig> dicShopBoosters{this};
    Table<ShopGemsConfig> dicShopGems{this};
    Table<LimitedTimePackConfig> dicLimitedTimePack{this};
    Table<ShopGamekeyConfig> dicShopGamekey{this};
    Table<ShopBuffConfig> dicShopBuff{this};
    Table<GuideConfig> dicGuide{this};
    Table<ActivityMapConfig> dicActivityMap{this};
    Table<PropsTypeConfig> dicPropsType{this};
    Table<CatNameConfig> dicCatName{this};
    Table<CatConfig> dicCat{this};
    Table<SkinConfig> dicSkin{this};
    Table<ChapterConfig> dicChapter{this};
    Table<DecorationConfig> dicDecoration{this};
    Table<DecorationQualityConfig> dicDecorationQuality{this};
    Table<DecorationPropertyConfig> dicDecorationProperty{this};
    Table<ShopFacilityConfig> dicShopFacility{this};
    Table<CarConfig> dicCar{this};
    std::optional<SettingConfig> settingConfig;

    /// Forgets all tables, those of levels too: the next start of the game may find newer ones.
    static void Reset();
};

}  // namespace game
