// What the live pictures of invited cats cost. `docs/game.md` tells what to expect.

#include <ctime>

#include "engine/render/GraphicsDevice.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "game/FullShop.h"
#include "game/player/LevelControl.h"
#include "game/windows/decorations/DecorationDisplay.h"
#include "game/windows/helpers/InviteUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

std::size_t Stages() { return engine::World::Get().FindComponents<DecorationDisplay>().size(); }

/// The frame with the open window and its six cats as a share of that without, in turns, so that both have the same
/// shop.
void InviteWindowDrawn(benchmark::State& state)
{
    constexpr int kFrames = 6;
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop;
    LevelControl::I().JumpLevel(2);
    shop.run.RunFor(60);
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    double ticks[2] = {};  // of the processor, whatever else runs
    for (auto _ : state)
        for (const bool open : {false, true}) {
            open ? void(ui::UIModule::I().Show<InviteUI>()) : ui::UIModule::I().Close<InviteUI>();
            shop.run.RunUntil([=] { return Stages() == (open ? 6u : 0u); });
            shop.run.RunFor(0.3);  // until they are dressed
            const std::clock_t start = std::clock();
            for (int frame = 0; frame < kFrames; ++frame) shop.Frame();
            ticks[open] += static_cast<double>(std::clock() - start);
        }
    state.counters["ratio"] = ticks[true] / ticks[false];
}
BENCHMARK(InviteWindowDrawn)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
}  // namespace game
