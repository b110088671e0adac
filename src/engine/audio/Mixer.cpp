/*
 * Adds up voices block by block. `Mix` asks each voice to add itself, drops those that have ended,
 * and then applies the pause and the limiter to the sum. A voice draws samples from its reader
 * through `NextSample` and goes between two neighbours in steps that follow the pitch and both
 * rates.
 */
#include "engine/audio/Mixer.h"

#include <algorithm>

namespace engine {

Voice::Voice(std::unique_ptr<SoundReader> from, double seconds, glm::vec2 gain)
    : left(gain.x), right(gain.y), reader(std::move(from)), gain(gain)
{
    reader->Seek(static_cast<std::int64_t>(seconds * reader->Rate()));
}

bool Voice::AddTo(std::span<glm::vec2> mix, int rate)
{
    // Read once: a voice that is stopped meanwhile still gets a whole block to fade out in, the
    // next one.
    const bool last = stopped;
    const glm::vec2 target = last ? glm::vec2(0) : glm::vec2(left.load(), right.load());
    const glm::vec2 gainStep = (target - gain) / static_cast<float>(mix.size());
    // A sound at 22050 in a mix at 44100 goes by 0.5 at pitch 1, so every second sample is halfway
    // between two read ones.
    const double step = static_cast<double>(reader->Rate()) / rate * pitch;
    for (std::size_t next = 0; next < mix.size();) {
        for (; between >= 1; between -= 1)
            if (!NextSample()) return false;
        // Copies: for all the compiler knows, a sample that is written could be one of the members.
        const glm::vec2 from = before, way = after - before;
        glm::vec2 loud = gain;
        double place = between;
        for (; place < 1 && next < mix.size(); place += step)
            mix[next++] += (loud += gainStep) * (from + way * static_cast<float>(place));
        gain = loud;
        between = place;
    }
    return !last;
}

bool Voice::NextSample()
{
    if (readNext == readCount) {
        readNext = 0;
        readCount = reader->Read(read);
        if (readCount == 0 && loop) {
            reader->Seek(0);
            readCount = reader->Read(read);
        }
        if (readCount == 0) return false;
    }
    before = std::exchange(after, read[readNext++]);
    return true;
}

void Mixer::Play(std::shared_ptr<Voice> voice)
{
    const std::lock_guard lock(mutex);
    voices.push_back(std::move(voice));
}

void Mixer::Mix(std::span<glm::vec2> block)
{
    std::fill(block.begin(), block.end(), glm::vec2(0));
    const float target = paused ? 0 : 1;
    // Once the fade to the pause is done, no voice is asked, so each keeps its place. An empty
    // block would divide by zero below.
    if (block.empty() || (volume == 0 && target == 0)) return;
    {
        const std::lock_guard lock(mutex);
        std::erase_if(voices, [&](const auto& voice) { return !voice->AddTo(block, rate); });
    }
    const float step = (target - volume) / static_cast<float>(block.size());
    for (glm::vec2& sample : block) sample *= volume += step;
    volume = target;
    limiter.Apply(block);
}

}  // namespace engine
