/*
 * Registers the row types of the game's content tables, and the rules that check them, with the
 * shared core::TableTypes. Each type is paired with a form that says how its table is laid out.
 * The rules come last and are plain functions, which the registry receives as pointers.
 */
#include "game/base/tables/GameTables.h"

#include "core/data/ContentTables.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/ProgressTables.h"
#include "game/base/tables/SettingTables.h"
#include "game/base/tables/StoreTables.h"
#include "game/base/tables/TableRules.h"

namespace game {

void AddGameTables()
{
    using core::TableForm;
    using core::TableOf;
    core::TableTypes& tables = core::TableTypes::Get();
    // The settings are the one table here registered as a single row.
    tables.Add({TableOf<LevelConfig>(), TableOf<LevelResponsibilityConfig>(), TableOf<ChapterConfig>(),
                TableOf<KitchenwareConfig>(), TableOf<ShopFacilityConfig>(), TableOf<CatConfig>(),
                TableOf<CatNameConfig>(), TableOf<CarConfig>(), TableOf<LargeNumConfig>(),
                TableOf<SettingConfig>(TableForm::Row)});
    tables.Add({TableOf<MapPassConfig>(), TableOf<MapPassUIConfig>(), TableOf<TaskConfig>(),
                TableOf<TaskConditionConfig>(), TableOf<ShopBuffConfig>(), TableOf<ActivityMapConfig>(),
                TableOf<GuideConfig>(), TableOf<SkinConfig>(), TableOf<DecorationConfig>(),
                TableOf<DecorationQualityConfig>(), TableOf<DecorationPropertyConfig>()});
    tables.Add({TableOf<ShopSuitcasesConfig>(), TableOf<ShopSpecialsConfig>(), TableOf<ShopBoostersConfig>(),
                TableOf<ShopGemsConfig>(), TableOf<LimitedTimePackConfig>(), TableOf<ShopGamekeyConfig>(),
                TableOf<PropsTypeConfig>()});
    // These types stand for many tables each. Their kTables pattern holds a place for a number,
    // the same pattern that ReadLevelUpTable fills in with an id at run time.
    tables.Add({TableOf<KitchenLevelUpConfig>(TableForm::Rows, KitchenLevelUpConfig::kTables),
                TableOf<ShopBuffLevelUpConfig>(TableForm::Rows, ShopBuffLevelUpConfig::kTables),
                TableOf<DecorationLevelUpConfig>(TableForm::Rows, DecorationLevelUpConfig::kTables)});
    // Each function covers a group of tables, and a rule may read tables of other groups: the
    // level rules also look into the settings and the props.
    tables.AddRules(
        {&CheckLevelTables, &CheckProgressTables, &CheckStoreTables, &CheckSettingTables, &CheckMediaTables});
}

}  // namespace game
