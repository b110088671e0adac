#pragma once

#include <cstddef>
#include <string>

namespace game {

/// What the program holds at a moment. In a shop that doesn't grow any more, none of it grows with the hours.
struct Census {
    static Census Take();
    std::string ToText() const;

    int objects = 0;
    std::size_t tasks = 0;
    std::size_t tweens = 0;
    std::size_t listeners = 0;
    std::size_t effects = 0;  ///< that are shown
    std::size_t sounds = 0;   ///< groups of them
    std::size_t pooled = 0;   ///< records, models, guests and tips, whether lent or free
    std::size_t memory = 0;   ///< bytes that are allocated
};

}  // namespace game
