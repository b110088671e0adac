#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace engine {

/// Layers have fixed places and names: what a camera sees, what a ray meets.
class Layers {
public:
    static int Index(std::string_view name);  ///< -1 if there is none of that name
    static std::uint32_t Mask(std::initializer_list<std::string_view> names);
};

}  // namespace engine
