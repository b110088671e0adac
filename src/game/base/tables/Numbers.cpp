/*
 * Splits text into whole numbers; a piece that can't be parsed keeps its place as 0, so "1001_x"
 * gives 1001 and 0.
 */
#include "game/base/tables/Numbers.h"

#include "engine/base/Split.h"
#include "engine/base/Text.h"

namespace game {

int Number(std::string_view text, int otherwise) { return engine::ParseInt(text).value_or(otherwise); }

std::vector<int> Numbers(std::string_view text, char separator)
{
    std::vector<int> numbers;
    for (const std::string_view piece : engine::Split(text, separator)) numbers.push_back(Number(piece));
    return numbers;
}

}  // namespace game
