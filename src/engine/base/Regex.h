#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct pcre2_real_code_8;

namespace engine {

/// A regular expression with look-ahead, look-behind of fixed length, and classes that know all of Unicode. Compile it
/// once: `static const Regex number("^-?[0-9]+$");`. Views point into the text that was searched.
class Regex {
public:
    /// Throws std::invalid_argument with the place of the fault.
    explicit Regex(std::string_view pattern);

    bool Matches(std::string_view text) const { return First(text).has_value(); }
    std::optional<std::string_view> First(std::string_view text) const;
    std::vector<std::string_view> All(std::string_view text) const;
    /// What stands before, between and behind the matches.
    std::vector<std::string_view> Split(std::string_view text) const;
    /// Every match replaced. "$1" and "${name}" stand for groups, "$$" for a dollar sign.
    std::string Replace(std::string_view text, std::string_view replacement) const;

private:
    std::shared_ptr<const pcre2_real_code_8> code;
};

}  // namespace engine
