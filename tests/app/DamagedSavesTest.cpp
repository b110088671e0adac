/*
 * Plays the game in temporary data folders, interrupts it or harms its saved files, and starts it
 * again in the same folder. What survived is read from the "state: " lines of the log. `KillAt`
 * breaks a run off at a chosen log line, while the other tests cut, swap or overwrite files
 * between complete runs.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <unistd.h>

#include "PlayGame.h"
#include "core/files/XXTEAHelper.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"

namespace app {
namespace {

using testing::AnyOf;
using testing::HasSubstr;

/// Plays until the log has so many lines with this text, then ends the game. The answer is its log until then.
std::string KillAt(int count, std::string_view text, const std::string& game, int signal = SIGKILL)
{
    // The shell prints its process number and is then replaced by the game, which keeps that
    // number. So the first line read below is the process to signal.
    FILE* pipe = popen(("echo $$; exec " + game + " 2>&1").c_str(), "r");
    std::string log;
    char line[4096];
    const pid_t process = std::fgets(line, sizeof line, pipe) ? std::atoi(line) : 0;
    // Also ends when the game closes its output before enough lines have come.
    while (count > 0 && std::fgets(line, sizeof line, pipe)) {
        log += line;
        if (std::string_view(line).find(text) != std::string_view::npos) --count;
    }
    kill(process, signal);
    pclose(pipe);  // nobody reads what it still has to say
    return log;
}

/// Each normal level begins with gold of its own, and nobody earns any.
TEST(DamagedSaves, AKilledGameNeverJoinsALevelWithTheGoldOfAnother)
{
    const TemporaryFolder folder;
    std::vector<std::string> orders{"3 state"};
    // Second 4 goes to level 2, second 8 to level 3, second 12 to level 1, and so on, so that
    // kills can fall close to a change of level.
    for (int i = 0; i < 9; ++i)
        orders.push_back(std::to_string(4 + 4 * i) + " level " + std::to_string(1 + (i + 1) % 3));
    const std::string game = PlayCommand(folder / "data", 60, orders, BuildFolder() + "/bin/cats");
    // All rounds share one folder: each game starts from what the previous kill left behind. Which
    // level that is depends on the moment, so any of the three will do, but only with its own
    // gold.
    for (const int savedRecords : {4, 9, 14, 23, 1}) {
        const std::string log = KillAt(savedRecords, "存储本地数据文件", game);
        EXPECT_THAT(LinesWith("state: ", log),
                    AnyOf(HasSubstr(StateOf(1)), HasSubstr(StateOf(2)), HasSubstr(StateOf(3))));
    }
}

TEST(DamagedSaves, WhoClosesTheTerminalLosesNothing)
{
    const TemporaryFolder folder;
    // SIGHUP is what a closing terminal sends. Unlike SIGKILL it can be caught, which gives the
    // game a chance to save the 500 gold.
    KillAt(1, "state: ", PlayCommand(folder / "data", 3000, {"3 gold 500", "3 state"}, BuildFolder() + "/bin/cats"),
           SIGHUP);
    EXPECT_THAT(LinesWith("state: ", Play(folder / "data", 5, {"4 state"}).output), HasSubstr(StateOf(1, 500)));
}

TEST(DamagedSaves, RecordsThatCantBeReadCostNoLevel)
{
    const TemporaryFolder folder;
    core::FrameworkSettings::Load(BuildFolder() + "/bin/content/settings.json");
    // Encrypted with the game's own key, this can be decrypted but isn't complete JSON. It tests a
    // later step of reading than a file cut in half does.
    const std::string brace = core::XXTEAHelper::Encrypt("{", core::FrameworkSettings::Get().keys.saveRecords);
    Play(folder / "data", 60, {"3 pass", "9 crash"});
    for (const bool isCut : {true, false}) {
        std::vector<std::string> files;
        for (const char* name :
             {"PlayerDataManager", "LevelManager", "MapPassMgr", "CommonGameModuleGameStatisticsManager"}) {
            files.push_back(folder / "data/LocalFile/orvex/" + name + ".txt");
            const std::string whole = *engine::Files::Read(files.back());
            engine::Files::Write(files.back(), isCut ? whole.substr(0, whole.size() / 2) : brace);
        }
        const std::string log = Play(folder / "data", 5, {"4 state", "4 crash"}).output;
        for (const std::string& file : files)
            EXPECT_THAT(log, HasSubstr(file + " is damaged: its last good copy is used"));
        EXPECT_THAT(LinesWith("state: ", log), HasSubstr(StateOf(2)));
    }
}

/// What a player owns. A paid order waits for this start.
std::string BelongingsIn(const std::string& data)
{
    // The fixed date keeps the day from making a difference between two runs.
    const std::string program = BuildFolder() + "/bin/cats --clock 2026-05-01";
    const std::string log = Play(data, 9, {"8 state"}, program).output;
    // `substr` throws when the text is shorter than 13 characters, so a run without one of these
    // lines fails instead of comparing as empty.
    return LinesWith("state: level", log).substr(13) + LinesWith("state: packs", log).substr(13) +
           LinesWith(" decorations, ", log).substr(13);  // without the time
}

// Repeat it for a longer run: --gtest_filter=*NoFileIsTakenForAnother* --gtest_repeat=50.
TEST(DamagedSaves, NoFileIsTakenForAnother)
{
    const TemporaryFolder folder;
    const std::string owner = folder / "owner", damaged = folder / "damaged";
    Play(owner, 20,
         {"1 guides done", "3 gold 500", "3 diamonds 5", "4 piece 1001 3", "5 wear 1001", "6 pay yes",
          "7 buy orvex.mappass1", "10 buy orvex.noads", "13 pay lost", "14 buy orvex.gem1", "15 buy orvex.mappass2"},
         BuildFolder() + "/bin/cats --clock 2026-05-01");
    std::vector<std::string> files;
    // Cutting off the folder leaves paths that begin with a slash and fit behind both `owner` and
    // `damaged`.
    for (const std::string& file : engine::Files::ListTree(owner))
        if (file.ends_with(".txt") || file.ends_with(".json")) files.push_back(file.substr(owner.size()));

    const auto copy = [&] {
        // The old copy has to go first: `copy` without an overwrite option fails on files that
        // exist.
        engine::Files::DeleteTree(damaged);
        std::filesystem::copy(owner, damaged, std::filesystem::copy_options::recursive);
    };
    // Even the undamaged state is read from a copy, because a start may itself change the files,
    // for instance by settling the waiting order.
    copy();
    const std::string belongings = BelongingsIn(damaged);
    EXPECT_THAT(belongings, AllOf(HasSubstr(StateOf(1, 500)), HasSubstr("packs [1003]"), HasSubstr("passes [1 2]"),
                                  HasSubstr("ID:1001")));
    static engine::Random chance(static_cast<std::uint64_t>(getpid()));  // goes on when the test is repeated
    const auto any = [&] { return files[chance.Range(0, static_cast<int>(files.size()))]; };
    for (int round = 0; round < 8; ++round) {
        copy();
        const std::string file = any(), other = any();
        std::string bytes = *engine::Files::Read(owner + other);
        // A file replaced by itself would be undamaged, so it is cut in half instead.
        if (file == other) bytes.resize(bytes.size() / 2);
        engine::Files::Write(damaged + file, bytes);
        EXPECT_EQ(BelongingsIn(damaged), belongings) << file << " has what belongs into " << other;
    }
}

TEST(DamagedSaves, APurseThatIsLostBeginsWithTheGoldOfItsShop)
{
    const TemporaryFolder folder;
    Play(folder / "data", 12, {"3 pass"});
    // With the last good copy spoilt as well there is nothing to fall back on. The level is kept
    // apart from the purse, so the game should still be in shop 2, with the gold that this shop
    // begins with.
    for (const char* ending : {".txt", ".txt.last"})
        engine::Files::Write(folder / "data/LocalFile/orvex/PlayerDataManager" + ending, "no");
    EXPECT_THAT(LinesWith("state: ", Play(folder / "data", 5, {"4 state"}).output), HasSubstr(StateOf(2)));
}

}  // namespace
}  // namespace app
