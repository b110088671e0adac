#include "game/player/EverySecond.h"

#include <algorithm>
#include <limits>

#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "game/base/GameNames.h"
#include "game/base/LogColors.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"

namespace game {
namespace {

using Self = EverySecond;

}  // namespace

void EverySecond::OnInit()
{
    listeners.Add<&Self::OnGamePause>(this, GlobalEventType::GamePause);
    listeners.Add<&Self::OnGamePauseTick>(this, GlobalEventType::GamePauseTick);
}

void EverySecond::Updata(float elapsed, float)
{
    secondAccumulator += elapsed;
    if (secondAccumulator <= 1) return;
    secondAccumulator = 0;  // the rest is dropped on purpose: ticks never lie closer than a second
    EverySecondEvent();
}

void EverySecond::OnGamePause(bool paused)
{
    if (paused) {
        pauseStartTime = TimeUtil::GetTimeTicks();
        return core::CLog::LogByColor(kBlue, "游戏暂停");
    }
    const std::int64_t start = std::exchange(pauseStartTime, 0);
    if (start == 0) return;
    constexpr std::int64_t kLongest = std::numeric_limits<int>::max();  // the clock may have been set a century ahead
    const int elapsed = static_cast<int>(std::min(PlayerDataControl::I().SecondsAway(start), kLongest));
    GlobalEventType::GamePauseTick.Send(elapsed);
    core::CLog::LogByColor(kCyan, engine::Format("游戏继续：离线时长{0}s", elapsed));
}

void EverySecond::OnGamePauseTick(int seconds)
{
    PauseResumeEvent(seconds);
    core::CLog::LogByColor(kCyan, "游戏暂停离线时长：" + std::to_string(seconds));
}

}  // namespace game
