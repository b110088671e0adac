#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace engine {

/// Fills the placeholders of a text: "{0}", "{1:D2}", "{0:00}"; "{{" and "}}" stand for single braces. A placeholder
/// without a value stays as it is, since texts come from files.
std::string Format(std::string_view text, std::span<const Value> values);

template <class... Args>
    requires(sizeof...(Args) > 0 && !(std::is_convertible_v<Args, std::span<const Value>> || ...))
std::string Format(std::string_view text, Args&&... args)
{
    const Value values[] = {Value(std::forward<Args>(args))...};
    return Format(text, std::span<const Value>(values));
}

}  // namespace engine
