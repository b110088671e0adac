#pragma once

#include <glm/glm.hpp>

namespace game {

// Lines of the log in which testers see the shop at work.
inline constexpr glm::vec4 kRed{1, 0, 0, 1}, kCyan{0, 1, 1, 1}, kBlue{0, 0, 1, 1};

}  // namespace game
