/*
 * Reads a score from text, line by line, into a Score with the notes of each instrument. Settings,
 * instruments and patterns are stored first; a section picks from these who plays which column;
 * each bar then adds notes at score.beats and moves it on. So an instrument or pattern must stand
 * above the section that names it, and a section above its bars. Mistakes are noted with their
 * line, and reading goes on. Words and the names of patterns are views into the text, which must
 * outlive the reader.
 */
#include "packer/sounds/Score.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Split.h"
#include "engine/base/Text.h"

namespace packer {
namespace {

using Words = std::vector<std::string_view>;

// Repeated spaces count as one, but between other separators an empty piece stays: an empty cell
// of a bar still holds its column.
Words Split(std::string_view text, char separator)
{
    Words parts;
    for (const std::string_view piece : engine::Split(text, separator))
        if (const auto part = engine::Trim(piece); !part.empty() || separator != ' ') parts.push_back(part);
    return parts;
}

// PlayPattern looks here before it takes a name for an order, so drum patterns need no notes in
// the bar.
const std::map<std::string_view, int> kDrums{{"kick", 36},  {"tap", 38},  {"slap", 39},    {"swirl", 40},
                                             {"hat", 42},   {"foot", 44}, {"ride", 51},    {"shaker", 82},
                                             {"block", 77}, {"bell", 53}, {"triangle", 81}};

/// "C4+E4:1.5": what is struck together, and for how many beats. "r" is a rest, "-" holds on what sounds.
struct Stroke {
    Words what;
    double beats = 0;
};
using Bar = std::vector<Stroke>;

/// Who plays from a column of the bars: a melody as it stands there, or its notes in the order of a pattern.
struct Part {
    // An index, as the list of instruments may grow and move after a section is read. The pattern
    // can be a pointer, since the entries of a std::map stay in place.
    std::size_t instrument = 0;
    const std::vector<Bar>* pattern = nullptr;
};

class ScoreReader {
public:
    ScoreReader(const std::string& file, Mistakes& mistakes) : file(file), mistakes(mistakes) {}

    Score Read(std::string_view text)
    {
        for (const std::string_view each : Split(text, '\n')) {
            // Counts blank lines and those with '#', too, so that mistakes name the right line.
            ++line;
            if (each.empty() || each.starts_with('#')) continue;
            const std::string_view name = each.substr(0, each.find(' '));
            const std::string_view rest = engine::Trim(each.substr(name.size()));
            // The keywords are asked first because sections and patterns contain '|' as well,
            // which otherwise marks a bar.
            if (name == "section")
                ReadSection(rest);
            else if (name == "instrument")
                ReadInstrument(Split(rest, ' '));
            else if (name == "pattern")
                ReadPattern(rest);
            else if (each.find('|') != each.npos)
                ReadBar(each);
            else
                ReadSetting(name, rest);
        }
        if (score.beats == 0) Complain("There is no bar");
        return std::move(score);
    }

private:
    template <class... Arguments>
    void Complain(fmt::format_string<Arguments...> format, Arguments&&... arguments)
    {
        mistakes.Add(file, line, fmt::format(format, std::forward<Arguments>(arguments)...));
    }

    // --- what stands above the bars

    void ReadSetting(std::string_view name, std::string_view text)
    {
        struct Setting {
            double* value;
            double least, most;
        };
        const std::map<std::string_view, Setting> settings{{"tempo", {&score.tempo, 20, 1000}},
                                                           {"swing", {&score.swing, 0, 0.3}},
                                                           {"loudness", {&score.loudness, -60, 0}},
                                                           {"rest", {&score.rest, 0, 60}},
                                                           {"length", {&score.length, 0, 60}}};
        // The key is a set of tones, not a number with a range, so it isn't in the table. Until it
        // is read, scale is empty and Check allows only the tones of the chord.
        if (name == "key") {
            const auto read = ReadScale(text);
            if (!read) return Complain("{} is no key", text);
            scale = *read;
        } else if (const auto setting = settings.find(name); setting != settings.end()) {
            const auto& [value, least, most] = setting->second;
            Read(text, *value);
            if (*value < least || *value > most) Complain("{} must be from {} to {}", name, least, most);
        } else {
            Complain("{} is no setting", name);
        }
    }

    // Text that is no number leaves the old value, so that the caller goes on with its default.
    void Read(std::string_view text, double& number)
    {
        const auto read = engine::ParseNumber(text);
        if (!read) return Complain("{} is no number", text);
        number = *read;
    }

    /// "vibraphone 11 F3-F6 place .3 room .4": the drums have the bank 128, as "128:40".
    void ReadInstrument(const Words& words)
    {
        // Settings come in pairs behind the three words, so the count is odd: "vibraphone 11 F3-F6
        // place .3" has five.
        if (words.size() < 3 || words.size() % 2 == 0) return Complain("An instrument has name, number and range");
        // Added before its range is checked, so that sections still find the name when the range
        // is wrong.
        Instrument& made = score.instruments.emplace_back();
        made.name = words[0];
        double bank = 0, program = 0;
        const auto number = Split(words[1], ':');
        if (number.size() > 1) Read(number[0], bank);
        Read(number.back(), program);
        made.bank = static_cast<int>(bank);
        made.program = static_cast<int>(program);
        const auto range = Split(words[2], '-');
        // "F3-F6" is 53 to 89; a single note is both ends. ReadKeyNumber goes beyond 127, the last
        // MIDI key, up to 132 for "B#9".
        const auto low = ReadKeyNumber(range.front()), high = ReadKeyNumber(range.back());
        if (!low || !high || *high > 127) return Complain("{} is no range", words[2]);
        made.lowest = *low;
        made.highest = *high;
        const std::map<std::string_view, double*> numbers{{"place", &made.place},
                                                          {"room", &made.room},
                                                          {"loudness", &made.loudness},
                                                          {"ring", &made.ring},
                                                          {"early", &made.early}};
        for (std::size_t i = 3; i < words.size(); i += 2) {
            const auto found = numbers.find(words[i]);
            found == numbers.end() ? Complain("{} is no setting", words[i]) : Read(words[i + 1], *found->second);
        }
    }

    void ReadPattern(std::string_view text)
    {
        const std::string_view name = text.substr(0, text.find(' '));
        std::vector<Bar>& bars = patterns[name];
        // A second line with the same name adds its bars to the pattern. A bar that can't be read
        // stays as an empty one, so the others keep their places.
        for (const std::string_view bar : Split(text.substr(name.size()), '|')) bars.push_back(ReadStrokes(bar));
    }

    /// "A | bass walking | piano sway, guitar plucked | flute": each column's players, and their patterns.
    void ReadSection(std::string_view text)
    {
        columns.clear();
        barInSection = 0;
        const Words cells = Split(text, '|');
        // The first cell, the section's name, isn't used. A column is added even if its players
        // are unknown, so that the next ones still match the cells of the bars.
        for (std::size_t i = 1; i < cells.size(); ++i) {
            std::vector<Part>& column = columns.emplace_back();
            for (const std::string_view player : Split(cells[i], ',')) {
                const Words words = Split(player, ' ');
                const auto known =
                    std::ranges::find(score.instruments, words.empty() ? "" : words[0], &Instrument::name);
                const auto pattern = patterns.find(words.size() > 1 ? words[1] : "");
                if (known == score.instruments.end() || words.size() > 2 ||
                    (words.size() == 2 && pattern == patterns.end()))
                    Complain("\"{}\" is no instrument with a pattern", player);
                else
                    column.push_back({static_cast<std::size_t>(known - score.instruments.begin()),
                                      words.size() == 2 ? &pattern->second : nullptr});
            }
        }
    }

    // --- bars

    void ReadBar(std::string_view text)
    {
        const Words cells = Split(text, '|');
        chords.clear();
        for (const std::string_view name : Split(cells[0], ',')) {
            const auto chord = ReadChord(name);
            if (!chord) Complain("{} is no chord", name);
            chords.push_back(chord.value_or(Tones()));
        }
        if (cells.size() > columns.size() + 1) Complain("There are more columns than the section has");
        for (std::size_t i = 0; i < columns.size(); ++i) {
            // A bar may leave out its last cells: a melody rests there, while a pattern of drums
            // plays on.
            const std::string_view cell = i + 1 < cells.size() ? cells[i + 1] : "";
            for (const Part& part : columns[i]) part.pattern ? PlayPattern(part, cell) : PlayMelody(part, cell);
        }
        ++barInSection;
        score.beats += Score::kBar;
    }

    /// Empty if the strokes don't fill a bar: what comes behind its end has no chord.
    Bar ReadStrokes(std::string_view text)
    {
        Bar bar;
        double beats = 0;
        for (const std::string_view word : Split(text, ' ')) {
            const Words halves = Split(word, ':');
            Stroke& stroke = bar.emplace_back(Stroke{Split(halves[0], '+')});
            if (halves.size() == 2) Read(halves[1], stroke.beats);
            if (!(stroke.beats > 0)) return Complain("{} has no length", word), Bar();
            beats += stroke.beats;
        }
        // Leaves room for rounded thirds: in a bar of four beats, three strokes of .333 and three
        // of 1 make 3.999.
        if (std::abs(beats - Score::kBar) <= 0.01) return bar;
        Complain("A bar has {} beats, not {}", Score::kBar, beats);
        return {};
    }

    void PlayMelody(const Part& part, std::string_view cell)
    {
        if (cell.empty()) return;
        Play(part, ReadStrokes(cell), [&](std::string_view note, double) { return ReadKeys(note); });
    }

    /// A pattern names the notes of a cell by their order, or "*" for all of them. With "C2 G2, F2" it finds others in
    /// the second half of the bar.
    void PlayPattern(const Part& part, std::string_view cell)
    {
        std::vector<std::vector<int>> halves;
        for (const std::string_view half : Split(cell, ',')) {
            std::vector<int>& keys = halves.emplace_back();
            for (const std::string_view note : Split(half, ' '))
                for (const int key : ReadKeys(note)) keys.push_back(key);
        }
        const auto find = [&](std::string_view name, double beat) -> std::vector<int> {
            if (const auto drum = kDrums.find(name); drum != kDrums.end()) return {drum->second};
            // The beat picks the part of the cell: with two halves and four beats, beat 1 gives 1
            // * 2 / 4 = 0.5, the first, and beat 3 gives 1.5, the second. Of "C2 G2, F2" the name
            // "2" is thus G2 on beat 1, but a mistake on beat 3.
            const auto& keys = halves[static_cast<std::size_t>(beat * double(halves.size()) / Score::kBar)];
            if (name == "*") return keys;
            // A misspelt drum ends up here as well: it is no number, becomes 0 and is reported.
            const auto order = engine::ParseInteger(name).value_or(0);
            if (order >= 1 && order <= std::ssize(keys)) return {keys[static_cast<std::size_t>(order - 1)]};
            Complain("The pattern asks for note {}", name);
            return {};
        };
        // A pattern shorter than the section repeats: with two bars, the third bar of the section
        // takes the first.
        Play(part, (*part.pattern)[barInSection % part.pattern->size()], find);
    }

    std::vector<int> ReadKeys(std::string_view note)
    {
        const auto key = ReadKeyNumber(note);
        if (!key) Complain("{} is no note", note);
        return key ? std::vector<int>{*key} : std::vector<int>();
    }

    // Turns strokes into notes for melodies and patterns alike; they differ in find, which gives
    // the keys for a name on a beat. Rests add nothing, but their beats still count.
    template <class Find>
    void Play(const Part& part, const Bar& bar, Find find)
    {
        Instrument& instrument = score.instruments[part.instrument];
        double beat = 0;
        for (const Stroke& stroke : bar) {
            int inChord = 0;
            for (const std::string_view what : stroke.what) {
                if (what == "r") continue;
                if (what == "-") {
                    HoldOn(instrument, score.beats + beat, stroke.beats);
                    continue;
                }
                for (const int key : find(what, beat)) {
                    Check(instrument, key, beat);
                    // inChord counts across the whole stroke, for "C4+E4" as well as "*", and
                    // later decides how far each note of a chord comes behind the first. A note
                    // that fails Check is kept.
                    instrument.notes.push_back({score.beats + beat, stroke.beats, key, inChord++});
                }
            }
            beat += stroke.beats;
        }
    }

    // Lengthens what ends where the stroke begins, even across a bar line, since beats count from
    // the start of the score: a note on beat 3 for 1 beat, held by "-:2" on beat 4, lasts 3.
    static void HoldOn(Instrument& instrument, double beat, double beats)
    {
        for (Note& note : instrument.notes)
            if (std::abs(note.beat + note.beats - beat) < 0.01) note.beats += beats;
    }

    void Check(const Instrument& instrument, int key, double beat)
    {
        if (key < instrument.lowest || key > instrument.highest) Complain("The {} has no key {}", instrument.name, key);
        // Chords share the bar evenly: two in a bar of four beats have two beats each. The octave
        // doesn't matter for the tones, and drums are only held to their range.
        const Tones& chord = chords[static_cast<std::size_t>(beat * double(chords.size()) / Score::kBar)];
        if (!instrument.IsDrums() && !(scale | chord)[static_cast<std::size_t>(key % 12)])
            Complain("Neither key nor chord has the note {} on beat {}", key, beat + 1);
    }

    const std::string& file;
    Mistakes& mistakes;
    Score score;
    Tones scale;
    std::map<std::string_view, std::vector<Bar>> patterns;
    std::vector<std::vector<Part>> columns;
    std::vector<Tones> chords;  ///< of this bar
    std::size_t barInSection = 0;
    int line = 0;
};

}  // namespace

Score ReadScore(const std::string& file, const std::string& text, Mistakes& mistakes)
{
    return ScoreReader(file, mistakes).Read(text);
}

}  // namespace packer
