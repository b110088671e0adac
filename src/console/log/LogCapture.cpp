/*
 * Buffers log lines from many threads under one mutex; beyond kMost the oldest goes and is
 * counted, and Take empties lines and count together.
 */
#include "console/log/LogCapture.h"

namespace console {

void LogCapture::CaptureLogThreaded(const engine::LogLine& line)
{
    const std::lock_guard lock(mutex);
    threadedLogs.lines.push_back(line);
    if (threadedLogs.lines.size() <= kMost) return;
    threadedLogs.lines.pop_front();
    ++threadedLogs.dropped;
}

LogCapture::Lines LogCapture::Take()
{
    const std::lock_guard lock(mutex);
    return std::exchange(threadedLogs, {});
}

}  // namespace console
