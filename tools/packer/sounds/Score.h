#pragma once

#include <optional>
#include <string>
#include <vector>

#include "packer/Mistakes.h"
#include "packer/sounds/Harmony.h"

namespace packer {

struct Note {
    double beat = 0;   ///< from the beginning of the piece
    double beats = 0;  ///< how long it is held
    int key = 0;       ///< as on a MIDI keyboard
    int inChord = 0;   ///< 0 for the first of those that are struck together
};

struct Instrument {
    std::string name;
    int bank = 0;
    int program = 0;  ///< its number among the recorded instruments
    int lowest = 0;
    int highest = 127;
    double place = 0;     ///< −1: left, 1: right
    double room = 0;      ///< 0: close by, 1: far off
    double loudness = 0;  ///< LU, measured against the other instruments
    double ring = 0;      ///< seconds that a note sounds on after its end
    double early = 0;     ///< seconds that it begins before the beat, if it speaks slowly
    std::vector<Note> notes;

    bool IsDrums() const { return bank == 128; }
};

/// Music as text, a line for each bar of four beats. docs/content.md tells how it is written.
struct Score {
    static constexpr int kBar = 4;  ///< beats

    double tempo = 100;   ///< beats a minute
    double swing = 0;     ///< how late an off-beat comes, in beats
    double loudness = 0;  ///< LUFS of the whole
    double rest = 0;      ///< silent seconds before the first note and after the last
    double length = 0;    ///< seconds after which a short sound is over; 0: once everything has rung out
    std::vector<Instrument> instruments;
    double beats = 0;
};

/// `file` is what mistakes name.
Score ReadScore(const std::string& file, const std::string& text, Mistakes& mistakes);

}  // namespace packer
