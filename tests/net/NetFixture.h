#pragma once

#include <gmock/gmock.h>

#include <thread>

#include "core/SaveFolder.h"
#include "engine/QuietLog.h"
#include "engine/device/Host.h"

namespace net {

/// A program with a net, whose frames take as long as they last.
class NetFixture : public testing::Test {
protected:
    void Frame()
    {
        saves.player.Frame({.passed = 1.0 / 60, .draws = false});
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    /// False if it didn't happen within ten seconds.
    template <class Condition>
    bool RunUntil(Condition happened)
    {
        const auto end = engine::Host::MachineClock() + 10'000;
        while (!happened() && engine::Host::MachineClock() < end) Frame();
        return happened();
    }

    QuietLog quiet;
    core::SaveFolder saves;
};

}  // namespace net
