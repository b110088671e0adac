#include "game/base/tables/Numbers.h"

#include "engine/base/Split.h"
#include "engine/base/Text.h"

namespace game {

std::vector<int> Numbers(std::string_view text, char separator)
{
    std::vector<int> numbers;
    for (const std::string_view piece : engine::Split(text, separator))
        numbers.push_back(static_cast<int>(engine::ParseInteger(piece).value_or(0)));
    return numbers;
}

}  // namespace game
