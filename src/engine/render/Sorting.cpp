/*
 * Translates sorting layers between name and id, and a `Sorting` to and from text.
 */
#include "engine/render/Sorting.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Text.h"

namespace engine {
namespace {

// The place in this list is the id, so a name put in between moves all later ids.
constexpr std::array<std::string_view, 4> kNames{"Default", "UIWindow", "UIPopup", "Top"};

}  // namespace

int SortingLayers::Id(std::string_view name)
{
    const auto found = std::find(kNames.begin(), kNames.end(), name);
    return found == kNames.end() ? 0 : static_cast<int>(found - kNames.begin());
}

std::string_view SortingLayers::Name(int id)
{
    return id >= 0 && id < static_cast<int>(kNames.size()) ? kNames[id] : "";
}

std::string CustomText<Sorting>::Write(const Sorting& sorting)
{
    return fmt::format("{} {}", SortingLayers::Name(sorting.layer), sorting.order);
}

bool CustomText<Sorting>::Read(Sorting& sorting, std::string_view text)
{
    const std::size_t blank = text.rfind(' ');
    if (blank == std::string_view::npos) return false;
    const std::string_view name = text.substr(0, blank);
    const auto order = ParseInteger(text.substr(blank + 1));
    const int layer = SortingLayers::Id(name);
    // `Id` gives 0 for unknown names as well, so the name is compared on the way back: "Foo 3"
    // yields "Default", is refused and leaves `sorting` as it was.
    if (!order || SortingLayers::Name(layer) != name) return false;
    sorting = {layer, static_cast<int>(*order)};
    return true;
}

}  // namespace engine
