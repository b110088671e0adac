#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/StaffControl.h"

namespace game {
namespace {

using Property = DecorationSpecialPropertyType;

TEST_F(ShopStage, PerfectServiceAndExtraChargeMultiplyWhatAGuestPays)
{
    GameRun& game = Open();
    LevelUp(101);
    ASSERT_TRUE(game.RunUntil([] { return !Guests().empty(); }));
    auto& bonuses = DecorationSpecialPropertyControl::I().bonuses;
    const auto pays = [] { return Machine(101).GetPriceAddedByTheDecoration(*Guests().front()); };
    const engine::BigInteger price = Machine(101).Price();
    EXPECT_EQ(pays(), price);
    bonuses[Property::PerfectExperience] = 2;
    EXPECT_EQ(pays(), price * 2);
    bonuses[Property::ExtraCharge] = 2;
    EXPECT_EQ(pays(), price * 6);
}

TEST_F(ShopStage, DecorationsShortenTheWorkOfTheirOwnStaff)
{
    GameRun& game = Open();
    ASSERT_TRUE(
        game.RunUntil([] { return !WaiterControl::I().Waiters().empty() && !BusyChefControl::I().Chefs().empty(); }));
    const auto& waiter = *WaiterControl::I().Waiters().front();
    const auto& manager = *BusyChefControl::I().Chefs().front();
    auto& properties = DecorationSpecialPropertyControl::I();
    const float usual = Machine(101).ProductionTime();
    const auto seconds = [](const BaseRole& staff) { return Machine(101).GetTimeReducedByTheDecoration(staff); };
    properties.ReduceWaiterServiceTimeAddition = 0.5f;
    EXPECT_FLOAT_EQ(seconds(waiter), usual * 0.5f);
    EXPECT_FLOAT_EQ(seconds(manager), usual);
    properties.bonuses[Property::ShopManagerInstant] = 0;
    EXPECT_FLOAT_EQ(seconds(waiter), usual * 0.5f);
    EXPECT_FLOAT_EQ(seconds(manager), ConfigMgr::Instance().settingConfig->InstantMakeFoodTime);
}

}  // namespace
}  // namespace game
