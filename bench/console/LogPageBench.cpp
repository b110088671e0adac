// What the page of the log costs, however much it holds. `docs/game.md` tells what to expect.

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "console/DebuggerSystem.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"

namespace console {
namespace {

/// The open page with so many lines of a kilobyte each.
void LogPage(benchmark::State& state)
{
    const QuietLog quiet;
    engine::Player player;
    DebuggerSystem::isPlayed = true;
    auto& host = engine::SceneObject::Create("DebuggerSystem").AddComponent<DebuggerSystem>();
    player.Frame({});
    host.Open("游戏日志");
    for (int i = 0; i < state.range(0); ++i) {
        engine::Log::Info("[12:00:00:000-{}]line {} {}", i, i, std::string(1000, 'x'));
        if (i % 1000 == 0) player.Frame({});  // before the page drops any
    }
    for (int i = 0; i < 10; ++i) player.Frame({});
    for (auto _ : state) player.Frame({});
    state.counters["megabytes"] = host.LogWindow().logs.TotalMemUsage();
    DebuggerSystem::isPlayed = false;
}
BENCHMARK(LogPage)->Arg(100)->Arg(4700)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace console
