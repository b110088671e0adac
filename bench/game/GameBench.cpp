// What the whole game costs, with its real content.

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <unistd.h>

#include <ctime>
#include <fstream>
#include <iterator>
#include <sstream>

#include "RunProgram.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Log.h"
#include "game/GameRun.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "resources/bundles/ResourcesModule.h"
#include "sdk/prompts/EvaluateUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Measures = std::map<std::string, std::vector<double> (*)()>;

/// The program starts itself with the name of a measure: nothing is there from the benchmarks before.
std::vector<double> InOwnProcess(const std::string& measure)
{
    std::istringstream answer(RunProgram(BuildFolder() + "/bin/game_bench " + measure).output);
    return {std::istream_iterator<double>(answer), {}};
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

/// How many seconds it takes, and how many bundles are opened again.
std::vector<double> MeasureStart()
{
    const TemporaryFolder saves;
    CountedBundles bundles;
    const auto begun = std::chrono::steady_clock::now();
    GameRun run(saves.path);
    run.RunUntil([&] { return bundles.Install(), app::IsPictureComplete(); });
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - begun;
    return {passed.count(), static_cast<double>(bundles.OpenedAgain())};
}

/// Less than 2 s, and no bundle is opened twice.
void StartToPlayable(benchmark::State& state)
{
    for (auto _ : state) {
        const std::vector<double> costs = InOwnProcess("start");
        state.SetIterationTime(costs.at(0));
        state.counters["opened again"] = costs.at(1);
    }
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

const app::Player kFromPackages{.packages = "V1"};

/// At the start, and after 50 changes.
std::vector<double> MeasureMemory(const app::Player& who)
{
    const TemporaryFolder saves;
    GameRun run(saves.path, {}, who);
    run.RunUntil(&app::IsPictureComplete);
    const double atStart = ResidentMegabytes();
    for (int change = 0; change < 50; ++change) {
        if (change == 49) run.RunFor(70);  // what nobody needs is closed after a minute, and given back by a change
        const int level = (change + 5) % 9 + 1;  // the last one is the journey home, from the ninth shop to the first
        LevelControl::I().JumpLevel(level);
        run.RunFor(10);
        sdk::EvaluateUI::Forget();  // it was answered
        if (LevelControl::I().CurLevelId() != level) return {};
    }
    return {atStart, ResidentMegabytes()};
}

/// At most 150 MB after the start, and at most 5 % more after 50 changes of levels.
void MemoryInUse(benchmark::State& state)
{
    for (auto _ : state) {
        const std::vector<double> memory = InOwnProcess("memory");
        state.counters["MB"] = memory.at(0);
        state.counters["after 50 levels"] = memory.at(1);
    }
}
BENCHMARK(MemoryInUse)->Unit(benchmark::kMillisecond)->Iterations(1);

// --- packages --------------------------------------------------------------------------------------------------

/// The processor's seconds for the start, and for opening windows of the shop for the first time.
std::vector<double> MeasureLoads(const app::Player& who)
{
    const TemporaryFolder saves;
    GameRun run(saves.path, {}, who);
    run.RunUntil(&app::IsPictureComplete);
    const double started = static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
    for (const char* name : {"ShopBuffUI", "ShopFacilityUI", "ShopExpandUI", "ShopMapUI", "PublicityUI"}) {
        const ui::BaseUI* window = ui::UIModule::I().Open(*ui::UIModule::WindowTypes().Find(name));
        run.RunUntil([&] { return window->gameObject.Get() != nullptr; });
    }
    return {started, static_cast<double>(std::clock()) / CLOCKS_PER_SEC - started};
}

/// What the start and the windows take from packages, beside the same from single bundles: at most 1.2 each. After 50
/// changes of levels there is at most 5 % more memory in use.
void PlayFromPackages(benchmark::State& state)
{
    std::vector<double> bundles(2), packages(2);
    const auto add = [](std::vector<double>& sums, const std::vector<double>& costs) {
        for (std::size_t i = 0; i < sums.size(); ++i) sums[i] += costs.at(i);
    };
    for (auto _ : state) {
        add(bundles, InOwnProcess("loads"));
        add(packages, InOwnProcess("package_loads"));
    }
    const std::vector<double> memory = InOwnProcess("package_memory");
    state.counters["start"] = packages[0] / bundles[0];
    state.counters["windows"] = packages[1] / bundles[1];
    state.counters["MB"] = memory.at(0);
    state.counters["after 50 levels"] = memory.at(1);
}
BENCHMARK(PlayFromPackages)->Unit(benchmark::kMillisecond)->Iterations(5);

// --- saving ----------------------------------------------------------------------------------------------------

/// With 2,000 decorations and 200 machines, less than 16 ms. The files lie in memory, where a flush costs nothing.
std::vector<double> MeasureSaves()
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
        GlobalEventType::SaveGameData.Send();
    }
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - begun;
    return {passed.count() / kSaves};
}

void SaveOfARichPlayer(benchmark::State& state)
{
    for (auto _ : state) state.SetIterationTime(InOwnProcess("saves").at(0));
}
BENCHMARK(SaveOfARichPlayer)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

}  // namespace

const Measures kMeasures{{"start", &MeasureStart},
                         {"memory", [] { return MeasureMemory({}); }},
                         {"saves", &MeasureSaves},
                         {"loads", [] { return MeasureLoads({}); }},
                         {"package_loads", [] { return MeasureLoads(kFromPackages); }},
                         {"package_memory", [] { return MeasureMemory(kFromPackages); }}};

}  // namespace game

int main(int count, char** arguments)
{
    const auto measure = count == 2 ? game::kMeasures.find(arguments[1]) : game::kMeasures.end();
    if (measure != game::kMeasures.end()) {
        engine::Log::SetConsole(false);
        for (const double value : measure->second()) fmt::print("{} ", value);
        return 0;
    }
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
