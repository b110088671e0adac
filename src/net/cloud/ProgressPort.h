#pragma once

#include "core/Ports.h"
#include "engine/base/OrderedMap.h"

namespace net {

using Records = engine::OrderedMap<std::string, std::string>;  ///< the texts of a shop's records, by their keys

/// Asked when a shop has gone on in two places.
class ProgressPort {
public:
    virtual ~ProgressPort() = default;
    /// Whether the player would rather keep the device's shop than the server's.
    virtual bool IsFurther(const Records& device, const Records& server) { return false; }
};

}  // namespace net
