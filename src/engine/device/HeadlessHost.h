#pragma once

#include <chrono>
#include <functional>
#include <optional>

#include "engine/device/Host.h"

namespace engine {

/// No window and no waiting: every frame lasts 1/60 s, however long it took, and the device's clock moves with them.
/// Only the net can't be hurried: while a request is under way, frames take the time that they last.
class HeadlessHost : public Host {
public:
    struct Options {
        std::optional<double> seconds;  ///< of the program's time; without them it runs until it quits
        std::int64_t utcMilliseconds = 0;
        glm::ivec2 screen{1080, 1920};
        bool draws = false;  ///< of a run that ends by itself only the last frames are
    };
    explicit HeadlessHost(const Options& options) : options(options) {}

    bool Next(FrameInput& frame) override;

private:
    void WaitForNet();

    Options options;
    std::int64_t frames = 0;
    std::chrono::steady_clock::time_point frameStart;
};

}  // namespace engine
