/*
 * Feeds stereo samples to libebur128 in small steps and, after each, keeps the highest momentary
 * loudness, since the library tells only the present one; the overall loudness and the peak are
 * asked of it when wanted.
 */
#include "engine/audio/LoudnessMeter.h"

#include <ebur128.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

struct LoudnessMeter::State {
    explicit State(int rate)
        : meter(ebur128_init(2, static_cast<unsigned long>(rate),
                             EBUR128_MODE_I | EBUR128_MODE_SAMPLE_PEAK | EBUR128_MODE_HISTOGRAM))
    {
    }
    ~State() { ebur128_destroy(&meter); }

    ebur128_state* meter;
};

LoudnessMeter::LoudnessMeter(int rate)
    : state(std::make_unique<State>(rate)),
      step(static_cast<std::size_t>(rate) / 20),
      loudest(-std::numeric_limits<double>::infinity())
{
}

LoudnessMeter::~LoudnessMeter() = default;

void LoudnessMeter::Add(std::span<const glm::vec2> samples)
{
    for (; !samples.empty(); samples = samples.subspan(std::min(step, samples.size()))) {
        // At 48000 samples a second a step is 2400. A `vec2` is two floats in a row, just as the
        // library wants left and right.
        ebur128_add_frames_float(state->meter, &samples.data()->x, std::min(step, samples.size()));
        double now = loudest;
        ebur128_loudness_momentary(state->meter, &now);
        loudest = std::max(loudest, now);
    }
}

double LoudnessMeter::Overall() const
{
    double loudness = 0;
    ebur128_loudness_global(state->meter, &loudness);
    return loudness;
}

double LoudnessMeter::Peak() const
{
    double left = 0, right = 0;
    ebur128_sample_peak(state->meter, 0, &left);
    ebur128_sample_peak(state->meter, 1, &right);
    // A peak of 0.5 gives about −6 dB, silence −infinity.
    return 20 * std::log10(std::max(left, right));
}

}  // namespace engine
