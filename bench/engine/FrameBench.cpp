// What a frame costs that has nothing to do.

#include <benchmark/benchmark.h>

#include "CountAllocations.h"
#include "engine/Player.h"

namespace engine {
namespace {

struct Idler : Component {
    static void Describe(TypeBuilder<Idler>& type) { type.Name("Bench.Idler").Base<Component>(); }
    Task<> WaitForTime() { co_await Seconds(1e9); }
    Task<> WaitForSign()
    {
        co_await Until([this] { return sign; });
    }
    Task<> WaitEachFrame()
    {
        while (true) co_await NextFrame();
    }
    bool sign = false;
};

void MeasureFrames(benchmark::State& state, Player& player)
{
    player.Frame({.draws = false});
    const std::int64_t before = allocations;
    for (auto _ : state) player.Frame({.draws = false});
    state.counters["allocations"] =
        benchmark::Counter(double(allocations - before), benchmark::Counter::kAvgIterations);
}

/// 10,000 of them cost a frame no more than none.
void IdleObjects(benchmark::State& state)
{
    Player player;
    for (int i = 0; i < state.range(0); ++i)
        SceneObject::Create("idle", i % 10 ? World::Get().Roots().back().get() : nullptr).AddComponent<Idler>();
    MeasureFrames(state, player);
}
BENCHMARK(IdleObjects)->Arg(0)->Arg(10000)->Unit(benchmark::kMicrosecond);

/// 1,000 of them take less than 5 % of a frame of 16.7 ms, which is 833 µs, and allocate nothing.
void WaitingTasks(benchmark::State& state)
{
    Player player;
    auto& idler = SceneObject::Create("idle").AddComponent<Idler>();
    for (int i = 0; i < state.range(0); i += 3) {
        idler.WaitForTime();
        idler.WaitForSign();
        idler.WaitEachFrame();
    }
    MeasureFrames(state, player);
}
BENCHMARK(WaitingTasks)->Arg(0)->Arg(999)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
