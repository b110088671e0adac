#include "game/player/LevelControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/roles/StaffControl.h"

namespace game {
namespace {

using testing::ElementsAre;
using FacilitiesTest = ShopStage;

void Buy(const ShopFacilityConfig& row) { GlobalEventType::ShopFacility.Send(row); }
const std::vector<ShopFacilityConfig>& Offers() { return ShopFacilityControl::I().PendingFacilities(); }

ShopFacilityConfig Offer(std::string_view condition)
{
    for (const ShopFacilityConfig& row : Offers())
        if (row.LevelUpCondition.starts_with(condition)) return row;
    throw std::runtime_error("not on offer");
}

TEST_F(FacilitiesTest, TheFirstGoldIsForAMachine)
{
    Open();
    const ShopFacilityConfig first = Offers().front();
    PlayerDataControl::I().AddGold("1000000");
    EXPECT_FALSE(ShopFacilityControl::I().CanBuy(first));
    Buy(first);
    EXPECT_EQ(Offers().front().ID, first.ID);
    LevelUp(101);
    EXPECT_TRUE(ShopFacilityControl::I().CanBuy(first));
}

TEST_F(FacilitiesTest, TheBadgeOfFacilitiesLightsWhenTheFirstCanBeBought)
{
    Open();
    LevelUp(101);
    std::string seen;
    core::MessageListeners listeners;
    listeners.Add(GlobalEventType::ShopFacilityAble, [&](bool able) { seen = able ? "on" : "off"; });
    DecorationSpecialPropertyControl::I().ReduceShopFacilityPriceAddition = 0.9f;
    const engine::BigInteger price = ShopFacilityControl::I().GetPrice(Offers().front());
    PlayerDataControl::I().AddGold(price - PlayerDataControl::I().Gold() - 1);
    EXPECT_EQ(seen, "off");
    PlayerDataControl::I().AddGold(1);
    EXPECT_EQ(seen, "on");
}

TEST_F(FacilitiesTest, ClothesLowerWhatMachinesAndFacilitiesCost)
{
    Open();
    LevelUp(101);
    PlayerDataControl::I().AddGold(1'000'000);
    const engine::BigInteger machine = Machine(101).NextCost();
    const engine::BigInteger facility = ShopFacilityControl::I().GetPrice(Offers().front());
    DecorationSpecialPropertyControl::I().ReduceKitchenwarePriceAddition = 0.5f;
    DecorationSpecialPropertyControl::I().ReduceShopFacilityPriceAddition = 0.25f;
    const engine::BigInteger before = PlayerDataControl::I().Gold();
    LevelUp(101);
    EXPECT_EQ(before - PlayerDataControl::I().Gold(), machine / 2);
    Buy(Offers().front());
    EXPECT_EQ(before - PlayerDataControl::I().Gold(), machine / 2 + facility / 4);
}

TEST_F(FacilitiesTest, EachShopHasItsRateOfPrices)
{
    Open([] { ConfigMgr::Instance().dicLevel[1].ShopFacilityRate = 300; });
    for (const ShopFacilityConfig& row : Offers())
        EXPECT_EQ(ShopFacilityControl::I().GetPrice(row),
                  *engine::BigInteger::Parse(ConfigMgr::Instance().dicShopFacility[row.ID].LevelUpCost) * 3);
}

TEST_F(FacilitiesTest, AFacilityIsPaidOnceAndWorksOnceAfterEachStart)
{
    Open();
    LevelUp(101);
    PlayerDataControl::I().AddGold("1000000000");
    const engine::BigInteger price = Machine(101).Price();
    const float seconds = Machine(101).ProductionTime();
    const ShopFacilityConfig waiter = Offer("100000_2"), quality = Offer("100003_101"), quick = Offer("100002_101"),
                             allQualities = Offer("100003_2");
    const engine::BigInteger before = PlayerDataControl::I().Gold();
    engine::BigInteger cost;
    for (const ShopFacilityConfig& row : {allQualities, waiter, quality, quick}) {
        for (int tap = 0; tap < 2; ++tap) Buy(row);
        cost += *engine::BigInteger::Parse(row.LevelUpCost);
    }
    EXPECT_EQ(before - PlayerDataControl::I().Gold(), cost);
    const int guests = CustomerControl::I().CustomerCount;
    Buy(Offer("100000_1"));

    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Machine(101).Price(), price * 4);
        EXPECT_FLOAT_EQ(Machine(101).ProductionTime(), seconds / 2);
        EXPECT_EQ(CustomerControl::I().CustomerCount, guests + 2);
        EXPECT_TRUE(run->RunUntil([] { return WaiterControl::I().Waiters().size() == 2; }));
        Open();
    }
    // The next shop has its own.
    const std::size_t sold = PlayerDataControl::I().ShopFacilitySaveDatas().size();
    EXPECT_EQ(sold, 5u);
    LevelControl::I().Relax_LevelPass();
    ASSERT_TRUE(run->RunUntil([] { return !LevelControl::I().IsChanging(); }));
    EXPECT_EQ(Offers().front().LevelID, 2);
    EXPECT_TRUE(PlayerDataControl::I().ShopFacilitySaveDatas().empty());
}

TEST_F(FacilitiesTest, EachFacilityTellsWhatItDoesHere)
{
    Open();
    for (const ShopFacilityConfig& row : Offers()) {
        const auto [title, details] = ShopFacilityControl::I().GetDetailsDes(row);
        const auto [icon, sign] = ShopFacilityControl::I().GetIconResPath(row);
        EXPECT_FALSE(title.empty() || details.empty() || icon.empty()) << row.LevelUpCondition;
        EXPECT_EQ(details.find('{'), std::string::npos) << details;
    }
}

TEST_F(FacilitiesTest, TheNextShopOpensOnceAndGivesOneReward)
{
    Open();
    ShopExpansion& expansion = ShopExpansion::I();
    EXPECT_FALSE(expansion.Expand());
    PlayerDataControl::I().AddGold("1" + std::string(40, '0'));
    for (const auto& [id, machine] : KitchenwareControl::I().Machines())
        while (!machine->IsFullLevel()) LevelUp(id);
    ASSERT_TRUE(expansion.IsCanShopExpand());
    EXPECT_TRUE(expansion.Expand());
    EXPECT_FALSE(expansion.Expand());
    const int& keys = PlayerDataControl::I().ShopBoxData().VintageKeyNum;
    ASSERT_TRUE(run->RunUntil([&] {
        EXPECT_EQ(keys, LevelControl::I().CurLevelId() - 1) << "a save would part the reward from the new shop";
        return !LevelControl::I().IsChanging();
    }));
    EXPECT_EQ(LevelControl::I().CurLevelId(), 2);
    EXPECT_EQ(keys, 1);
    EXPECT_EQ(PlayerDataControl::I().Gold(), LevelControl::I().CurLevelConfig()->InitGoldNum);
}

}  // namespace
}  // namespace game
