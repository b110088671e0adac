#pragma once

#include "engine/audio/Mixer.h"

namespace engine {

/// The machine's loudspeakers.
class SoundDevice {
public:
    /// None if there are none: then the program plays on in silence.
    static std::unique_ptr<SoundDevice> Open();
    ~SoundDevice();

private:
    SoundDevice();
    Mixer mixer;
    std::uint32_t device = 0;
};

}  // namespace engine
