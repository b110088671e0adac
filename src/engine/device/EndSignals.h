#pragma once

namespace engine {

/// Interrupt and terminate signals ask for an orderly end. `Asked` tells it once.
class EndSignals {
public:
    EndSignals();
    static bool Asked();
};

}  // namespace engine
