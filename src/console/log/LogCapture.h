#pragma once

#include <deque>
#include <mutex>

#include "engine/base/Log.h"

namespace console {

/// Hears every line of the log, on whichever thread it is written, and keeps it until somebody reads on.
class LogCapture : public engine::Tracked {
public:
    static constexpr std::size_t kMost = 10'000;  ///< more than an hour of play

    LogCapture() { engine::Log::AddObserver(Own()); }
    ~LogCapture() override { engine::Log::RemoveObserver(Own()); }

    struct Lines {
        std::deque<engine::LogLine> lines;
        int dropped = 0;  ///< that came before them
    };
    /// What has come since the last call.
    Lines Take();

private:
    engine::Log::Observer Own() { return engine::Log::Observer::To<&LogCapture::CaptureLogThreaded>(this); }
    void CaptureLogThreaded(const engine::LogLine& line);

    std::mutex mutex;
    Lines threadedLogs;
};

}  // namespace console
