#pragma once

#include <span>
#include <vector>

#include <glm/glm.hpp>

namespace engine {

/// Turns everything down for a moment where it would be too loud for the device, which would cut it off.
class Limiter {
public:
    explicit Limiter(int rate);  ///< samples a second
    void Apply(std::span<glm::vec2> block);

private:
    const float fall, rise;  ///< the most that the volume changes from one sample to the next
    float volume = 1;
    std::vector<float> allowed;
};

}  // namespace engine
