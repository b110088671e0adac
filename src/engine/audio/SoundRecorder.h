#pragma once

#include <fstream>
#include <memory>
#include <string>

#include "engine/audio/LoudnessMeter.h"
#include "engine/audio/Mixer.h"

namespace engine {

/// Takes the place of the loudspeakers: a WAV file of all that one would hear.
class SoundRecorder {
public:
    /// None if the file can't be written.
    static std::unique_ptr<SoundRecorder> Create(const std::string& path);

    /// What sounds in a frame that lasted so many seconds.
    void Record(double seconds);
    /// Completes the file; false if the disk was full. Nothing can be recorded afterwards.
    bool End();
    /// "heard: -20.4 LUFS, peak -2.8 dB, clipped 0": the last are samples that are too loud for any device.
    std::string Summary() const;

private:
    explicit SoundRecorder(std::ofstream file);

    Mixer mixer;
    LoudnessMeter meter;
    std::ofstream file;
    std::vector<glm::vec2> block;
    double due = 0;  ///< samples that are still to come, and a part of one
    std::uint64_t count = 0;
    std::uint64_t clipped = 0;
};

}  // namespace engine
