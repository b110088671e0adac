#include "packer/sounds/Players.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/audio/LoudnessMeter.h"
#include "engine/base/Random.h"

namespace packer {
namespace {

constexpr double kStrum = 0.011;   // seconds from one note of a chord to the next
constexpr float kUneven = 0.016f;  // seconds that a hand may be late

constexpr int kUsual = 84;  // how strong a note is struck that nothing sets apart

struct Sound {
    double start, end;
    int key, strength;
};

/// The second half of a beat comes late, and everything between moves with it.
double Swung(double beat, double swing)
{
    const double whole = std::floor(beat + 1e-6), part = beat - whole;
    return whole + (part < 0.5 ? part * (1 + 2 * swing) : 1 - (1 - part) * (1 - 2 * swing));
}

/// Louder on strong beats, up high, and where the tune rests. Below 70 these instruments get dull, not soft.
int Strength(const Note& note, const Instrument& instrument, engine::Random& random)
{
    constexpr int kAccents[Score::kBar] = {8, 0, 4, 0};
    const double inBar = std::fmod(note.beat + 1e-6, Score::kBar), inBeat = std::fmod(inBar, 1);
    const int accent = inBeat > 0.01 ? -5 : kAccents[static_cast<int>(inBar)];
    const int length = note.beats >= 1 ? 3 : -3;
    const double height = note.key - (instrument.lowest + instrument.highest) / 2.0;
    return std::clamp(static_cast<int>(kUsual + accent + length + 0.4 * height + random.Range(-3.f, 3.f)), 70, 100);
}

std::vector<Sound> Perform(const Score& score, const Instrument& instrument)
{
    engine::Random random(static_cast<std::uint64_t>(instrument.program));
    std::vector<Sound> sounds;
    double uneven = 0;
    const auto second = [&](double beat) { return score.rest + Swung(beat, score.swing) * 60 / score.tempo; };
    for (const Note& note : instrument.notes) {
        if (note.inChord == 0) uneven = random.Range(0.f, kUneven);
        const double late = uneven + note.inChord * kStrum - instrument.early;
        sounds.push_back({second(note.beat) + late, second(note.beat + note.beats) + instrument.ring, note.key,
                          Strength(note, instrument, random)});
    }
    std::ranges::stable_sort(sounds, {}, &Sound::start);
    for (std::size_t i = 0; i < sounds.size(); ++i) {
        const auto again = std::find_if(sounds.begin() + std::ptrdiff_t(i) + 1, sounds.end(),
                                        [&](const Sound& later) { return later.key == sounds[i].key; });
        if (again != sounds.end()) sounds[i].end = std::min(sounds[i].end, again->start - 0.005);
    }
    return sounds;
}

/// The recordings of one instrument differ by up to 12 dB from key to key, which would tear a tune apart.
void EvenOut(Synthesizer& synthesizer, Instrument instrument)
{
    instrument.room = 0;
    Synthesizer close(instrument);
    std::map<int, double> loudness;
    for (const Note& note : instrument.notes) {
        if (loudness.contains(note.key)) continue;
        Samples heard(kSampleRate / 2);
        close.Press(note.key, kUsual);
        close.Write(heard);
        close.Silence(note.key);
        engine::LoudnessMeter meter(kSampleRate);
        meter.Add(heard);
        loudness[note.key] = meter.Loudest();
    }
    double softest = 0;
    for (const auto& [key, loud] : loudness) softest = std::min(softest, loud);
    for (const auto& [key, loud] : loudness) synthesizer.TurnDown(key, loud - softest);
}

}  // namespace

Samples Play(const Score& score, const Instrument& instrument, double seconds)
{
    Synthesizer synthesizer(instrument);
    if (!synthesizer.IsReady()) return {};
    if (!instrument.IsDrums()) EvenOut(synthesizer, instrument);
    struct Event {
        std::size_t sample;
        bool starts;
        const Sound* sound;
    };
    const std::vector<Sound> sounds = Perform(score, instrument);
    std::vector<Event> events;
    for (const Sound& sound : sounds) {
        events.push_back({static_cast<std::size_t>(sound.start * kSampleRate), true, &sound});
        events.push_back({static_cast<std::size_t>(sound.end * kSampleRate), false, &sound});
    }
    std::ranges::stable_sort(events, {}, &Event::sample);

    Samples samples(static_cast<std::size_t>(seconds * kSampleRate));
    std::size_t done = 0, silent = 0;  // who rests for minutes needn't be played meanwhile
    const auto writeTo = [&](std::size_t end) {
        if (std::min(end, silent) > done)
            synthesizer.Write(std::span(samples).subspan(done, std::min(end, silent) - done));
        done = std::max(done, end);
    };
    for (const Event& event : events) {
        writeTo(std::min(event.sample, samples.size()));
        event.starts ? synthesizer.Press(event.sound->key, event.sound->strength)
                     : synthesizer.Release(event.sound->key);
        silent = std::max(silent, static_cast<std::size_t>((event.sound->end + kRingsOut) * kSampleRate));
    }
    writeTo(samples.size());
    return samples;
}

}  // namespace packer
