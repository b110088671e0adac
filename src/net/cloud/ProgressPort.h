#pragma once

#include "core/Ports.h"
#include "engine/base/OrderedMap.h"

namespace net {

using Records = engine::OrderedMap<std::string, std::string>;  ///< the texts of a shop's records, by their keys

/// Asked when there are two shops, the device's and the server's, and one of them has to give way.
class ProgressPort {
public:
    virtual ~ProgressPort() = default;
    /// Records that only older programs write. They come along if there are any.
    virtual std::vector<std::string> FormerRecords() { return {}; }
    /// Whether the player would rather keep the device's. It may not have been played since both were last the same:
    /// then it has only stood open.
    virtual bool IsFurther(const Records& device, const Records& server, bool isPlayed) { return false; }
    /// The shop that stays: what was paid for in the other one alone is owed there.
    virtual Records KeepPurchases(const Records& givenUp, const Records& kept) { return kept; }
};

}  // namespace net
