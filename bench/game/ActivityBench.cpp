// What vehicles cost on top of their guests. `docs/game.md` tells what to expect.

#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/render/GraphicsDevice.h"
#include "engine/scene/World.h"
#include "game/FullShop.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/world/VehicleControl.h"

namespace game {
namespace {

constexpr int kMoon = 1002, kRiders = 16;

/// The moon with everything open, and with these guests more: on board, or on foot.
class Moon : public QuietGame {
public:
    explicit Moon(bool withVehicles)
    {
        engine::SceneRenderer::Get().SetScreen(&device.Screen());
        Enter(kMoon);
        for (const auto& [id, machine] : KitchenwareControl::I().Machines())
            while (machine->Level() < 20) GlobalEventType::LevelUpKitchen.Send(id);
        run.RunFor(1);
        if (withVehicles)
            VehicleControl::I().CarryCustomer(kRiders);
        else
            TakeVehiclesAway();
        run.RunFor(120);
        run.draws = true;
        run.RunFor(0.5);  // compiles the shaders, and merges what stands still
    }

    /// The processor's seconds for a frame, one of each second of a minute.
    double Measure()
    {
        constexpr int kFrames = 60;
        std::clock_t spent = 0;
        for (int i = 0; i < kFrames; ++i) {
            run.draws = false;
            run.RunFor(1);
            run.draws = true;
            spent -= std::clock();
            run.Frame();
            spent += std::clock();
            guests += static_cast<double>(CustomerControl::I().Customers().size()) / kFrames;
            drawCalls = std::max(drawCalls, engine::SceneRenderer::Get().DrawCalls());
        }
        return static_cast<double>(spent) / CLOCKS_PER_SEC / kFrames;
    }

    double guests = 0;
    int drawCalls = 0;

private:
    /// Their tables are everybody's then.
    static void TakeVehiclesAway()
    {
        VehicleControl::I().Clear();
        for (Table* table : engine::World::Get().FindComponents<Table>()) table->SpecialTableID = 0;
        for (int i = 0; i < kRiders; ++i) CustomerControl::I().ProduceCustomer();
    }

    engine::GraphicsDevice device{{.size = {1080, 1920}, .window = false}};
};

/// With all three vehicles full, beside as many guests on foot.
void MoonWithVehicles(benchmark::State& state)
{
    double seconds[2] = {};
    for (auto _ : state)
        for (const bool withVehicles : {false, true}) {
            Moon moon(withVehicles);
            seconds[withVehicles] += moon.Measure();
            state.counters[withVehicles ? "guests" : "guests on foot"] = moon.guests;
            if (withVehicles) state.counters["draw_calls"] = moon.drawCalls;
        }
    state.counters["ratio"] = seconds[true] / seconds[false];
}
BENCHMARK(MoonWithVehicles)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
}  // namespace game
