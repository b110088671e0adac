#include "engine/render/Sorting.h"

#include <algorithm>

namespace engine {
namespace {

std::vector<std::string>& Names()
{
    static auto* names = new std::vector<std::string>{"Default", "UIWindow", "UIPopup", "Top"};
    return *names;
}

}  // namespace

int SortingLayers::Id(std::string_view name)
{
    const auto found = std::find(Names().begin(), Names().end(), name);
    return found == Names().end() ? 0 : static_cast<int>(found - Names().begin());
}

std::string_view SortingLayers::Name(int id)
{
    return id >= 0 && id < static_cast<int>(Names().size()) ? std::string_view(Names()[id]) : "";
}

void SortingLayers::SetNames(std::vector<std::string> names) { Names() = std::move(names); }

}  // namespace engine
