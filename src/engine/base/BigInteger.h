#pragma once

#include <compare>
#include <cstddef>
#include <cstdint>
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

/// A whole number of any size. Files hold it as decimal text.
class BigInteger {
public:
    BigInteger(std::int64_t value = 0);
    BigInteger(const BigInteger& other);
    BigInteger(BigInteger&& other) noexcept;
    BigInteger& operator=(const BigInteger& other);
    BigInteger& operator=(BigInteger&& other) noexcept;
    ~BigInteger();

    /// Digits with a sign at most; blanks around them don't count.
    static std::optional<BigInteger> Parse(std::string_view text);
    static BigInteger PowerOfTen(unsigned exponent);

    BigInteger& operator+=(const BigInteger& other);
    BigInteger& operator-=(const BigInteger& other);
    BigInteger& operator*=(const BigInteger& other);
    BigInteger& operator/=(const BigInteger& other);  ///< cuts toward zero; throws for a divisor of 0
    friend BigInteger operator+(BigInteger a, const BigInteger& b) { return a += b; }
    friend BigInteger operator-(BigInteger a, const BigInteger& b) { return a -= b; }
    friend BigInteger operator*(BigInteger a, const BigInteger& b) { return a *= b; }
    friend BigInteger operator/(BigInteger a, const BigInteger& b) { return a /= b; }
    BigInteger operator-() const { return BigInteger() - *this; }

    friend bool operator==(const BigInteger& a, const BigInteger& b) { return a.Compare(b) == 0; }
    friend std::strong_ordering operator<=>(const BigInteger& a, const BigInteger& b) { return a.Compare(b) <=> 0; }

    friend std::ostream& operator<<(std::ostream& stream, const BigInteger& value);

    double ToDouble() const;

private:
    friend std::string ToText(const BigInteger& value, std::string_view format);
    struct Access;
    int Compare(const BigInteger& other) const;

    // Holds the library's number in place: its header would slow down everybody who counts gold.
    alignas(std::max_align_t) std::byte room[32];
};

std::string ToText(const BigInteger& value, std::string_view format = {});

template <>
struct CustomText<BigInteger> {
    static std::string Write(const BigInteger& value) { return ToText(value); }
    static bool Read(BigInteger& value, std::string_view text)
    {
        auto parsed = BigInteger::Parse(text);
        if (parsed) value = std::move(*parsed);
        return parsed.has_value();
    }
};

}  // namespace engine
