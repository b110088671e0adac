#pragma once

#include <string_view>
#include <vector>

namespace game {

/// A whole number; for any other text, and for one that is too large, `otherwise`.
int Number(std::string_view text, int otherwise = 0);
/// The numbers of "1001_500"; at least one. What is no number counts as 0.
std::vector<int> Numbers(std::string_view text, char separator = '_');

}  // namespace game
