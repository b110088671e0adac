/*
 * Expands the short forms of a rectangle in templates into JSON with the field names of
 * `RectTransform`, through one function for each key.
 */
#include "engine/ui/RectShorthands.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/ui/Layout.h"

namespace engine {
namespace {

std::string ExpandRect(std::string_view json)
{
    if (Trim(json) == "\"fill\"") return R"({"anchorMin":[0,0],"anchorMax":[1,1],"position":[0,0],"size":[0,0]})";
    const auto numbers = ReadRecord<std::vector<float>>(json);
    if (!numbers || numbers->size() != 4) return "";
    const std::vector<float>& rect = *numbers;
    // Anchors are left out. "size" is what `RectTransform` calls `extra`, so [10, 20, 300, 40] is
    // 300 wide just where the anchors are one point.
    return fmt::format(R"({{"position":[{},{}],"size":[{},{}]}})", rect[0], rect[1], rect[2], rect[3]);
}

std::string ExpandAnchor(std::string_view json)
{
    std::string_view name = Trim(json);
    // The length check also keeps `substr` from throwing on an empty value.
    if (name.size() > 2) name = name.substr(1, name.size() - 2);  // without its quotes
    const auto point = ParseEnum<TextAlignment>(name);
    if (!point) return "";
    const glm::vec2 part = PartOf(*point);
    return fmt::format(R"({{"anchorMin":[{0},{1}],"anchorMax":[{0},{1}],"pivot":[{0},{1}]}})", part.x, part.y);
}

}  // namespace

std::vector<Shorthand> RectShorthands()
{
    const Type& rect = TypeOf<RectTransform>();
    return {{"rect", &rect, &ExpandRect}, {"anchor", &rect, &ExpandAnchor}};
}

}  // namespace engine
