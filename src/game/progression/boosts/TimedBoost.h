#pragma once

#include <cstdint>

#include "core/messages/MessageListeners.h"

namespace game {

/// The seconds of a boost. They run down in the game, during pauses and while the program is closed. Two fields of a
/// save record keep them: what is left, and when that was.
class TimedBoost : public engine::Tracked {
public:
    /// Goes on with what was saved. The record has to outlive it.
    void Restore(std::int64_t& savedTick, int& savedSeconds);
    void Add(int more);
    void StopTicking() { listeners.Clear(); }  ///< the rest stays saved
    bool IsRunning() const { return Left() > 0; }
    int Left() const { return seconds ? *seconds : 0; }

    /// Begun or lengthened: what is left; over: 0.
    engine::CallbackList<void(int)> stateChanged{[this](auto& tell) {
        if (IsRunning()) tell(Left());
    }};
    engine::CallbackList<void(int)> countdown;  ///< each second

private:
    void SetLeft(int left);
    void Run();
    void OnSecond();
    void OnResume(int pause);

    core::MessageListeners listeners;  ///< while it runs
    std::int64_t* tick = nullptr;
    int* seconds = nullptr;
};

}  // namespace game
