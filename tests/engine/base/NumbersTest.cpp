#include "engine/base/Numbers.h"

#include <gtest/gtest.h>

#include "engine/base/FrameworkException.h"
#include "engine/base/ObjectPool.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"
#include "engine/base/Value.h"

namespace engine {
namespace {

TEST(BigInteger, CountsExactlyAtAnySize)
{
    const BigInteger big = BigInteger::PowerOfTen(30) + 7;
    EXPECT_EQ(ToText(big), "1000000000000000000000000000007");
    EXPECT_EQ(ToText(big * big / big - big), "0");
    EXPECT_EQ(ToText(BigInteger(-7) / 2), "-3");
    EXPECT_EQ(ToText(BigInteger(std::numeric_limits<std::int64_t>::min())), "-9223372036854775808");
    EXPECT_LT(-big, BigInteger(3));
    EXPECT_THROW(big / 0, FrameworkException);

    BigInteger copy = big;
    BigInteger moved = std::move(copy);
    copy = moved;
    EXPECT_EQ(copy, big);
}

TEST(BigInteger, ReadsDecimalDigitsOnly)
{
    EXPECT_EQ(*BigInteger::Parse(" -0010 "), -10);
    EXPECT_EQ(*BigInteger::Parse("+0"), 0);
    for (const char* text : {"", "-", "1.5", "0x10", "--1", "1 2"}) EXPECT_FALSE(BigInteger::Parse(text)) << text;
}

TEST(Decimal, KnowsATenthExactly)
{
    EXPECT_EQ((Decimal(0.1) * Decimal(3)).ToDouble(), 0.3);
    EXPECT_EQ((Decimal(0.3) - Decimal(0.1)).ToDouble(), 0.2);
    EXPECT_EQ((Decimal(-1.5e300) - Decimal(2)).ToDouble(), -1.5e300);
    EXPECT_THROW(Decimal{std::numeric_limits<double>::infinity()}, FrameworkException);
}

TEST(Numbers, HalvesGoToTheEvenNeighbour)
{
    EXPECT_EQ(RoundHalfEven(0.5), 0);
    EXPECT_EQ(RoundHalfEven(-1.5), -2);
    EXPECT_EQ(RoundHalfEven(0.125, 2), 0.12);
    EXPECT_TRUE(Approximately(0.1f + 0.2f, 0.3f));
    EXPECT_FALSE(Approximately(0, 1e-30f));
}

TEST(OrderedMap, KeepsTheOrderOfFirstInsertion)
{
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}, {"b", 9}};
    map["c"] = 3;
    map["b"] = 4;
    EXPECT_TRUE(map.Remove("a"));
    OrderedMap<std::string, int> copy = map;
    map.clear();
    copy["a"] = 5;
    std::string order;
    for (const auto& [key, value] : copy) order += key + std::to_string(value);
    EXPECT_EQ(order, "b4c3a5");
    EXPECT_EQ(copy.Find("x"), nullptr);

    const OrderedMap<Value, int> rows{{7, 1}, {"7", 2}, {7, 3}};
    EXPECT_EQ(rows.size(), 2u);
    EXPECT_EQ(*rows.Find(7), 1);
}

TEST(ObjectPool, LendsEachObjectToOneOwner)
{
    int made = 0, returned = 0;
    ObjectPool<int> pool({.create = [&] { return std::make_unique<int>(++made); },
                          .take = [](int& object) { object += 10; },
                          .giveBack = [&](int&) { ++returned; }},
                         1, 1);
    int* first = pool.Take();
    int* second = pool.Take();
    EXPECT_EQ(*second, 12);
    pool.Return(first);
    EXPECT_THROW(pool.Return(first), FrameworkException);
    EXPECT_EQ(pool.Take(), first);
    EXPECT_EQ(*first, 21);
    pool.Return(first);
    pool.Return(second);  // one too many to keep
    EXPECT_EQ(pool.FreeCount(), 1u);
    EXPECT_EQ(returned, 3);
}

}  // namespace
}  // namespace engine
