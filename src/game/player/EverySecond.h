#pragma once

#include <cstdint>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"

namespace game {

/// Ticks for all timed features: each second of game time, and after a pause how long it was.
class EverySecond : public core::ControlBase<EverySecond> {
public:
    void OnInit() override;
    void Updata(float elapsed, float realElapsed) override;
    std::int64_t PauseStart() const { return pauseStartTime; }  ///< 0 while the game is played

    engine::CallbackList<void()> EverySecondEvent;
    engine::CallbackList<void(int)> PauseResumeEvent;  ///< how many seconds it was

private:
    void OnGamePause(bool paused);
    void OnGamePauseTick(int seconds);

    float secondAccumulator = 0;
    std::int64_t pauseStartTime = 0;
};

}  // namespace game
