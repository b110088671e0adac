/*
 * Keeps a short history of received bytes and gives their average speed; bytes are recorded as
 * they come, and Update has to be told the seconds that pass.
 */
#pragma once

#include <cstdint>
#include <deque>

namespace net {

/// The speed of the last seconds.
class DownloadCounter {
public:
    /// Both in seconds, above 0.
    DownloadCounter(float updateInterval, float recordInterval);

    float GetUpdateInterval() const { return UpdateInterval; }
    float GetRecordInterval() const { return RecordInterval; }
    void SetUpdateInterval(float seconds);
    void SetRecordInterval(float seconds);
    float CurrentSpeed() const { return currentSpeed; }  ///< bytes per second

    void RecordDeltaLength(std::int64_t length);
    void Update(float realElapse);
    void Reset();

private:
    struct Node {
        std::int64_t DownloadedLength;
        // The age since the node was begun, not since its last bytes.
        float ElapseSeconds;
    };
    std::deque<Node> nodes;
    float UpdateInterval, RecordInterval;
    float currentSpeed = 0;
    // Seconds measured since the history began, at most RecordInterval.
    float accumulated = 0;
    float untilUpdate = 0;
};

}  // namespace net
