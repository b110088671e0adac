#include "engine/base/Random.h"

namespace engine {

// SplitMix64: every 64-bit seed starts a good sequence, also 0, 1, 2…
std::uint32_t Random::Next()
{
    state += 0x9E3779B97F4A7C15u;
    std::uint64_t mixed = state;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9u;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBu;
    return static_cast<std::uint32_t>((mixed ^ (mixed >> 31)) >> 32);
}

void Random::Seed(std::uint64_t seed) { state = seed; }

Random& Random::Shared()
{
    static Random shared(1);
    return shared;
}

int Random::Range(int from, int end)
{
    if (end <= from) return from;
    const auto count = static_cast<std::uint32_t>(end) - static_cast<std::uint32_t>(from);
    const std::uint32_t surplus = -count % count;  // 2³² doesn't divide evenly: the first few draws are thrown away
    std::uint64_t product;
    do {
        product = std::uint64_t(Next()) * count;
    } while (static_cast<std::uint32_t>(product) < surplus);
    return static_cast<int>(static_cast<std::uint32_t>(from) + static_cast<std::uint32_t>(product >> 32));
}

float Random::Range(float from, float to)
{
#pragma STDC FP_CONTRACT OFF  // a fused multiplication would give other results on machines that have one
    constexpr std::uint32_t kSteps = (1u << 24) - 1;
    const double part = static_cast<double>(Next() >> 8) / kSteps;
    return static_cast<float>(from * (1 - part) + to * part);
}

}  // namespace engine
