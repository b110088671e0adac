/*
 * Fills the piggy bank, lets its countdown run and checks that it pays or empties at the right
 * second. Time has two sources here: SetClock moves the clock of the day, which matters when the
 * bank starts again, and PlayFor hands out seconds of play, on which the countdown falls.
 * RestartAt joins both ends of a closed game, as it sets the clock and then disposes and
 * initialises the bank. Player data is left alone by it, so what was saved before is what the bank
 * finds.
 */
#include "game/progression/store/PiggyBankControl.h"

#include "game/base/GameNames.h"
#include "game/player/EverySecond.h"
#include "game/player/ProgressFixture.h"
#include "game/progression/store/ShopControl.h"

namespace game {
namespace {

using testing::ElementsAre;

constexpr std::int64_t kNow = 1'760'000'000;
constexpr int kCap = 100, kResetSecond = 3600;

class PiggyBankTest : public ProgressFixture {
protected:
    PiggyBankTest()
    {
        auto& settings = ConfigMgr::Instance().settingConfig.emplace();
        settings.PiggyBankSaveDiamondNum = 30;
        settings.PiggyBankMaxSaveDiamondNum = kCap;
        settings.PiggyBankResetSecond = kResetSecond;
        settings.PiggyBankUnlockLevel = 1;
        PlayerDataControl::I().SetIsFromServer(false);
        // The countdown runs on EverySecond, so that is started before the bank and, in the
        // destructor, disposed after it.
        EverySecond::I().OnInit();
        RestartAt(kNow);
    }
    ~PiggyBankTest() override
    {
        PiggyBankControl::I().OnDispose();
        EverySecond::I().OnDispose();
    }

    void SetClock(std::int64_t seconds) { saves.player.Frame({.utcMilliseconds = seconds * 1000, .draws = false}); }
    void RestartAt(std::int64_t seconds)
    {
        // The clock goes first, because OnInit works out from it how long the game was closed.
        SetClock(seconds);
        PiggyBankControl::I().OnDispose();
        PiggyBankControl::I().OnInit();
    }
    static void PlayFor(int seconds)
    {
        // Slightly more than a second, so that rounding can't make a call fall short. The surplus
        // doesn't add up: 3599 calls leave a full bank full, and one more empties it.
        for (int i = 0; i < seconds; ++i) EverySecond::I().Updata(1.01f, 1.01f);
    }
    static int Saved() { return PlayerDataControl::I().GetPiggyBankSavedDiamond(); }
    static int Left() { return PlayerDataControl::I().PiggyBankFullCountDown(); }
};

TEST_F(PiggyBankTest, FillsUpToItsTopAndEmptiesItselfWhenNobodyBuysIt)
{
    std::vector<int> saved, told;
    PiggyBankControl::I().PiggyBankInColdEvent.Add([&](int seconds) { told.push_back(seconds); });
    for (int facility = 0; facility < 5; ++facility) {
        PiggyBankControl::I().SaveDiamond();
        saved.push_back(Saved());
    }
    // The fourth deposit would make 120 and is cut to 100, the fifth changes nothing.
    EXPECT_THAT(saved, ElementsAre(30, 60, 90, kCap, kCap));
    PlayFor(2);
    // Filling up announces the whole 3600, and each second played one less. The fifth deposit
    // doesn't start the countdown again.
    EXPECT_THAT(told, ElementsAre(0, kResetSecond, kResetSecond - 1, kResetSecond - 2));
    PlayFor(kResetSecond - 3);
    EXPECT_EQ(Saved(), kCap);
    PlayFor(1);
    EXPECT_EQ(Saved(), 0);
    // An emptied bank pays nothing; its diamonds are simply gone.
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), 0);
    PiggyBankControl::I().SaveDiamond();
    PlayFor(5);
    EXPECT_EQ(Saved(), 30);
    EXPECT_EQ(told.back(), 0);
}

TEST_F(PiggyBankTest, AFullOneWaitsOnWhileTheGameIsClosed)
{
    struct Case {
        int away, left;
    };
    // 500 s away leave 3600 - 500 = 3100. After 4000 s the time is up and the bank is empty. A
    // clock set back by a day gives the full hour, not an hour and a day.
    for (const auto& [away, left] : {Case{500, 3100}, {4000, 0}, {-86400, kResetSecond}}) {
        RestartAt(kNow);
        PiggyBankControl::I().GMPiggyBankFull();
        RestartAt(kNow + away);
        EXPECT_EQ(Left(), left);
        EXPECT_EQ(Saved(), left > 0 ? kCap : 0);
        // No time left and one second played empty the bank, so the next case starts from the same
        // state.
        PiggyBankControl::I().GMResetPiggyBank(0);
        PlayFor(1);
    }
    PiggyBankControl::I().GMPiggyBankFull();
    PiggyBankControl::I().GMResetPiggyBank(20);
    PlayFor(5);
    EXPECT_EQ(Left(), 15);
}

TEST_F(PiggyBankTest, WhatItShowsAfterAPauseStaysTrueAfterARestart)
{
    constexpr int kPause = 5 * kResetSecond;
    PiggyBankControl::I().GMPiggyBankFull();
    SetClock(kNow + kPause);
    // The pause is five times as long as the countdown, yet takes nothing from it. The saved
    // moment has to move along too, or the restart below would count 18010 s as passed and empty
    // the bank.
    GlobalEventType::GamePauseTick.Send(kPause);
    EXPECT_EQ(Left(), kResetSecond);
    RestartAt(kNow + kPause + 10);
    EXPECT_EQ(Left(), kResetSecond - 10);
}

TEST_F(PiggyBankTest, AFullOneIsKeptThoughTheNetSetsTheClockRightDuringTheGame)
{
    // In seconds since 1970, so the clock stands in January of that year until SetClock jumps to
    // kNow.
    constexpr std::int64_t kEmptyBattery = 1'000'000;
    RestartAt(kEmptyBattery);
    PiggyBankControl::I().GMPiggyBankFull();
    SetClock(kNow);
    PlayFor(5);
    RestartAt(kNow + 10);
    // Five seconds played and ten closed. The decades of the jump count for nothing.
    EXPECT_EQ(Left(), kResetSecond - 15);
}

TEST_F(PiggyBankTest, OnlyAFullOneIsSoldAndItPaysAllThatItHolds)
{
    std::string message;
    PiggyBankControl::I().SaveDiamond();
    EXPECT_FALSE(ShopControl::I().CheckPiggyBankState(message));
    PiggyBankControl::I().GMPiggyBankFull();
    EXPECT_TRUE(ShopControl::I().CheckPiggyBankState(message));
    PiggyBankControl::I().PayOut();
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), kCap);
    EXPECT_EQ(Saved(), 0);
    PiggyBankControl::I().SaveDiamond();
    // One second longer than a whole countdown: had the payout left the old one running, the 30
    // diamonds would be gone.
    PlayFor(kResetSecond + 1);
    EXPECT_EQ(Saved(), 30) << "the old countdown still runs";
}

TEST_F(PiggyBankTest, OpensWithItsLevel)
{
    // Set after the bank has started with level 1, at which the other tests can save.
    PiggyBankControl::I().OpenLevel = 2;
    PiggyBankControl::I().SaveDiamond();
    EXPECT_EQ(Saved(), 0);
}

}  // namespace
}  // namespace game
