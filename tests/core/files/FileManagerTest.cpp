/*
 * Checks how FileManager lists, moves and removes files in a temporary folder, and how
 * FilePathHelper cuts up path strings without touching the disk. The listing functions differ in
 * depth, in case and in whether they expect the dot, so the same three files are run through
 * several of them. FileManager is a single shared instance; only the folder is new for each test.
 */
#include "core/files/FileManager.h"

#include <gmock/gmock.h>

#include "core/files/FilePathHelper.h"
#include "engine/TemporaryFolder.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct FileManagerTest : testing::Test {
    FileManager& files = FileManager::Instance();
    TemporaryFolder folder;
};

TEST_F(FileManagerTest, ListsByExtension)
{
    const std::string a = folder / "a.txt", b = folder / "inner/b.Txt", c = folder / "inner/c.png";
    for (const auto& path : {a, b, c}) ASSERT_TRUE(files.SaveFile(path, "x"));
    // Goes into subfolders, accepts an extension without its dot and ignores case, so both a.txt
    // and b.Txt match.
    EXPECT_THAT(*files.GetAllFiles(folder.path, "TXT"), ElementsAre(a, b));
    // GetSubFiles stays in the top folder and compares the extension as given, dot included, so
    // "TXT" finds nothing.
    EXPECT_THAT(files.GetSubFiles(folder.path, "TXT"), IsEmpty());
    EXPECT_THAT(files.GetSubFiles(folder.path, ".txt"), ElementsAre(a));
    // The exclusion respects case, which leaves b.Txt in the result.
    EXPECT_THAT(*files.GetAllFilesExcept(folder.path, ".txt"), ElementsAre(b, c));
    std::vector<std::string> extensions{".TXT"};
    EXPECT_THAT(files.GetAllFilesExceptList(folder.path, extensions), ElementsAre(c));
    // The caller's own list is changed: its entries are turned to lower case, and b.Txt is
    // excluded this time.
    EXPECT_THAT(extensions, ElementsAre(".txt"));
    EXPECT_FALSE(files.GetAllFiles(folder / "none", ""));
}

TEST_F(FileManagerTest, MovesOverAndRemovesOnlyWhatIsMeant)
{
    ASSERT_TRUE(files.SaveFile(folder / "from", "new"));
    ASSERT_TRUE(files.SaveFile(folder / "to", "old"));
    ASSERT_TRUE(files.MoveFile(folder / "from", folder / "to"));
    EXPECT_EQ(files.ReadFileText(folder / "to"), "new");
    // The first move took the source away, so there is nothing left to move.
    EXPECT_FALSE(files.MoveFile(folder / "from", folder / "to"));

    files.CheckDirection(folder / "tree/empty/deep");
    files.CheckDirection(folder / "tree/full");
    ASSERT_TRUE(files.SaveLine(folder / "tree/full/file", "line"));
    // The file keeps "tree" alive and makes the result false, yet the empty branch beside it is
    // removed on the way.
    EXPECT_FALSE(files.RemoveEmptyDirectory(folder / "tree"));
    EXPECT_FALSE(files.IsDirectoryExists(folder / "tree/empty"));
    EXPECT_EQ(files.ReadFileText(folder / "tree/full/file"), "line\n");
    files.DeletDir(folder / "tree");
    // A folder that is already gone counts as removed.
    EXPECT_TRUE(files.RemoveEmptyDirectory(folder / "tree"));

    // What stands where a folder should be goes only if the caller says so.
    EXPECT_TRUE(files.SaveAllLines(folder / "to/lines", {"a", "b"}));
    EXPECT_THAT(*files.ReadAllLines(folder / "to/lines"), ElementsAre("a", "b"));
}

TEST(FilePathHelper, CutsNamesOutOfPaths)
{
    EXPECT_EQ(FilePathHelper::GetExName("a/b/c.png"), "png");
    EXPECT_EQ(FilePathHelper::GetExName(R"(a\b\c.tar.gz)"), "gz");
    // The dot belongs to the folder, so the name has no extension.
    EXPECT_EQ(FilePathHelper::GetExName("a.b/c"), "");
    EXPECT_EQ(FilePathHelper::GetFileName("a/b/c.png"), "c.png");
    EXPECT_EQ(FilePathHelper::GetPackName(R"(a\b)"), "b");
    EXPECT_EQ(FilePathHelper::GetTableName(R"(a\b.txt)"), "b");
    EXPECT_EQ(FilePathHelper::RemoveExName("c.png"), "c");
    EXPECT_EQ(FilePathHelper::RemoveExName("plain"), "plain");
}

}  // namespace
}  // namespace core
