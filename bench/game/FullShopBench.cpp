// What the shop costs when it is full, and whether it costs more after a day. `docs/game.md` tells what to expect.

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <array>

#include "console/DebuggerSystem.h"
#include "engine/base/Actions.h"
#include "engine/render/GraphicsDevice.h"
#include "game/FullShop.h"
#include "game/flow/Census.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/shop/coins/GoldTipControl.h"
#include "sdk/IapManager.h"

namespace game {
namespace {

/// With everything but the drawing.
void FullShopHeadless(benchmark::State& state)
{
    FullShop shop;
    for (auto _ : state) shop.Frame();
    shop.Count(state);
}
BENCHMARK(FullShopHeadless)->Unit(benchmark::kMicrosecond);

/// The same without a platform: what reports cost is the difference, at most a tenth.
void FullShopWithoutPlatform(benchmark::State& state)
{
    FullShop shop;
    core::AppSetting::IsIgnoreSDK = true;
    for (auto _ : state) shop.Frame();
    core::AppSetting::IsIgnoreSDK = false;
    shop.Count(state);
}
BENCHMARK(FullShopWithoutPlatform)->Unit(benchmark::kMicrosecond);

/// All timers of the head-up display run, and ten coins lie on the tables.
void StartEverything()
{
    ShopBuffControl& buffs = ShopBuffControl::I();
    buffs.AddNewEarnsBuff();
    buffs.AddEarnTime(ShopBoosterType::Earn2);
    buffs.AddEarnTime(ShopBoosterType::Earn5);
    ShopPublicityControl::I().StartPublicity(LevelControl::I().CurLevelConfig()->Machines().front().first);
    buffs.GMSetAddition(ShopBuffType::GoldTip, {100, 1});
    for (int i = 0; i < 10; ++i) GoldTipControl::I().GetGoldTip(100, {i - 5, 0, i % 2});
    buffs.GMSetAddition(ShopBuffType::GoldTip, {});
}

/// As in a window on a phone, shop by shop.
void FullShopDrawn(benchmark::State& state)
{
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop(static_cast<int>(state.range(0)));
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    StartEverything();
    shop.run.RunFor(1.5);  // compiles the shaders, and merges what stands still
    engine::Player::Cost sum;
    int drawCalls = 0;
    for (auto _ : state) {
        shop.Frame();
        const engine::Player::Cost& cost = engine::Player::Get().LastCost();
        sum.update += cost.update;
        sum.layout += cost.layout;
        sum.drawing += cost.drawing;
        drawCalls = std::max(drawCalls, engine::SceneRenderer::Get().DrawCalls());
    }
    shop.Count(state);
    const auto milliseconds = [&](double all) { return 1000 * all / static_cast<double>(state.iterations()); };
    state.counters["update_ms"] = milliseconds(sum.update);
    state.counters["layout_ms"] = milliseconds(sum.layout);
    state.counters["drawing_ms"] = milliseconds(sum.drawing);
    state.counters["draw_calls"] = drawCalls;
}
BENCHMARK(FullShopDrawn)->DenseRange(1, 9)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The console's small window.
void FullShopUnderConsole(benchmark::State& state)
{
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    console::DebuggerSystem& host = *console::DebuggerSystem::I();
    host.Open("");
    host.ShowFullWindow = false;
    shop.run.RunFor(1.5);
    CompareFrames(state, shop, 1, [&](bool shown) { host.SetActiveWindow(shown); });
}
BENCHMARK(FullShopUnderConsole)->Unit(benchmark::kMillisecond);

/// Looking for paid orders, every ten seconds.
void FullShopAtTheTill(benchmark::State& state)
{
    constexpr int kFrames = 600;
    FullShop shop;
    auto& till = sdk::IapManager::I().IapProcedure;
    CompareFrames(state, shop, kFrames, [&till, procedure = till](bool polls) { till = polls ? procedure : nullptr; });
}
BENCHMARK(FullShopAtTheTill)->Unit(benchmark::kMillisecond);

/// The manager's clothes.
void FullShopDressed(benchmark::State& state)
{
    constexpr int kFrames = 5;
    engine::GraphicsDevice device({.size = {1080, 1920}, .window = false});
    FullShop shop;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    shop.run.draws = true;
    std::vector<int> pieces;
    for (const int id : {1002, 2005, 3002})
        pieces.push_back(
            PlayerDataControl::I().AddDecorationData({.ID = id, .Quality = DecorationQuality::Normal, .Level = 1}));
    CompareFrames(state, shop, kFrames, [&](bool dressed) {
        DecorationControl& decorations = DecorationControl::I();
        for (const int piece : pieces)
            dressed ? decorations.EquipDecoration(piece) : decorations.UnEquipDecoration(piece);
        shop.run.RunFor(0.2);  // until all of it is loaded
    });
}
BENCHMARK(FullShopDressed)->Unit(benchmark::kMillisecond)->Iterations(10);

constexpr const char* kHeld[] = {"objects", "tasks", "tweens", "listeners", "effects", "sounds", "pooled", "bytes"};
using Held = std::array<double, std::size(kHeld)>;

/// On average over an hour, since guests come and go.
Held PlayHour(GameRun& run, app::AutoPlayer& player)
{
    constexpr int kSeconds = 3600;
    Held sum{};
    for (int second = 0; second < kSeconds; ++second) {
        for (int frame = 0; frame < 60; ++frame) run.Frame(1.0 / 60, &player);
        const Census now = Census::Take();
        const Held held{double(now.objects), double(now.tasks),  double(now.tweens), double(now.listeners),
                        double(now.effects), double(now.sounds), double(now.pooled), double(now.memory)};
        for (std::size_t i = 0; i < sum.size(); ++i) sum[i] += held[i] / kSeconds;
    }
    return sum;
}

/// In a shop whose machines have all reached their top level, and from which no road leads on. In the first hours the
/// player buys what else there is; from then on nothing grows, but for one more guest on the busiest minute yet.
void Day(benchmark::State& state)
{
    constexpr double kMostGrowth = 0.02, kOneMoreGuest = 5;  // with its bubbles, its payment and a coin
    for (auto _ : state) {
        QuietGame game;
        game.Enter(static_cast<int>(state.range(0)));
        engine::Actions::Get().Run("full");
        app::AutoPlayer player;
        Held before{}, after{};
        for (int hour = 1; hour <= 5; ++hour) before = PlayHour(game.run, player);
        for (int hour = 6; hour <= 24; ++hour) after = PlayHour(game.run, player);
        for (std::size_t i = 0; i < before.size(); ++i) {
            state.counters[kHeld[i]] = after[i];
            if (after[i] > before[i] * (1 + kMostGrowth) && after[i] > before[i] + kOneMoreGuest)
                state.SkipWithError(fmt::format("{} grew from {} to {}", kHeld[i], before[i], after[i]).c_str());
        }
    }
}
BENCHMARK(Day)->ArgName("shop")->Arg(9)->Arg(1001)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
}  // namespace game
