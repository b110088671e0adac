#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/base/BigInteger.h"

namespace engine {

/// Equal but for the noise of single precision.
inline bool Approximately(float a, float b)
{
    const float noise = 0.000001f * std::max(std::abs(a), std::abs(b));
    return std::abs(b - a) < std::max(noise, 8 * std::numeric_limits<float>::denorm_min());
}

/// Halves go to the even neighbour: 0.5 → 0, 1.5 → 2.
double RoundHalfEven(double value, int decimals = 0);

/// A decimal fraction, exact: 0.1 is a tenth.
class Decimal {
public:
    /// What the number's first 15 digits say. Throws if it isn't finite.
    explicit Decimal(double value);
    double ToDouble() const;

    friend Decimal operator*(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b);

private:
    Decimal(BigInteger digits, int exponent) : digits(std::move(digits)), exponent(exponent) {}
    BigInteger digits;
    int exponent;  ///< of ten
};

}  // namespace engine
