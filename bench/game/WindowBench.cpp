// What large windows cost. `docs/game.md` tells what to expect.

#include "engine/render/GraphicsDevice.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "game/FullShop.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/windows/decorations/DecorationDisplay.h"
#include "game/windows/decorations/DecorationUI.h"
#include "game/windows/helpers/InviteUI.h"
#include "game/windows/store/ShopUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

void Gain(std::int64_t pieces)
{
    for (int i = 0; i < pieces; ++i) PlayerDataControl::I().AddDecorationData(DecorationDrops::GM_RandomDecoration());
}

/// A frame with the open window.
template <class Window>
void WindowDrawn(benchmark::State& state)
{
    // Declared before the shop and so destroyed after it: the renderer gets a pointer to this
    // device's screen, which has to last as long as the shop can draw.
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    Gain(200);
    ui::UIModule::I().Show<Window>();
    // The frames in which the window opens pass before the loop, so that they don't raise the
    // average.
    shop.run.RunFor(1.5);
    int drawCalls = 0;
    for (auto _ : state) {
        shop.Frame();
        // The highest count of the timed frames, not their mean.
        drawCalls = std::max(drawCalls, engine::SceneRenderer::Get().DrawCalls());
    }
    state.counters["draw_calls"] = drawCalls;
}
BENCHMARK(WindowDrawn<DecorationUI>)->Name("WardrobeDrawn")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(WindowDrawn<ShopUI>)->Name("StoreDrawn")->Unit(benchmark::kMillisecond)->UseRealTime();

/// All frames from the tap until the wardrobe stands open, with so many pieces.
void WardrobeOpens(benchmark::State& state)
{
    QuietGame game;
    game.run.RunUntil(&app::IsPictureComplete);
    // Added once, before the loop: each iteration opens the wardrobe with the same stock.
    Gain(state.range(0));
    for (auto _ : state) {
        ui::UIModule::I().Show<DecorationUI>();
        // A fixed half second of game time, not a wait for the window, so both stocks are measured
        // over the same span.
        game.run.RunFor(0.5);
        // Closing isn't timed, but each iteration needs it, so that the next Show starts from a
        // closed window.
        state.PauseTiming();
        ui::UIModule::I().Close<DecorationUI>();
        game.run.RunFor(1);
        state.ResumeTiming();
    }
}
BENCHMARK(WardrobeOpens)->Arg(20)->Arg(2000)->Unit(benchmark::kMillisecond);

/// With the live pictures of six cats, as in a new window without a graphics card.
void InviteWindowDrawn(benchmark::State& state)
{
    constexpr int kFrames = 6;
    constexpr glm::ivec2 kWindow{540, 960};
    engine::GraphicsDevice device({.size = kWindow, .window = false});
    FullShop shop(2);
    shop.run.screen = kWindow;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    engine::SceneRenderer::Get().settings.smoothEdges = false;
    shop.run.draws = true;
    // Each iteration times six frames closed, then six open, after one untimed frame each. Ten
    // iterations compare 60 frames with 60; a ratio of 1.5 would mean that the window adds half
    // the shop's cost.
    CompareFrames(state, shop, kFrames, [&](bool open) {
        open ? void(ui::UIModule::I().Show<InviteUI>()) : ui::UIModule::I().Close<InviteUI>();
        const std::size_t stages = open ? 6 : 0;
        // Waits for removal as well as for loading: displays left over from the open turn would
        // otherwise be counted in the closed one.
        shop.run.RunUntil([=] { return engine::World::Get().FindComponents<DecorationDisplay>().size() == stages; });
        shop.run.RunFor(0.3);  // until they are dressed
    });
}
BENCHMARK(InviteWindowDrawn)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
}  // namespace game
