#pragma once

#include "engine/base/Type.h"

namespace engine {

/// A component that is of no use without another one on the same object. Templates in which that is missing are
/// refused.
class Companion {
public:
    virtual ~Companion() = default;
    virtual const Type& Needs() const = 0;
};

}  // namespace engine
