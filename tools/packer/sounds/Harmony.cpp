/*
 * Turns the names of notes, keys and chords into numbers and sets of tones. TakeTone takes a
 * letter and its sign off the front of the text, and each reader judges what is left; text that
 * doesn't fit to its end gives nullopt.
 */
#include "packer/sounds/Harmony.h"

#include <algorithm>
#include <array>

namespace packer {
namespace {

/// Takes "Bb" off the front of a text.
std::optional<int> TakeTone(std::string_view& text)
{
    constexpr std::array<int, 7> kWhiteKeys{9, 11, 0, 2, 4, 5, 7};  // A … G
    if (text.empty() || text[0] < 'A' || text[0] > 'G') return std::nullopt;
    int tone = kWhiteKeys[static_cast<std::size_t>(text[0] - 'A')];
    text.remove_prefix(1);
    if (text.starts_with('b') || text.starts_with('#')) {
        // A flat adds 11, not -1, so that the sum can't be negative: "Cb" is 0 + 11 = 11, and "B#"
        // is 11 + 1, which wraps to 0.
        tone += text[0] == '#' ? 1 : 11;
        text.remove_prefix(1);
    }
    return tone % 12;
}

Tones From(int root, std::initializer_list<int> steps)
{
    Tones tones;
    // Steps beyond B wrap around: the m7 on G (7) gives 7, 10, 2 and 5.
    for (const int step : steps) tones.set(static_cast<std::size_t>((root + step) % 12));
    return tones;
}

struct ChordKind {
    std::string_view name;
    std::initializer_list<int> steps;
};
constexpr ChordKind kChords[] = {
    {"", {0, 4, 7}},
    {"6", {0, 4, 7, 9}},
    {"69", {0, 2, 4, 7, 9}},
    {"add9", {0, 2, 4, 7}},
    {"maj7", {0, 4, 7, 11}},
    {"maj9", {0, 2, 4, 7, 11}},
    {"7", {0, 4, 7, 10}},
    {"9", {0, 2, 4, 7, 10}},
    {"13", {0, 2, 4, 7, 9, 10}},
    {"7sus", {0, 5, 7, 10}},
    {"9sus", {0, 2, 5, 7, 10}},
    {"m", {0, 3, 7}},
    {"m6", {0, 3, 7, 9}},
    {"m7", {0, 3, 7, 10}},
    {"m9", {0, 2, 3, 7, 10}},
    {"m11", {0, 2, 3, 5, 7, 10}},
    {"m7b5", {0, 3, 6, 10}},
    {"dim7", {0, 3, 6, 9}},
};

}  // namespace

std::optional<int> ReadKeyNumber(std::string_view note)
{
    const bool flatC = note.starts_with("Cb"), sharpB = note.starts_with("B#");  // they count to the octave next door
    const auto tone = TakeTone(note);
    if (!tone || note.size() != 1 || note[0] < '0' || note[0] > '9') return std::nullopt;
    // "A4" is 12 * (4 + 1) + 9 = 69. "Cb4" is 59, just below "C4" at 60, and "B#3" is 60, too.
    return 12 * (note[0] - '0' + 1 - flatC + sharpB) + *tone;
}

std::optional<Tones> ReadScale(std::string_view key)
{
    const auto root = TakeTone(key);
    if (!root || (!key.empty() && key != "m")) return std::nullopt;
    return key.empty() ? From(*root, {0, 2, 4, 5, 7, 9, 11}) : From(*root, {0, 2, 3, 5, 7, 8, 10});
}

std::optional<Tones> ReadChord(std::string_view chord)
{
    // Without a slash the whole text is the kind and the bass is empty; npos itself would make
    // substr throw.
    const auto slash = std::min(chord.find('/'), chord.size());
    std::string_view kind = chord.substr(0, slash), bass = chord.substr(slash);
    const auto root = TakeTone(kind);
    const auto* known = std::ranges::find(kChords, kind, &ChordKind::name);
    if (!root || known == std::end(kChords)) return std::nullopt;
    const Tones tones = From(*root, known->steps);
    if (bass.empty()) return tones;
    bass.remove_prefix(1);
    const auto low = TakeTone(bass);
    // "Bb/C" has 10, 2 and 5 from the chord, and 0 from its bass.
    return low && bass.empty() ? std::optional(tones | From(*low, {0})) : std::nullopt;
}

}  // namespace packer
