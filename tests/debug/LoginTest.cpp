/*
 * Plays the whole program on made-up devices against a local account server and compares the shop
 * states they print. A device is a folder: using its name again continues from what it saved, and
 * a new name starts with nothing, so what shows up there after a login came from the server. The
 * tests differ in who plays in which order, and in what the server is told to do wrong.
 */
#include <gmock/gmock.h>

#include "app/PlayGame.h"
#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "game/GameRun.h"
#include "game/base/tables/StoreTables.h"
#include "net/server/AccountServer.h"

namespace debug {
namespace {

using testing::AllOf;
using testing::HasSubstr;

struct LoginTest : testing::Test {
    /// Plays on a device, and gives the shop's last state.
    std::string Play(const std::string& device, const std::vector<std::string>& orders)
    {
        const ProgramRun run = app::Play(folder / device, 30, orders);
        EXPECT_EQ(run.status, 0) << app::LinesWith("rror", run.output);
        // Only the last state counts, cut from "level" up to ", offline", so the offline part
        // cannot make two equal shops differ. Without any state line the result is empty.
        const std::string states = app::LinesWith("state: level", run.output);
        const auto last = states.rfind("level");
        return last == states.npos ? "" : states.substr(last, states.find(", offline", last) - last);
    }

    QuietLog quiet;
    TemporaryFolder folder;
    // Must stay above the login order, whose initialiser asks the server for its address.
    AccountServer server;
    const std::string login = "5 login " + server.Address() + " anna";
    const int gems = app::ReadTable<game::ShopGemsConfig>().front().ProductPriceInfo.front();  ///< for "orvex.gem1"
};

TEST_F(LoginTest, TheShopOpensAsTheOtherDeviceLeftIt)
{
    const std::string shop = Play("a", {login, "8 pass", "20 gold 500", "28 state"});
    EXPECT_THAT(shop, HasSubstr("level 2"));
    EXPECT_EQ(Play("b", {login, "28 state"}), shop);
    const std::string poorer = Play("b", {login, "12 gold -300", "28 state"});
    // Guards the next check: if the 300 gold had not been taken, both devices would agree without
    // anything having been passed on.
    EXPECT_NE(poorer, shop);
    EXPECT_EQ(Play("a", {login, "28 state"}), poorer);
}

TEST_F(LoginTest, AnotherPlayerOnTheDeviceLeavesNothingBehind)
{
    Play("a", {login, "12 gold 500", "14 login " + server.Address() + " ben"});
    // Read from b, which has no save of its own, so the 500 gold must have reached anna's account
    // before ben took over device a.
    EXPECT_THAT(Play("b", {login, "28 state"}), HasSubstr(app::StateOf(1, 500)));
}

TEST_F(LoginTest, ATornShopLeavesThePlayersOwnOpen)
{
    Play("a", {login, "8 pass"});
    const std::string shop = Play("b", {"4 gold 77", "28 state"});
    server.SetFault("torn");
    EXPECT_EQ(Play("b", {login, "28 state"}), shop);
    // A second start without a login shows that the failed one did not spoil the save on disk
    // either.
    EXPECT_EQ(Play("b", {"28 state"}), shop);
}

TEST_F(LoginTest, WhicheverShopGivesWayWhatWasPaidForIsThere)
{
    Play("a", {login});
    Play("b", {login, "12 level 2"});
    // Device a buys without having seen level 2, so at its next login each side has something the
    // other lacks. The level must come from b and the diamonds from a's purchase. The second round
    // does the same from b, which makes 2 × gems.
    Play("a", {"4 pay yes", "5 buy orvex.gem1"});
    EXPECT_THAT(Play("a", {login, "28 state"}),
                AllOf(HasSubstr("level 2"), HasSubstr(fmt::format("diamonds {}", gems))));
    Play("b", {"4 pay yes", "5 buy orvex.gem1", "9 level 3"});
    const std::string shop = Play("b", {login, "28 state"});
    EXPECT_THAT(shop, AllOf(HasSubstr("level 3"), HasSubstr(fmt::format("diamonds {}", 2 * gems))));
    EXPECT_EQ(Play("a", {login, "28 state"}), shop);
}

TEST_F(LoginTest, WhateverTheServerSaysNobodyGetsPoorer)
{
    const std::vector<std::string> buy{login, "10 pay yes", "11 buy orvex.gem1", "14 buy orvex.mappass1"};
    Play("a", buy);
    const std::string shop = Play("a", {login, "12 diamonds 7", "28 state"});
    EXPECT_THAT(shop, HasSubstr(fmt::format("diamonds {}", gems + 7)));
    for (const char* fault : {"objects", "lists", "swapped", "endless", "empty", ""}) {
        SCOPED_TRACE(fault);
        server.SetFault(fault);
        EXPECT_EQ(Play("a", {login, "28 state"}), shop);
    }
    // A fresh device gets the same shop, so the faulty answers did not harm the account either.
    EXPECT_EQ(Play("b", {login, "28 state"}), shop);
}

TEST_F(LoginTest, WhoGivesTheAccountUpBeginsAnewAndStaysSo)
{
    // Neither the 500 gold from before the account was given up nor the 7 from after it may be
    // there at the next start.
    Play("a", {"4 gold 500", "9 tell serverLoginUserOverCallBack", "12 gold 7", "20 focus"});
    EXPECT_THAT(Play("a", {"4 state"}), HasSubstr(app::StateOf(1)));
}

TEST_F(LoginTest, WhoLogsOutLeavesNothingThatTheServerHasNot)
{
    Play("a", {login, "12 gold 500", "14 tell serverLoginStateExitCallBack"});
    EXPECT_THAT(Play("a", {"4 state"}), HasSubstr(app::StateOf(1)));
    EXPECT_THAT(Play("a", {login, "28 state"}), HasSubstr(app::StateOf(1, 500)));
}

TEST_F(LoginTest, WithoutALoginThereIsNoNet)
{
    // Runs in this process and not through Play, since the test has to search the world for
    // objects by name.
    game::GameRun run(folder.path);
    run.RunFor(40);
    for (const char* name : {"HttpManager", "WebRequestManager", "DownloadManager"})
        EXPECT_FALSE(engine::World::Get().FindByName(name)) << name;
}

}  // namespace
}  // namespace debug
