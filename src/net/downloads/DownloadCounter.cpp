/*
 * Works out a speed from the bytes of the last RecordInterval seconds. RecordDeltaLength gathers
 * bytes in nodes, each of which takes new ones until it is UpdateInterval old. Update ages the
 * nodes, drops those that are too old and renews the speed about once per UpdateInterval. Changing
 * either interval clears the history.
 */
#include "net/downloads/DownloadCounter.h"

#include <algorithm>
#include <numeric>

#include "engine/base/FrameworkException.h"

namespace net {
namespace {

float Positive(float seconds, const char* complaint)
{
    if (seconds > 0) return seconds;
    throw engine::FrameworkException(complaint);
}

}  // namespace

DownloadCounter::DownloadCounter(float updateInterval, float recordInterval)
{
    SetUpdateInterval(updateInterval);
    SetRecordInterval(recordInterval);
}

void DownloadCounter::SetUpdateInterval(float seconds)
{
    UpdateInterval = Positive(seconds, "Update interval is invalid.");
    Reset();
}

void DownloadCounter::SetRecordInterval(float seconds)
{
    RecordInterval = Positive(seconds, "Record interval is invalid.");
    Reset();
}

void DownloadCounter::RecordDeltaLength(std::int64_t length)
{
    if (length <= 0) return;
    if (nodes.empty() || nodes.back().ElapseSeconds >= UpdateInterval) nodes.push_back({0, 0});
    nodes.back().DownloadedLength += length;
}

void DownloadCounter::Update(float realElapse)
{
    if (nodes.empty()) return;
    // Early on, the sum is divided by the time that has really passed: 3000 bytes in 2 seconds
    // give 1500 per second, not 300 as with a full interval of 10.
    accumulated = std::min(accumulated + realElapse, RecordInterval);
    untilUpdate -= realElapse;
    for (Node& node : nodes) node.ElapseSeconds += realElapse;
    while (!nodes.empty() && nodes.front().ElapseSeconds >= RecordInterval) nodes.pop_front();
    // After RecordInterval without new bytes the speed falls to 0, and the next bytes are measured
    // afresh.
    if (nodes.empty()) return Reset();
    if (untilUpdate > 0) return;
    const auto add = [](std::int64_t sum, const Node& node) { return sum + node.DownloadedLength; };
    const auto length = static_cast<float>(std::accumulate(nodes.begin(), nodes.end(), std::int64_t{0}, add));
    currentSpeed = accumulated > 0 ? length / accumulated : 0;
    // Added rather than set, so that delays don't pile up: from -0.1 and an interval of 1, the
    // next one is due in 0.9 seconds.
    untilUpdate += UpdateInterval;
}

void DownloadCounter::Reset()
{
    nodes.clear();
    currentSpeed = accumulated = untilUpdate = 0;
}

}  // namespace net
