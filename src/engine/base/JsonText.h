#pragma once

#include <fmt/format.h>

#include <cmath>
#include <concepts>
#include <string>
#include <string_view>

#include "engine/base/Text.h"

namespace engine {

/// Appends the text as JSON: in quotes, with escapes for what would end or break it.
void AppendJson(std::string& json, std::string_view text);
inline void AppendJson(std::string& json, bool value) { json += value ? "true" : "false"; }

template <std::integral T>
void AppendJson(std::string& json, T value)
{
    const fmt::format_int digits(value);
    json.append(digits.data(), digits.size());
}

/// JSON has no infinite numbers; they become null.
template <std::floating_point T>
void AppendJson(std::string& json, T value)
{
    json += std::isfinite(value) ? ToText(value) : "null";
}

}  // namespace engine
