#pragma once

#include <cstdint>

namespace engine {

/// Chance that is the same on every machine for the same seed. Main thread for the shared one.
class Random {
public:
    explicit Random(std::uint64_t seed) { Seed(seed); }
    void Seed(std::uint64_t seed);

    /// The one that everything in the game draws from, seeded by `--seed`.
    static Random& Shared();

    std::uint32_t Next();               ///< all 32 bits
    int Range(int from, int end);       ///< from … end − 1; `from` if that is empty
    float Range(float from, float to);  ///< both ends included
    float Unit() { return Range(0.f, 1.f); }

private:
    std::uint64_t state = 0;
};

}  // namespace engine
