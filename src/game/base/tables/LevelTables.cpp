/*
 * Tells the type system how the rows of the level tables are laid out, and answers two questions
 * that take more than reading a field. Each Describe binds members to the names that the tables
 * use, and the rules in Must find the name of a field through the same description. Machines
 * unpacks the text of KitchenwareMap, and StarsAt counts steps in LevelUpStars. Both work from
 * their row alone and store nothing, so the answer is worked out anew on each call.
 */
#include "game/base/tables/LevelTables.h"

#include <algorithm>

#include "engine/base/Split.h"
#include "game/base/tables/Numbers.h"

namespace game {

// Keeps the order of the text. "101,4;102,3;101,104" gives (101, 4) and (102, 3): the third piece
// names 101 again and is dropped.
std::vector<std::pair<int, int>> LevelConfig::Machines() const
{
    std::vector<std::pair<int, int>> machines;
    for (const std::string_view pair : engine::Split(KitchenwareMap, ';')) {
        // What is no number becomes 0, so "x,4" still makes a pair, (0, 4). An empty piece never
        // yields two numbers and is skipped below.
        const std::vector<int> numbers = Numbers(pair, ',');
        if (numbers.size() != 2) continue;
        // Compares the machine alone. With the level table included, one machine could come out
        // twice, under two tables.
        const auto isSame = [&](const auto& machine) { return machine.first == numbers[0]; };
        if (std::none_of(machines.begin(), machines.end(), isSame)) machines.emplace_back(numbers[0], numbers[1]);
    }
    return machines;
}

// The index of the first step above the level is also the number of steps reached, as long as
// LevelUpStars ascends. With {1, 10, 25}, level 9 gives 1, level 10 gives 2 because a step counts
// once it is reached, and level 30 gives 3 because the search runs to the end. An empty list gives
// 0.
int KitchenwareConfig::StarsAt(int level) const
{
    const auto next = std::find_if(LevelUpStars.begin(), LevelUpStars.end(), [&](int star) { return star > level; });
    return static_cast<int>(next - LevelUpStars.begin());
}

// A member that is left out here has no name for Must::FieldOf, so a complaint about it would not
// say which field is meant.
void LevelConfig::Describe(engine::TypeBuilder<LevelConfig>& type)
{
    type.Name("Game.LevelConfig").Base<core::BaseConfig>();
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

// The key is spelled "id" here and "ID" in most of the other tables. UniqueID evens that out for
// lookups such as Must::FindRow.
void LevelResponsibilityConfig::Describe(engine::TypeBuilder<LevelResponsibilityConfig>& type)
{
    type.Name("Game.LevelResponsibilityConfig").Base<core::BaseConfig>();
    type.Field<&LevelResponsibilityConfig::id>("id");
    type.Field<&LevelResponsibilityConfig::ShopManagerResp>("ShopManagerResp");
    type.Field<&LevelResponsibilityConfig::WaiterResp>("WaiterResp");
    type.Field<&LevelResponsibilityConfig::CustomerResp>("CustomerResp");
}

void ChapterConfig::Describe(engine::TypeBuilder<ChapterConfig>& type)
{
    type.Name("Game.ChapterConfig").Base<core::BaseConfig>();
    type.Field<&ChapterConfig::ID>("ID").Field<&ChapterConfig::IconResPath>("IconResPath");
    type.Field<&ChapterConfig::ChapterName>("ChapterName");
}

void KitchenwareConfig::Describe(engine::TypeBuilder<KitchenwareConfig>& type)
{
    type.Name("Game.KitchenwareConfig").Base<core::BaseConfig>();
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

// One row type for several tables: number 4 in kTables gives "KitchenLevelUp4Config". The type's
// own name therefore doesn't tell which table a row came from.
void KitchenLevelUpConfig::Describe(engine::TypeBuilder<KitchenLevelUpConfig>& type)
{
    type.Name("Game.KitchenLevelUpConfig").Base<core::BaseConfig>();
    type.Field<&KitchenLevelUpConfig::id>("id").Field<&KitchenLevelUpConfig::Level>("Level");
    type.Field<&KitchenLevelUpConfig::LevelUpCost>("LevelUpCost");
    type.Field<&KitchenLevelUpConfig::LevelUpFoodPrice>("LevelUpFoodPrice");
}

void ShopFacilityConfig::Describe(engine::TypeBuilder<ShopFacilityConfig>& type)
{
    type.Name("Game.ShopFacilityConfig").Base<core::BaseConfig>();
    type.Field<&ShopFacilityConfig::ID>("ID").Field<&ShopFacilityConfig::LevelID>("LevelID");
    type.Field<&ShopFacilityConfig::LevelUpCondition>("LevelUpCondition");
    type.Field<&ShopFacilityConfig::LevelUpCost>("LevelUpCost").Field<&ShopFacilityConfig::LevelUpDes>("LevelUpDes");
    type.Field<&ShopFacilityConfig::SpriteResPath>("SpriteResPath");
}

void CatConfig::Describe(engine::TypeBuilder<CatConfig>& type)
{
    type.Name("Game.CatConfig").Base<core::BaseConfig>();
    type.Field<&CatConfig::ID>("ID").Field<&CatConfig::ChapterIDs>("ChapterIDs");
    type.Field<&CatConfig::CarModel>("CarModel").Field<&CatConfig::Type>("Type");
}

void CatNameConfig::Describe(engine::TypeBuilder<CatNameConfig>& type)
{
    type.Name("Game.CatNameConfig").Base<core::BaseConfig>();
    type.Field<&CatNameConfig::ID>("ID").Field<&CatNameConfig::Name>("Name");
}

void CarConfig::Describe(engine::TypeBuilder<CarConfig>& type)
{
    type.Name("Game.CarConfig").Base<core::BaseConfig>();
    type.Field<&CarConfig::ID>("ID").Field<&CarConfig::ModelResPath>("ModelResPath");
}

}  // namespace game
