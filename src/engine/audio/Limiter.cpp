#include "engine/audio/Limiter.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kLoudest = 0.98f;
constexpr float kFallTime = 0.003f;  // seconds from full volume to none
constexpr float kRiseTime = 0.5f;

float Size(const glm::vec2& sample) { return std::max(std::abs(sample.x), std::abs(sample.y)); }

}  // namespace

Limiter::Limiter(int rate)
    : fall(1 / (kFallTime * static_cast<float>(rate))), rise(1 / (kRiseTime * static_cast<float>(rate)))
{
}

void Limiter::Apply(std::span<glm::vec2> block)
{
    const bool isLoud = std::ranges::any_of(block, [](const glm::vec2& sample) { return Size(sample) > kLoudest; });
    if (!isLoud && volume >= 1) return;
    allowed.resize(block.size());
    // From the end, so that the volume is down already when a loud place comes.
    float next = 1;
    for (std::size_t i = block.size(); i-- > 0;)
        next = allowed[i] = std::min(kLoudest / std::max(Size(block[i]), kLoudest), next + fall);
    for (std::size_t i = 0; i < block.size(); ++i) block[i] *= volume = std::min(allowed[i], volume + rise);
}

}  // namespace engine
