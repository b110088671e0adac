#pragma once

#include <cstdint>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"

namespace game {

/// Ticks for all timed features: each second of game time, and after a pause how long it was.
class EverySecond : public core::ControlBase<EverySecond> {
public:
    using SecondHandler = engine::Callback<void()>;
    using ResumeHandler = engine::Callback<void(int seconds)>;

    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    void RegisterEverySecondEvent(SecondHandler everySecond, ResumeHandler resumed);
    void UnRegisterEverySecondEvent(const SecondHandler& everySecond, const ResumeHandler& resumed);
    std::int64_t PauseStart() const { return pauseStartTime; }  ///< 0 while the game is played

    engine::CallbackList<void()> everySecondEvent;
    engine::CallbackList<void(int)> pauseResumeEvent;  ///< how many seconds it was

private:
    void OnGamePause(bool paused);
    void OnGamePauseTick(int seconds);

    float secondAccumulator = 0;
    std::int64_t pauseStartTime = 0;
};

}  // namespace game
