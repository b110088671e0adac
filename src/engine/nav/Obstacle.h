#pragma once

#include "engine/nav/Grid.h"

namespace engine {

/// A component that can stand in the way: it closes the nodes that it touches, while it is enabled and its object is on
/// the obstacle layer.
class Obstacle {
public:
    virtual ~Obstacle() = default;
    virtual Footprint Covers() const = 0;
};

}  // namespace engine
