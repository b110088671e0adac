/*
 * Carries out the arithmetic with Boost's cpp_int, which the class's own header doesn't have to
 * include. The library's number lives in the raw bytes of `room`: constructors build it there, the
 * destructor ends it, and whatever lies between reaches it through one accessor. Text goes in and
 * out as decimal digits, with the sign handled apart.
 */
#include "engine/base/BigInteger.h"

#include <boost/multiprecision/cpp_int.hpp>
#include <ostream>

#include "engine/base/FrameworkException.h"
#include "engine/base/Text.h"

namespace engine {

using Number = boost::multiprecision::cpp_int;

// Nested in the class, so it may touch `room`, yet the header needn't know the library's type. If
// that type ever outgrew the room, the assertion would stop the build.
struct BigInteger::Access {
    static Number& Of(BigInteger& value) { return *std::launder(reinterpret_cast<Number*>(value.room)); }
    static const Number& Of(const BigInteger& value)
    {
        return *std::launder(reinterpret_cast<const Number*>(value.room));
    }
    static_assert(sizeof(Number) <= sizeof(room) && alignof(Number) <= alignof(std::max_align_t));
};

BigInteger::BigInteger(std::int64_t value) { new (room) Number(value); }
BigInteger::BigInteger(const BigInteger& other) { new (room) Number(Access::Of(other)); }
// The other one still holds a number afterwards, since its destructor will end it too.
BigInteger::BigInteger(BigInteger&& other) noexcept { new (room) Number(std::move(Access::Of(other))); }
BigInteger::~BigInteger() { Access::Of(*this).~Number(); }

BigInteger& BigInteger::operator=(const BigInteger& other)
{
    Access::Of(*this) = Access::Of(other);
    return *this;
}

BigInteger& BigInteger::operator=(BigInteger&& other) noexcept
{
    Access::Of(*this) = std::move(Access::Of(other));
    return *this;
}

std::optional<BigInteger> BigInteger::Parse(std::string_view text)
{
    text = Trim(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    // With one sign gone only digits may follow, so "", "-" and "+-5" are refused before the
    // library sees them.
    if (text.empty() || text.find_first_not_of("0123456789") != std::string_view::npos) return std::nullopt;
    // The library would read a number that begins with 0 as octal.
    text.remove_prefix(std::min(text.find_first_not_of('0'), text.size() - 1));
    // One digit is always left: "007" has become "7", and "000" has become "0".
    BigInteger value;
    Access::Of(value).assign(std::string(text));
    // Negating subtracts from 0, so "-0" gives plain 0.
    return negative ? -value : value;
}

BigInteger BigInteger::PowerOfTen(unsigned exponent)
{
    BigInteger value;
    Access::Of(value) = boost::multiprecision::pow(Number(10), exponent);
    return value;
}

BigInteger& BigInteger::operator+=(const BigInteger& other)
{
    Access::Of(*this) += Access::Of(other);
    return *this;
}

BigInteger& BigInteger::operator-=(const BigInteger& other)
{
    Access::Of(*this) -= Access::Of(other);
    return *this;
}

BigInteger& BigInteger::operator*=(const BigInteger& other)
{
    Access::Of(*this) *= Access::Of(other);
    return *this;
}

BigInteger& BigInteger::operator/=(const BigInteger& other)
{
    // Checked first, so that callers get the program's own exception and not the library's.
    if (Access::Of(other).is_zero()) throw FrameworkException("A number was divided by zero.");
    Access::Of(*this) /= Access::Of(other);
    return *this;
}

int BigInteger::Compare(const BigInteger& other) const { return Access::Of(*this).compare(Access::Of(other)); }

std::ostream& operator<<(std::ostream& stream, const BigInteger& value) { return stream << ToText(value); }

double BigInteger::ToDouble() const { return Access::Of(*this).convert_to<double>(); }

std::string ToText(const BigInteger& value, std::string_view format)
{
    std::string digits = BigInteger::Access::Of(value).str();
    // FormatDigits takes the sign apart from the digits: -1200 is passed as true and "1200".
    const bool negative = digits.starts_with('-');
    if (negative) digits.erase(0, 1);
    return FormatDigits(negative, std::move(digits), format);
}

}  // namespace engine
