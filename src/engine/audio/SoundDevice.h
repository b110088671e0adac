#pragma once

#include "engine/audio/Mixer.h"

namespace engine {

/// The machine's loudspeakers.
class SoundDevice {
public:
    /// None if there are none: then the program plays on in silence.
    static std::unique_ptr<SoundDevice> Open();
    ~SoundDevice();

    /// Once a frame: if they are gone, such as headphones that were pulled out, the sound moves to those there are now.
    void Follow();

private:
    SoundDevice();
    Mixer mixer;
    std::uint32_t device = 0;
    double nextTry = 0;  ///< to find others
};

}  // namespace engine
