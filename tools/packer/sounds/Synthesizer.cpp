/*
 * Plays one instrument through FluidSynth. The constructor loads the recordings and gives every
 * key in the instrument's notes a channel with program, place and room. Press, Release, Silence
 * and TurnDown then change what the following Write renders, so calls have to come in the order of
 * the music.
 */
#include "packer/sounds/Synthesizer.h"

#include <fluidsynth.h>

#include <cmath>

namespace packer {
namespace {

// 11 is what MIDI calls expression; it scales a channel's level.
constexpr int kPan = 10, kVolume = 11, kReverb = 91;  // as MIDI numbers them

}  // namespace

struct Synthesizer::Parts {
    // The settings come first, as the synthesizer takes its rate and channels from them when it is
    // created. 128 channels give one to each key from 0 to 127.
    Parts()
    {
        fluid_settings_setnum(settings, "synth.sample-rate", kSampleRate);
        fluid_settings_setint(settings, "synth.midi-channels", 128);
        fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
        fluid_settings_setint(settings, "synth.chorus.active", 0);
        fluid_settings_setnum(settings, "synth.reverb.room-size", 0.5);
        fluid_settings_setnum(settings, "synth.reverb.damp", 0.4);
        fluid_settings_setnum(settings, "synth.reverb.width", 0.8);
        fluid_settings_setnum(settings, "synth.reverb.level", 0.7);
        synth = new_fluid_synth(settings);
    }
    // The synthesizer uses the settings, so it has to go before them.
    ~Parts()
    {
        delete_fluid_synth(synth);
        delete_fluid_settings(settings);
    }
    void Control(int key, int number, double value) const
    {
        fluid_synth_cc(synth, key, number, static_cast<int>(std::lround(value)));
    }

    fluid_settings_t* settings = new_fluid_settings();
    fluid_synth_t* synth;
};

/// Each key has a channel of its own, so that it can have a volume of its own.
Synthesizer::Synthesizer(const Instrument& instrument) : parts(std::make_unique<Parts>())
{
    const int font = fluid_synth_sfload(parts->synth, kInstruments, 0);
    for (const Note& note : instrument.notes) {
        // If loading failed, `font` is no valid number and the selection fails too, which clears
        // isReady. An instrument without notes stays ready.
        isReady &=
            fluid_synth_program_select(parts->synth, note.key, font, instrument.bank, instrument.program) == FLUID_OK;
        // −1 gives 1, 0 gives the middle, 64, and 1 gives 127.
        parts->Control(note.key, kPan, 64 + 63 * instrument.place);
        parts->Control(note.key, kReverb, 127 * instrument.room);
    }
}

Synthesizer::~Synthesizer() = default;

void Synthesizer::Press(int key, int strength) { fluid_synth_noteon(parts->synth, key, key, strength); }
void Synthesizer::Release(int key) { fluid_synth_noteoff(parts->synth, key, key); }
// Cuts the whole channel at once, without the ringing that Release allows; no other key is on it.
void Synthesizer::Silence(int key) { fluid_synth_all_sounds_off(parts->synth, key); }
void Synthesizer::TurnDown(int key, double decibels)
{
    // FluidSynth's level follows the square of this value, hence 40 and not 20: 12 dB gives 64,
    // about half of 127. `decibels` mustn't be negative, as 127 is the highest value.
    parts->Control(key, kVolume, 127 * std::pow(10, -decibels / 40));
}

void Synthesizer::Write(std::span<glm::vec2> samples)
{
    // Left and right alternate in memory, so both outputs share one buffer, starting at 0 and 1 in
    // steps of 2.
    float* first = &samples.data()->x;
    fluid_synth_write_float(parts->synth, static_cast<int>(samples.size()), first, 0, 2, first, 1, 2);
}

}  // namespace packer
