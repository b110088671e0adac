#pragma once

#include <array>
#include <atomic>
#include <mutex>
#include <vector>

#include "engine/audio/Limiter.h"
#include "engine/audio/SoundReader.h"
#include "engine/base/Single.h"

namespace engine {

/// One sound that is being heard. The main thread sets how, the mixer's thread plays it.
class Voice {
public:
    Voice(std::unique_ptr<SoundReader> reader, double seconds, glm::vec2 gain);

    void SetGain(glm::vec2 leftAndRight)
    {
        left = leftAndRight.x;
        right = leftAndRight.y;
    }
    void SetPitch(float factor) { pitch = factor; }
    void SetLoop(bool on) { loop = on; }
    void Stop() { stopped = true; }  ///< within a block, without a click

private:
    friend class Mixer;
    /// False once it has ended.
    bool AddTo(std::span<glm::vec2> mix, int rate);
    bool NextSample();

    std::atomic<float> left, right, pitch = 1;
    std::atomic<bool> loop = false, stopped = false;

    std::unique_ptr<SoundReader> reader;
    glm::vec2 gain;  ///< follows what is set over one block, since a jump would click
    std::array<glm::vec2, 512> read;
    std::size_t readCount = 0, readNext = 0;
    glm::vec2 before{0}, after{0};
    double between = 2;  ///< where it is from `before` to `after`; above 1 the next samples are due
};

/// Adds up all voices. It knows no device: who has one asks for the next block, from any thread. Without a mixer
/// sounds are silent, but last as long as ever.
class Mixer : public Single<Mixer> {
public:
    explicit Mixer(int rate) : rate(rate), limiter(rate) {}

    void Play(std::shared_ptr<Voice> voice);
    /// Every voice stands still until it is switched off again.
    void SetPaused(bool on) { paused = on; }
    void Mix(std::span<glm::vec2> block);

private:
    const int rate;
    std::atomic<bool> paused = false;
    float volume = 1;
    Limiter limiter;
    std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> voices;
};

}  // namespace engine
