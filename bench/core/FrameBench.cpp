/*
 * Measures what a frame costs in which none of the timers falls due, and sets the update of 10,000
 * waiting timers beside 10,000 virtual calls. Framework brings the modules up for one measurement
 * and takes them down after it, since they are reached through static calls and would otherwise
 * carry over to the next. QuietFrame compares `allocations` before and after its loop; the other
 * two only give times, whose ratio is left to the reader.
 */
#include <benchmark/benchmark.h>

#include <memory>
#include <string_view>
#include <vector>

#include "CountAllocations.h"
#include "core/CoreTypes.h"
#include "core/frame/GameFrameEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/messages/MsgDispatcher.h"
#include "core/time/TimeModule.h"
#include "engine/Player.h"
#include "engine/base/Log.h"

namespace core {
namespace {

/// The framework with its timers and controls, until the end of a measurement.
struct Framework {
    Framework()
    {
        engine::Log::SetConsole(false);
        RegisterCoreTypes();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<TimeModule>());
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<MineGameLogicModule>());
        GameFrameEntry::Start();
    }
    ~Framework()
    {
        GameFrameEntry::Shutdown();
        MsgDispatcher::ClearEvent();
    }
    TimeModule& Time() { return GameFrameEntry::GetModule<TimeModule>(); }
    // As a member the player exists before the constructor's body runs and is destroyed after the
    // destructor's body, so it outlives the shutdown.
    engine::Player player;
};

/// An equal number of each kind, none of which ends during the measurement.
void AddWaitingTimers(TimeModule& time, int count)
{
    constexpr int kLong = 1'000'000;
    // One timer of each of the four kinds per pass: a count of 1000 gives 250 of each. A count
    // that four does not divide is rounded up, so 10 gives 12 timers.
    for (int i = 0; i < count; i += 4) {
        time.SetCountDown(kLong, [](int) {});
        time.AddLoopTimer(
            kLong, true, [](int) {}, true, true);
        time.AddFrameTimer(kLong, false, [] {});
        time.SetEveryMinute([](int, int) {}, kLong);
    }
}

struct QuietControl : IControl {
    std::string_view Name() const override { return "QuietControl"; }
    void Updata(float elapsed, float) override { time += elapsed; }
    void OnMessage(MessageArgs arguments)
    {
        int value = arguments[0].Get<int>();
        benchmark::DoNotOptimize(value);
    }
    float time = 0;
};

// A quiet frame takes no memory.
void QuietFrame(benchmark::State& state)
{
    Framework framework;
    AddWaitingTimers(framework.Time(), 1000);
    std::vector<std::unique_ptr<QuietControl>> controls(40);
    for (auto& control : controls) {
        control = std::make_unique<QuietControl>();
        GameFrameEntry::GetModule<MineGameLogicModule>().RegisterLogicCtr(*control, true);
        MsgDispatcher::AddEventListener("Quiet",
                                        MsgDispatcher::EventHandler::To<&QuietControl::OnMessage>(control.get()));
    }
    engine::FrameInput input{.draws = false};
    const auto frame = [&] {
        input.utcMilliseconds += 16;
        framework.player.Frame(input);
        GameFrameEntry::Update(engine::Clock::Delta(), engine::Clock::UnscaledDelta());
        // Ten messages to 40 controls make 400 calls of OnMessage in a frame.
        for (int i = 0; i < 10; ++i) MsgDispatcher::SendMessage("Quiet", i);
    };
    // What is allocated once, such as buffers that grow to their size, falls into these ten frames
    // and not into the count.
    for (int i = 0; i < 10; ++i) frame();

    const std::int64_t before = allocations;
    for (auto _ : state) frame();
    const std::int64_t taken = allocations - before;
    state.counters["allocations"] = static_cast<double>(taken) / static_cast<double>(state.iterations());
    // Fewer allocations than frames are let through: of 1,000 frames 999 pass and 1,000 fail.
    if (taken >= state.iterations()) state.SkipWithError("a quiet frame takes memory");
}
BENCHMARK(QuietFrame)->Unit(benchmark::kMicrosecond);

// An update with 10,000 waiting timers should take at most 10 times as long as 10,000 virtual calls.

constexpr int kTimers = 10'000;

void VirtualCalls(benchmark::State& state)
{
    std::vector<std::unique_ptr<IControl>> controls(kTimers);
    for (auto& control : controls) control = std::make_unique<QuietControl>();
    for (auto _ : state)
        for (auto& control : controls) control->Updata(0.016f, 0.016f);
}
BENCHMARK(VirtualCalls)->Unit(benchmark::kMicrosecond);

// Calls Update on the module itself, so neither the player's frame nor any message is in the time.
void UpdateOfWaitingTimers(benchmark::State& state)
{
    Framework framework;
    AddWaitingTimers(framework.Time(), kTimers);
    for (auto _ : state) framework.Time().Update(0.016f, 0.016f);
}
BENCHMARK(UpdateOfWaitingTimers)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace core
