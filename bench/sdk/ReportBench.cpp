#include <benchmark/benchmark.h>

#include "CountAllocations.h"
#include "core/SaveFolder.h"
#include "core/log/CLog.h"
#include "engine/base/Log.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKOpenFunction.h"
#include "sdk/phone/Phone.h"

namespace sdk {
namespace {

/// A phone with its log off, as players have it.
struct QuietPhone {
    QuietPhone()
    {
        engine::Log::SetConsole(false);
        Phone::Open({.folder = saves.folder / "device"});
        VorqSDKManager::InitSDK();
        core::CLog::SetIsShowLog(false);
    }
    ~QuietPhone()
    {
        VorqSDKManager::Shutdown();
        core::CLog::SetIsShowLog(true);
    }
    /// The file that this run has written, which is deleted so that it doesn't grow.
    void Flush()
    {
        saves.player.Frame({.passed = 1, .draws = false});
        engine::Files::Delete(saves.folder / "device/reports.jsonl");
    }
    core::SaveFolder saves;
};

constexpr int kReportsInASecond = 100;

std::shared_ptr<report::game_complete> FullRecord()
{
    const auto record = ReportManager::I().GetNewReportJsonData<report::game_complete>();
    record->Each([]<class T>(std::string_view, T& value) {
        if constexpr (std::is_same_v<T, std::string>)
            value = "a text of some length";
        else
            value = 12345;
    });
    return record;
}

/// From the filled record with all 57 properties to the file. At most 3 times as long as `LineDirectly`.
void FullRecordToFile(benchmark::State& state)
{
    QuietPhone phone;
    const auto record = FullRecord();
    for (auto _ : state) {
        for (int i = 0; i < kReportsInASecond; ++i) ReportManager::I().NewReport(*record);
        phone.Flush();
    }
    state.SetItemsProcessed(state.iterations() * kReportsInASecond);
}
BENCHMARK(FullRecordToFile)->Unit(benchmark::kMicrosecond);

/// The same line formatted by hand and appended to a file, once a second too.
void LineDirectly(benchmark::State& state)
{
    QuietPhone phone;
    const auto record = FullRecord();
    std::vector<std::pair<std::string, std::string>> texts;
    record->Each([&]<class T>(std::string_view name, T& value) {
        if constexpr (std::is_same_v<T, std::string>)
            texts.emplace_back(name, "\\\"" + value + "\\\"");
        else
            texts.emplace_back(name, std::to_string(*value));
    });
    for (auto _ : state) {
        std::string lines;
        for (int i = 0; i < kReportsInASecond; ++i) {
            lines += R"({"time":"2026-05-01 12:00:00.000","method":"onNewEvent","arguments":["game_complete","{)";
            for (const auto& [name, value] : texts) lines += fmt::format("\\\"{}\\\":{},", name, value);
            lines += "}\"]}\n";
        }
        engine::Files::Append(phone.saves.folder / "direct.jsonl", lines);
        phone.Flush();
        engine::Files::Delete(phone.saves.folder / "direct.jsonl");
    }
    state.SetItemsProcessed(state.iterations() * kReportsInASecond);
}
BENCHMARK(LineDirectly)->Unit(benchmark::kMicrosecond);

/// Allocates nothing.
void CachedFunction(benchmark::State& state)
{
    QuietPhone phone;
    SDKExtension::IsOpen(SDKOpenFunction::ShowPolicy);
    const std::int64_t before = allocations;
    for (auto _ : state) benchmark::DoNotOptimize(SDKExtension::IsOpen(SDKOpenFunction::ShowPolicy));
    state.counters["allocations"] =
        benchmark::Counter(double(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(CachedFunction);

}  // namespace
}  // namespace sdk
