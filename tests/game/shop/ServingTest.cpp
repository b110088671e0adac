#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/floor/CookingEvents.h"

namespace game {
namespace {

using Property = DecorationSpecialPropertyType;
using ServingTest = ShopStage;

/// A piece with nothing but a property that comes up each time.
void Wear(int id, Property property)
{
    ConfigMgr& tables = ConfigMgr::Instance();
    tables.dicDecoration.Find(id)->DecrorationPropertiesID = {static_cast<int>(property)};
    tables.dicDecorationProperty.Find(static_cast<int>(property))->PropertyValue = 101;
    DecorationControl::I().EquipDecoration(
        PlayerDataControl::I().AddDecorationData({.ID = id, .Quality = DecorationQuality::Rarity, .Level = 1}));
}

TEST_F(ServingTest, PerfectServiceAndExtraChargeMultiplyWhatAGuestPays)
{
    Open();
    LevelUp(101);
    const auto pays = [] { return Machine(101).GetPriceAddedByTheDecoration(false, glm::vec3(0)); };
    EXPECT_EQ(pays(), Machine(101).Price());
    Wear(1005, Property::PerfectExperience);
    EXPECT_EQ(pays(), Machine(101).Price() * 2);
    Wear(2001, Property::ExtraCharge);
    EXPECT_EQ(pays(), Machine(101).Price() * 6);
}

TEST_F(ServingTest, DecorationsShortenTheWorkOfTheirOwnStaff)
{
    Open();
    auto& properties = DecorationSpecialPropertyControl::I();
    const float usual = Machine(101).ProductionTime();
    const auto seconds = [](RoleType staff) { return Machine(101).GetTimeReducedByTheDecoration(staff, glm::vec3(0)); };
    properties.ReduceWaiterServiceTimeAddition = 0.5f;
    EXPECT_FLOAT_EQ(seconds(RoleType::Waiter), usual * 0.5f);
    EXPECT_FLOAT_EQ(seconds(RoleType::ShopManager), usual);
    Wear(1005, Property::ShopManagerInstant);
    properties.ReduceWaiterServiceTimeAddition = 0.5f;
    EXPECT_FLOAT_EQ(seconds(RoleType::Waiter), usual * 0.5f);
    EXPECT_FLOAT_EQ(seconds(RoleType::ShopManager), ConfigMgr::Instance().settingConfig->InstantMakeFoodTime);
}

TEST_F(ServingTest, MachinesAnswerForOfflineRewardTutorialAndHelper)
{
    Open();
    LevelUp(101);
    KitchenwareControl& machines = KitchenwareControl::I();
    std::vector<KitchenwareOfflineData> earnings(7);
    machines.GetOfflineDatas(earnings);
    ASSERT_EQ(earnings.size(), 3u) << "machines that nobody has bought count too";
    EXPECT_EQ(earnings[0].price, Machine(101).Price());
    EXPECT_FLOAT_EQ(earnings[0].productionTime, Machine(101).ProductionTime());

    const glm::vec3 bought = Machine(101).GetTransform().Position(), empty = Machine(102).GetTransform().Position();
    EXPECT_FALSE(machines.HasEmptyKitchenwareAtPos(bought));
    EXPECT_TRUE(machines.HasEmptyKitchenwareAtPos(empty + glm::vec3(0.05f, 0, 0)));
    EXPECT_FALSE(machines.HasEmptyKitchenwareAtPos(empty + glm::vec3(0.2f, 0, 0)));

    machines.CatHelperAdditional = 100;
    EXPECT_EQ(Machine(101).CatHelperFoodPrice(), Machine(101).Price() * 2);
    EXPECT_FALSE(Machine(101).GuideLevelUpCost().empty());
}

TEST_F(ServingTest, ABasketGoesDownWhileItsTableIsServed)
{
    GameRun& game = Open();
    engine::SceneObject& stage = engine::SceneObject::Create("stage");
    Table& table = stage.AddComponent<Table>();
    engine::SceneObject& basket = engine::SceneObject::Create("basket", &stage);
    engine::SceneObject& look = engine::SceneObject::Create("look", &basket);
    basket.AddComponent<FishBasketCookingEvent>();
    const glm::vec3 above{1, 3, 2}, below{1, 3 - 2.4f, 0.5f};
    basket.transform.SetPosition(above);
    table.SetFacilityEffectVisible(false);
    EXPECT_EQ(basket.transform.Position(), above) << "nothing comes up that never went down";

    table.SetFacilityEffectVisible(true);
    EXPECT_EQ(basket.transform.Position(), below);
    EXPECT_EQ(look.transform.Position(), above) << "one sees it go";
    game.RunFor(1);
    EXPECT_EQ(look.transform.Position(), below);
    table.SetFacilityEffectVisible(false);
    EXPECT_EQ(basket.transform.Position(), above);
    EXPECT_THAT(log.TakeErrors(), testing::ElementsAre(testing::HasSubstr("a table without a layout")));
}

}  // namespace
}  // namespace game
