/*
 * Checks how the command line is read: a full valid line, clock times around changes of summer
 * time, and faulty lines. `ParseOptions` returns the options together with a mistake, whose text
 * is empty when all is well.
 */
#include "app/Options.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <ctime>

#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"

namespace app {
namespace {

using testing::HasSubstr;

TEST(Options, AreReadWhole)
{
    // The seed is the largest 64-bit number, which a signed type or a double couldn't hold
    // exactly. The order for second 3 comes before the one for second 1, so that the checks below
    // show the sorting.
    const auto [options, mistake] = ParseOptions({"--headless", "--seconds", "2.5", "--seed", "18446744073709551615",
                                                  "--speed", "4", "--size", "300x400", "--do", "3 slow 2", "--do",
                                                  "1 say a  b", "--screenshot", "a.png", "--data", "/saves"});
    EXPECT_EQ(mistake, "");
    EXPECT_TRUE(options.headless);
    EXPECT_EQ(options.seconds, 2.5);
    EXPECT_EQ(options.seed, UINT64_MAX);
    EXPECT_EQ(options.speed, 4);
    EXPECT_EQ(options.size, glm::ivec2(300, 400));
    ASSERT_EQ(options.orders.size(), 2u);
    EXPECT_EQ(options.orders[0].action, "say a  b") << "by time, whatever the order on the line";
    EXPECT_EQ(options.orders[1].second, 3);
}

TEST(Options, TheClockIsTheDevicesOwnAroundChangesOfSummerTimeToo)
{
    const char* before = std::getenv("TZ");
    // Copied, because the pointer from `getenv` may no longer be valid after `setenv`.
    const std::string zone = before ? before : "";
    // One hour ahead of UTC, two in summer. In 2026 the clock skips from 2 to 3 on 29 March and
    // goes back from 3 to 2 on 25 October. The times below lie on both sides of each change and
    // outside the doubtful hour: 03:30 in March is 01:30 UTC, 03:30 in October is 02:30 UTC.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    for (const char* time : {"2026-03-29 01:30", "2026-03-29 03:30", "2026-10-25 01:30", "2026-10-25 03:30"}) {
        const std::int64_t utc = ParseOptions({"--clock", time}).options.clock.value();
        const auto local = engine::DateTime::FromUnixMilliseconds(utc + engine::Clock::ZoneOfDevice(utc));
        EXPECT_EQ(engine::ToText(local, "yyyy-MM-dd HH:mm"), time);
    }
    // A variable that wasn't set is removed again, not left empty. The C library takes over the
    // old zone with `tzset`, so later tests see it.
    before ? setenv("TZ", zone.c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST(Options, MistakesAreNamed)
{
    // Each line has one faulty option, and the mistake must name it. "2x" and "300x4y" begin as
    // valid numbers, so leftover characters have to be noticed; "nan" is neither below nor above a
    // limit, so a plain comparison may let it through.
    const std::vector<std::vector<std::string>> lines{{"--sped", "4"},
                                                      {"--speed"},
                                                      {"--speed", "0"},
                                                      {"--speed", "2x"},
                                                      {"--seconds", "-1"},
                                                      {"--seconds", "nan"},
                                                      {"--seconds", "inf"},
                                                      {"--size", "300"},
                                                      {"--size", "0x400"},
                                                      {"--size", "300x4y"},
                                                      {"--clock", "tomorrow"},
                                                      {"--do", "slow 2"},
                                                      {"--do", "1"},
                                                      {"--seed", "-1"},
                                                      {"--data", ""},
                                                      {"--size", "99999x99999"},
                                                      {"--clock", "2026-13-01"}};
    for (const auto& line : lines) EXPECT_THAT(ParseOptions(line).mistake, HasSubstr(line[0])) << line.back();
}

}  // namespace
}  // namespace app
