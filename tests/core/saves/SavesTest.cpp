/*
 * Checks that saved progress survives restarts, damage, full disks, changes of player and a killed
 * process. Small records hold one number each; a test changes it, saves through DataManagerPool or
 * UserDataPrefs, calls Restart to load everything from the files again, and compares. Account,
 * Toasts and the local Notices install themselves behind the ports and write down what the code
 * under test asks of them. The files themselves are damaged, moved or replaced by folders to force
 * each failure.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/Ports.h"
#include "core/SaveFolder.h"
#include "core/messages/GlobalEventType.h"
#include "core/messages/MessageListeners.h"
#include "core/settings/GlobalData.h"
#include "engine/QuietLog.h"
#include "engine/base/Random.h"

namespace core {
namespace {

using engine::Files;
using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;

/// What careless writers lose.
const std::string kHardText = "\"quoted\" \\ \n 😺 ";

/// A record of one number, which can be as long as a real one.
template <int kIndex>
struct Record : DataManagerBase {
    // Records 1 and 2 are registered with true, record 3 with false; it serves as the one that
    // belongs to the device.
    static constexpr ModelRegister kRegister{"cats", kIndex < 3};
    static void Describe(engine::TypeBuilder<Record>& type)
    {
        // The index makes the type names differ, as all records come from one template. The file
        // names, such as Record1.txt, end the same way.
        static const std::string name = "Test.Record" + std::to_string(kIndex);
        type.Name(name);
    }
    void OnInit() override { UpdataData(); }
    // The number comes first and the hard text last, so a text that was cut off lacks its proper
    // end.
    void OnSave() override { SaveLocalData(std::to_string(number) + std::string(padding, ' ') + kHardText); }
    bool UpdateDataCallBack(const std::string& text) override
    {
        // Empty text means a new game and gives 0. Any other text without the full ending is
        // refused, which tells the pool that the file is damaged.
        if (!text.empty() && !text.ends_with(kHardText)) return false;
        // stoi reads the leading digits and stops at the padding or the quote.
        number = text.empty() ? 0 : std::stoi(text);
        return true;
    }
    // -1 until something has been loaded, unlike the 0 of an empty save.
    int number = -1;
    std::size_t padding = 0;
};
using Gold = Record<1>;
using Level = Record<2>;
using Statistics = Record<3>;

// Plays the account and the cloud at once and notes the calls in their order. Take returns the
// notes and empties them, so each check sees only what happened since the last.
struct Account : AccountPort, CloudPort {
    Account()
    {
        Port<AccountPort>::Install(this);
        Port<CloudPort>::Install(this);
    }
    ~Account() override
    {
        Port<AccountPort>::Install(nullptr);
        Port<CloudPort>::Install(nullptr);
    }
    AccountType GetAccountType() override { return kind; }
    bool HasLoginProcedure() override { return true; }
    bool IsLogining() override { return isLogining; }
    bool IsUseServer() override { return kind > AccountType::None; }
    void CountSave(std::vector<UserDataFile>& files) override
    {
        // The notes are made before the counter's own file is added, so "Count" never appears
        // among them. Because it joins the same list, it is stored together with the records.
        for (const UserDataFile& file : files) events.push_back("count " + file.dataKey);
        files.push_back({"Count", std::to_string(++saves)});
    }
    void QueuePlayerDataUpload(const std::string& key, const std::string&) override
    {
        events.push_back("upload " + key);
    }
    std::vector<std::string> Take() { return std::exchange(events, {}); }

    AccountType kind = AccountType::Account;
    bool isLogining = false;
    int saves = 0;
    std::vector<std::string> events;
};

// Keeps toasts for the player apart from error reports, so that tests can count each.
struct Toasts : PlatformPort {
    Toasts() { Port<PlatformPort>::Install(this); }
    ~Toasts() override { Port<PlatformPort>::Install(nullptr); }
    void ShowToast(const std::string& text) override { shown.push_back(text); }
    void Reportclient_error(int, const std::string& text) override { errors.push_back(text); }
    std::vector<std::string> shown, errors;
};

/// No file can grow while one of these stands.
class FullDisk {
public:
    FullDisk()
    {
        getrlimit(RLIMIT_FSIZE, &before);
        // Writing beyond the limit raises SIGXFSZ, which would end the test process by default.
        // Ignored, it lets the write fail with an error, as on a full disk.
        handler = signal(SIGXFSZ, SIG_IGN);
        // Only the soft limit drops to 0. The hard limit stays, since without privileges a process
        // can't raise it again, and the destructor has to restore the old value.
        const rlimit none{0, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk()
    {
        setrlimit(RLIMIT_FSIZE, &before);
        signal(SIGXFSZ, handler);
    }

private:
    rlimit before{};
    sighandler_t handler;
};

// Each test starts in a save folder of its own, but DataManagerPool is a singleton. The folder is
// a member and therefore ready when the constructor calls OnInit, which loads the records.
struct SavesTest : testing::Test {
    SavesTest()
    {
        DataManagerPool::AddModelTypes<Gold, Level>();
        pool.OnInit();
    }
    template <class T>
    T& Get()
    {
        return *pool.GetModel<T>();
    }
    // Stands for quitting and starting the game: whatever wasn't written to a file is lost, as
    // OnInit loads the records anew.
    void Restart()
    {
        SaveFolder::Restart();
        pool.OnInit();
    }
    /// What lies in the player's folder.
    static std::vector<std::string> FileNames()
    {
        std::vector<std::string> names;
        // Cuts each path after its last slash, so that the tests can compare bare names.
        for (const std::string& path : Files::List(GamePath::Instance().MineGameDataPath))
            names.push_back(path.substr(path.rfind('/') + 1));
        return names;
    }

    QuietLog quiet;
    SaveFolder saves;
    DataManagerPool& pool = DataManagerPool::Instance();
};

// A save without changes does nothing. When only the gold has changed, the level is still counted
// and uploaded with it, so both records stay of the same age. Two real saves make the counter 2.
TEST_F(SavesTest, TheAccountsRecordsAreSavedTogetherOrNotAtAll)
{
    Account account;
    const auto shop = ElementsAre("count Record1", "count Record2", "upload Record1", "upload Record2");
    Get<Gold>().number = 5;
    pool.SaveData();
    EXPECT_THAT(account.Take(), shop);
    pool.SaveData();
    EXPECT_THAT(account.Take(), IsEmpty());
    Get<Gold>().number = 6;
    pool.SaveData();
    EXPECT_THAT(account.Take(), shop);
    EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("Count", true), "2");
}

TEST_F(SavesTest, WhatCountsIsInTheLastCopyToo)
{
    Account account;
    Get<Gold>().number = 5;
    pool.SaveData();  // as some listener may do before the purchase is saved
    // Nothing has changed since SaveData, yet this call must write again, so that the copy from
    // which a damaged record is restored holds the 5 too.
    EXPECT_TRUE(pool.SaveTwice());
    Files::Write(GamePath::Instance().MineGameDataPath + "Record1.txt", "damaged");
    Restart();
    EXPECT_EQ(Get<Gold>().number, 5);
}

TEST_F(SavesTest, WhoseFilesCantBeReadNowFindsThemLater)
{
    Get<Gold>().number = Get<Level>().number = 5;
    pool.SaveData();
    const std::string gold = GamePath::Instance().MineGameDataPath + "Record1.txt", elsewhere = gold + ".elsewhere";
    ASSERT_TRUE(Files::Move(gold, elsewhere));
    // A folder in the file's place makes reading fail although something is there. This must not
    // be taken for a new game.
    ASSERT_TRUE(Files::CreateFolders(gold));  // as good as locked
    Restart();
    Get<Gold>().number = Get<Level>().number = 9;
    // The save is refused for both records. The level's own file could be read, but storing its 9
    // beside the old gold would tear the two apart.
    EXPECT_FALSE(pool.SaveData());
    ASSERT_TRUE(Files::Delete(gold));
    ASSERT_TRUE(Files::Move(elsewhere, gold));
    Restart();
    EXPECT_EQ(Get<Gold>().number, 5);
    EXPECT_EQ(Get<Level>().number, 5);
}

TEST_F(SavesTest, WhatStaysOnTheDeviceReachesTheServerWithTheNextSave)
{
    Account account;
    pool.SaveData();
    account.Take();
    Get<Gold>().number = 5;
    // Stores and counts the records but uploads none. The following SaveData has nothing new to
    // write and must still remember the missing upload.
    pool.SaveOnDevice();
    EXPECT_THAT(account.Take(), ElementsAre("count Record1", "count Record2"));
    pool.SaveData();
    EXPECT_THAT(account.Take(), testing::Contains("upload Record1"));
}

// While a login is under way and storing is disabled, SaveOnDevice does nothing. SaveData instead
// has EndLogin sent first; the listener then allows storing, and the same call still saves the 5.
TEST_F(SavesTest, ASavePointEndsALogin)
{
    Account account;
    account.isLogining = true;
    DataManagerPool::SetStoreDisabled(true);
    Get<Gold>().number = 5;
    pool.SaveOnDevice();
    EXPECT_THAT(account.Take(), IsEmpty());
    MessageListeners listeners;
    listeners.Add(GlobalEventType::EndLogin, [&] {
        account.isLogining = false;
        DataManagerPool::SetStoreDisabled(false);
    });
    pool.SaveData();
    listeners.Clear();
    Restart();
    EXPECT_EQ(Get<Gold>().number, 5);
}

TEST_F(SavesTest, AShopThatHasLostItsPlaceIsNeverSavedAgain)
{
    Get<Gold>().number = 5;
    pool.SaveData();
    // From here on the records in memory are void: the 6 must not be written, not even by
    // OnRelease. OnInit loads the 5 again, and saving works as before.
    pool.Abandon();
    Get<Gold>().number = 6;
    pool.OnRelease();
    pool.OnInit();
    EXPECT_EQ(Get<Gold>().number, 5);
    Get<Gold>().number = 7;
    pool.SaveData();
    Restart();
    EXPECT_EQ(Get<Gold>().number, 7);
}

// A trial game leaves no file at all, while a player without an account gets the files. The last
// part disables storing, so the 9 is lost and the 0 of the earlier save comes back.
TEST_F(SavesTest, WithoutAnAccountNothingIsStoredForATrialGame)
{
    Account account;
    account.kind = AccountType::TryGame;
    pool.SaveData();
    EXPECT_THAT(FileNames(), IsEmpty());
    account.kind = AccountType::None;
    pool.SaveData();
    EXPECT_THAT(FileNames(), ElementsAre("Count.txt", "Record1.txt", "Record2.txt"));
    DataManagerPool::SetStoreDisabled(true);
    Get<Gold>().number = 9;
    pool.SaveData();
    Restart();
    EXPECT_EQ(Get<Gold>().number, 0);
}

TEST_F(SavesTest, EachPlayerFindsTheirOwnGold)
{
    // Saves before the switch, since the records still hold the gold of the player who leaves.
    // Only then do the user, the folder and finally the loaded records change.
    const auto play = [&](const std::string& player) {
        pool.SaveData();
        GlobalData::SetLoginUserID(player);
        GamePath::Instance().FindMineGamePath();
        pool.UpdateAll();
    };
    Account account;
    account.kind = AccountType::None;
    auto& shared = pool.AddModel(std::make_unique<Statistics>(), true);
    Get<Gold>().number = 1;
    play("anna");
    EXPECT_EQ(Get<Gold>().number, 0);
    Get<Gold>().number = 2;
    shared.number = 100;
    play("../../x");
    // The first dot of the name becomes %2E, so "../../x" stays a folder below cats instead of
    // leading out of it.
    EXPECT_TRUE(GamePath::Instance().MineGameDataPath.starts_with(saves.folder.path + "/LocalFile/cats/%2E."));
    Get<Gold>().number = 3;
    play("");
    EXPECT_EQ(Get<Gold>().number, 1);
    play("anna");
    EXPECT_EQ(Get<Gold>().number, 2);
    play("../../x");
    EXPECT_EQ(Get<Gold>().number, 3);
    EXPECT_EQ(shared.number, 100) << "it belongs to the device";
}

TEST_F(SavesTest, DamageCostsAtMostTheLastSave)
{
    UserDataPrefs::SetString("name", "a \"cat\"\\\n😺");
    // Two saves leave the 2 in the files and the 1 in their last copies, so each kind of damage
    // must bring back 1.
    for (const int number : {1, 2}) {
        Get<Gold>().number = number;
        UserDataPrefs::SetInt("number", number);
        pool.SaveData();
        UserDataPrefs::OnSave();
    }
    const std::string record = GamePath::Instance().MineGameDataPath + "Record1.txt";
    const std::string preferences = GamePath::Instance().UserDataPath + "UserData.txt";
    const std::string wholeRecord = *Files::Read(record), wholePreferences = *Files::Read(preferences);
    const auto cut = [](const std::string& text) { return text.substr(0, text.size() / 2); };
    const std::string unclosed = wholePreferences.substr(0, wholePreferences.size() - 1);
    std::string noNumber = wholePreferences;
    // The searched text has nine characters, so this overwrites the first digit of the value and
    // leaves the rest of the JSON whole.
    noNumber.replace(noNumber.find("\"IntVar\":") + 9, 1, "x");
    // Each pair damages the record and the preferences in one way: empty, cut in half, one
    // character wrong or missing, and replaced or holding a value that is no number.
    const std::string damages[][2] = {
        {"", ""}, {cut(wholeRecord), cut(wholePreferences)}, {"X" + wholeRecord.substr(1), unclosed}, {"no", noNumber}};
    std::string number;  // of the copies that were set aside before
    for (const auto& [damagedRecord, damagedPreferences] : damages) {
        Toasts toasts;
        Files::Write(record, damagedRecord);
        Files::Write(preferences, damagedPreferences);
        Restart();
        EXPECT_EQ(Get<Gold>().number, 1);
        EXPECT_EQ(UserDataPrefs::GetInt("number"), 1);
        EXPECT_EQ(UserDataPrefs::GetString("name"), "a \"cat\"\\\n😺");
        EXPECT_EQ(*Files::Read(record + ".damaged" + number), damagedRecord);
        EXPECT_EQ(*Files::Read(preferences + ".damaged" + number), damagedPreferences);
        // Two files are damaged in each round, but exactly one error is reported.
        EXPECT_THAT(toasts.errors, ElementsAre("数据解析失败"));
        // Copies set aside earlier are kept, so the suffixes run from .damaged over .damaged2 and
        // .damaged3 to .damaged4.
        number = std::to_string(number.empty() ? 2 : std::stoi(number) + 1);
    }
}

// With neither the record nor its last copy readable, the game starts at 0 and one notice names
// the folder, without its final slash, in place of {0}. The saves that follow must not touch the
// unreadable files, which were set aside under new names; the second round gets the suffix 2.
TEST_F(SavesTest, WhoBeginsAnewIsToldWhereTheOldProgressLies)
{
    struct Notices : WindowsPort {
        Notices() { Port<WindowsPort>::Install(this); }
        ~Notices() override { Port<WindowsPort>::Install(nullptr); }
        std::string GetText(const std::string& key) override { return key + " {0}"; }
        void ShowNotice(const std::string& text) override { shown.push_back(text); }
        std::vector<std::string> shown;
    } notices;
    const std::string folder = GamePath::Instance().MineGameDataPath, record = folder + "Record1.txt";
    for (const char* number : {"", "2"}) {
        Files::Write(record, std::string("no") + number);
        Files::Write(record + ".last", std::string("good") + number);
        Restart();
        EXPECT_EQ(Get<Gold>().number, 0);
        EXPECT_THAT(std::exchange(notices.shown, {}),
                    ElementsAre("GF.SavesUnreadable " + folder.substr(0, folder.size() - 1)));
        pool.SaveData();
        pool.SaveData();
        EXPECT_EQ(*Files::Read(record + ".damaged" + number), std::string("no") + number);
        EXPECT_EQ(*Files::Read(record + ".last.damaged" + number), std::string("good") + number);
    }
}

TEST_F(SavesTest, PreferencesThatCantBeReadAreLeftAlone)
{
    const std::string file = GamePath::Instance().UserDataPath + "UserData.txt";
    Files::CreateFolders(file);  // as good as locked
    Restart();
    UserDataPrefs::SetInt("number", 1);
    UserDataPrefs::OnSave();
    // The folder is still there and nothing was set aside or written next to it, so the failed
    // reading also kept OnSave from storing the 1.
    EXPECT_TRUE(Files::FolderExists(file));
    EXPECT_THAT(Files::List(GamePath::Instance().UserDataPath), IsEmpty());
}

// Muting changes only what reading the volume yields. The 0.5 stays stored behind it and comes
// back without being set again.
TEST_F(SavesTest, AMutedVolumeReadsZeroAndKeepsItsValue)
{
    GlobalData::SoundGameVolume = 0.5f;
    SoundVolume::isMuted = true;
    EXPECT_EQ(GlobalData::SoundGameVolume, 0);
    SoundVolume::isMuted = false;
    EXPECT_EQ(GlobalData::SoundGameVolume, 0.5f);
}

TEST_F(SavesTest, AFullDiskCostsAToastAndNothingElse)
{
    Account account;
    Toasts toasts;
    pool.SaveData();
    Get<Gold>().number = 50;
    UserDataPrefs::SetInt("number", 50);
    {
        const FullDisk full;
        // Four seconds of game time with two failing saves in each of the 240 frames. Only two
        // toasts may come of them.
        for (int frame = 0; frame < 4 * 60; ++frame) {
            pool.SaveData();
            UserDataPrefs::OnSave();
            saves.player.Frame({.passed = 1.0 / 60});
        }
    }
    EXPECT_THAT(toasts.shown, ElementsAre("GF.SaveDataError", "GF.SaveDataError"));
    // The failed saves must not have marked the 50 as stored, or this call would skip it.
    pool.SaveData();  // nothing has changed since
    UserDataPrefs::OnSave();
    Restart();
    EXPECT_EQ(Get<Gold>().number, 50);
    EXPECT_EQ(UserDataPrefs::GetInt("number"), 50);
    // Each file has its last copy, and the failed attempts have left no other files behind.
    EXPECT_THAT(FileNames(), ElementsAre("Count.txt", "Count.txt.last", "Record1.txt", "Record1.txt.last",
                                         "Record2.txt", "Record2.txt.last"));
}

TEST_F(SavesTest, WhatCouldntBeSavedWhileTheGameGoesOnIsSavedTheNextTime)
{
    Account account;
    Toasts toasts;
    // Saves in the way used during play, where the preferences are written later. The five frames
    // give that work time to end and to report a failure.
    const auto save = [&] {
        pool.SaveOnDevice();
        UserDataPrefs::OnSave(When::Later);
        for (int second = 0; second < 5; ++second) saves.player.Frame({.passed = 1});
    };
    save();
    Get<Gold>().number = 50;
    UserDataPrefs::SetInt("number", 50);
    {
        const FullDisk full;
        save();
    }
    EXPECT_THAT(toasts.shown, ElementsAre("GF.SaveDataError"));
    save();  // nothing has changed since
    Restart();
    EXPECT_EQ(Get<Gold>().number, 50);
    EXPECT_EQ(UserDataPrefs::GetInt("number"), 50);
}

/// Saves without a break, and tells the number of each save that has returned.
[[noreturn]] void SaveForEver(int report)
{
    // Runs in a child process until it is killed, going on from the number last loaded.
    auto& pool = DataManagerPool::Instance();
    for (int number = pool.GetModel<Gold>()->number + 1;; ++number) {
        pool.GetModel<Gold>()->number = pool.GetModel<Level>()->number = number;
        UserDataPrefs::SetInt("number", number);
        UserDataPrefs::SetString("text", kHardText + std::to_string(number));
        // Every second number also starts the delayed kind of save, so that SaveData and OnSave
        // meet work that may still be under way.
        if (number % 2 == 0) {
            pool.SaveOnDevice();
            UserDataPrefs::OnSave(When::Later);
        }
        pool.SaveData();
        UserDataPrefs::OnSave();
        // Written only after both saves have returned, so a reported number must be found on the
        // disk. On failure _exit leaves without running the cleanup that the child has inherited
        // from the test.
        if (write(report, &number, sizeof number) != sizeof number) _exit(1);
    }
}

// Repeat it for a longer run: --gtest_filter=*KilledAtAnyMoment* --gtest_repeat=50.
TEST_F(SavesTest, KilledAtAnyMomentAllRecordsAreOldOrAllNew)
{
    constexpr std::size_t kMegabyte = 1 << 20;
    // Seeded with the process number, so that runs differ in the moments of their kills.
    engine::Random chance(static_cast<std::uint64_t>(getpid()));
    int number = 0, preference = 0;
    for (int round = 0; round < 20; ++round) {
        // A megabyte of spaces makes writing slow enough for the kill to fall into the middle of a
        // file.
        Get<Gold>().padding = Get<Level>().padding = kMegabyte;
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t writer = fork();
        if (writer == 0) SaveForEver(ends[1]);
        // The parent must close its own writing end, or the reading below would wait for ever
        // after the child's death.
        close(ends[1]);
        usleep(static_cast<useconds_t>(chance.Range(1000, 150'000)));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        // The last number read wins. If the child reported none, the values of the round before
        // still hold.
        for (int reported; read(ends[0], &reported, sizeof reported) == sizeof reported;)
            number = preference = reported;
        close(ends[0]);

        Restart();
        const int next = number + 1;  // was being saved
        EXPECT_THAT(Get<Gold>().number, AnyOf(number, next));
        EXPECT_EQ(Get<Level>().number, Get<Gold>().number) << "both belong together";
        EXPECT_THAT(UserDataPrefs::GetInt("number"), AnyOf(preference, next));
        number = Get<Gold>().number;
        preference = UserDataPrefs::GetInt("number");
        // Without a first save of the preferences there is no text to compare.
        if (preference > 0) EXPECT_EQ(UserDataPrefs::GetString("text"), kHardText + std::to_string(preference));
        // A kill may cost the newest save but never leave a file that has to be set aside as
        // damaged.
        for (const std::string& name : FileNames()) EXPECT_FALSE(name.ends_with(".damaged")) << name;
        // Leftovers of interrupted saves must not pile up over the rounds.
        EXPECT_LE(FileNames().size(), 8u);
    }
}

}  // namespace
}  // namespace core
