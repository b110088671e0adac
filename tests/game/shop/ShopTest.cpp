/*
 * Plays whole shops in game time and checks the rules that must hold for guests, staff, machines,
 * gold and saves. A test opens the game through ShopStage, often with a changed configuration,
 * acts through the controls' single instances, and lets RunUntil poll a condition. Many of these
 * conditions also record or check something at each poll, so they have side effects. A further
 * Open in the same test starts a new game on the same saves; that is how the tests see what was
 * kept. Pointers to guests need care, because a role is used again for a later guest.
 */
#include <set>

#include "app/ShopWatch.h"
#include "core/settings/AppSetting.h"
#include "engine/nav/PathGrids.h"
#include "engine/scene/Layers.h"
#include "game/base/LevelUpTables.h"
#include "game/base/tables/Numbers.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/shop/roles/StaffControl.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using State = RoleState;
using ShopTest = ShopStage;

// Compares addresses and reads nothing from the guest, so it can be asked about a role that has
// left the list. A role that has come back for another guest counts as here again.
bool IsHere(const Customer& guest)
{
    const auto& guests = CustomerControl::I().Customers();
    return std::find(guests.begin(), guests.end(), &guest) != guests.end();
}

TEST_F(ShopTest, AVisitLeadsFromASeatToThePayment)
{
    GameRun& game = Open();
    LevelUp(101);
    // Read after the level-up, so that its cost isn't part of the difference checked below.
    const engine::BigInteger before = PlayerDataControl::I().Gold();
    ASSERT_TRUE(game.RunUntil([] { return !Guests().empty(); }));

    const Customer& guest = *Guests().front();
    std::vector<State> states;
    int machine = 0;
    engine::Ref<TableChair> firstSeat;
    // Asked at each poll. A state is noted when it differs from the last one noted, so the list
    // holds the order of the states and not their length. Whether the guest is still here comes
    // first, since a guest that has left has no seat or state worth noting.
    const auto hasLeft = [&] {
        if (!IsHere(guest)) return true;
        if (states.empty() || states.back() != guest.roleState) states.push_back(guest.roleState);
        if (guest.roleState == State::WaitReceiverOrder) firstSeat = guest.counterChair;
        if (guest.roleState == State::Eating)
            machine = guest.counterChair->table.GetDependentKitchenware()->KitchenwareID();
        return false;
    };
    EXPECT_TRUE(game.RunUntil(hasLeft, 120));
    EXPECT_THAT(states, ElementsAre(State::Idle, State::Moving, State::WaitReceiverOrder, State::ReceiveOrder,
                                    State::WaitingEat, State::PreEating, State::Eating, State::EndEat));
    EXPECT_EQ(machine, 101);
    const int served = CustomerControl::I().Served();
    EXPECT_GE(served, 1);
    // Other guests may have paid by now too, so the income is measured by the number served: with
    // 2 served it must be twice the price.
    EXPECT_EQ(PlayerDataControl::I().Gold() - before, Machine(101).Price() * served);
    // A seat that wasn't given free after the first visit would keep this from coming true.
    const auto isOnFirstSeat = [&](const Customer* other) { return other->counterChair == firstSeat; };
    EXPECT_TRUE(game.RunUntil([&] { return std::any_of(Guests().begin(), Guests().end(), isOnFirstSeat); }));
}

TEST_F(ShopTest, AGuestWithAVehicleSitsOnItsReservedSeatAndGoesBack)
{
    GameRun& game = Open();
    LevelUp(101);
    ASSERT_TRUE(game.RunUntil([] { return !Guests().empty(); }));
    engine::SceneObject& model = engine::SceneObject::Copy(*Guests().front()->ModelObject());
    int returned = 0;
    // Counts how often the model is handed back, and destroys it, since the copy belongs to this
    // test.
    const auto board = [&](engine::SceneObject& copy) {
        ++returned;
        copy.Destroy();
    };
    CustomerControl::I().ProduceCustomer(&model, ElementManager::Get().StartPos, board, {});
    const Customer& guest = *Guests().back();
    // Read straight after the guest is made, before a frame has run: the seat must be reserved
    // from the start and still be the same on arrival.
    const TableChair* reserved = guest.counterChair.Get();
    ASSERT_TRUE(reserved);
    EXPECT_TRUE(game.RunUntil([&] { return guest.roleState == State::WaitReceiverOrder; }));
    EXPECT_EQ(guest.counterChair.Get(), reserved);
    EXPECT_TRUE(game.RunUntil([&] { return returned > 0; }, 200));
    // Time enough for a second return to show itself in the count.
    game.RunFor(20);
    EXPECT_EQ(returned, 1);
}

TEST_F(ShopTest, FullMachinesAndThePriceLetTheShopExpand)
{
    Open();
    PlayerDataControl::I().AddGold("1000000000000000000000000");
    // There is gold in plenty, so the levels alone hold the expansion back. It is asked for before
    // each machine is filled up, and must be refused as long as even the last one isn't full.
    for (const auto& [id, machine] : KitchenwareControl::I().Machines()) {
        EXPECT_FALSE(ShopExpansion::I().IsCanShopExpand());
        while (!machine->IsFullLevel()) LevelUp(id);
    }
    EXPECT_TRUE(ShopExpansion::I().IsCanShopExpand());
    // One level above the full one must count as full, not as a level that doesn't match.
    ++PlayerDataControl::I().GetKitchenwareDataByID(101)->level;
    EXPECT_TRUE(ShopExpansion::I().IsCanShopExpand()) << "saved when the shop had more levels";
    PlayerDataControl::I().ReduceGold(PlayerDataControl::I().Gold());
    EXPECT_FALSE(ShopExpansion::I().IsCanShopExpand());
}

TEST_F(ShopTest, AMachineGrowsWhileTheGoldLastsAndItsNewSeatsAreUsed)
{
    GameRun& game = Open();
    // The level at which the second stage of the machine is unlocked.
    const int secondStage = ConfigMgr::Instance().dicKitchenware[101].AddMachineLevel.at(1);
    const LevelConfig& shop = *LevelControl::I().CurLevelConfig();
    PlayerDataControl::I().ReduceGold(PlayerDataControl::I().Gold());
    // Gives exactly the gold for the way to the second stage. If that came at level 10, the rows
    // below 10 would be paid for; of the 13 tries that follow, the last three must be refused and
    // leave the 10 extra gold untouched.
    for (const auto& row : KitchenLevelUpConfigMgr::Instance().LazyLoad(1, 101, shop, shop.ExpandLevel))
        if (row.Level < secondStage) PlayerDataControl::I().AddGold(row.LevelUpCost);
    PlayerDataControl::I().AddGold(10);
    for (int i = 0; i < secondStage + 3; ++i) LevelUp(101);
    EXPECT_EQ(Machine(101).Level(), secondStage);
    EXPECT_EQ(PlayerDataControl::I().Gold(), 10);
    ASSERT_EQ(Machine(101).UnlockMachineNum(), 2);

    const auto bothStagesAreUsed = [] {
        // A set, because several guests at one table are to count as one table in use.
        std::set<const Table*> used;
        for (const Customer* guest : Guests())
            if (guest->roleState == State::Eating) used.insert(&guest->counterChair->table);
        return used.size() == 2;
    };
    EXPECT_TRUE(game.RunUntil(bothStagesAreUsed, 120));
}

TEST_F(ShopTest, AShopIsFinishedWithTheLevelTablesWithWhichItWasBegun)
{
    constexpr int kLevel = 100, kOlderSave = 0;
    Open();
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return !LevelControl::I().IsChanging(); }));
    const LevelConfig& shop = *LevelControl::I().CurLevelConfig();
    const auto [id, newest] = shop.Machines().front();
    // The price of the step up from level 100 as a given table has it, which is what NextCost must
    // show for a machine of that level.
    const auto costIn = [&](int table) {
        return KitchenLevelUpConfigMgr::Instance().LazyLoad(table, id, shop, shop.ExpandLevel).at(kLevel).LevelUpCost;
    };
    const std::string now = costIn(newest), before = costIn(FirstEdition(newest));
    // If both tables asked the same price, the checks below couldn't tell which one is in use.
    ASSERT_NE(now, before);
    // Written straight into the player's data. The next Open ends this game and starts another
    // from the saves, so the machine is built from the stored level.
    PlayerDataControl::I().GetKitchenwareDataByID(id)->level = kLevel;
    Open();
    EXPECT_EQ(engine::ToText(Machine(id).NextCost()), now);
    // With 0 stored as its table, the machine must go by the first edition of the newest table.
    PlayerDataControl::I().GetKitchenwareDataByID(id)->levelTable = kOlderSave;
    Open();
    EXPECT_EQ(engine::ToText(Machine(id).NextCost()), before);
}

TEST_F(ShopTest, AMachineHasTheStagesOfItsLevelWhateverTheTableWasWhenItWasSaved)
{
    // One number is too low for level 10 and the other too high. Each is stored at the end of a
    // pass and read by the next Open: 1 by the second pass, 4 by the Open after the loop.
    for (const int saved : {1, 4}) {
        Open();
        PlayerDataControl::I().AddGold("1000000");
        while (Machine(101).Level() < 10) LevelUp(101);
        EXPECT_EQ(Machine(101).UnlockMachineNum(), 3);
        PlayerDataControl::I().GetKitchenwareDataByID(101)->unlockMachineNum = saved;
    }
    Open();
    EXPECT_EQ(Machine(101).UnlockMachineNum(), 3);
}

TEST_F(ShopTest, AHeldButtonStopsWhenTheGoldRunsOut)
{
    GameRun& game = Open();
    app::AutoPlayer player;
    PlayerDataControl::I().AddGold(1000);
    // One minute of play in frames of a sixtieth of a second. The gold is looked at after each
    // frame, so a debt that is soon paid back is noticed too.
    for (int frame = 0; frame < 60 * 60; ++frame) {
        game.Frame(1.0 / 60, &player);
        ASSERT_GE(PlayerDataControl::I().Gold(), 0);
    }
    EXPECT_GT(Machine(101).Level(), 5);
    EXPECT_FALSE(Machine(101).CanLevelUp() && Machine(102).CanLevelUp());
}

TEST_F(ShopTest, GuestsWithoutASeatWaitAndNobodyIsForgotten)
{
    // The tables are changed before the shop is built: 24 guests come to a shop that has room for
    // 12, so some have to wait.
    GameRun& game = Open([] {
        LevelConfig& level = ConfigMgr::Instance().dicLevel[1];
        level.InitCustomerNum = 24;
        level.InitWaiterNum = 5;
    });
    ASSERT_EQ(ProcessControl::I().MaxCustomer(), 12);
    LevelUp(101);
    // A guest without a seat is in the state Moving but still stands exactly on the start
    // position.
    const auto waitsOutside = [](const Customer* guest) {
        return guest->roleState == State::Moving && guest->Place().Position() == ElementManager::Get().StartPos;
    };
    const auto outside = [&] { return std::count_if(Guests().begin(), Guests().end(), waitsOutside); };
    ASSERT_TRUE(game.RunUntil([&] { return outside() >= 6; }));
    PlayerDataControl::I().AddGold(100'000);
    for (const int id : {101, 102, 103})
        for (int level = 0; level < 20; ++level) LevelUp(id);
    std::set<int> present;
    // The visits are remembered by the id of their order, not by the guest's address, which may
    // soon belong to somebody else.
    for (const Customer* guest : Guests()) present.insert(guest->orderProcess->OrderProcessID);
    app::ShopWatch watch;
    const auto haveLeft = [&] {
        watch.Look();
        // Built anew at each poll. Guests without a seat are passed over; a second guest with the
        // same seat can't be inserted, and that is the error looked for.
        std::set<const TableChair*> seats;
        bool anybodyStays = false;
        for (const Customer* guest : Guests()) {
            const TableChair* seat = guest->counterChair.Get();
            EXPECT_TRUE(!seat || seats.insert(seat).second) << "two guests share a seat";
            anybodyStays |= present.contains(guest->orderProcess->OrderProcessID);
        }
        return !anybodyStays;
    };
    EXPECT_TRUE(game.RunUntil(haveLeft, 300));
    EXPECT_EQ(watch.Stuck(), 0);
}

TEST_F(ShopTest, ANewGuestIsNobodyWhoWasHereBefore)
{
    // With a single guest, the next one takes over the role that was just recycled.
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 1; });
    ASSERT_TRUE(game.RunUntil([] { return !Guests().empty(); }));
    app::ShopWatch watch;
    watch.Look();
    // The guest gets a past of 20 seconds, so a wait carried over to its successor would show in
    // the summary.
    game.RunFor(20);
    Customer& guest = *Guests().front();
    // Recycling must empty this reference although the object stays at its address, while a
    // reference taken afterwards holds.
    const engine::Ref<Customer> remembered = guest;
    engine::SceneObject& model = engine::SceneObject::Copy(*guest.ModelObject());
    CustomerControl::I().Recycle(guest);
    CustomerControl::I().ProduceCustomer(&model, ElementManager::Get().StartPos, {}, {});
    ASSERT_EQ(Guests().front(), &guest) << "the next guest is the same role";
    EXPECT_FALSE(remembered);
    EXPECT_TRUE(engine::Ref(guest));
    watch.Look();
    EXPECT_THAT(watch.Summary(), HasSubstr("longest wait 0 s"));
}

TEST_F(ShopTest, WhoHelpsItselfNoLongerWaits)
{
    static constexpr int kHotSpring = 302;
    // One use of the machine lasts 100 seconds, longer than the watch looks on, so the guest is
    // still busy with it at the end.
    GameRun& game = Open([] {
        ConfigMgr::Instance().dicLevel[3].InitCustomerNum = 1;
        ConfigMgr::Instance().dicKitchenware[kHotSpring].ProductionTime = 100;
    });
    LevelControl::I().JumpLevel(3);
    ASSERT_TRUE(game.RunUntil([] { return LevelControl::I().CurLevelId() == 3 && !Guests().empty(); }));
    PlayerDataControl::I().AddGold("1000000000000");
    for (int level = 0; level < 20; ++level) LevelUp(kHotSpring);
    app::ShopWatch watch;
    // Returns false so that RunUntil goes through the whole 45 seconds and looks at each poll.
    const auto look = [&] { return watch.Look(), false; };
    game.RunUntil(look, 45);
    // The pattern takes 0 to 29 seconds. A guest whose time at the machine counted as waiting
    // would soon be beyond that.
    EXPECT_THAT(watch.Summary(), testing::ContainsRegex("longest wait [12]?[0-9] s"));
}

TEST_F(ShopTest, ATableThatOpensIsWalkedRound)
{
    GameRun& game = Open();
    ASSERT_TRUE(game.RunUntil([] { return Guests().size() >= 2 && Guests().back()->roleState == State::Moving; }));
    Table* closed = nullptr;
    // Search::All finds tables that aren't active yet too. Those that belong to a machine are left
    // out, as they open with its stages; of the others the one with the lowest Order is taken.
    for (Table* table : engine::World::Get().FindComponents<Table>(engine::SceneObject::Search::All))
        if (!table->IsActive() && !table->GetObject().GetComponentInParents<Kitchenware>() &&
            (!closed || table->Order < closed->Order))
            closed = table;
    ASSERT_TRUE(closed);
    const glm::vec3 place = closed->GetTransform().Position();
    // The length of the way from 2 units on one side of the table's place to 2 units on the other:
    // about 4 if it leads straight across, more if it goes round.
    const auto wayAcross = [&] {
        float length = 0;
        const auto way = engine::PathGrids::Active()->FindPath(place - glm::vec3(2, 0, 0), place + glm::vec3(2, 0, 0));
        for (std::size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
        return length;
    };
    const float straight = wayAcross();
    // Taken before more guests are produced, since the last in the list is then another one.
    Customer& guest = *Guests().back();
    while (!closed->IsActive()) CustomerControl::I().ProduceCustomer();
    // The guest now stands in the middle of the table that has just opened, and must still find
    // its way to a seat.
    guest.Place().SetPosition(place);
    EXPECT_TRUE(game.RunUntil([&] { return guest.roleState == State::WaitReceiverOrder; }, 30));
    EXPECT_GT(wayAcross(), straight + 0.1f);
}

TEST_F(ShopTest, EverybodyGoesOnAfterAFrameOfTenSeconds)
{
    GameRun& game = Open();
    LevelUp(101);
    // Waits for one guest who eats and one who walks, so that the long frame strikes both a timer
    // and a way.
    const auto busy = [] {
        const auto is = [](State state) {
            return std::any_of(Guests().begin(), Guests().end(),
                               [&](auto* guest) { return guest->roleState == state; });
        };
        return is(State::Eating) && is(State::Moving);
    };
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(game.RunUntil(busy, 120));
        game.Frame(10);
        // A copy, because the list changes while the loop lets the game run on.
        const std::vector<Customer*> present = Guests();
        for (const Customer* guest : present)
            EXPECT_TRUE(game.RunUntil([&] { return !IsHere(*guest) || guest->roleState == State::EndEat; }, 200));
    }
}

TEST_F(ShopTest, AShopOpensBeforeItsGuestsAreLoadedAndAMissingOneIsNamedOnce)
{
    constexpr int kIsland = 1001;
    GameRun& game = Open([] {
        auto& cats = ConfigMgr::Instance().dicCat;
        cats.Add(99, {.ID = 99, .CarModel = "Role/Nobody", .Type = static_cast<int>(RoleType::Customer)});
        bool isFirst = true;  // it comes to the first shop; the others wait for the island
        // The first customer in the table goes to shop 1 and each later one to the island, so the
        // island needs models that the first shop had no use for.
        for (auto& [id, cat] : cats)
            if (cat.Type == static_cast<int>(RoleType::Customer))
                cat.ChapterIDs = {std::exchange(isFirst, false) ? 1 : kIsland};
    });
    LevelControl::I().JumpLevel(kIsland);
    ASSERT_TRUE(game.RunUntil([] { return LevelControl::I().CurLevelId() == kIsland; }));
    engine::Assets::Get().SetSlow(5);  // now the models are asked for
    game.RunFor(0.05);
    // What was asked for in between still takes its 5 seconds; later requests are quick again.
    engine::Assets::Get().SetSlow(0);
    ASSERT_TRUE(game.RunUntil([] { return KitchenwareControl::I().Machines().contains(100101); }, 1));
    // False is the expected answer: the machines stand while the guests are still loading. They
    // then have to come within the next 2 seconds.
    EXPECT_FALSE(game.RunUntil([] { return !Guests().empty(); }, 4));
    EXPECT_TRUE(game.RunUntil([] { return !Guests().empty(); }, 2));
    EXPECT_TRUE(game.RunUntil([] { return Guests().size() >= 6; }, 20));
    // Exactly one error, however often a guest is chosen. Taking it also keeps the fixture from
    // failing the test over it.
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("role/nobody")));
}

TEST_F(ShopTest, TomorrowAllIsAsItWasLeft)
{
    Open();
    PlayerDataControl::I().AddGold(1234);
    PlayerDataControl::I().AddDiamond(7);
    for (int level = 0; level < 6; ++level) LevelUp(101);
    run->RunFor(3);  // the diamonds of a star fly
    // What is compared between the two days. It reads the running game, so it gives the values of
    // whichever game is open when it is called.
    const auto all = [] {
        const PlayerDataControl& player = PlayerDataControl::I();
        return std::tuple(player.GetGoldStr(), player.DiamondNum(), Machine(101).Level(),
                          Machine(101).UnlockMachineNum(), Machine(102).Level(), Machine(102).CanLevelUp());
    };
    const auto left = all();
    // Makes sure that the levels were really bought; otherwise two untouched games would be equal
    // as well.
    EXPECT_EQ(std::get<2>(left), 6);
    Open();
    EXPECT_EQ(all(), left);
}

TEST_F(ShopTest, AKilledGameLosesHalfAMinuteAtMostAndACutRecordLittleMore)
{
    Open();
    LevelUp(101);
    // Copies the saves while the game still runs, so the copy has just what was on the disk at
    // that moment. A new game is then started on the copy and asked for one number.
    const auto afterKill = [&](bool cut, auto look) {
        const TemporaryFolder killed;
        std::filesystem::copy(saves.path, killed.path, std::filesystem::copy_options::recursive);
        // Ended after the copying, so nothing that is written on the way out gets into the copy.
        run.reset();
        const std::string record =
            killed / ("LocalFile/" + core::AppSetting::MineGameName() + "/PlayerDataManager.txt");
        // Half a record stands for a write that was broken off; the game then has to go back to an
        // earlier copy.
        if (cut) std::filesystem::resize_file(record, std::filesystem::file_size(record) / 2);
        run.emplace(killed.path);
        EXPECT_TRUE(run->RunUntil(&app::IsPictureComplete));
        const int seen = look();
        // The game must end before the folder it plays in is removed at the end of this function.
        run.reset();
        return seen;
    };
    const auto machine = [] { return Machine(101).Level(); };
    constexpr double kSaved = 36;  // in a test the disk has less time than in play, until somebody waits for it
    run->RunFor(kSaved);
    EXPECT_EQ(afterKill(false, machine), 1);
    // The last call left no game running, so the shop is opened again on the first saves.
    Open().RunFor(kSaved);
    EXPECT_EQ(afterKill(true, machine), 1);

    Open();
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return !LevelControl::I().IsChanging(); }));
    // There is no wait for the next regular save here: the new shop must be in the spare copy as
    // soon as the change is over.
    EXPECT_EQ(afterKill(true, [] { return LevelControl::I().CurLevelId(); }), 2) << "the last copy is of the old shop";
}

TEST_F(ShopTest, EachShopHasItsOwnGuestsAndStaffHoweverSoonTheLastOneWasLeft)
{
    GameRun& game = Open([] {
        for (auto& [id, cat] : ConfigMgr::Instance().dicCat)
            if (cat.ChapterIDs.empty()) cat.ChapterIDs = {1};  // so the harbour has to wait for its guests
    });
    for (const int level : {2, 1, 4, 2}) {
        LevelControl::I().JumpLevel(level);
        ASSERT_TRUE(game.RunUntil([=] { return LevelControl::I().CurLevelId() == level; }));
        // Loading takes 20 seconds but the shop is left after about 3, so what was asked for
        // arrives when another shop is open.
        engine::Assets::Get().SetSlow(20);  // its guests and staff are still on their way when it is left
        ASSERT_TRUE(game.RunUntil([] { return !LevelControl::I().IsChanging(); }));
        game.RunFor(3);
        engine::Assets::Get().SetSlow(0);
    }
    // Longer than the slowest load, so latecomers from the shops before would be counted below if
    // they were let in.
    game.RunFor(60);
    const LevelConfig& level = *LevelControl::I().CurLevelConfig();
    EXPECT_EQ(static_cast<int>(WaiterControl::I().Waiters().size()), level.InitWaiterNum);
    EXPECT_EQ(BusyChefControl::I().Chefs().size(), 1u);
    EXPECT_EQ(CustomerControl::I().CustomerCount, level.InitCustomerNum);
    EXPECT_EQ(static_cast<int>(Guests().size()), level.InitCustomerNum);
    // An order left over from an earlier shop would make this count larger than the number of
    // guests.
    EXPECT_EQ(OrderProcessControl::I().Count(), Guests().size());
}

/// Also one that isn't there yet, such as a table that more guests will need.
bool IsInsideAnObstacle(glm::vec3 place)
{
    const auto boxes = engine::World::Get().FindComponents<engine::BoxCollider>(engine::SceneObject::Search::All);
    return std::any_of(boxes.begin(), boxes.end(), [&](const engine::BoxCollider* box) {
        // The height is ignored and the edge counts as outside: in a box from 1 to 3 along x, 1.5
        // is inside and 1 isn't.
        const auto [low, high] = box->WorldBounds();
        return box->GetObject().Layer() == engine::Layers::Index("Obstacle") && place.x > low.x && place.x < high.x &&
               place.z > low.z && place.z < high.z;
    });
}

void OpenAllTablesAndMachines(GameRun& game)
{
    constexpr int kMoreThanCome = 100;
    // Adds tables until that changes nothing. Had the shop 12 seats and then 16, the loop would go
    // on; when another call leaves it at 16, it ends. The -1 lets the first pass begin.
    for (int seats = -1; seats != ProcessControl::I().MaxCustomer(); ProcessControl::I().AddTable(kMoreThanCome))
        seats = ProcessControl::I().MaxCustomer();
    for (const auto& [id, machine] : KitchenwareControl::I().Machines())
        while (machine->UnlockMachineNum() < machine->StageCount()) machine->UnPack();
    game.RunFor(0.5);
}

// Measures along the floor and leaves out the height: from (0, 0, 0) to (3, 5, 4) it is 5.
float GroundDistance(glm::vec3 a, glm::vec3 b) { return glm::distance(glm::vec2(a.x, a.z), glm::vec2(b.x, b.z)); }

/// Where the staff serves and rests, and its friends do, as it gets there.
std::vector<glm::vec3> PlacesOfStaff(const std::vector<const TableChair*>& seats)
{
    std::vector<glm::vec3> wanted, reached;
    for (const TableChair* seat : seats) {
        const auto* machine = seat->table.GetObject().GetComponentInParents<Kitchenware>();
        // At a self-service machine no waiter is needed, so its places aren't asked for. Tables
        // outside machines are.
        if (!machine || machine->GetOrderType() != OrderType::SelfService)
            wanted.insert(wanted.end(), seat->waiterPositions.begin(), seat->waiterPositions.end());
    }
    // Resting places are drawn at random, so 50 are tried in each area.
    for (int i = 0; i < 50; ++i)
        for (const MoveAreaType area : {MoveAreaType::WaiterArea, MoveAreaType::CatHelperArea})
            wanted.push_back(ElementManager::Get().RamdomPosInRect(area));
    for (const glm::vec3& place : wanted) {
        const auto way = engine::PathGrids::Active()->FindPath(ElementManager::Get().StartPos, place);
        // The way may end a little beside the place asked for, and it is this end where somebody
        // will stand.
        reached.push_back(way.empty() ? place : way.back());
        EXPECT_LT(GroundDistance(reached.back(), place), 0.6f) << "nobody gets to " << place.x << ", " << place.z;
    }
    return reached;
}

TEST_F(ShopTest, StaffWithoutWorkWaitsApart)
{
    // Without guests there is no work, so the places are decided by HangOut alone.
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });
    while (WaiterControl::I().Waiters().size() < 2) {
        WaiterControl::I().ProduceWaiter();
        game.RunFor(1);
    }
    std::vector<BaseRole*> staff{BusyChefControl::I().Chefs().front()};
    for (Waiter* waiter : WaiterControl::I().Waiters()) staff.push_back(waiter);
    for (int round = 0; round < 10; ++round) {
        // Each is sent to a new place and has 10 seconds to get there before the distances are
        // measured. Ten rounds, since one good choice may be chance.
        for (BaseRole* role : staff) role->HangOut();
        game.RunFor(10);
        for (const BaseRole* one : staff)
            for (const BaseRole* other : staff)
                if (one != other) EXPECT_GT(GroundDistance(one->Place().Position(), other->Place().Position()), 1);
    }
}

TEST_F(ShopTest, NobodyStandsOrWalksInATableOrASeatAndTheStaffStaysInThePicture)
{
    GameRun& game = Open([] {
        ConfigMgr& tables = ConfigMgr::Instance();
        // Adds the waiters that can be hired to those a level begins with, so that its largest
        // staff is tested. The third number of the condition is how many are added.
        for (const auto& [id, facility] : tables.dicShopFacility) {
            const std::vector<int> effect = Numbers(facility.LevelUpCondition);
            const bool hiresWaiters = effect[0] == 100000 && effect[1] == static_cast<int>(RoleType::Waiter);
            if (hiresWaiters) tables.dicLevel[facility.LevelID].InitWaiterNum += effect[2];
        }
    });
    const auto expectInPicture = [](const glm::vec3& place) {
        // Measured across the picture from 0 to 1, so a margin of 3 percent is kept at the left
        // and the right.
        const float x = ElementManager::Get().MainCamera()->WorldToViewport(place).x;
        EXPECT_THAT(x, testing::AllOf(testing::Gt(0.03f), testing::Lt(0.97f))) << place.x << ", " << place.z;
    };
    for (const auto& [id, level] : ConfigMgr::Instance().dicLevel) {
        SCOPED_TRACE(id);
        LevelControl::I().JumpLevel(id);
        // These refer to the controls' own lists, so they show the new shop's staff once it has
        // come, though they are taken before the change is over.
        const auto& waiters = WaiterControl::I().Waiters();
        const auto& chefs = BusyChefControl::I().Chefs();
        const auto isComplete = [&, id = id, count = level.InitWaiterNum] {
            return LevelControl::I().CurLevelId() == id && std::ssize(waiters) == count && !chefs.empty();
        };
        ASSERT_TRUE(game.RunUntil(isComplete));
        std::vector<const ShopRole*> staff(waiters.begin(), waiters.end());
        staff.insert(staff.end(), chefs.begin(), chefs.end());
        for (const ShopRole* role : staff) {
            expectInPicture(role->Place().Position());
            EXPECT_FALSE(IsInsideAnObstacle(role->Place().Position()));
        }
        // Checked while some tables are still closed; IsInsideAnObstacle counts those as well.
        for (int i = 0; i < 50; ++i)
            EXPECT_FALSE(IsInsideAnObstacle(ElementManager::Get().RamdomPosInRect(MoveAreaType::FortuneCatArea)));

        // From here on the shop is at its fullest, which leaves the staff the least room. The
        // seats are gathered afterwards so that those of new tables are among them.
        OpenAllTablesAndMachines(game);
        std::vector<const TableChair*> seats;
        for (Table* table : engine::World::Get().FindComponents<Table>())
            for (const TableChair& seat : table->TableChairs()) seats.push_back(&seat);
        // Seats need an obstacle round them to keep others off, except those whose animType is
        // Idle.
        for (const TableChair* seat : seats)
            EXPECT_TRUE(seat->animType == AnimationType::Idle || IsInsideAnObstacle(seat->position))
                << "others walk through a seat of " << seat->table.GetObject().Path();
        for (const glm::vec3& place : PlacesOfStaff(seats)) {
            expectInPicture(place);
            for (const TableChair* seat : seats)
                EXPECT_GT(GroundDistance(place, seat->position), 0.6f)
                    << "at " << place.x << ", " << place.z << " one stands in " << seat->table.GetObject().Path();
        }
    }
}

TEST_F(ShopTest, NothingPilesUp)
{
    GameRun& game = Open();
    PlayerDataControl::I().AddGold(100'000);
    for (const int id : {101, 102, 103})
        for (int level = 0; level < 20; ++level) LevelUp(id);
    // Keeps the highest counts seen in the whole time, not those at its end, since both rise and
    // fall with the guests. The condition returns false so that the time runs out.
    const auto mostIn = [&](double seconds) {
        std::pair<int, std::size_t> most;
        game.RunUntil(
            [&] {
                most.first = std::max(most.first, engine::World::Get().ObjectCount());
                most.second = std::max(most.second, OrderProcessControl::I().Count());
                return false;
            },
            seconds);
        return most;
    };
    game.RunFor(240);  // until each pool has what the fullest shop needs
    const auto early = mostIn(120);
    const auto late = mostIn(120);
    // Two spans of equal length are compared, with some room for chance: after a peak of 900
    // objects, 920 would still pass. A steady leak would exceed it.
    EXPECT_LE(late.first, early.first + 20);
    EXPECT_LE(late.second, early.second + 2);
}

}  // namespace
}  // namespace game
