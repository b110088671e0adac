/*
 * Checks the XXTEA cipher on words and texts, then the encrypted files built on it. The cipher
 * tests need no disk, while the file tests write into temporary folders and read back through
 * EncryptFileHelper or, where the stored bytes matter, through Files. A user record is expected to
 * fall back to its previous version when its file is damaged. Build files are treated differently
 * depending on the name they are given.
 */
#include <gtest/gtest.h>

#include "core/SaveFolder.h"
#include "core/files/MD5Utils.h"
#include "core/files/XXTEAHelper.h"
#include "engine/QuietLog.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"

namespace core {
namespace {

using engine::Files;
using engine::FrameworkException;

// Fixed results are needed besides the round trip: a change made alike in Encrypt and Decrypt
// would still restore the input, but could no longer read existing data.
TEST(XXTEA, GivesThePublishedWords)
{
    std::uint32_t words[] = {0, 0};
    XXTEAHelper::Encrypt(words, {});
    EXPECT_EQ(words[0], 0x053704abu);
    EXPECT_EQ(words[1], 0x575d8c80u);
    XXTEAHelper::Decrypt(words, {});
    EXPECT_EQ(words[0], 0u);
    EXPECT_EQ(words[1], 0u);
}

TEST(XXTEA, CarriesTheLengthOfItsText)
{
    EXPECT_EQ(XXTEAHelper::Encrypt("", "key"), "");
    std::string text;
    for (std::size_t length = 1; length < 40; ++length) {
        text += static_cast<char>(length * 37);
        const std::string cipher = XXTEAHelper::Encrypt(text, "secretkey");
        // The text is padded to whole words of four bytes and gains one word for its length: 1
        // byte gives 8, 5 bytes give 12.
        EXPECT_EQ(cipher.size(), ((length + 3) / 4 + 1) * 4);
        EXPECT_EQ(XXTEAHelper::Decrypt(cipher, "secretke"), text) << "only eight letters count";
    }
    EXPECT_THROW(XXTEAHelper::Decrypt(XXTEAHelper::Encrypt(text, "right"), "wrong"), FrameworkException);
    // The last word holds the length, here the only word, so its value 2 keeps two of its own
    // bytes. The explicit sizes 4 and 2 are needed because a string made from the bare literal
    // would stop at the first zero.
    EXPECT_EQ(XXTEAHelper::Decrypt(std::string("\2\0\0\0", 4), ""), std::string("\2\0", 2));
}

struct EncryptedFilesTest : testing::Test {
    QuietLog quiet;
    SaveFolder saves;
    TemporaryFolder folder;
};

TEST_F(EncryptedFilesTest, ARecordSurvivesDamageToItsFile)
{
    EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("Player", true), "");
    ASSERT_TRUE(EncryptFileHelper::SaveUserDataFile("Player", "gold 1", true));
    ASSERT_TRUE(EncryptFileHelper::SaveUserDataFile("Player", "gold 2", true));
    EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("Player", true), "gold 2");

    const std::string path = EncryptFileHelper::UserDataPath("Player", true);
    const std::string whole = *Files::Read(path);
    // An empty file, one cut in half and one with a changed first byte must each be recognised as
    // damaged.
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2), "X" + whole.substr(1)}) {
        // Two saves per round put a good "gold 2" in the file and "gold 1" behind it, since the
        // fallback is the version before the last save.
        ASSERT_TRUE(EncryptFileHelper::SaveUserDataFile("Player", "gold 1", true));
        ASSERT_TRUE(EncryptFileHelper::SaveUserDataFile("Player", "gold 2", true));
        ASSERT_TRUE(Files::Write(path, damaged));
        EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("Player", true), "gold 1") << damaged.size();
    }
    // Deleting must take the earlier version too, or the next read would bring back "gold 1".
    EncryptFileHelper::DeleteUserDataFile("Player", true);
    EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("Player", true), "");
}

TEST_F(EncryptedFilesTest, BundlesGetAHeaderAndConfigurationIsHiddenWhole)
{
    const std::string path = folder / "bundle", content = "the bundle's own bytes";
    ASSERT_TRUE(Files::Write(path, content));
    ASSERT_TRUE(EncryptFileHelper::EncryptBuildFile("ui/shop", path));
    const std::string built = *Files::Read(path);
    // An ordinary bundle keeps its bytes readable behind 512 added ones, so a reader has to start
    // at that offset.
    EXPECT_EQ(built.size(), content.size() + 512);
    EXPECT_EQ(built.substr(512), content);

    // The build step rewrites the file in place, so the plain content has to be restored first.
    ASSERT_TRUE(Files::Write(path, content));
    ASSERT_TRUE(EncryptFileHelper::EncryptBuildFile("data/config", path));
    EXPECT_EQ(EncryptFileHelper::DecryptBytes(*Files::Read(path)), content);
}

TEST_F(EncryptedFilesTest, MissingTextsAreEmptyAndOthersThrow)
{
    EXPECT_EQ(EncryptFileHelper::ReadEncryptedText(folder / "none"), "");
    EXPECT_THROW(EncryptFileHelper::DecryptFileBytes(folder / "none"), FrameworkException);
    // The folder "new" does not exist yet and is created by the save.
    ASSERT_TRUE(EncryptFileHelper::SaveEncryptedText(folder / "new/text", "猫"));
    EXPECT_EQ(EncryptFileHelper::ReadEncryptedText(folder / "new/text"), "猫");
    EXPECT_THROW(EncryptFileHelper::SetKeys({"Abcdef", "Abc", "Abcdefghij"}), FrameworkException);

    std::int64_t size = 0;
    ASSERT_TRUE(Files::Write(folder / "empty", ""));
    EXPECT_EQ(MD5Utils::MD5File(folder / "empty", size), "d41d8cd98f00b204e9800998ecf8427e");
}

}  // namespace
}  // namespace core
