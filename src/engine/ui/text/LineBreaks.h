#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

enum class LineBreak : std::uint8_t { None, Allowed, Forced };

/// Whether a line may end after each of the characters. Knows where Chinese and Japanese may break, and the words of
/// Thai, which no blanks part.
std::vector<LineBreak> FindLineBreaks(const std::u32string& characters);

bool IsBlank(char32_t character);

}  // namespace engine
