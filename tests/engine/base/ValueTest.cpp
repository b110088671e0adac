/*
 * Checks a holder for values of many types. Get wants the stored type and throws for another,
 * while ToInt and its relatives convert. Objects are the exception: they also answer to related
 * classes, and a Value doesn't keep them alive.
 */
#include "engine/base/Value.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <limits>
#include <vector>

#include "engine/base/FrameworkException.h"

namespace engine {
namespace {

struct Role : Tracked {};
struct Waiter : Role {};

TEST(Value, KnowsItsExactType)
{
    const Value gold = 5;
    EXPECT_TRUE(gold.Is<int>());
    EXPECT_FALSE(gold.Is<std::int64_t>());
    EXPECT_EQ(gold.Get<int>(), 5);
    EXPECT_THROW(gold.Get<float>(), FrameworkException);
    EXPECT_TRUE(Value("cat").Is<std::string>());
    EXPECT_FALSE(Value().HasValue());
}

TEST(Value, AnObjectAnswersToItsBasesUntilItIsGone)
{
    auto waiter = std::make_unique<Waiter>();
    const Value value = Ref<Role>(waiter.get());
    // Stored as a Ref to the base, the object is still found as the Waiter it really is.
    EXPECT_EQ(value.Get<Waiter*>(), waiter.get());
    EXPECT_EQ(value.Get<Ref<Role>>(), waiter.get());
    EXPECT_THAT(value.ToText(), testing::HasSubstr("Waiter"));
    EXPECT_THROW(Value(static_cast<Role*>(waiter.get())).Get<int>(), FrameworkException);

    waiter.reset();
    EXPECT_FALSE(value.HasValue());
    // For an object that is gone, Get gives null instead of throwing.
    EXPECT_EQ(value.Get<Waiter*>(), nullptr);
    EXPECT_EQ(value.ToText(), "null");
}

TEST(Value, ConvertsToNumbers)
{
    // Halves go to the even neighbour: 2.5 becomes 2, and 3.5 becomes 4.
    EXPECT_EQ(Value(2.5f).ToInt(), 2);
    EXPECT_EQ(Value(3.5).ToLong(), 4);
    EXPECT_EQ(Value(" 12 ").ToInt(), 12);
    EXPECT_EQ(Value("0.25").ToFloat(), 0.25f);
    EXPECT_EQ(Value().ToInt(), 0);
    EXPECT_EQ(Value(true).ToInt(), 1);
    EXPECT_TRUE(Value("True").ToBool());
    EXPECT_THROW(Value("cat").ToInt(), FrameworkException);
    // Beyond the largest int, 2147483647, so it throws instead of wrapping.
    EXPECT_THROW(Value(3e9).ToInt(), FrameworkException);
    EXPECT_THROW(Value(std::numeric_limits<double>::quiet_NaN()).ToLong(), FrameworkException);
}

TEST(Value, CopiesShareLargeContents)
{
    const Value list = std::vector<std::string>(9, "long enough to need memory of its own");
    Value copy = list;
    EXPECT_EQ(copy, list);
    EXPECT_EQ(copy.Get<std::vector<std::string>>()[8], "long enough to need memory of its own");
    Value moved = std::move(copy);
    EXPECT_EQ(moved, list);
    EXPECT_FALSE(copy.HasValue());
    // The type counts in a comparison, so equal numbers of different types differ.
    EXPECT_NE(Value(1), Value(1.0f));
}

}  // namespace
}  // namespace engine
