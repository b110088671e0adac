#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/base/BigInteger.h"
#include "engine/base/OrderedMap.h"

namespace core {

/// A time in which earnings while away are higher.
struct OfflineAdd {
    int starTime = 0;
    int endTime = 0;
    int multiple = 0;  ///< extra earnings in 1/10000: 10000 doubles them
};

/// Arithmetic and short texts for money. A value is the amount times 100: its last two digits are hundredths.
class BigNumExtension {
public:
    using BigInteger = engine::BigInteger;

    /// Unit suffixes by their magnitude. The first key says how many digits each step has.
    static void SetBigNumSymbol(engine::OrderedMap<int, std::string> table);
    /// At most four characters and the unit: 123456 → "1.23K".
    static std::string BigToString(const BigInteger& value);

    /// Exact in decimal; what remains below a hundredth is cut off.
    static BigInteger MulityWithFloat(const BigInteger& value, float factor);
    static BigInteger MulityWithFloat(const BigInteger& value, double factor);
    /// The factor counts to 7 decimals; the result is never 0.
    static BigInteger MulityWithTest(const BigInteger& value, float factor);
    static float Division(const BigInteger& a, const BigInteger& b);
    static BigInteger Division(const BigInteger& value, float divisor);  ///< the divisor counts to 2 decimals
    static BigInteger Pow(const BigInteger& value, float exponent);      ///< from the first 3 digits
    static int GetDigit(const BigInteger& value);                        ///< digits of the whole amount, less 1

    /// 0 for a text that is no whole number.
    static BigInteger GetPowByString(std::string_view text, bool times100);
    static BigInteger GetPowByString(std::string_view text, bool integerPart, bool times100);

    static BigInteger OfflineGain(int from, int to, const BigInteger& perSecond, std::span<const OfflineAdd> windows);

    // Through exact decimals: 0.1 × 3 is 0.3.
    static double MultiplyFloat(double a, double b);
    static double ReductDouble(double a, double b);
};

}  // namespace core
