#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include <glm/glm.hpp>

// Texts are UTF-8. Whatever the machine says, they are written and read as in the United States.

namespace engine {

// --- values to text ----------------------------------------------------------------------------------------------
//
// Without a format a number has the shortest text that reads back as the same number. Formats: "D2" (digits), "F2"
// (decimals), "P0" (percent), "G7" (significant digits) and patterns such as "00" and "0.0##". A type of your own gets
// a text by a `ToText(value, format)` next to it.

std::string ToText(bool value, std::string_view format = {});  ///< "True", "False"
std::string ToText(std::int64_t value, std::string_view format = {});
std::string ToText(std::uint64_t value, std::string_view format = {});
std::string ToText(float value, std::string_view format = {});
std::string ToText(double value, std::string_view format = {});
inline std::string ToText(char value, std::string_view = {}) { return std::string(1, value); }
inline std::string ToText(std::string_view value, std::string_view = {}) { return std::string(value); }
inline std::string ToText(const char* value, std::string_view = {}) { return value ? value : "null"; }

template <std::integral T>
std::string ToText(T value, std::string_view format = {})
{
    if constexpr (std::signed_integral<T>)
        return ToText(static_cast<std::int64_t>(value), format);
    else
        return ToText(static_cast<std::uint64_t>(value), format);
}

/// "(x, y, z)", with two decimals unless the format says otherwise.
std::string ToText(const glm::vec2& value, std::string_view format = {});
std::string ToText(const glm::vec3& value, std::string_view format = {});
std::string ToText(const glm::vec4& value, std::string_view format = {});

/// The digits of a whole number of any size, written with a format.
std::string FormatDigits(bool negative, std::string digits, std::string_view format);

// --- text to values ----------------------------------------------------------------------------------------------

/// The whole text must be a number; blanks around it don't count.
std::optional<std::int64_t> ParseInteger(std::string_view text);
std::optional<int> ParseInt(std::string_view text);  ///< none if it is too large as well
std::optional<double> ParseNumber(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

/// "#rrggbb" or "#rrggbbaa".
std::optional<glm::vec4> ParseColor(std::string_view text);

std::string_view Trim(std::string_view text);

// --- letters and order -------------------------------------------------------------------------------------------

std::string ToLower(std::string_view text);

/// Below 0, 0 or above 0. Ordinal: by UTF-16 code units. Cultural: as a reader sorts.
int CompareOrdinal(std::string_view a, std::string_view b);
int CompareCultural(std::string_view a, std::string_view b);

// --- UTF-16 ------------------------------------------------------------------------------------------------------
//
// Lengths and offsets in files and algorithms count UTF-16 code units.

std::size_t Utf16Length(std::string_view text);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

}  // namespace engine
