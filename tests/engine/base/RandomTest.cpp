#include "engine/base/Random.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

TEST(RandomTest, OneSeedGivesOneSequenceOnEveryMachine)
{
    Random random(42);
    std::vector<int> numbers;
    for (int i = 0; i < 5; ++i) numbers.push_back(random.Range(-100, 100));
    EXPECT_THAT(numbers, testing::ElementsAre(48, -69, -45, -32, -93));
    EXPECT_EQ(random.Range(0.1f, 0.9f), 0.794582427f);
}

TEST(RandomTest, RangesHaveTheEndsTheyPromise)
{
    Random random(1);
    std::array<int, 3> counts{};
    for (int i = 0; i < 30'000; ++i) ++counts.at(static_cast<std::size_t>(random.Range(5, 8) - 5));
    for (const int count : counts) EXPECT_NEAR(count, 10'000, 500);
    EXPECT_EQ(random.Range(7, 7), 7);
    for (int i = 0; i < 100; ++i) {
        EXPECT_LT(random.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
                  std::numeric_limits<int>::max());
        const float value = random.Range(-2.f, 3.f);
        EXPECT_TRUE(value >= -2.f && value <= 3.f);
    }
    EXPECT_EQ(random.Range(0.3f, 0.3f), 0.3f);
}

}  // namespace
}  // namespace engine
