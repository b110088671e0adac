#pragma once

#include <gtest/gtest.h>

#include "core/CoreTypes.h"
#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"

namespace core {

/// The framework on the real engine, stepped by hand, with one module.
template <class Module>
class CoreFixture : public testing::Test {
protected:
    CoreFixture()
    {
        Run(0);  // the device's clock is set
        GameFrameWorkMono::Init();
        GameFrameEntry::Initialize(module);
        GameFrameEntry::Start();
    }
    ~CoreFixture() override
    {
        GameFrameEntry::Shutdown();
        MsgDispatcher::ClearEvent();
    }

    /// One frame and the framework's pass in it.
    void Run(double seconds, std::vector<engine::Notice> notices = {})
    {
        utc += static_cast<std::int64_t>(seconds * 1000);
        player.Frame({.passed = seconds, .utcMilliseconds = utc, .draws = false, .notices = std::move(notices)});
        GameFrameEntry::Update(engine::Clock::Delta(), engine::Clock::UnscaledDelta());
    }
    void RunFrames(int count, double seconds)
    {
        while (count-- > 0) Run(seconds);
    }

    QuietLog quiet;
    std::int64_t utc = 1'750'000'000'000;
    engine::Player player;
    Module& module = (RegisterCoreTypes(), GameFrameEntry::GetModule<Module>());
};

}  // namespace core
