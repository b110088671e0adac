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
    int pooled = 0;          ///< items of all pools, lent ones too
    std::size_t memory = 0;  ///< bytes that are allocated
};

}  // namespace game
