/*
 * Compares loading one bundle and its ten dependencies with a bare read of the same files, and
 * watches the heap while other bundles come and go. `Files` packs everything before it starts the
 * stage: bundle 0 on top of 1 to 10, and 100 to 149, which share bundle 1. Loads answer through
 * callbacks while the stage runs frames, so the two loading benchmarks wait in RunUntil for a
 * local that the callback sets.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/base/Random.h"
#include "resources/ResourcesStage.h"

namespace resources {
namespace {

// A bundle with ten dependencies should take at most twice as long as reading the eleven files and computing their
// checksums. 200 rounds of loading and releasing 50 bundles should leave at most 5 % more memory in use.

constexpr int kDependencies = 10;
constexpr int kUsers = 100;  ///< the first of 50 that share a dependency

std::string NameOf(int number) { return "ui/" + std::to_string(number) + ".zentra3d"; }

struct Files {
    explicit Files(std::size_t size)
    {
        std::string bytes(size, ' ');
        std::vector<std::string> dependencies;
        // Counts down so that bundle 0 is packed last, when `dependencies` holds the names 10 to
        // 1; the others get an empty list. Random bytes keep the contents from being compressible.
        for (int i = kDependencies; i >= 0; --i) {
            for (char& byte : bytes) byte = static_cast<char>(engine::Random::Shared().Next());
            stage.folder->PackText(NameOf(i), bytes, i == 0 ? dependencies : std::vector<std::string>());
            dependencies.push_back(NameOf(i));
        }
        for (int i = kUsers; i < kUsers + 50; ++i) stage.folder->PackText(NameOf(i), bytes, {NameOf(1)});
        stage.Start();
    }
    QuietLog quiet;
    ResourcesStage stage;
};

void ReadElevenFiles(benchmark::State& state)
{
    const Files files(static_cast<std::size_t>(state.range(0)));
    for (auto _ : state) {
        std::vector<std::string> read;  // all of it, as who loads them does
        for (int i = 0; i <= kDependencies; ++i) {
            read.push_back(*engine::Files::Read(files.stage.folder->PathOf(NameOf(i))));
            benchmark::DoNotOptimize(engine::Checksum(read.back()));
        }
    }
}
BENCHMARK(ReadElevenFiles)->Arg(20'000)->Arg(500'000)->MeasureProcessCPUTime()->UseRealTime();

void BundleWithTenDependencies(benchmark::State& state)
{
    Files files(static_cast<std::size_t>(state.range(0)));
    int frames = 0;
    for (auto _ : state) {
        bool loaded = false;
        files.stage.Loads().LoadAssetNoExtName(NameOf(0), [&](const auto& info) { loaded = info->MyAssetBundle(); });
        frames = files.stage.RunUntil([&] { return loaded; });
        state.PauseTiming();
        // Untimed, so that the next round loads from the files again and doesn't find the bundles
        // of this one.
        files.stage.Loads().UnloadAllAssetBundle({});
        files.stage.Frame();
        state.ResumeTiming();
    }
    state.counters["frames"] = frames;
}
BENCHMARK(BundleWithTenDependencies)->Arg(20'000)->Arg(500'000)->MeasureProcessCPUTime()->UseRealTime();

void Rounds(benchmark::State& state)
{
    Files files(200'000);
    ResourcesModule& loads = files.stage.Loads();
    double early = 0;
    int round = 0;
    for (auto _ : state) {
        int answers = 0;
        for (int i = kUsers; i < kUsers + 50; ++i)
            loads.LoadAssetNoExtName(NameOf(i), [&](const std::shared_ptr<ResourcesInfo>& info) {
                ++answers;
                loads.UnloadUnusedBundle(info);
            });
        // The callbacks hold a reference to `answers`, so all 50 have to come before the round
        // ends.
        files.stage.RunUntil([&] { return answers == 50; });
        if (round % 2) files.stage.Pass(AssetBundleManager::AssetUnloadinterval + 1);  // some come back, some go
        // Taken after one round without the pause and one with it, so the baseline covers both
        // kinds; the fixed 200 iterations make sure that it is set.
        if (++round == 2) early = static_cast<double>(mallinfo2().uordblks);
    }
    state.counters["bundles"] = static_cast<double>(engine::Assets::Get().Bundles().size());
    state.counters["memory"] = static_cast<double>(mallinfo2().uordblks) / early;
}
BENCHMARK(Rounds)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace resources
