#pragma once

#include <compare>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

/// Where something flat is drawn among the others: by sorting layer, then by order, later ones on top.
struct Sorting {
    int layer = 0;
    int order = 0;
    auto operator<=>(const Sorting&) const = default;
};

/// "UIPopup -5": the layer's name and the order.
template <>
struct CustomText<Sorting> {
    static std::string Write(const Sorting& sorting);
    static bool Read(Sorting& sorting, std::string_view text);
};

/// Sorting layers by name. Their ids are their places, the last one on top.
class SortingLayers {
public:
    static int Id(std::string_view name);  ///< of an unknown name 0, the default one
    static std::string_view Name(int id);
};

}  // namespace engine
