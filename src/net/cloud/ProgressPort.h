#pragma once

#include "core/Ports.h"
#include "engine/base/OrderedMap.h"

namespace net {

using Records = engine::OrderedMap<std::string, std::string>;  ///< the texts of a shop's records, by their keys

/// Asked when one of two shops has to give way: the device's or the server's.
class ProgressPort {
public:
    virtual ~ProgressPort() = default;
    /// Both have gone on. Whether the player would rather keep the device's.
    virtual bool IsFurther(const Records& device, const Records& server) { return false; }
    /// What was paid for in the one mustn't be missing in the other: the records of that one which have to change.
    virtual Records KeepPurchases(const Records& givenUp, const Records& kept) { return {}; }
};

}  // namespace net
