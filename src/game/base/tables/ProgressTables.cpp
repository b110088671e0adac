/*
 * Tells the engine's type builder how the row types of the progress tables are made up. Each
 * Describe gives the builder it receives a type name, core::BaseConfig as the base, and pairs of a
 * member pointer and the text name for that member. The functions share no state and don't call
 * one another, so their order is free. The header's UniqueID picks one of the described fields as
 * the key of a row.
 */
#include "game/base/tables/ProgressTables.h"

namespace game {

// The compiler checks the member pointers but not the texts beside them. A renamed member stops
// the build here, while a mistyped text or a new member without its own Field call compiles, and
// the builder then has the wrong name or none.
void MapPassConfig::Describe(engine::TypeBuilder<MapPassConfig>& type)
{
    type.Name("Game.MapPassConfig").Base<core::BaseConfig>();
    type.Field<&MapPassConfig::id>("id").Field<&MapPassConfig::ChapterId>("ChapterId");
    type.Field<&MapPassConfig::LevelId>("LevelId").Field<&MapPassConfig::NormalReward>("NormalReward");
    type.Field<&MapPassConfig::AdvancedReward>("AdvancedReward");
}

// PassName, MapName and Price are core::Lang and the other texts plain strings. That difference
// isn't spelled out here, as the member pointer carries the type: changing it in the header is
// enough.
void MapPassUIConfig::Describe(engine::TypeBuilder<MapPassUIConfig>& type)
{
    type.Name("Game.MapPassUIConfig").Base<core::BaseConfig>();
    type.Field<&MapPassUIConfig::id>("id").Field<&MapPassUIConfig::ChapterId>("ChapterId");
    type.Field<&MapPassUIConfig::BGRes>("BGRes").Field<&MapPassUIConfig::PassName>("PassName");
    type.Field<&MapPassUIConfig::MapName>("MapName").Field<&MapPassUIConfig::FontColor>("FontColor");
    type.Field<&MapPassUIConfig::Price>("Price").Field<&MapPassUIConfig::GameKey>("GameKey");
}

void TaskConfig::Describe(engine::TypeBuilder<TaskConfig>& type)
{
    type.Name("Game.TaskConfig").Base<core::BaseConfig>();
    type.Field<&TaskConfig::ID>("ID").Field<&TaskConfig::TaskCondition>("TaskCondition");
    // Condition and reward are registered as whole strings. An "item_count" text reaches the row
    // unsplit, and whoever reads the row has to take it apart.
    type.Field<&TaskConfig::TaskReward>("TaskReward");
}

void TaskConditionConfig::Describe(engine::TypeBuilder<TaskConditionConfig>& type)
{
    type.Name("Game.TaskConditionConfig").Base<core::BaseConfig>();
    // Key names differ in case between the types: "ID" here, "id" in MapPassConfig, "skinID" in
    // SkinConfig. Each text repeats its member letter by letter, so copying a line from another
    // type needs care.
    type.Field<&TaskConditionConfig::ID>("ID").Field<&TaskConditionConfig::TaskDes>("TaskDes");
}

void ShopBuffConfig::Describe(engine::TypeBuilder<ShopBuffConfig>& type)
{
    type.Name("Game.ShopBuffConfig").Base<core::BaseConfig>();
    type.Field<&ShopBuffConfig::ID>("ID").Field<&ShopBuffConfig::BuffIcon>("BuffIcon");
    type.Field<&ShopBuffConfig::BuffDes>("BuffDes").Field<&ShopBuffConfig::BuffLevelUpDes>("BuffLevelUpDes");
    type.Field<&ShopBuffConfig::BuffFullLevelDes>("BuffFullLevelDes");
}

// One description serves a family of tables. With kTables, buff 3 has its rows in
// "ShopBuff3LevelUpConfig", while the type name stays the same for all buffs. kTables is a static
// constant and not part of a row, so it isn't registered.
void ShopBuffLevelUpConfig::Describe(engine::TypeBuilder<ShopBuffLevelUpConfig>& type)
{
    type.Name("Game.ShopBuffLevelUpConfig").Base<core::BaseConfig>();
    type.Field<&ShopBuffLevelUpConfig::id>("id").Field<&ShopBuffLevelUpConfig::Level>("Level");
    type.Field<&ShopBuffLevelUpConfig::LevelUpCost>("LevelUpCost");
    type.Field<&ShopBuffLevelUpConfig::LevelUpAddition>("LevelUpAddition");
}

void ActivityMapConfig::Describe(engine::TypeBuilder<ActivityMapConfig>& type)
{
    type.Name("Game.ActivityMapConfig").Base<core::BaseConfig>();
    type.Field<&ActivityMapConfig::ID>("ID").Field<&ActivityMapConfig::ActivityTime>("ActivityTime");
    type.Field<&ActivityMapConfig::ActivityPrepareTime>("ActivityPrepareTime");
    // The field is a list of strings, and an entry such as "2001_2005" stays one element of it.
    type.Field<&ActivityMapConfig::ActivityTask>("ActivityTask");
    type.Field<&ActivityMapConfig::IconBtnResPath>("IconBtnResPath");
    type.Field<&ActivityMapConfig::IconResPath>("IconResPath").Field<&ActivityMapConfig::ActivityName>("ActivityName");
    type.Field<&ActivityMapConfig::ActivityDes>("ActivityDes");
    type.Field<&ActivityMapConfig::ActiveActivityMap>("ActiveActivityMap");
    type.Field<&ActivityMapConfig::ReportEventName>("ReportEventName");
}

void GuideConfig::Describe(engine::TypeBuilder<GuideConfig>& type)
{
    type.Name("Game.GuideConfig").Base<core::BaseConfig>();
    // UniqueID returns GuideID alone, so rows that differ only in GuideStage have the same key.
    type.Field<&GuideConfig::GuideID>("GuideID").Field<&GuideConfig::GuideStage>("GuideStage");
}

void SkinConfig::Describe(engine::TypeBuilder<SkinConfig>& type)
{
    type.Name("Game.SkinConfig").Base<core::BaseConfig>();
    // The key is skinID; itemID is an ordinary field, and nothing here demands that the two agree.
    type.Field<&SkinConfig::skinID>("skinID").Field<&SkinConfig::itemID>("itemID");
    type.Field<&SkinConfig::skinRes>("skinRes").Field<&SkinConfig::icon>("icon");
    type.Field<&SkinConfig::skinUnlockType>("skinUnlockType").Field<&SkinConfig::skinUnlockParam>("skinUnlockParam");
}

void DecorationConfig::Describe(engine::TypeBuilder<DecorationConfig>& type)
{
    type.Name("Game.DecorationConfig").Base<core::BaseConfig>();
    type.Field<&DecorationConfig::ID>("ID").Field<&DecorationConfig::IconResPath>("IconResPath");
    type.Field<&DecorationConfig::ModelResPath>("ModelResPath");
    // Both offsets are lists of floats with no length fixed by the type, so code that reads them
    // by index depends on the table having enough entries.
    type.Field<&DecorationConfig::ModelPositionOffset>("ModelPositionOffset");
    type.Field<&DecorationConfig::ModelRotationOffset>("ModelRotationOffset");
    // Member and text share this spelling, and fields are named as in the tables. A change to the
    // text must therefore go together with the table.
    type.Field<&DecorationConfig::DecrorationName>("DecrorationName");
    type.Field<&DecorationConfig::DecrorationPropertiesID>("DecrorationPropertiesID");
}

// As with the shop buffs, several tables share this row type, here one for each quality: quality 2
// gives "DecorationLevelUp2Config".
void DecorationLevelUpConfig::Describe(engine::TypeBuilder<DecorationLevelUpConfig>& type)
{
    type.Name("Game.DecorationLevelUpConfig").Base<core::BaseConfig>();
    type.Field<&DecorationLevelUpConfig::id>("id").Field<&DecorationLevelUpConfig::Level>("Level");
    type.Field<&DecorationLevelUpConfig::LevelUpCost>("LevelUpCost");
    type.Field<&DecorationLevelUpConfig::LevelUpPriceIncrease>("LevelUpPriceIncrease");
}

void DecorationQualityConfig::Describe(engine::TypeBuilder<DecorationQualityConfig>& type)
{
    type.Name("Game.DecorationQualityConfig").Base<core::BaseConfig>();
    type.Field<&DecorationQualityConfig::ID>("ID").Field<&DecorationQualityConfig::IconResPath>("IconResPath");
    type.Field<&DecorationQualityConfig::QualityName>("QualityName");
}

void DecorationPropertyConfig::Describe(engine::TypeBuilder<DecorationPropertyConfig>& type)
{
    type.Name("Game.DecorationPropertyConfig").Base<core::BaseConfig>();
    // DecorationConfig refers to these rows by ID through its list of property ids, so renumbering
    // a row here means changing those lists too.
    type.Field<&DecorationPropertyConfig::ID>("ID").Field<&DecorationPropertyConfig::PropertyValue>("PropertyValue");
    type.Field<&DecorationPropertyConfig::PropertyDescription>("PropertyDescription");
}

}  // namespace game
