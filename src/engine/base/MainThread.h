#pragma once

#include <functional>

namespace engine {

/// The thread that runs `main` and every frame.
class MainThread {
public:
    static bool IsCurrent();

    /// Hands a call to the main thread, which makes it in the input phase of its next frame. Calls run in the order in
    /// which they were posted; one that is posted meanwhile waits for the frame after. Any thread.
    static void Post(std::function<void()> call);

private:
    friend class Player;
    friend class MainThreadTest;
    static void RunPosted();
    static void DropPosted();
};

}  // namespace engine
