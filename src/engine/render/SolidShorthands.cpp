/*
 * Turns the short text of a solid into the JSON fields of a `SolidPart`. `Expand` takes it apart
 * at the blanks, writes colours and flags straight into the result and gathers the numbers, whose
 * meaning depends on how many there are. A word it doesn't know makes the whole result empty.
 */
#include "engine/render/SolidShorthands.h"

#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/render/SolidPart.h"

namespace engine {
namespace {

template <Solid solid>
std::string Expand(std::string_view json)
{
    json = Trim(json);
    if (json.size() < 2 || json.front() != '"') return "";
    std::vector<float> numbers;
    std::string fields = fmt::format(R"({{"solid":"{}")", EnumName(solid));
    for (std::string_view rest = json.substr(1, json.size() - 2); !rest.empty();) {
        const std::string_view word = rest.substr(0, rest.find(' '));
        // The blank goes with its word; after the last word there is none, hence the `min`.
        rest.remove_prefix(std::min(word.size() + 1, rest.size()));
        if (const auto number = ParseFloat(word))
            numbers.push_back(*number);
        else if (ParseColor(word))
            fields += fmt::format(R"(,"color":"{}")", word);
        else if (word == "bare")
            fields += R"(,"outline":false,"shadow":false)";
        else if (word == "bright")
            fields += R"(,"twoTones":false)";
        else
            return "";
    }
    // One number counts for all three directions, so 0.2 becomes 0.2, 0.2, 0.2. A fourth is the
    // rounding; two or five are refused below.
    if (numbers.size() == 1) numbers.resize(3, numbers[0]);
    if (numbers.size() == 4) fields += fmt::format(R"(,"rounding":{})", numbers[3]);
    if (numbers.size() != 3 && numbers.size() != 4) return "";
    return fmt::format(R"({},"size":[{},{},{}]}})", fields, numbers[0], numbers[1], numbers[2]);
}

}  // namespace

std::vector<Shorthand> SolidShorthands()
{
    const Type& part = TypeOf<SolidPart>();
    return {{"ball", &part, &Expand<Solid::Ball>},
            {"box", &part, &Expand<Solid::Box>},
            {"cylinder", &part, &Expand<Solid::Cylinder>},
            {"cone", &part, &Expand<Solid::Cone>},
            {"tube", &part, &Expand<Solid::Tube>}};
}

}  // namespace engine
