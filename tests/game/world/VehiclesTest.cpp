#include "engine/scene/World.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/world/VehicleControl.h"
#include "game/world/islands/Mount.h"
#include "game/world/vehicles/AirShipVehicle.h"

namespace game {
namespace {

constexpr int kBeach = 1001, kShop = 1, kCoconutBar = 100101;

class Vehicles : public ShopStage {
protected:
    GameRun& OpenBeach()
    {
        GameRun& game = Open();
        GoTo(kBeach);
        PlayerDataControl::I().AddGold("100000");
        while (Machine(kCoconutBar).Level() < 20) LevelUp(kCoconutBar);  // nobody waits long for a seat
        return game;
    }
    void GoTo(int level)
    {
        GlobalEventType::EnterOrExitActivity.Send(level);
        const auto isOpen = [&] { return LevelControl::I().CurLevelId() == level && app::IsPictureComplete(); };
        ASSERT_TRUE(run->RunUntil(isOpen)) << level;
        run->RunFor(1);
    }
    static Station& StationOf(const char* name)
    {
        return *engine::World::Get().FindByName("Stations")->Find(name)->GetComponent<Station>();
    }
    static bool IsHere(const Customer& guest) { return std::count(Guests().begin(), Guests().end(), &guest) > 0; }
    static int RidersOnTheirFeet()
    {
        return static_cast<int>(std::count_if(Guests().begin(), Guests().end(),
                                              [](const Customer* guest) { return guest->IsUsingVehicle(); }));
    }
};

struct FakeStation : engine::Tracked, IStation {
    struct Raft : BaseVehicle {
        Raft() : BaseVehicle(engine::SceneObject::Create("Raft")) { SetSeats(3); }
        engine::Task<> MoveTo(glm::vec3, glm::vec3) override { co_return; }
    };
    BaseVehicle* Vehicle() const override { return raft.get(); }
    engine::Task<> EnterStation() override
    {
        ++calls;
        co_return;
    }
    engine::Task<> ExistStation() override { co_return; }
    void DisposeVehicle() override { raft.reset(); }
    std::unique_ptr<Raft> raft = std::make_unique<Raft>();
    int calls = 0;
};

/// The usual road for all loads, on which one template is missing.
struct LoadsWithoutShark : resources::UILoads {
    Handle LoadAsset(const std::string& path, Loaded loaded) override
    {
        const bool isShark = path.find("Shark") != std::string::npos;
        return first->LoadAsset(isShark ? "Prefabs/Activity01/NoShark.prefab" : path, std::move(loaded));
    }
    Handle LoadScene(const std::string& name, Loaded loaded) override
    {
        return first->LoadScene(name, std::move(loaded));
    }
    std::shared_ptr<engine::Asset> FindLoaded(const std::string& path) override { return first->FindLoaded(path); }
    UILoads* first = &UILoads::Get();
};

TEST_F(Vehicles, AMissingTemplateIsNamedOnceAndTheOthersComeAllTheSame)
{
    GameRun& game = Open();
    LoadsWithoutShark loads;
    core::Port<resources::UILoads>::Install(&loads);
    GoTo(kBeach);
    EXPECT_FALSE(StationOf("Shark").Vehicle());
    EXPECT_EQ(VehicleControl::I().CarryCustomer(9), 5);
    game.RunFor(5);
    EXPECT_EQ(StationOf("Whale").Vehicle()->CustomerCount(), 4);
    EXPECT_THAT(log.TakeErrors(), testing::ElementsAre(testing::HasSubstr("noshark")));
    core::Port<resources::UILoads>::Install(loads.first);
}

TEST_F(Vehicles, GuestsFillOneVehicleAfterTheOther)
{
    Open();
    FakeStation first, second;
    VehicleControl& control = VehicleControl::I();
    control.LoadVehicleStations({&first, &second});
    EXPECT_EQ(control.CarryCustomer(2), 0);
    EXPECT_EQ(second.calls, 0);
    EXPECT_EQ(control.CarryCustomer(2), 0);
    EXPECT_EQ(control.CarryCustomer(5), 3);
    EXPECT_EQ(first.raft->CustomerCount(), 3);
    EXPECT_EQ(second.raft->CustomerCount(), 3);
    EXPECT_EQ(first.calls, 3) << "a full one sets out, too";
    control.Clear();
    EXPECT_FALSE(first.Vehicle());
}

TEST_F(Vehicles, TheWhalesRidersVisitTheShopAndGoHomeWithIt)
{
    GameRun& game = OpenBeach();
    BaseVehicle& whale = *StationOf("Whale").Vehicle();
    whale.TryUpdateSeatCount(3);
    // One chair only: they have to go one after the other.
    TableChair* chair = ProcessControl::I().GetTableChair(std::array{1});
    ASSERT_TRUE(chair);
    chair->isUsing = true;
    StationOf("Whale").EnterStation();
    int most = 0;
    const auto leaves = [&] {
        most = std::max(most, RidersOnTheirFeet());
        return whale.VehicleState == VehicleState::ExitStation;
    };
    EXPECT_TRUE(game.RunUntil(leaves, 600));
    EXPECT_GE(most, 1);
    EXPECT_EQ(RidersOnTheirFeet(), 0);
    EXPECT_GE(whale.CustomerCount(), 3);
    EXPECT_TRUE(game.RunUntil([] { return RidersOnTheirFeet() > 0; }, 60)) << "it doesn't come again";
}

TEST_F(Vehicles, TheSharkIsServedOnePortionForEachRider)
{
    GameRun& game = OpenBeach();
    CustomerControl::I().Clear();  // nobody else is served
    BaseVehicle& shark = *StationOf("Shark").Vehicle();
    shark.TryUpdateSeatCount(2);
    StationOf("Shark").EnterStation();
    ASSERT_TRUE(game.RunUntil([&] { return shark.VehicleState == VehicleState::StayStation; }, 300));
    ASSERT_TRUE(shark.OrderProcess && shark.OrderProcess->Order());
    EXPECT_EQ(shark.OrderProcess->Order()->OrderType, OrderType::ServiceOrder);
    ASSERT_TRUE(game.RunUntil([&] { return shark.IsBeService; }, 300));

    constexpr int kNoOrder = -1;
    GlobalEventType::OrderProcessCompleted.Send(OrderProcessControl::I().ProduceOrderProcess().OrderProcessID,
                                                kNoOrder);
    EXPECT_EQ(log.TakeErrors().size(), 1u);
    EXPECT_EQ(shark.VehicleState, VehicleState::StayStation) << "it was somebody else's";

    const int served = CustomerControl::I().Served();
    EXPECT_TRUE(game.RunUntil([&] { return shark.VehicleState == VehicleState::ExitStation; }, 60));
    EXPECT_EQ(CustomerControl::I().Served() - served, 2);
}

TEST_F(Vehicles, GuestsRideToTheIslandAndBackAndPayThere)
{
    constexpr int kMelonStand = 100104;
    GameRun& game = Open();
    GoTo(kBeach);
    PlayerDataControl::I().AddGold("100000");
    LevelUp(kMelonStand);  // alone, so that everybody wants to go there
    const auto seaward = [] { return engine::World::Get().FindComponents<Mount>(); };
    ASSERT_TRUE(game.RunUntil([&] { return !seaward().empty(); }, 120));
    const auto rider = std::find_if(Guests().begin(), Guests().end(), [&](const Customer* guest) {
        return guest->ModelObject()->IsBelow(seaward().front()->GetObject());
    });
    ASSERT_NE(rider, Guests().end());
    const Customer& guest = **rider;
    const engine::SceneObject* model = guest.ModelObject();
    EXPECT_TRUE(game.RunUntil([&] { return guest.Place().Position().z < -20; })) << "it doesn't land";
    EXPECT_EQ(model->Parent(), &guest.Host());
    EXPECT_TRUE(game.RunUntil([] { return CustomerControl::I().Served() == 1; }));
    EXPECT_TRUE(game.RunUntil([&] { return !IsHere(guest) || guest.Place().Position().z > -7; }, 60));
    EXPECT_TRUE(game.RunUntil([&] { return !IsHere(guest); }, 60)) << "it doesn't go home";

    // Whoever is at sea when the shop is left goes back to the pool.
    ASSERT_TRUE(game.RunUntil([&] { return !seaward().empty(); }, 120));
    GoTo(kShop);
    EXPECT_TRUE(seaward().empty());
    game.RunFor(20);
}

TEST_F(Vehicles, FasterMountsShortenTheRideByTheirFactor)
{
    GameRun& game = OpenBeach();
    BaseTransport& island = *engine::World::Get().FindByName("Islands")->Find("First")->GetComponent<BaseTransport>();
    const auto ride = [&] {
        engine::SceneObject& role = engine::SceneObject::Create("Role");
        double start = 0, end = 0;
        island.Transition(
            role, true, [&](const glm::vec3&) { start = engine::Clock::Scaled(); },
            [&] { end = engine::Clock::Scaled(); });
        EXPECT_TRUE(game.RunUntil([&] { return end > 0; }));
        EXPECT_FALSE(role.Parent());
        role.Destroy();
        return end - start;
    };
    const double usual = ride();
    GlobalEventType::VehicleSpeedAddition.Send(1.0f);
    EXPECT_NEAR(ride(), usual / 2, 0.05);
}

TEST_F(Vehicles, AirshipsLandLetEverybodyOutWaitForTheLastAndTakeOff)
{
    constexpr std::pair<VehicleType, int> kShips[] = {
        {VehicleType::AirShipV1, 2}, {VehicleType::AirShipV2, 6}, {VehicleType::UFO, 8}};
    GameRun& game = OpenBeach();
    VehicleControl::I().Clear();  // nobody else sits at the table for riders
    engine::SceneObject& way = engine::SceneObject::Create("Way");
    way.transform.SetPosition({-8, 5, -14});
    for (const float x : {-8.0f, -4.0f, 0.0f}) {
        engine::SceneObject& bend = engine::SceneObject::Create("Bend", &way);
        bend.transform.SetPosition({x, 5, x == 0 ? -10.0f : -14.0f});
    }
    auto info = std::make_shared<StationInfo>();
    info->SpecialTable = {1};
    const glm::vec3 start{-8, 5, -14}, pad{0, 0, -10};
    for (const auto& [type, seats] : kShips) {
        auto vehicle = VehicleControl::I().GetVehicle(type);
        ASSERT_TRUE(game.RunUntil([&] { return vehicle.Done(); }));
        const std::unique_ptr<BaseVehicle> ship = vehicle.Take();
        ASSERT_TRUE(ship) << int(type);
        EXPECT_EQ(ship->MaxSeatCount, seats);
        dynamic_cast<AirShipVehicle&>(*ship).SetData(&way.AddComponent<engine::FlyPath>(), info);
        ship->TryUpdateSeatCount(2);
        bool isFull = false;
        ship->SetOrderCompletedCallback([&] { isFull = true; });

        ship->OnStartEnterStation();
        engine::Task<> landing = ship->MoveTo(start, pad);
        ASSERT_TRUE(game.RunUntil([&] { return landing.Done(); }, 20)) << int(type);
        ship->OnEnterStation();
        EXPECT_TRUE(game.RunUntil([] { return RidersOnTheirFeet() == 2; }, 10));
        EXPECT_TRUE(game.RunUntil([&] { return isFull; }, 400)) << int(type);
        EXPECT_EQ(RidersOnTheirFeet(), 0);
        engine::Task<> leaving = ship->MoveTo(pad, start);
        EXPECT_TRUE(game.RunUntil([&] { return leaving.Done(); }, 20));
    }
}

TEST_F(Vehicles, NothingStaysBehindWhenTheBeachIsLeftInTheMiddle)
{
    GameRun& game = OpenBeach();
    const auto visit = [&](double seconds) {
        for (const char* name : {"Whale", "Shark"}) {
            StationOf(name).Vehicle()->TryUpdateSeatCount(4);
            StationOf(name).EnterStation();
        }
        game.RunFor(seconds);
        GoTo(kShop);
        const int objects = engine::World::Get().ObjectCount();
        EXPECT_FALSE(engine::World::Get().FindByName("Whale"));
        EXPECT_FALSE(engine::World::Get().FindByName("Shark"));
        GoTo(kBeach);
        return objects;
    };
    // One guest more or less is no matter; what stays behind adds up.
    const auto fewest = [&](std::vector<double> visits) {
        std::ranges::transform(visits, visits.begin(), visit);
        return std::ranges::min(visits);
    };
    visit(4);
    const double before = fewest({0.5, 4, 12});
    EXPECT_LT(fewest({5, 9, 15, 0.1, 3.7}), before * 1.05);
}

}  // namespace
}  // namespace game
