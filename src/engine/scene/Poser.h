#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// A component that moves parts of its object all the time, whether anybody looks or not. It leaves their places open
/// with `Transform::LeaveTo` and works them out for the first who asks.
class Poser : public Component {
private:
    friend class Transform;
    /// Sets all places that it has left open. Where there are none this does nothing.
    virtual void Settle() = 0;
};

}  // namespace engine
