#include "game/progression/boosts/TimedBoost.h"

#include <algorithm>

#include "game/player/EverySecond.h"
#include "game/player/TimeUtil.h"

namespace game {

void TimedBoost::Restore(std::int64_t& savedTick, int& savedSeconds)
{
    tick = &savedTick;
    seconds = &savedSeconds;
    // A clock that was set back takes no time.
    const std::int64_t away = std::max<std::int64_t>(TimeUtil::GetTimeTicks() - savedTick, 0);
    SetLeft(away < savedSeconds ? savedSeconds - static_cast<int>(away) : 0);
    if (IsRunning()) Run();
}

void TimedBoost::Add(int more)
{
    if (!seconds) return;
    SetLeft(Left() + more);
    Run();
}

/// Time that was played must not count again after a restart.
void TimedBoost::SetLeft(int left)
{
    *seconds = std::max(left, 0);
    *tick = IsRunning() ? TimeUtil::GetTimeTicks() : 0;
}

void TimedBoost::Run()
{
    StopTicking();  // one that is lengthened ticks already
    listeners.Add<&TimedBoost::OnSecond>(this, &EverySecond::EverySecondEvent);
    listeners.Add<&TimedBoost::OnResume>(this, &EverySecond::PauseResumeEvent);
    stateChanged(Left());
}

void TimedBoost::OnResume(int pause)
{
    SetLeft(Left() - pause);
    OnSecond();
}

void TimedBoost::OnSecond()
{
    SetLeft(Left() - 1);
    countdown(Left());
    if (IsRunning()) return;
    StopTicking();
    stateChanged(0);
}

}  // namespace game
