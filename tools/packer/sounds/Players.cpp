#include "packer/sounds/Players.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/base/Random.h"

namespace packer {
namespace {

constexpr double kStrum = 0.011;   // seconds from one note of a chord to the next
constexpr float kUneven = 0.016f;  // seconds that a hand may be late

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
    return std::clamp(static_cast<int>(84 + accent + length + 0.4 * height + random.Range(-3.f, 3.f)), 70, 100);
}

std::vector<Sound> Perform(const Score& score, const Instrument& instrument)
{
    engine::Random random(static_cast<std::uint64_t>(instrument.program));
    std::vector<Sound> sounds;
    double uneven = 0;
    const auto second = [&](double beat) { return score.rest + Swung(beat, score.swing) * 60 / score.tempo; };
    for (const Note& note : instrument.notes) {
        if (note.inChord == 0) uneven = random.Range(0.f, kUneven);
        const double late = uneven + note.inChord * kStrum;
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

class Synthesizer {
public:
    explicit Synthesizer(const Instrument& instrument)
    {
        fluid_settings_setnum(settings.get(), "synth.sample-rate", kSampleRate);
        fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);
        fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
        fluid_settings_setnum(settings.get(), "synth.reverb.room-size", 0.5);
        fluid_settings_setnum(settings.get(), "synth.reverb.damp", 0.4);
        fluid_settings_setnum(settings.get(), "synth.reverb.width", 0.8);
        fluid_settings_setnum(settings.get(), "synth.reverb.level", 0.7);
        synth.reset(new_fluid_synth(settings.get()));
        const int font = fluid_synth_sfload(synth.get(), kInstruments, 0);
        isReady = font != FLUID_FAILED &&
                  fluid_synth_program_select(synth.get(), 0, font, instrument.bank, instrument.program) == FLUID_OK;
        const auto control = [&](int number, double value) {
            fluid_synth_cc(synth.get(), 0, number, static_cast<int>(std::lround(value)));
        };
        control(10, 64 + 63 * instrument.place);
        control(91, 127 * instrument.room);
    }

    bool IsReady() const { return isReady; }
    void Start(const Sound& sound) { fluid_synth_noteon(synth.get(), 0, sound.key, sound.strength); }
    void End(const Sound& sound) { fluid_synth_noteoff(synth.get(), 0, sound.key); }
    void Write(std::span<glm::vec2> samples)
    {
        float* first = &samples.data()->x;
        fluid_synth_write_float(synth.get(), static_cast<int>(samples.size()), first, 0, 2, first, 1, 2);
    }

private:
    template <auto Delete>
    struct Deleter {
        void operator()(auto* object) const { Delete(object); }
    };
    std::unique_ptr<fluid_settings_t, Deleter<&delete_fluid_settings>> settings{new_fluid_settings()};
    std::unique_ptr<fluid_synth_t, Deleter<&delete_fluid_synth>> synth;
    bool isReady = false;
};

}  // namespace

Samples Play(const Score& score, const Instrument& instrument, double seconds)
{
    Synthesizer synthesizer(instrument);
    if (!synthesizer.IsReady()) return {};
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
        event.starts ? synthesizer.Start(*event.sound) : synthesizer.End(*event.sound);
        silent = std::max(silent, static_cast<std::size_t>((event.sound->end + kRingsOut) * kSampleRate));
    }
    writeTo(samples.size());
    return samples;
}

}  // namespace packer
