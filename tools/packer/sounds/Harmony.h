#pragma once

#include <bitset>
#include <optional>
#include <string_view>

namespace packer {

/// A note of any octave: 0 is C, 11 is B.
using Tones = std::bitset<12>;

/// "A4" is 69, as on a MIDI keyboard; "Bb" and "F#" are black keys.
std::optional<int> ReadKeyNumber(std::string_view note);
/// The scale of "F" or "Dm".
std::optional<Tones> ReadScale(std::string_view key);
/// The tones of "Gm7", "C9sus" or "Bb/C".
std::optional<Tones> ReadChord(std::string_view chord);

}  // namespace packer
