/*
 * Computes with amounts held as whole hundredths and turns them into short texts. Fractional
 * factors first become whole numbers, either through their decimal text or as a count of equal
 * parts, so the big value is multiplied before anything is divided. The texts need the unit table,
 * which must be set before the first one is asked for; the arithmetic does without it.
 */
#include "core/utils/BigNumExtension.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/base/FrameworkException.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace core {
namespace {

using engine::BigInteger;
using engine::ToText;

struct Units {
    std::vector<std::string> suffixes;
    std::size_t groupSize = 0;
};

Units& TheUnits()
{
    static Units units;
    return units;
}

template <class T>
BigInteger Multiply(const BigInteger& value, T factor)
{
    if (std::isnan(factor)) throw engine::FrameworkException("An amount was multiplied by no number.");
    // Infinity becomes the largest finite number, which can be written in digits.
    factor = std::clamp(factor, std::numeric_limits<T>::lowest(), std::numeric_limits<T>::max());
    std::string text = ToText(factor);
    // Counting decimals and parsing need plain digits, so a text with an exponent is written anew
    // with two decimals.
    if (text.find('E') != std::string::npos) text = ToText(factor, "F2");
    const auto point = text.find('.');
    const auto decimals = point == std::string::npos ? 0 : text.size() - point - 1;
    std::erase(text, '.');
    // A value of 105 times 1.5 is 105 × 15 / 10 = 157: "1.5" has one decimal and reads "15"
    // without its point.
    return value * *BigInteger::Parse(text) / BigInteger::PowerOfTen(static_cast<unsigned>(decimals));
}

/// A factor as a whole number of its parts, within what the type holds.
template <class Whole>
Whole Parts(float factor, float parts)
{
    const double scaled = std::trunc(factor * parts);
    // The lowest value is a power of two and exact as a double, while the highest 64-bit one would
    // be rounded up; hence the end itself is excluded. The negated test below also rejects NaN.
    constexpr double kEnd = -static_cast<double>(std::numeric_limits<Whole>::min());
    if (!(scaled >= -kEnd && scaled < kEnd)) throw engine::FrameworkException("The factor is out of range.");
    return static_cast<Whole>(scaled);
}

std::string Amount(const BigInteger& value) { return ToText(value / 100); }

}  // namespace

void BigNumExtension::SetBigNumSymbol(engine::OrderedMap<int, std::string> table)
{
    if (table.empty()) throw engine::FrameworkException("The table of large numbers is empty.");
    Units units;
    units.groupSize = static_cast<std::size_t>(table.begin()->first);
    // Keys after the first are not kept: a suffix's place alone says how many groups of digits it
    // stands for.
    for (const auto& [magnitude, suffix] : table) units.suffixes.push_back(suffix);
    TheUnits() = std::move(units);
}

std::string BigNumExtension::BigToString(const BigInteger& value)
{
    constexpr std::size_t kShown = 4;
    const auto& [suffixes, groupSize] = TheUnits();
    if (suffixes.empty()) {
        engine::Log::Warning("大数据表未配置");
        return {};
    }
    if (value == 0) return "0";

    const std::string all = ToText(value);
    std::string digits, suffix;
    if (all.size() > groupSize + 2) {
        digits = Amount(value);
        // The 1 taken off keeps at least one digit before the point. With groups of three, 1234
        // has one group: the first suffix, and "1.234" cut to "1.23".
        const std::size_t groups = (digits.size() - 1) / groupSize;
        suffix = suffixes[std::min(groups, suffixes.size()) - 1];
        digits.insert(digits.size() - groupSize * groups, 1, '.');
        digits.resize(std::min(digits.size(), kShown));
    } else {
        // Value 5 becomes "05", ".05" and at last "0.05"; value 1234 becomes "12.34" and is cut to
        // "12.3".
        digits = std::string(all.size() < 2 ? 2 - all.size() : 0, '0') + all;
        digits.insert(digits.size() - 2, 1, '.');
        if (all.size() >= kShown)
            digits.resize(kShown);
        else
            digits.insert(0, kShown - digits.size(), '0');
    }
    const auto point = digits.find('.');
    const bool isWhole = digits.find_first_not_of('0', point + 1) == std::string::npos;
    // A point left at the end goes, as in "123.". Zeros behind it go only for values of up to five
    // digits: 100 gives "1", but with groups of three 100000 keeps "1.00" before its unit.
    if (point != std::string::npos && (point + 1 == digits.size() || (all.size() <= 5 && isWhole)))
        digits.resize(point);
    return digits + suffix;
}

BigInteger BigNumExtension::MulityWithFloat(const BigInteger& value, float factor) { return Multiply(value, factor); }
BigInteger BigNumExtension::MulityWithFloat(const BigInteger& value, double factor) { return Multiply(value, factor); }

BigInteger BigNumExtension::MulityWithTest(const BigInteger& value, float factor)
{
    constexpr int kParts = 10'000'000;
    const BigInteger result = value * Parts<std::int64_t>(factor, kParts) / kParts;
    // A product cut to 0 becomes one hundredth, also when the value or the factor is 0.
    return result == 0 ? 1 : result;
}

float BigNumExtension::Division(const BigInteger& a, const BigInteger& b)
{
    if (a == 0 || b == 0) return 0;
    return static_cast<float>(a.ToDouble() / b.ToDouble());
}

BigInteger BigNumExtension::Division(const BigInteger& value, float divisor)
{
    // A divisor of 2.5 counts as 250 parts, so 1000 becomes 100000 / 250 = 400.
    return value * 100 / Parts<std::int32_t>(divisor, 100);
}

BigInteger BigNumExtension::Pow(const BigInteger& value, float exponent)
{
    const std::string digits = Amount(value);
    const std::string first = (digits + "00").substr(0, 3);
    const float mantissa = std::pow(*engine::ParseFloat(first.substr(0, 1) + "." + first.substr(1)), exponent);
    const float power = static_cast<float>(digits.size() - 1) * exponent;
    // Only the whole part of the power goes into the exact scale. Amount 1000 with exponent 0.5
    // has power 1.5: scale 10 times rest 3.16 is cut to 31 and returned as 3100. A negative power
    // leaves this at 0, and the rest carries it.
    const float whole = std::max(std::trunc(power), 0.0f);
    const float rest = std::pow(10.0f, power - whole);
    const auto scale = BigInteger::PowerOfTen(static_cast<unsigned>(whole));
    return Multiply(scale, mantissa * rest) * 100;
}

int BigNumExtension::GetDigit(const BigInteger& value) { return static_cast<int>(Amount(value).size()) - 1; }

BigInteger BigNumExtension::GetPowByString(std::string_view text, bool times100)
{
    return BigInteger::Parse(text).value_or(0) * (times100 ? 100 : 1);
}

BigInteger BigNumExtension::GetPowByString(std::string_view text, bool integerPart, bool times100)
{
    return GetPowByString(integerPart ? text.substr(0, text.find('.')) : text, times100);
}

BigInteger BigNumExtension::OfflineGain(int from, int to, const BigInteger& perSecond,
                                        std::span<const OfflineAdd> windows)
{
    BigInteger extra;
    for (const auto& [start, end, multiple] : windows) {
        if (from >= end || start >= to) continue;
        if (start >= end) {
            engine::Log::Warning("离线增量收益结束时间不能小于开始时间");
            continue;
        }
        const std::int64_t overlap = std::int64_t{std::min(to, end)} - std::max(from, start);
        // Divided by 10000 only once, after the loop, so little is cut off. For 0 to 100 at 10 a
        // second, a window from 50 to 150 with multiple 5000 overlaps by 50 and adds 250 to 1000.
        // Windows that overlap each other both count.
        extra += perSecond * overlap * multiple;
    }
    return perSecond * (std::int64_t{to} - from) + extra / 10000;
}

double BigNumExtension::MultiplyFloat(double a, double b)
{
    return (engine::Decimal(a) * engine::Decimal(b)).ToDouble();
}
double BigNumExtension::ReductDouble(double a, double b)
{
    return (engine::Decimal(a) - engine::Decimal(b)).ToDouble();
}

}  // namespace core
