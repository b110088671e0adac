#include "engine/scene/BoxCollider.h"
#include "engine/scene/Layers.h"
#include "game/player/EverySecond.h"
#include "game/player/LevelControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/coins/GoldTipControl.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/floor/RoleSpeeds.h"
#include "game/shop/machines/FruitFoodGrow.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/shop/roles/StaffControl.h"

// Rules of the shop that one visit doesn't show.

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using ShopRulesTest = ShopStage;

engine::SceneObject& Tables() { return *engine::World::Get().FindWithTag(GameTags::Table); }

// --- tables ----------------------------------------------------------------------------------------------------

TEST_F(ShopRulesTest, TablesOpenOneByOneAsGuestsFillThem)
{
    Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });
    std::vector<int> seats;
    for (int guest = 0; guest < 14; ++guest) {
        CustomerControl::I().ProduceCustomer();
        seats.push_back(ProcessControl::I().MaxCustomer());
    }
    EXPECT_THAT(seats, ElementsAre(2, 2, 4, 4, 6, 6, 8, 8, 10, 10, 12, 12, 12, 12));
}

TEST_F(ShopRulesTest, SpecialTablesAreFoundByTheirIdsOnly)
{
    Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 8; });
    const std::vector<Table*> tables = Tables().GetComponentsBelow<Table>();
    tables[0]->SpecialTableID = 7;
    tables[1]->SpecialTableID = 9;
    ProcessControl& floor = ProcessControl::I();
    floor.AddDefaultTables(Tables(), false, 8);
    EXPECT_EQ(floor.MaxCustomer(), 4) << "eight guests need more than the other two tables";
    for (TableChair& seat : tables[0]->TableChairs()) seat.isUsing = true;
    tables[1]->TableChairs()[0].isUsing = true;
    const int both[] = {7, 9}, none[] = {8};
    EXPECT_EQ(floor.GetTableChair(both), &tables[1]->TableChairs()[1]);
    EXPECT_EQ(floor.GetTableChair(none), nullptr);
    EXPECT_EQ(&floor.GetTableChair({})->table, tables[2]);
}

TEST_F(ShopRulesTest, CountersGiveTheNearestSeatAndShareTheFirstWhenAllAreGiven)
{
    Open();
    ProcessControl& floor = ProcessControl::I();
    floor.AddDefaultCounters(Tables());
    const std::vector<Table*> counters = Tables().GetComponentsBelow<Table>();
    TableChair& first = counters.front()->TableChairs().front();
    TableChair& last = counters.back()->TableChairs().back();
    const glm::vec3 aboveTheLast = last.position + glm::vec3(0, 5, 0);
    EXPECT_EQ(floor.GetCounterChair(aboveTheLast), &last);
    for (std::size_t seat = 1; seat < counters.size() * 2; ++seat)
        EXPECT_NE(floor.GetCounterChair(aboveTheLast), &last);
    EXPECT_EQ(floor.GetCounterChair(aboveTheLast), &first);
    floor.TakeAwayFoodFromCounter(last);
    EXPECT_EQ(floor.GetCounterChair(first.position), &last);
}

// --- time ------------------------------------------------------------------------------------------------------

TEST_F(ShopRulesTest, FacilitiesMakeTheStaffFasterAndEachIncreaseCounts)
{
    GameRun& game = Open();
    std::map<RoleType, float>& speeds = RoleSpeeds::I().RoleSpeedDic;
    const std::map<RoleType, float> before = speeds;
    GlobalEventType::SpeedUp.Send(0, 0.5f);
    GlobalEventType::SpeedUp.Send(static_cast<int>(RoleType::Waiter), 0.5f);
    game.Frame();
    EXPECT_FLOAT_EQ(speeds[RoleType::Customer], before.at(RoleType::Customer));
    EXPECT_FLOAT_EQ(speeds[RoleType::ShopManager], before.at(RoleType::ShopManager) * 1.5f);
    EXPECT_FLOAT_EQ(speeds[RoleType::Waiter], before.at(RoleType::Waiter) * 2.25f);
    LevelControl::I().JumpLevel(2);  // the next shop has its own facilities
    EXPECT_TRUE(game.RunUntil([&] { return speeds == before; }));
}

TEST_F(ShopRulesTest, TimedFeaturesHearEachSecondAndHowLongAPauseWas)
{
    GameRun& game = Open();
    int seconds = 0;
    std::vector<int> pauses;
    core::MessageListeners listeners;
    listeners.Add(EverySecond::I().EverySecondEvent, {[&] { ++seconds; }});
    listeners.Add(EverySecond::I().PauseResumeEvent, {[&](int length) { pauses.push_back(length); }});
    ASSERT_TRUE(game.RunUntil([&] { return seconds == 1; }, 2));
    for (const int heard : {1, 1, 2, 2, 2, 3}) {
        game.Frame(0.4);
        EXPECT_EQ(seconds, heard);
    }
    const auto pause = [](bool on) { GlobalEventType::GamePause.Send(on); };
    pause(false);  // there was none
    pause(true);
    game.Frame(75);
    pause(false);
    game.Frame(10);
    pause(false);  // the end of a video that began without one
    pause(true);
    engine::Clock::Get().Advance(0, engine::Clock::UtcMilliseconds() - 3'600'000);  // the clock is set back
    pause(false);
    LevelUp(101);  // from now on time away is worth something
    for (int century = 0; century < 2; ++century) {
        pause(true);
        engine::Clock::Get().Advance(0, engine::Clock::UtcMilliseconds() + 3'155'760'000'000);
        pause(false);
    }
    constexpr int kLongest = std::numeric_limits<int>::max();
    EXPECT_THAT(pauses, ElementsAre(75, 0, kLongest, kLongest));
    EXPECT_EQ(PlayerDataControl::I().GameOfflineTime(), kLongest);
}

// --- machines --------------------------------------------------------------------------------------------------

/// What a tap there would meet.
engine::SceneObject* TappedAt(const glm::vec3& place)
{
    const engine::Camera& camera = *ElementManager::Get().MainCamera();
    std::array<engine::RayHit, 1> hits;
    engine::CastRay(camera.ScreenToRay(camera.WorldToScreen(place)), engine::Layers::Mask({GameLayers::SceneObject}),
                    200, hits);
    return hits[0].collider ? &hits[0].collider->GetObject() : nullptr;
}

TEST_F(ShopRulesTest, SignsOfMachinesAndCoinsOfTheirSeatsCanBeTappedInEachShop)
{
    GameRun& game = Open();
    ShopBuffControl::I().GMSetAddition(ShopBuffType::GoldTip, {100, 1});
    for (const int level : {1, 2, 3, 4, 5, 6, 7, 8, 9, 1001, 1002}) {
        LevelControl::I().JumpLevel(level);
        ASSERT_TRUE(game.RunUntil([&] { return LevelControl::I().CurLevelId() == level && app::IsPictureComplete(); }));
        ASSERT_TRUE(game.RunUntil([] { return !LevelControl::I().IsChanging(); }));
        for (const auto& [id, machine] : KitchenwareControl::I().Machines()) {
            const engine::SceneObject* sign = TappedAt(machine->GetObject().Find("TagIcon")->transform.Position());
            ASSERT_TRUE(sign) << level << ": " << id;
            EXPECT_EQ(sign->GetComponentInParents<Kitchenware>(), machine.Get());
            for (int stage = 0; stage < machine->StageCount(); ++stage) machine->UnPack();
            for (Table* table : machine->GetObject().GetComponentsBelow<Table>())
                for (const TableChair& seat : table->TableChairs())
                    GoldTipControl::I().GetGoldTip(1, seat.GetGoldTipPos());
        }
        game.RunFor(0.5);
        EXPECT_GT(GoldTipControl::I().Tips().size(), 5u);
        for (const auto& coin : GoldTipControl::I().Tips()) {
            const glm::vec3 place = coin->GetObject().GetComponent<engine::BoxCollider>()->WorldCentre();
            const engine::SceneObject* tapped = TappedAt(place);
            EXPECT_TRUE(tapped && tapped->GetComponent<GoldTip>())
                << level << ": " << (tapped ? tapped->Path() : "nothing") << " lies over the coin at " << place.x
                << ", " << place.z;
        }
    }
}

TEST_F(ShopRulesTest, AMachineWhoseRecordIsTakenAwayGoesOnUntilItsShopIsCleared)
{
    GameRun& game = Open();
    LevelUp(101);
    const engine::BigInteger price = Machine(101).Price();
    PlayerDataControl::I().KitchenwareDatas().clear();
    PlayerDataControl::I().AddGold(1000);
    EXPECT_EQ(Machine(101).Price(), price);
    LevelUp(101);
    EXPECT_EQ(Machine(101).Level(), 2);
    game.RunFor(10);
}

// --- duties ----------------------------------------------------------------------------------------------------

struct Anybody : ShopRole {
    explicit Anybody(game::RoleType type) { RoleType = type; }
    /// Takes up its duties with a look that belongs to no pool.
    void Begin()
    {
        engine::SceneObject& look = engine::SceneObject::Create("Look");
        Init(look, glm::vec3(0));
        look.Destroy();
    }
};

TEST_F(ShopRulesTest, DutiesAreReadFromTheTable)
{
    using enum ResponsibilityType;
    struct Case {
        std::vector<std::string> entries;
        std::vector<ResponsibilityType> owned;
        std::vector<int> tables;
        std::vector<std::string> errors;
    };
    const Case cases[] = {
        {{"1#1&3_5", "2"}, {GetCustomerOrder, ServiceCustomer}, {1, 3, 4, 5}, {}},
        {{"1#2_1", "1#4&4"}, {GetCustomerOrder, GetCustomerOrder}, {4, 4}, {}},
        {{"101#3"}, {EnterShop}, {}, {"请添加新的职责修饰列表，或职责配置不对"}},
        {{"7#1", "3"}, {Cleaning}, {}, {"职责id 7 不存在枚举中", "请添加新的职责修饰列表，或职责配置不对"}},
        {{}, {}, {}, {"未配置Waiter的职责，请检查职责配置表"}},
    };
    Open();
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::PrintToString(each.entries));
        ConfigMgr::Instance().dicLevelResponsibility[1].WaiterResp = each.entries;
        Anybody waiter(RoleType::Waiter);
        waiter.Begin();
        EXPECT_EQ(waiter.ownedResponsibilities, each.owned);
        EXPECT_EQ(waiter.serviceableTableOrderList, each.tables);
        waiter.Dispose();
        EXPECT_THAT(waiter.ownedResponsibilities, IsEmpty());
        std::vector<testing::Matcher<std::string>> errors;
        for (const std::string& text : each.errors) errors.push_back(HasSubstr(text));
        EXPECT_THAT(log.TakeErrors(), testing::ElementsAreArray(errors));
    }
}

TEST_F(ShopRulesTest, AWalkCanBeBrokenOffAndQuestionsAboutWaysLeaveItAlone)
{
    GameRun& game = Open();
    Anybody waiter(RoleType::Waiter);
    waiter.Begin();
    const glm::vec3 rug(0, 0, -5.6f), roof(0, 3, 14), left(-4, 0, -5.6f), right(4, 0, -5.6f);
    waiter.Place().SetPosition(rug);
    const auto result = [&](engine::Task<bool>& task) {
        EXPECT_TRUE(game.RunUntil([&] { return task.Done(); }));
        return task.Take();
    };
    engine::Task<bool> walk = waiter.MoveTo(left);
    auto& mover = *waiter.Host().GetComponent<AICustom>();
    engine::Task<bool> behindTheWall = mover.IsCanMoveTo(roof), across = mover.IsCanMoveTo(right);
    EXPECT_FALSE(result(behindTheWall));
    EXPECT_TRUE(result(across));
    EXPECT_TRUE(result(walk));
    EXPECT_LT(glm::distance(waiter.Place().Position(), left), 0.3f);

    waiter.BreakHangOut();  // it stands already
    engine::Task<bool> wayBack = waiter.MoveTo(right);
    game.RunFor(0.5);
    waiter.BreakHangOut();
    EXPECT_FALSE(result(wayBack));
    const glm::vec3 place = waiter.Place().Position();
    game.RunFor(0.5);
    EXPECT_EQ(waiter.Place().Position(), place);
    waiter.Dispose();
}

TEST_F(ShopRulesTest, GuestsHelpThemselvesAndRestAndTheirBedsAreMade)
{
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[3].InitCustomerNum = 1; });
    constexpr int kHotSpring = 302, kRestMat = 303;
    LevelControl::I().JumpLevel(3);
    ASSERT_TRUE(game.RunUntil([] { return LevelControl::I().CurLevelId() == 3 && !Guests().empty(); }));
    PlayerDataControl::I().AddGold("1000000000000");
    const auto earnsWith = [&](int machine) {
        LevelUp(machine);
        KitchenwareControl::I().UnlockKitchenwareIDList = {machine};
        game.RunFor(30);  // who has ordered before is served
        const engine::BigInteger before = CustomerControl::I().Earned();
        return game.RunUntil([&] { return CustomerControl::I().Earned() == before + Machine(machine).Price(); });
    };
    EXPECT_TRUE(earnsWith(kHotSpring));
    EXPECT_TRUE(earnsWith(kRestMat));
    EXPECT_TRUE(Machine(kRestMat).GetDirtyTableChair());
    EXPECT_FALSE(Machine(kRestMat).GetAvailableTableChair());
    EXPECT_TRUE(earnsWith(kRestMat)) << "nobody makes the only bed";
}

TEST_F(ShopRulesTest, OneOfTheStaffMakesABedWhoeverElseIsFree)
{
    constexpr int kRestMat = 303;
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[3].InitWaiterNum = 3; });
    LevelControl::I().JumpLevel(3);
    ASSERT_TRUE(game.RunUntil([] { return LevelControl::I().CurLevelId() == 3 && !Guests().empty(); }));
    PlayerDataControl::I().AddGold("1000000000000");
    LevelUp(kRestMat);
    const auto atTheBed = [] {
        const auto makesIt = [](const ShopRole* role) { return role->roleState == RoleState::MakeTheBed; };
        return std::ranges::count_if(WaiterControl::I().Waiters(), makesIt) +
               std::ranges::count_if(BusyChefControl::I().Chefs(), makesIt);
    };
    ASSERT_TRUE(game.RunUntil([&] { return atTheBed() > 0; }));
    game.RunFor(0.6);  // the others look for work twice a second
    EXPECT_EQ(atTheBed(), 1);
}

TEST_F(ShopRulesTest, APickedFruitGrowsAgain)
{
    GameRun& game = Open();
    LevelControl::I().JumpLevel(7);
    ASSERT_TRUE(game.RunUntil([] { return LevelControl::I().CurLevelId() == 7 && !Guests().empty(); }));
    LevelUp(701);
    const auto* fruit = Machine(701).GetObject().GetComponentBelow<FruitFoodGrow>();
    ASSERT_TRUE(fruit);
    const auto size = [&] { return fruit->GetTransform().LocalScale().x; };
    EXPECT_TRUE(game.RunUntil([&] { return size() < 0.5f; })) << "nobody picks it";
    EXPECT_TRUE(game.RunUntil([&] { return size() == 1; }));
}

}  // namespace
}  // namespace game
