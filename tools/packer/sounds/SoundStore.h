#pragma once

#include <string>

#include "engine/base/Type.h"
#include "packer/Mistakes.h"
#include "packer/Sources.h"

namespace packer {

/// What was measured of a sound. The loudness is that which people hear, in LUFS.
struct SoundFacts {
    std::string origin;   ///< stands for all that it was made of
    float overall = 0;    ///< the loudness without its pauses
    float loudest = 0;    ///< the same of its loudest 0.4 s
    float peak = 0;       ///< dB; 0 is the loudest sample that can be stored
    float bright = 0;     ///< dB; how much of it lies between 2 and 6 kHz
    float seconds = 0;    ///< until nothing is heard any more
    bool clicks = false;  ///< it begins or ends in mid-air

    static void Describe(engine::TypeBuilder<SoundFacts>& type);
};

/// The content's sounds as they are packed: scores are played, the rest stays as it is. Since playing takes seconds,
/// the results are kept in a folder of their own.
class SoundStore {
public:
    struct Sound {
        SoundFacts facts;
        std::string bytes;
    };

    SoundStore(std::string content, std::string folder) : content(std::move(content)), folder(std::move(folder)) {}

    /// Names what is wrong with a score; its bytes are then empty.
    Sound Get(const Source& source, Mistakes& mistakes) const;

private:
    Sound Make(const Source& source, const std::string& written, Mistakes& mistakes) const;

    const std::string content;
    const std::string folder;
};

}  // namespace packer
