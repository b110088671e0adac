#pragma once

#include <gmock/gmock.h>

#include "core/SaveFolder.h"
#include "core/frame/GameFrameEntry.h"
#include "core/messages/GlobalEventType.h"
#include "core/messages/MsgDispatcher.h"
#include "engine/QuietLog.h"
#include "game/player/statistics/CommonMsgDispatcher.h"
#include "game/player/statistics/GameStatisticsControl.h"
#include "game/player/statistics/StatisticsEvent.h"
#include "game/player/statistics/TimeToRefreshControl.h"

namespace game::statistics {

constexpr std::int64_t kSecond = 1000, kHour = 3600 * kSecond, kDay = 24 * kHour;

/// A device in the morning of June 1, 2025, whose days begin at midnight of UTC+8.
class StatisticsFixture : public testing::Test {
protected:
    StatisticsFixture()
    {
        engine::Clock::Get().SetZone(8 * kHour);
        Pass(0);
    }
    ~StatisticsFixture() override
    {
        Leave();
        core::MsgDispatcher::ClearEvent();
    }

    void Pass(int seconds)
    {
        do {
            const int step = std::min(seconds, 1);
            now += step * kSecond;
            saves.player.Frame({.passed = static_cast<double>(step), .utcMilliseconds = now, .draws = false});
        } while (--seconds > 0);
    }
    void Leave()
    {
        core::GlobalEventType::ExitGame.Send();
        core::DataManagerPool::Instance().OnRelease();
        core::GameFrameEntry::Shutdown();
    }

    static constexpr std::int64_t kMidnight = 1'748'707'200'000;  // June 1, 00:00 in UTC+8
    std::int64_t now = kMidnight + 9 * kHour;
    QuietLog quiet;
    core::SaveFolder saves;
};

}  // namespace game::statistics
