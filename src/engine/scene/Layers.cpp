/*
 * Turns layer names into indices and bit masks by their position in one fixed table, so reordering
 * the table changes both.
 */
#include "engine/scene/Layers.h"

#include <algorithm>
#include <array>

namespace engine {

int Layers::Index(std::string_view name)
{
    static constexpr std::array<std::string_view, 4> kNames{"Default", "UI", "SceneObject", "Obstacle"};
    const auto found = std::find(kNames.begin(), kNames.end(), name);
    return found == kNames.end() ? -1 : static_cast<int>(found - kNames.begin());
}

std::uint32_t Layers::Mask(std::initializer_list<std::string_view> names)
{
    std::uint32_t mask = 0;
    // "UI" and "Obstacle" give 2 | 8 = 10; an unknown name adds no bit.
    for (const std::string_view name : names)
        if (const int index = Index(name); index >= 0) mask |= 1u << index;
    return mask;
}

}  // namespace engine
