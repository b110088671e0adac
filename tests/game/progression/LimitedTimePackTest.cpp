/*
 * Runs a whole game and rewrites the summer pack's config row under it, to see when the pack's
 * entry appears, what the remaining time reads and what one delivery brings. The dates are texts
 * that Moment makes from the present time, so the outcome doesn't hang on the day of the run. A
 * listener on the entry event keeps isShown up to date through the whole test.
 */
#include "game/progression/store/LimitedTimePackCtrl.h"

#include "engine/base/DateTime.h"
#include "game/shop/ShopStage.h"

namespace game {
namespace {

using LimitedTimePackTest = ShopStage;

/// So many seconds after the test's start, as a clock in UTC+8 shows it.
std::string Moment(int seconds)
{
    constexpr std::int64_t kZone = 8 * 3'600'000;
    // The division drops the milliseconds, since the text below ends at whole seconds.
    const std::int64_t now = engine::Clock::UtcMilliseconds() / 1000 * 1000;
    return engine::ToText(engine::DateTime::FromUnixMilliseconds(now + kZone).AddSeconds(seconds),
                          "yyyy/MM/dd/HH:mm:ss");
}

TEST_F(LimitedTimePackTest, TheSummerGiftIsOnSaleBetweenItsDatesAndOnce)
{
    constexpr int kPack = static_cast<int>(LimitedPackType::SummerPack);
    GameRun& game = Open();
    PlayerDataControl::I().SetIsFromServer(false);
    LimitedTimePackCtrl& packs = LimitedTimePackCtrl::I();
    LimitedTimePackConfig& pack = *ConfigMgr::Instance().dicLimitedTimePack.Find(kPack);
    bool isShown = false;
    packs.SummerPackEntryEvent.Add([&](bool shown) { isShown = shown; });
    EXPECT_FALSE(isShown) << "the level is too low";

    pack.PackContent = {"1001_500", "1_1002_4"};
    pack.Level = 1;
    pack.StartTime = Moment(5);
    pack.EndTime = Moment(10);
    std::string seen;
    // One character a second, 14 in all. The pattern needs at least 4 dashes, 3 x and 3 dashes,
    // which leaves 4 seconds of play in when the two changes are noticed.
    for (int second = 0; second < 14; ++second) {
        game.RunFor(1);
        seen += isShown ? "x" : "-";
    }
    EXPECT_THAT(seen, testing::MatchesRegex("----+xxx+---+"));

    pack.StartTime = Moment(-1);
    pack.EndTime = Moment(31 * 86400);
    EXPECT_EQ(packs.SummerPackRemainingTime(), "") << "nothing presses yet";
    // One day, two hours and 62 seconds, so each unit has to carry into the next: 62 s reads as
    // 01m 02s.
    pack.EndTime = Moment(86400 + 2 * 3600 + 62);
    EXPECT_EQ(packs.SummerPackRemainingTime(), "1d 02h 01m 02s");
    game.RunFor(2.1);
    EXPECT_TRUE(isShown);
    // The entry has to go within the call, as no frame runs before the next check.
    EXPECT_TRUE(packs.Deliver(kPack));
    EXPECT_FALSE(isShown);
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), 500);
    EXPECT_EQ(PlayerDataControl::I().DecorationDatas().size(), 1u);

    // An id one above the pack's is refused with one logged error, and the list of purchases stays
    // as it was.
    EXPECT_FALSE(packs.Deliver(kPack + 1));
    EXPECT_EQ(log.TakeErrors().size(), 1u);
    EXPECT_THAT(PlayerDataControl::I().PurchasedPackIDList(), testing::ElementsAre(kPack));
}

}  // namespace
}  // namespace game
