/*
 * Ties the members of the config structs to names in the data, tells the table registry which
 * tables to read into them, and adds checks for templates. AddFlowContent is the way in: it hands
 * the table types to the shared core::TableTypes and puts the template rules into the ContentTypes
 * it is given. The Describe functions supply the names and members of each config, while CheckMap
 * is stored as a rule and reports through the callback it receives. Nothing here reads a table or
 * loads a map by itself.
 */
#include "game/flow/FlowContent.h"

#include <fmt/format.h>

#include "core/data/ContentTables.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/flow/KitchenwareConfig.h"
#include "game/flow/LargeNumConfig.h"
#include "game/flow/LevelConfig.h"
#include "game/flow/SettingConfig.h"
#include "ui/view/OutletRule.h"

namespace game {

// Each string is the name used by the description and each member pointer says where the value
// lives. The two are independent, so renaming a C++ member needs no change to its string, while
// changing the string changes the described name.
void LargeNumConfig::Describe(engine::TypeBuilder<LargeNumConfig>& type)
{
    type.Name("Game.LargeNumConfig").Base<BaseConfig>();
    type.Field<&LargeNumConfig::mag>("mag").Field<&LargeNumConfig::magName>("magName");
}

// Field hands back the builder, which is why calls can be chained. A member that is added to the
// struct but not listed here stays out of the description, and the compiler gives no warning of
// it.
void LevelConfig::Describe(engine::TypeBuilder<LevelConfig>& type)
{
    type.Name("Game.LevelConfig").Base<BaseConfig>();
    type.Field<&LevelConfig::ID>("ID").Field<&LevelConfig::ChapterID>("ChapterID");
    type.Field<&LevelConfig::ShopName>("ShopName").Field<&LevelConfig::ShopIcon>("ShopIcon");
    type.Field<&LevelConfig::InitGoldNum>("InitGoldNum").Field<&LevelConfig::InitCustomerNum>("InitCustomerNum");
    type.Field<&LevelConfig::InitWaiterNum>("InitWaiterNum").Field<&LevelConfig::ExpandLevel>("ExpandLevel");
    type.Field<&LevelConfig::NextLevel>("NextLevel").Field<&LevelConfig::ExpandPrice>("ExpandPrice");
    type.Field<&LevelConfig::ExpandReward>("ExpandReward").Field<&LevelConfig::KitchenwareMap>("KitchenwareMap");
    type.Field<&LevelConfig::KitchenwarePedestal>("KitchenwarePedestal").Field<&LevelConfig::MapPrams>("MapPrams");
    type.Field<&LevelConfig::ShopFacilityRate>("ShopFacilityRate");
    type.Field<&LevelConfig::KitchenLevelUpRate>("KitchenLevelUpRate");
    type.Field<&LevelConfig::FoodPriceRate>("FoodPriceRate");
}

// Lists such as LevelUpStars go through the same call as plain numbers, because the member pointer
// carries the type with it.
void KitchenwareConfig::Describe(engine::TypeBuilder<KitchenwareConfig>& type)
{
    type.Name("Game.KitchenwareConfig").Base<BaseConfig>();
    type.Field<&KitchenwareConfig::ID>("ID").Field<&KitchenwareConfig::LevelUpStars>("LevelUpStars");
    type.Field<&KitchenwareConfig::AddMachineLevel>("AddMachineLevel");
    type.Field<&KitchenwareConfig::FacilityName>("FacilityName").Field<&KitchenwareConfig::IconRes>("IconRes");
    type.Field<&KitchenwareConfig::OrderType>("OrderType").Field<&KitchenwareConfig::ProductionTime>("ProductionTime");
    type.Field<&KitchenwareConfig::ShopRoleEffectID>("ShopRoleEffectID");
    type.Field<&KitchenwareConfig::SPEffPosOffset>("SPEffPosOffset");
    type.Field<&KitchenwareConfig::CustomerEffectID>("CustomerEffectID");
    type.Field<&KitchenwareConfig::CEffPosOffset>("CEffPosOffset");
    type.Field<&KitchenwareConfig::ShopRoleAnimIndex>("ShopRoleAnimIndex");
    type.Field<&KitchenwareConfig::CustomerAnimIndex>("CustomerAnimIndex");
}

// The key is spelt "id" here but "ID" in KitchenwareConfig, and each string follows its own
// member. UniqueID returns id alone, so Level takes no part in telling rows apart. Cost and price
// stay strings here and need parsing before any sum.
void KitchenLevelUpConfig::Describe(engine::TypeBuilder<KitchenLevelUpConfig>& type)
{
    type.Name("Game.KitchenLevelUpConfig").Base<BaseConfig>();
    type.Field<&KitchenLevelUpConfig::id>("id").Field<&KitchenLevelUpConfig::Level>("Level");
    type.Field<&KitchenLevelUpConfig::LevelUpCost>("LevelUpCost");
    type.Field<&KitchenLevelUpConfig::LevelUpFoodPrice>("LevelUpFoodPrice");
}

// Unlike the other configs this one is registered below as a single row, so its members are
// settings of the whole game rather than columns of a list.
void SettingConfig::Describe(engine::TypeBuilder<SettingConfig>& type)
{
    type.Name("Game.SettingConfig").Base<BaseConfig>();
    type.Field<&SettingConfig::reliveCD>("reliveCD").Field<&SettingConfig::skinUIWatchADReward>("skinUIWatchADReward");
    type.Field<&SettingConfig::levelCompleteNumberInsert>("levelCompleteNumberInsert");
    type.Field<&SettingConfig::levelCompleteNotSaveNumberInsert>("levelCompleteNotSaveNumberInsert");
    type.Field<&SettingConfig::EvaluateLevel>("EvaluateLevel");
    type.Field<&SettingConfig::AcceptOrderTime>("AcceptOrderTime");
    type.Field<&SettingConfig::PublicityFoodTime>("PublicityFoodTime");
    type.Field<&SettingConfig::PublicityColdTime>("PublicityColdTime");
    type.Field<&SettingConfig::PublicityFoodRate>("PublicityFoodRate");
    type.Field<&SettingConfig::MaxOfflineRewardTime>("MaxOfflineRewardTime");
    type.Field<&SettingConfig::UpgradeConsumptionRatio>("UpgradeConsumptionRatio");
    type.Field<&SettingConfig::PriceRatio>("PriceRatio").Field<&SettingConfig::GoldTipEarn>("GoldTipEarn");
    type.Field<&SettingConfig::FortuneCat>("FortuneCat").Field<&SettingConfig::InitRoleSpeed>("InitRoleSpeed");
    type.Field<&SettingConfig::EarnsBuffBaseTime>("EarnsBuffBaseTime");
    type.Field<&SettingConfig::EarnsBuffBaseRate>("EarnsBuffBaseRate");
    type.Field<&SettingConfig::KitchenStarDiamondNum>("KitchenStarDiamondNum");
    type.Field<&SettingConfig::PiggyBankSaveDiamondNum>("PiggyBankSaveDiamondNum");
    type.Field<&SettingConfig::PiggyBankMaxSaveDiamondNum>("PiggyBankMaxSaveDiamondNum");
    type.Field<&SettingConfig::PiggyBankResetSecond>("PiggyBankResetSecond");
    type.Field<&SettingConfig::LuxuriousBoxEpicTimes>("LuxuriousBoxEpicTimes");
    type.Field<&SettingConfig::NormalBoxOpenTimes>("NormalBoxOpenTimes");
    type.Field<&SettingConfig::NormalBoxOpenInterval>("NormalBoxOpenInterval");
    type.Field<&SettingConfig::VintageBoxTierAppearChance>("VintageBoxTierAppearChance");
    type.Field<&SettingConfig::LuxuriousBoxTierAppearChance>("LuxuriousBoxTierAppearChance");
    type.Field<&SettingConfig::ShopEarn2Second>("ShopEarn2Second");
    type.Field<&SettingConfig::ShopEarn5Second>("ShopEarn5Second");
    type.Field<&SettingConfig::IdleToRelaxTime>("IdleToRelaxTime").Field<&SettingConfig::BigGoldTip>("BigGoldTip");
    type.Field<&SettingConfig::PerfectFoodPrice>("PerfectFoodPrice").Field<&SettingConfig::ExtraCharge>("ExtraCharge");
    type.Field<&SettingConfig::InstantMakeFoodTime>("InstantMakeFoodTime");
    type.Field<&SettingConfig::FortuneCatRewardDiamond>("FortuneCatRewardDiamond");
    type.Field<&SettingConfig::MaxFoodType>("MaxFoodType").Field<&SettingConfig::MaxFoodNum>("MaxFoodNum");
    type.Field<&SettingConfig::ShopUnlockLevel>("ShopUnlockLevel");
    type.Field<&SettingConfig::PiggyBankUnlockLevel>("PiggyBankUnlockLevel");
    type.Field<&SettingConfig::ShopBuffUnlockLevel>("ShopBuffUnlockLevel");
    type.Field<&SettingConfig::PublicityUnlockLevel>("PublicityUnlockLevel");
    type.Field<&SettingConfig::DecorationUnlockLevel>("DecorationUnlockLevel");
    type.Field<&SettingConfig::ActivityUnlockLevel>("ActivityUnlockLevel");
    type.Field<&SettingConfig::InviteUnlockLevel>("InviteUnlockLevel");
    type.Field<&SettingConfig::MapPassUnlockLevel>("MapPassUnlockLevel");
    type.Field<&SettingConfig::RemoveADPackEntryUnlockLevel>("RemoveADPackEntryUnlockLevel");
    type.Field<&SettingConfig::OfflineRewardSilenceTime>("OfflineRewardSilenceTime");
    type.Field<&SettingConfig::FruitFoodPickTime>("FruitFoodPickTime");
    type.Field<&SettingConfig::InsertInterval>("InsertInterval");
    type.Field<&SettingConfig::InviteEffectiveTime>("InviteEffectiveTime");
    type.Field<&SettingConfig::InviteColdTime>("InviteColdTime");
    type.Field<&SettingConfig::CustomerSleepTime>("CustomerSleepTime");
}

namespace {

/// By these the shop finds its way about a map.
constexpr const char* kMapTags[] = {"StartPos",       "EndPos",        "Table",         "WaiterArea",  "ChefArea",
                                    "FortuneCatArea", "BusyChefArea",  "CatHelperArea", "SceneUpSide", "SceneDownSide",
                                    "WaiterSpawnPos", "CameraInitPos", "MapCenter"};

// Searches depth first and stops at the first match, which travels back up through the waiting
// calls. For a tag on a grandchild, the root and the child fail their own comparison, the
// grandchild returns true, and both loops above it return true at once.
bool HasTag(const engine::SceneObject& object, std::string_view tag)
{
    // The object itself is tested before its children, so a tag on the root of the map counts as
    // well.
    if (object.Tag() == tag) return true;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (HasTag(object.Child(i), tag)) return true;
    // Reached when neither the object nor anything below it matches; an object without children
    // gets here straight after its own comparison.
    return false;
}

// Looks for presence only: one "Table" satisfies the rule as well as ten do. The map is not
// changed, and a finding goes to complain instead of ending the check.
void CheckMap(const engine::SceneObject& map, const engine::TemplateRule::Complain& complain)
{
    // Each tag gets its own search from the root, so one run names everything that is absent. A
    // map lacking "EndPos" and "MapCenter" is searched thirteen times and gets two complaints.
    for (const char* tag : kMapTags)
        if (!HasTag(map, tag)) complain(map, fmt::format("has nothing with the tag \"{}\"", tag));
}

}  // namespace

// Writes to two places, the shared table registry and the caller's types. The rules are appended,
// so calling this twice with the same types would put each of them in the list twice.
void AddFlowContent(engine::ContentTypes& types)
{
    using core::TableForm;
    // The level-up table gives a name pattern: {0} leaves room for a value, so one row type can
    // serve several tables, for instance KitchenLevelUp3Config for 3. Settings use TableForm::Row
    // because they are one record.
    core::TableTypes::Get().Add({
        core::TableOf<LargeNumConfig>(),
        core::TableOf<LevelConfig>(),
        core::TableOf<KitchenwareConfig>(),
        core::TableOf<KitchenLevelUpConfig>(TableForm::Rows, "KitchenLevelUp{0}Config"),
        core::TableOf<SettingConfig>(TableForm::Row),
    });
    // The path ends in a slash and so stands for the folder of maps, not for a single template.
    types.rules.push_back({"Prefabs/Maps/", &CheckMap});
    // The outlets are spelt out by name and component type, which spares this file the window's
    // class. If an outlet of that window is renamed or changes its type, this list has to follow
    // by hand.
    types.rules.push_back(ui::WantsOutlets("UI/MainMenu/LoadingUI", {{"Mask", &engine::TypeOf<engine::Image>()},
                                                                     {"Slider", &engine::TypeOf<engine::Slider>()},
                                                                     {"TxtTitle", &engine::TypeOf<engine::Label>()}}));
}

}  // namespace game
