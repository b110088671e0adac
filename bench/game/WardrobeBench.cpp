// What the cat's wardrobe costs. `docs/game.md` tells what to expect.

#include <ctime>

#include "engine/render/GraphicsDevice.h"
#include "engine/render/SceneRenderer.h"
#include "game/FullShop.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/windows/decorations/DecorationUI.h"
#include "game/windows/store/ShopUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

void Gain(std::int64_t pieces)
{
    for (int i = 0; i < pieces; ++i) PlayerDataControl::I().AddDecorationData(DecorationDrops::GM_RandomDecoration());
}

/// The frame with a dressed manager as a share of that with a bare one, in turns, so that both have the same shop.
void FullShopDressed(benchmark::State& state)
{
    constexpr int kFrames = 5;
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    DecorationControl& decorations = DecorationControl::I();
    std::vector<int> pieces;
    for (const int id : {1002, 2005, 3002})
        pieces.push_back(
            PlayerDataControl::I().AddDecorationData({.ID = id, .Quality = DecorationQuality::Normal, .Level = 1}));
    double ticks[2] = {};  // of the processor, whatever else runs
    for (auto _ : state)
        for (const bool dressed : {false, true}) {
            for (const int piece : pieces)
                dressed ? decorations.EquipDecoration(piece) : decorations.UnEquipDecoration(piece);
            shop.run.RunFor(0.2);  // until all of it is loaded
            const std::clock_t start = std::clock();
            for (int frame = 0; frame < kFrames; ++frame) shop.Frame();
            ticks[dressed] += static_cast<double>(std::clock() - start);
        }
    state.counters["ratio"] = ticks[true] / ticks[false];
}
BENCHMARK(FullShopDressed)->Unit(benchmark::kMillisecond)->Iterations(10);

/// A frame with the open window.
template <class Window>
void WindowDrawn(benchmark::State& state)
{
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    Gain(200);
    ui::UIModule::I().Show<Window>();
    shop.run.RunFor(1.5);
    int drawCalls = 0;
    for (auto _ : state) {
        shop.Frame();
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
    Gain(state.range(0));
    for (auto _ : state) {
        ui::UIModule::I().Show<DecorationUI>();
        game.run.RunFor(0.5);
        state.PauseTiming();
        ui::UIModule::I().Close<DecorationUI>();
        game.run.RunFor(1);
        state.ResumeTiming();
    }
}
BENCHMARK(WardrobeOpens)->Arg(20)->Arg(2000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
