/*
 * Checks how the lists of bundles are read and how the services answer from them. The first line
 * of a list describes the whole, and each further line is one bundle with its fields parted by
 * bars. Two readers take the same text but differ on equal names and missing versions. The
 * services then turn an entry into a path, with the folder depending on where the files were
 * delivered.
 */
#include <gmock/gmock.h>

#include "core/settings/AppSetting.h"
#include "engine/QuietLog.h"
#include "engine/base/FrameworkException.h"
#include "resources/bundles/ABResInfo.h"
#include "resources/bundles/BundleServices.h"

namespace resources {
namespace {

using engine::FrameworkException;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(BundleList, SaysWhatLiesWhere)
{
    const PatchManifest list("12|beta|0|Seed\nui/a|x1|d1|10|3\nui/b|x2|d2|20\nui/c|x3|d3|30|4|5\n");
    EXPECT_EQ(list.ResourceVersion, 12);
    EXPECT_EQ(list.ResourceVersionData, "beta");
    // It is the seed that makes a list encrypted: the third field is 0 here as well as in the list
    // without a seed below, which is not.
    EXPECT_TRUE(list.IsEncrypAB);
    EXPECT_EQ(list.RandomSeed(), "Seed");
    EXPECT_EQ(list.DicPatchInfo().size(), 3u);
    EXPECT_EQ(list.Find("ui/a")->GetFileString(), "ui/a|x1|d1|10|3");
    // A row without a version takes that of the list, 12. The row for ui/c, with its two further
    // numbers, gets 12 as well, while ui/a keeps its own 3.
    EXPECT_EQ(list.Find("ui/b")->Version, 12);
    EXPECT_EQ(list.Find("ui/c")->Version, 12);

    EXPECT_TRUE(list.ContainsByMD5({"ui/a", "", "d1"}));
    // The hashes are compared with regard to case.
    EXPECT_FALSE(list.ContainsByMD5({"ui/a", "", "D1"}));
    // Gives 1 if the given version is newer than the listed one or the name is not listed, 0 if
    // they are equal and 2 if it is older.
    EXPECT_EQ(list.CheckVer({.EName = "ui/a", .Version = 4}), 1);
    EXPECT_EQ(list.CheckVer({.EName = "ui/a", .Version = 3}), 0);
    EXPECT_EQ(list.CheckVer({.EName = "ui/a", .Version = 2}), 2);
    EXPECT_EQ(list.CheckVer({.EName = "ui/z", .Version = 0}), 1);
    EXPECT_FALSE(PatchManifest("1|x|0").IsEncrypAB);
    EXPECT_TRUE(PatchManifest("").DicPatchInfo().empty());
}

TEST(BundleList, IsRefusedWithItsLineIfItCantBeRead)
{
    // Wraps the reading in a function, because the matcher has to make the call itself to catch
    // what it throws.
    const auto read = [](const char* text) { return [text] { PatchManifest list(text); }; };
    EXPECT_THAT(read("one|x"), ThrowsMessage<FrameworkException>(HasSubstr("line 1")));
    EXPECT_THAT(read("1"), ThrowsMessage<FrameworkException>(HasSubstr("line 1")));
    EXPECT_THAT(read("1|x\na|b|c|10\nb|b|c|ten"), ThrowsMessage<FrameworkException>(HasSubstr("line 3")));
    EXPECT_THAT(read("1|x\na|b|c|-1"), ThrowsMessage<FrameworkException>(HasSubstr("line 2")));
    // Too large for a 32-bit number. It is refused rather than cut down to a wrong version.
    EXPECT_THAT(read("1|x\na|b|c|1|99999999999"), ThrowsMessage<FrameworkException>(HasSubstr("line 2")));
}

// The manifest keeps the first row and reads on, whereas the patch tools' reader throws.
TEST(BundleList, TheFirstOfTwoEqualNamesCounts)
{
    const QuietLog quiet;
    EXPECT_EQ(PatchManifest("1|x\na|first|c|1\na|second|c|1").Find("a")->ObfuscatorName, "first");
    EXPECT_THROW(ABResInfo("1|x\na|first|c|1\na|second|c|1", true), FrameworkException);
}

TEST(BundleList, PatchToolsReadItTheirOwnWay)
{
    ABResInfo info("7|beta\na|x1|d1|10\nb|x2|d2|20|3", true);
    // The second field is left out here and the flag given to the reader is written in. A missing
    // version becomes the list's 7 with the flag set, but 0 without it.
    EXPECT_EQ(info.dicFileInfo.at("a").GetFileString(), "a|d1|10|True|7");
    EXPECT_EQ(info.dicFileInfo.at("b").GetFileString(), "b|d2|20|True|3");
    EXPECT_EQ(ABResInfo("7|beta\na|x1|d1|10", false).dicFileInfo.at("a").GetFileString(), "a|d1|10|False|0");
    info.Dispose();
    EXPECT_TRUE(info.dicFileInfo.empty());
}

TEST(BundleServices, KnowTheFolderOfTheirFiles)
{
    const QuietLog quiet;
    const std::string list = "7|beta|0|Seed\na|x1|d1|10|3";
    StreamingBundleServices builtIn;
    EXPECT_FALSE(builtIn.CheckHaveLocalAsset("a"));
    builtIn.ReadStreamingPatchManifest(list);
    EXPECT_TRUE(builtIn.CheckHaveLocalAsset("a"));
    const BundleAssetInfo bundle = builtIn.GetAssetBundleInfo("a");
    // The file is found by the second field of its row, x1, and not by the bundle's name.
    EXPECT_EQ(bundle.LocalPath, core::AppSetting::ABStreamingAssetsPath() + "x1");
    EXPECT_EQ(bundle.RandomSeed, "Seed");
    EXPECT_TRUE(bundle.IsInApp && bundle.IsEncrypAB);
    // An unknown name gives an empty path, not an exception.
    EXPECT_EQ(builtIn.GetAssetBundleInfo("b").LocalPath, "");
    EXPECT_EQ(builtIn.GetRawAssetInfo("b").LocalPath, "");

    AssetPackBundleServices onDemand(list, "/packs/cats", core::GPAssetPackType::Ondemand);
    EXPECT_EQ(onDemand.GetAssetBundleInfo("a").LocalPath, "/packs/cats/x1");
    EXPECT_FALSE(onDemand.GetAssetBundleInfo("a").IsInApp);
    // A pack says yes even to a name its list lacks, so this answer doesn't show that the bundle
    // can be found.
    EXPECT_TRUE(onDemand.CheckHaveLocalAsset("b"));
    AssetPackBundleServices installed(list, "/packs/cats", core::GPAssetPackType::InstallTime);
    EXPECT_TRUE(installed.GetAssetBundleInfo("a").IsInApp);
    EXPECT_FALSE(installed.GetRawAssetInfo("a").IsInAPP);
}

}  // namespace
}  // namespace resources
