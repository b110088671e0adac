#include "engine/base/Files.h"

#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/OpenFile.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::Optional;

/// What happens while the process may use only so much of something.
template <class Act>
auto WithLimit(int resource, rlim_t limit, Act act)
{
    rlimit before{};
    getrlimit(resource, &before);
    const rlimit small{limit, before.rlim_max};
    setrlimit(resource, &small);
    auto result = act();
    setrlimit(resource, &before);
    return result;
}

class FilesTest : public testing::Test {
protected:
    QuietLog quiet;
    TemporaryFolder folder;
    std::string file = folder / "a.txt";
};

TEST_F(FilesTest, MissingAndUnreadableAreTwoAnswers)
{
    std::string bytes;
    EXPECT_EQ(Files::Read(file, bytes), Files::ReadResult::Missing);
    EXPECT_EQ(Files::Read(folder.path, bytes), Files::ReadResult::Failed);
    EXPECT_EQ(Files::Size(file), 0);
    EXPECT_FALSE(Files::Write(folder / "none/a.txt", "x"));
    EXPECT_FALSE(Files::Copy(file, folder / "b.txt"));
    EXPECT_FALSE(Files::Move(file, folder / "b.txt"));
    EXPECT_FALSE(Files::Delete(file));
}

TEST_F(FilesTest, TextComesBackWithoutAByteOrderMarkAndInLinesOfAnyKind)
{
    EXPECT_TRUE(Files::Write(file, "\xEF\xBB\xBFone\r\n\ntwo\rthree"));
    EXPECT_THAT(Files::ReadText(file), Optional(std::string("one\r\n\ntwo\rthree")));
    EXPECT_THAT(Files::ReadLines(file), Optional(ElementsAre("one", "", "two", "three")));
    EXPECT_TRUE(Files::Write(file, "x\ny\n"));
    EXPECT_TRUE(Files::Append(file, "z"));
    EXPECT_THAT(Files::Read(file), Optional(std::string("x\ny\nz")));
}

TEST_F(FilesTest, ListsOwnFilesFirstAndDeletesTreesWithoutFollowingLinks)
{
    TemporaryFolder elsewhere;
    ASSERT_TRUE(Files::Write(elsewhere / "kept.txt", "x"));
    ASSERT_TRUE(Files::CreateFolders(folder / "a/b"));
    for (const char* name : {"z.txt", "z.png", "a/m.txt", "a/b/c.txt"}) ASSERT_TRUE(Files::Write(folder / name, "x"));
    std::filesystem::create_directory_symlink(elsewhere.path, folder / "a/link");

    EXPECT_THAT(Files::List(folder.path, ".txt"), ElementsAre(folder / "z.txt"));
    EXPECT_THAT(Files::ListTree(folder.path, ".txt"),
                ElementsAre(folder / "z.txt", folder / "a/m.txt", folder / "a/b/c.txt"));
    std::filesystem::create_directory_symlink(elsewhere.path, folder / "link");
    EXPECT_TRUE(Files::DeleteTree(folder / "link/"));
    EXPECT_FALSE(Files::FolderExists(folder / "link"));
    EXPECT_FALSE(Files::Delete(folder / "a"));
    EXPECT_TRUE(Files::DeleteTree(folder / "a"));
    EXPECT_FALSE(Files::FolderExists(folder / "a"));
    EXPECT_TRUE(Files::Exists(elsewhere / "kept.txt"));
}

TEST_F(FilesTest, AFullDiskLeavesTheOldFile)
{
    ASSERT_TRUE(Files::Replace(file, "old"));
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    const bool worked = WithLimit(RLIMIT_FSIZE, 4096, [&] { return Files::Replace(file, std::string(10000, 'x')); });
    signal(SIGXFSZ, handler);

    EXPECT_FALSE(worked);
    EXPECT_THAT(Files::Read(file), Optional(std::string("old")));
    EXPECT_THAT(Files::List(folder.path), ElementsAre(file));
}

TEST_F(FilesTest, ADamagedFileIsSetAsideAndTheLastCopyTakesItsPlace)
{
    const auto isGood = [](std::string_view bytes) { return bytes.starts_with("good"); };
    std::string bytes;
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Missing);
    ASSERT_TRUE(Files::Replace(file, "good 1", Files::Keep::LastCopy));
    ASSERT_TRUE(Files::Replace(file, "good 2", Files::Keep::LastCopy));
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Done);
    EXPECT_EQ(bytes, "good 2");

    ASSERT_TRUE(Files::Write(file, "half"));
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Done);
    EXPECT_EQ(bytes, "good 1");
    EXPECT_THAT(Files::Read(file + ".damaged"), Optional(std::string("half")));
    EXPECT_EQ(Files::Read(file), bytes);

    ASSERT_TRUE(Files::Delete(file));
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Done) << "the copy is still there";

    ASSERT_TRUE(Files::Write(file, "again"));
    ASSERT_TRUE(Files::Write(file + ".last", "too"));
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Damaged);
    EXPECT_THAT(Files::Read(file + ".damaged"), Optional(std::string("half"))) << "it may be all that is left";
    EXPECT_THAT(Files::Read(file + ".damaged2"), Optional(std::string("again")));
    EXPECT_THAT(Files::Read(file + ".last.damaged"), Optional(std::string("too")));

    ASSERT_TRUE(Files::Replace(file, "good", Files::Keep::LastCopy));
    ASSERT_TRUE(Files::DeleteReplaced(file));
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Missing);
}

TEST_F(FilesTest, FilesThatBelongTogetherAreAllOldUntilTheMarkStandsThenAllNew)
{
    const std::string mark = folder / ".saving", other = folder / "inner/b.txt";
    ASSERT_TRUE(Files::CreateFolders(folder / "inner"));
    const auto contents = [&] {
        EXPECT_TRUE(Files::EndReplacing(mark));
        return Files::Read(file).value_or("-") + Files::Read(other).value_or("-");
    };
    const auto save = [&](const char* content, Files::Copies copies = {}) {
        return Files::ReplaceTogether(mark, {{file, content}, {other, content}}, copies);
    };
    ASSERT_TRUE(save("1"));
    ASSERT_TRUE(Files::Write(file + ".new", "2"));  // killed while the new contents were written
    EXPECT_EQ(contents(), "11");
    ASSERT_TRUE(Files::Write(other + ".new", "2"));
    ASSERT_TRUE(Files::Write(mark, "whatever"));  // or while they took their places
    EXPECT_EQ(contents(), "22");
    EXPECT_EQ(Files::Read(file + ".last"), "1");

    ASSERT_TRUE(Files::Write(folder / "c.txt.new", "of a save that never came about"));
    ASSERT_TRUE(save("3", Files::Copies::Two));
    EXPECT_EQ(contents(), "33");
    EXPECT_EQ(Files::Read(file + ".last"), "3");
    EXPECT_EQ(Files::Read(other + ".last"), "3");
    EXPECT_FALSE(Files::Exists(folder / "c.txt"));
}

TEST_F(FilesTest, ADiskThatCantFlushIsGoodEnough)
{
    EXPECT_TRUE(OpenFile("/proc", O_RDONLY | O_DIRECTORY).FlushToDisk());
}

TEST_F(FilesTest, ASaveCountsEvenIfTheDiskDoesntLetItTakeItsPlaceYet)
{
    const std::string mark = folder / ".saving", other = folder / "b.txt";
    ASSERT_TRUE(Files::CreateFolders(other + "/in the way"));
    EXPECT_TRUE(Files::ReplaceTogether(mark, {{file, "1"}, {other, "1"}}));
    EXPECT_FALSE(Files::EndReplacing(mark));
    EXPECT_FALSE(Files::ReplaceTogether(mark, {{file, "2"}, {other, "2"}})) << "the one before would be lost";
    ASSERT_TRUE(Files::DeleteTree(other));
    EXPECT_TRUE(Files::EndReplacing(mark));
    EXPECT_EQ(Files::Read(file), "1");
    EXPECT_EQ(Files::Read(other), "1");
}

TEST_F(FilesTest, TheFolderOfOneThatBelongsToOthersMayBeALink)
{
    const TemporaryFolder elsewhere;
    const std::string mark = folder / ".saving", other = folder / "link/b.txt";
    std::filesystem::create_directory_symlink(elsewhere.path, folder / "link");
    std::filesystem::create_directory_symlink(folder.path, elsewhere / "back");
    ASSERT_TRUE(Files::ReplaceTogether(mark, {{file, "1"}, {other, "1"}}));
    EXPECT_EQ(Files::Read(other), "1");
    ASSERT_TRUE(Files::Write(other + ".new", "2"));
    ASSERT_TRUE(Files::Write(mark, ""));  // killed before it took its place
    EXPECT_TRUE(Files::EndReplacing(mark));
    EXPECT_EQ(Files::Read(other), "2");
}

TEST_F(FilesTest, NothingIsForgottenWhileAFolderCantBeListed)
{
    const std::string mark = folder / ".saving";
    ASSERT_TRUE(Files::Write(file + ".new", "2"));
    ASSERT_TRUE(Files::Write(mark, ""));
    // Once without a limit, since the sanitizer opens files of its own when it first sees such a failure told.
    EXPECT_FALSE(Files::ReplaceTogether(folder / "none/.saving", {{file, "1"}, {file, "1"}}));
    EXPECT_FALSE(WithLimit(RLIMIT_NOFILE, 0, [&] { return Files::EndReplacing(mark); }));
    EXPECT_TRUE(Files::EndReplacing(mark));
    EXPECT_EQ(Files::Read(file), "2");
}

TEST_F(FilesTest, WhatCantBeReadNowIsNotDamaged)
{
    std::string bytes;
    const auto isGood = [](std::string_view) { return false; };
    ASSERT_TRUE(Files::CreateFolders(file + ".last"));  // as good as locked
    ASSERT_TRUE(Files::Write(file, "half"));
    EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Failed);
    EXPECT_EQ(Files::Read(file), "half");
}

TEST_F(FilesTest, KilledWhileWritingLeavesOneWholeFile)
{
    ASSERT_TRUE(Files::Replace(file, std::string(50'000, 'a')));
    for (int round = 0; round < 20; ++round) {
        const pid_t writer = fork();
        if (writer == 0)
            for (char letter = 'b';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1))
                Files::Replace(file, std::string(50'000, letter), Files::Keep::LastCopy);
        usleep(static_cast<useconds_t>(1000 + 700 * round));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        std::string bytes;
        const auto isGood = [](std::string_view bytes) { return bytes == std::string(50'000, bytes.front()); };
        EXPECT_EQ(Files::ReadReplaced(file, isGood, bytes), Files::ReadResult::Done);
        EXPECT_FALSE(Files::Exists(file + ".damaged"));
    }
}

}  // namespace
}  // namespace engine
