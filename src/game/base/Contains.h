/*
 * Searches a range from front to back; an empty one holds nothing.
 */
#pragma once

#include <algorithm>

namespace game {

template <class List, class Value>
bool Contains(const List& list, const Value& value)
{
    return std::ranges::find(list, value) != std::ranges::end(list);
}

}  // namespace game
