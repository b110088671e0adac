#include "engine/base/Numbers.h"

#include <fmt/format.h>

#include <cstdlib>

#include "engine/base/FrameworkException.h"

namespace engine {

double RoundHalfEven(double value, int decimals)
{
    const double scale = std::pow(10.0, decimals);
    return std::nearbyint(value * scale) / scale;
}

Decimal::Decimal(double value) : exponent(0)
{
    if (!std::isfinite(value)) throw FrameworkException("A number that is infinite or none has no decimal value.");
    constexpr int kDigits = 15;
    std::string text = fmt::format("{:.{}e}", value, kDigits - 1);
    const auto e = text.find('e');
    exponent = std::atoi(text.c_str() + e + 1) - (kDigits - 1);
    text.resize(e);
    std::erase(text, '.');
    digits = *BigInteger::Parse(text);
}

double Decimal::ToDouble() const
{
    return std::strtod(fmt::format("{}e{}", ToText(digits), exponent).c_str(), nullptr);
}

Decimal operator*(const Decimal& a, const Decimal& b) { return {a.digits * b.digits, a.exponent + b.exponent}; }

Decimal operator-(const Decimal& a, const Decimal& b)
{
    const int exponent = std::min(a.exponent, b.exponent);
    return {a.digits * BigInteger::PowerOfTen(a.exponent - exponent) -
                b.digits * BigInteger::PowerOfTen(b.exponent - exponent),
            exponent};
}

}  // namespace engine
