#pragma once

#include "engine/audio/Mixer.h"

namespace engine {

/// The machine's loudspeakers. While there are none, the program plays on in silence.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();

    /// Once a frame: if there are none, or no longer, such as headphones that were pulled out, it looks for others now
    /// and then.
    void Follow();

private:
    void Open();
    void Close();
    void ChooseWhatToLookFor();

    std::optional<Mixer> mixer;  ///< only while its sound is taken, or all that nobody hears would pile up in it
    std::uint32_t device = 0;
    double nextTry = 0;  ///< to find others
    bool wasHeard = false;
    std::ptrdiff_t cardFiles;  ///< at the last look
};

}  // namespace engine
