// What the whole game costs, with its real content.

#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "engine/TemporaryFolder.h"
#include "engine/base/Log.h"
#include "game/GameRun.h"
#include "game/flow/GameNames.h"
#include "game/flow/LevelControl.h"
#include "game/flow/PlayerDataControl.h"
#include "resources/ResourcesModule.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// Plays in a process of its own, so that nothing is there from the last time, and hands back what `measure` answers.
template <class Result>
Result InOwnProcess(Result (*measure)())
{
    int ends[2];
    Result result{};
    if (pipe(ends) != 0) return result;
    if (const pid_t child = fork()) {
        if (read(ends[0], &result, sizeof result) != sizeof result) result = {};
        waitpid(child, nullptr, 0);
        close(ends[0]);
        close(ends[1]);
        return result;
    }
    engine::Log::SetConsole(false);
    result = measure();
    _exit(write(ends[1], &result, sizeof result) == sizeof result ? 0 : 1);
}

/// Remembers which bundles were opened.
class CountedBundles : public resources::IBundleServices {
public:
    void Install()
    {
        auto* module = core::GameFrameEntry::HaveModule<resources::ResourcesModule>();
        if (!inner && module && module->bundleServices) {
            inner = module->bundleServices;
            module->bundleServices = {std::shared_ptr<void>(), this};
        }
    }
    int OpenedAgain() const
    {
        int again = 0;
        for (const auto& [name, times] : opened) again += times - 1;
        return again;
    }

private:
    bool CheckContentIntegrity(const std::string& name) override { return inner->CheckContentIntegrity(name); }
    resources::BundleAssetInfo GetAssetBundleInfo(const std::string& name) override
    {
        ++opened[name];
        return inner->GetAssetBundleInfo(name);
    }
    resources::RawAssetInfo GetRawAssetInfo(const std::string& name) override { return inner->GetRawAssetInfo(name); }
    bool CheckHaveLocalAsset(const std::string& name) override { return inner->CheckHaveLocalAsset(name); }

    std::shared_ptr<resources::IBundleServices> inner;
    std::map<std::string, int> opened;
};

// --- the start -------------------------------------------------------------------------------------------------

struct StartCosts {
    double seconds;
    int openedAgain;
};

StartCosts MeasureStart()
{
    const TemporaryFolder saves;
    CountedBundles bundles;
    const auto begun = std::chrono::steady_clock::now();
    GameRun run(saves.path);
    run.RunUntil([&] { return bundles.Install(), app::IsPictureComplete(); });
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - begun;
    return {passed.count(), bundles.OpenedAgain()};
}

/// Less than 2 s, and no bundle is opened twice.
void StartToPlayable(benchmark::State& state)
{
    StartCosts costs{};
    for (auto _ : state) {
        costs = InOwnProcess(&MeasureStart);
        state.SetIterationTime(costs.seconds);
    }
    state.counters["opened again"] = costs.openedAgain;
}
BENCHMARK(StartToPlayable)->Unit(benchmark::kMillisecond)->UseManualTime();

// --- memory ----------------------------------------------------------------------------------------------------

double ResidentMegabytes()
{
    std::ifstream file("/proc/self/statm");
    double all = 0, resident = 0;
    file >> all >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

struct Memory {
    double atStart, afterChanges;
};

Memory MeasureMemory()
{
    const TemporaryFolder saves;
    GameRun run(saves.path);
    run.RunUntil(&app::IsPictureComplete);
    const double atStart = ResidentMegabytes();
    for (int change = 0; change < 50; ++change) {
        const int level = (change + 2) % 3 + 1;  // back in the first one at last
        LevelControl::I().JumpLevel(level);
        run.RunFor(5);
        if (LevelControl::I().CurLevelId() != level) return {};
    }
    run.RunFor(70);  // what nobody needs is closed after a minute
    return {atStart, ResidentMegabytes()};
}

/// At most 150 MB after the start, and at most 5 % more after 50 changes of levels.
void MemoryInUse(benchmark::State& state)
{
    Memory memory{};
    for (auto _ : state) memory = InOwnProcess(&MeasureMemory);
    state.counters["MB"] = memory.atStart;
    state.counters["after 50 levels"] = memory.afterChanges;
}
BENCHMARK(MemoryInUse)->Unit(benchmark::kMillisecond)->Iterations(1);

// --- saving ----------------------------------------------------------------------------------------------------

/// With 2,000 decorations and 200 machines, less than 16 ms. The files lie in memory, where a flush costs nothing.
double MeasureSaves()
{
    setenv("TMPDIR", "/dev/shm", 1);
    constexpr int kSaves = 100;
    const TemporaryFolder saves;
    GameRun run(saves.path);
    run.RunUntil(&app::IsPictureComplete);
    PlayerDataControl& player = PlayerDataControl::I();
    for (int i = 0; i < 2000; ++i)
        player.DecorationDatas().push_back(
            {.ID = 1001 + i % 3000, .Quality = DecorationQuality::Legend, .Level = i % 60});
    for (int i = 0; i < 200; ++i) player.KitchenwareDatas().push_back({1001 + i, 100, 4});
    const auto begun = std::chrono::steady_clock::now();
    for (int i = 0; i < kSaves; ++i) {
        player.AddDiamond(1, false, false);
        core::MsgDispatcher::SendMessage(GlobalEventType::SaveGameData);
    }
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - begun;
    return passed.count() / kSaves;
}

void SaveOfARichPlayer(benchmark::State& state)
{
    for (auto _ : state) state.SetIterationTime(InOwnProcess(&MeasureSaves));
}
BENCHMARK(SaveOfARichPlayer)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

}  // namespace
}  // namespace game
