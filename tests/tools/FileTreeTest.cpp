/*
 * Packs small content folders with the real packer and inspects what lies in the out folder
 * afterwards, or which mistakes are reported. The fixture writes a minimal project on
 * construction; a test adds or replaces files, calls Pack(), and reads the result back as raw
 * bytes, as the decrypted file list or as the first asset of a bundle. The out folder survives
 * from one Pack() to the next within a test, and the tests about old files, old folders and killed
 * packers depend on that. The registered table types are state of the whole process, so the
 * fixture replaces them and empties them again.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/wait.h>

#include <random>

#include "core/data/ContentTables.h"
#include "core/files/EncryptFileHelper.h"
#include "core/files/MD5Utils.h"
#include "engine/Player.h"
#include "engine/assets/BundleFile.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/TextAsset.h"
#include "resources/bundles/PatchManifest.h"
#include "tools/PackFolder.h"

namespace packer {
namespace {

using core::EncryptFileHelper;
using engine::Files;
using resources::PatchManifest;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Price starts at 0, so a row whose price is misspelled or unreadable still counts as free for
// NoFreeDishes.
struct DishConfig : core::BaseConfig {
    int ID = 0;
    float Price = 0;
    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<DishConfig>& type)
    {
        type.Name("Test.DishConfig")
            .Base<core::BaseConfig>()
            .Field<&DishConfig::ID>("ID")
            .Field<&DishConfig::Price>("Price");
    }
};

void NoFreeDishes(const core::ContentTables& tables)
{
    for (const DishConfig& dish : tables.Rows<DishConfig>())
        if (dish.Price == 0) tables.complain("DishConfig", &dish, "is free");
}

class FileTreeTest : public testing::Test, protected PackFolder {
protected:
    FileTreeTest()
    {
        Write("settings.json", R"({"keys": {"saveRecords": "Abcdef", "files": "Abcdefgh", "bundles": "Abcdefghij"}})");
        // Tests that need other settings overwrite this file as a whole. Without the seed the list
        // says that bundles aren't encrypted, see MayStayOpenOrGoIntoAStorePack.
        Write("pack.json", R"({"game": "Cafe", "folder": "k", "seed": "Seedling", "version": 3, "versionData": "a"})");
        Write("ProjectSetting.json", "{}");
        Write("Texts/Greeting.txt", "Hello");
        // Emptied first, so that DishConfig is the one table type and its rule the one rule,
        // whatever was registered before.
        core::TableTypes::Get() = {};
        core::TableTypes::Get().Add({core::TableOf<DishConfig>()});
        core::TableTypes::Get().AddRules({&NoFreeDishes});
    }
    ~FileTreeTest() override { core::TableTypes::Get() = {}; }

    PackResult Pack() { return packer::Pack(folder / "content", folder / "out"); }
    // A missing file reads as "", so tests compare with "" to learn whether a file is gone. An
    // empty file would look the same.
    std::string Built(const std::string& path) { return Files::Read(folder / "out/" + path).value_or(""); }
    // The place is put directly before the file name and has to end with a slash.
    PatchManifest List(const std::string& place = "Android/k/")
    {
        return PatchManifest(EncryptFileHelper::DecryptToString(Built(place + "ABFiles.txt")));
    }
    // The offset is where the bundle begins within the stored bytes. Bytes that are no bundle give
    // "no bundle", which fails the caller's comparison instead of crashing; the asset is copied
    // into a string before the bundle goes away.
    static std::string FirstAsset(std::string bundle, std::size_t offset)
    {
        const auto file = engine::BundleFile::Read(std::move(bundle), offset);
        return file ? std::string(file->Asset(0)->bytes) : "no bundle";
    }

    engine::Player player;
};

TEST_F(FileTreeTest, LiesAsAPhoneExpectsIt)
{
    Write("Data/Config/DishConfig.json", R"({"Datas":[{"ID":1,"Price":2}]})");
    Write("audio/once/tick.txt", "tick");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    EXPECT_EQ(Built("ProjectSetting.json"), "{}");
    EXPECT_EQ(EncryptFileHelper::DecryptToString(Built("Android/buildpackege")), "Cafe|k\n");

    const PatchManifest list = List();
    EXPECT_EQ(list.ResourceVersion, 3);
    EXPECT_EQ(list.RandomSeed(), "Seedling");
    // Goes from the name the game asks for to the name on disk, and checks on the way that the
    // listed digest and size fit the stored bytes. A name that isn't listed returns a text that no
    // later expectation matches.
    const auto stored = [&](const std::string& name) {
        const resources::PatchElement* file = list.Find(name);
        if (!file) return "not listed: " + name;
        const std::string bytes = Built("Android/k/" + file->ObfuscatorName);
        EXPECT_EQ(file->MD5, core::MD5Utils::MD5ByteFile(bytes));
        EXPECT_EQ(file->Size, bytes.size());
        return bytes;
    };
    EXPECT_EQ(FirstAsset(stored("texts/greeting.txt.zentra3d"), 512), "Hello");
    // The entry named like the game is a bundle too, and its first asset names the other bundles.
    EXPECT_THAT(FirstAsset(stored("Cafe"), 512), HasSubstr("texts/greeting.txt.zentra3d"));
    // The tables' bundle is encrypted as a whole with the seed, so it is decrypted first and then
    // begins at 0, not at 512.
    EXPECT_THAT(FirstAsset(EncryptFileHelper::DecryptBytes(stored("data/config.zentra3d"), "Seedling"), 0),
                HasSubstr("Price"));
    EXPECT_EQ(stored("audio/once/tick.txt"), "tick");
}

TEST_F(FileTreeTest, MayStayOpenOrGoIntoAStorePack)
{
    Write("pack.json", R"({"game": "Cafe", "folder": "k", "storePack": {"name": "Cafe_AssetPack", "kind": 2}})");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    EXPECT_THAT(Built("GADConfig"), HasSubstr(R"("GPAssetPackType":2,"GPAssetPackName":"Cafe_AssetPack")"));
    // With a store pack the list lies in the pack's own folder instead of Android/k/.
    const PatchManifest list = List("Cafe_AssetPack/");
    EXPECT_FALSE(list.IsEncrypAB);
    const auto* greeting = list.Find("texts/greeting.txt.zentra3d");
    ASSERT_TRUE(greeting);
    EXPECT_EQ(FirstAsset(Built("Cafe_AssetPack/" + greeting->ObfuscatorName), 0), "Hello");
}

TEST_F(FileTreeTest, AFileStaysForThoseWhoStillPlayWithIt)
{
    const std::string name = "texts/greeting.txt.zentra3d";
    // Packs the text and returns the path where it was stored. The path depends on the content, so
    // each new text gets a file of its own.
    const auto pack = [&](std::string_view text) {
        Write("Texts/Greeting.txt", text);
        EXPECT_THAT(Pack().mistakes, IsEmpty());
        return "Android/k/" + List().Find(name)->ObfuscatorName;
    };
    // Declarators are initialized from left to right, so "Hello" is packed before "Good evening".
    const std::string first = pack("Hello"), second = pack("Good evening");
    EXPECT_NE(Built(first), "");
    EXPECT_NE(Built(second), "");
    // The third packing removes what only the first one listed. The second one's file stays, as
    // players may still hold that list.
    pack("Good night");
    EXPECT_EQ(Built(first), "");
    EXPECT_NE(Built(second), "");
}

TEST_F(FileTreeTest, AFolderStaysForThoseWhoStillPlayFromIt)
{
    const auto pack = [&](const std::string& game, std::string_view text) {
        // The raw string ends inside the quotes of the folder's name, and the last piece closes
        // them: "m" gives "folder": "m"}.
        Write("pack.json", R"({"game": "Cafe", "folder": ")" + game + "\"}");
        Write("Texts/Greeting.txt", text);
        EXPECT_THAT(Pack().mistakes, IsEmpty());
    };
    pack("k", "Hello");
    pack("m", "Hello");
    EXPECT_NE(Built("Android/k/ABFiles.txt"), "");
    // The first packing into m left k alone; the second one removes it.
    pack("m", "Good night");
    EXPECT_FALSE(Files::Exists(folder / "out/Android/k"));
    EXPECT_TRUE(List("Android/m/").Find("texts/greeting.txt.zentra3d"));
}

TEST_F(FileTreeTest, WhatWasDeletedIsPackedAgain)
{
    Write("Resources/Greeting.txt", "Hello");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    const auto files = Files::ListTree(folder / "out");
    Files::DeleteTree(folder / "out");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    // Compares the paths, not the contents: the second packing must not rely on anything it
    // remembers of the deleted files.
    EXPECT_EQ(Files::ListTree(folder / "out"), files);
}

TEST_F(FileTreeTest, TablesAreReadAsTheGameReadsThem)
{
    Write("Data/Config/DishConfig.json", R"({"Datas":[
        {"ID": 1, "Price": 2},
        {"ID": 2, "Pirce": 2},
        {"ID": 1, "Price": "two"}]})");
    Write("Data/Config/DihsConfig.json", "{}");
    EXPECT_THAT(Pack().mistakes, ElementsAre("Data/Config/DihsConfig.json:1: is no table that the program reads",
                                             HasSubstr("DishConfig.json:3: Datas[1].Pirce is no field"),
                                             HasSubstr("DishConfig.json:3: row 2 is free"),
                                             HasSubstr("DishConfig.json:4: Datas[2].Price is no number"),
                                             HasSubstr("DishConfig.json:4: row 1 is free"),
                                             HasSubstr("DishConfig.json:4: row 1 is there already, in line 2")));
}

TEST_F(FileTreeTest, TemplatesFollowTheRulesOfTheLayers)
{
    engine::ContentTypes::Get().rules.push_back({"Maps/", [](const engine::SceneObject& root, const auto& complain) {
                                                     if (!root.Find("Shop/Door"))
                                                         complain(root.Child(0), "has no door");
                                                 }});
    Write("Maps/Street.prefab.json", "{ \"children\": [\n  { \"name\": \"Shop\" } ] }");
    EXPECT_THAT(Pack().mistakes, ElementsAre("Maps/Street.prefab.json:2: Street/Shop has no door"));
}

TEST_F(FileTreeTest, NamesThatLeadAstrayAreRefused)
{
    Write("UI/Icons.hd.txt", "a variant of Icons.txt");
    Write("UI/Icons.spriteatlas/a.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"/>)");
    // Capitals are refused here, while Texts/Greeting.txt of the fixture passes with them.
    Write("audio/Bell.txt", "");
    EXPECT_THAT(Pack().mistakes, ElementsAre(HasSubstr("UI/Icons.hd.txt:1: is a variant, but could be taken for"),
                                             HasSubstr("audio/Bell.txt:1: has capitals")));
}

/// Whatever a killed packer leaves: all files of one packing, whole.
TEST_F(FileTreeTest, KilledAtAnyMomentItLeavesTheOldContentOrTheNew)
{
    constexpr int kFiles = 12;
    const auto write = [&](const std::string& text) {
        for (int i = 0; i < kFiles; ++i) Write("Texts/" + std::to_string(i) + ".txt", text);
    };
    write("0");
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    // Packs in a child process and kills it after the given time; without a time it may finish.
    // The child leaves by _exit, so it runs none of the test's cleanup, which would delete the
    // shared folder.
    const auto packAside = [&](std::optional<int> microseconds) {
        const pid_t packer = fork();
        if (packer == 0) {
            Pack();
            _exit(0);
        }
        if (microseconds) usleep(*microseconds);
        if (microseconds) kill(packer, SIGKILL);
        // Waits until the child is really gone, so nothing writes any more while the test reads.
        // Until then its number can't pass to another process, so the kill is harmless even if the
        // child has already finished.
        waitpid(packer, nullptr, 0);
    };
    write("whole");
    const auto start = std::chrono::steady_clock::now();
    packAside(std::nullopt);
    // The length of one undisturbed packing, in microseconds. The kills are spread over 0 to whole
    // - 1.
    const int whole = (std::chrono::steady_clock::now() - start) / std::chrono::microseconds(1);

    std::mt19937 random(1);
    std::set<std::string> seen;
    for (int round = 1; round <= 50; ++round) {
        write(std::to_string(round));
        packAside(random() % whole);
        const PatchManifest list = List();
        // Collects the distinct texts of all twelve files. If round 7 is killed early, all may
        // still say "6"; a set with both "6" and "7" would be a mixture.
        std::set<std::string> texts;
        for (int i = 0; i < kFiles; ++i) {
            const auto* file = list.Find("texts/" + std::to_string(i) + ".txt.zentra3d");
            ASSERT_TRUE(file);
            texts.insert(FirstAsset(Built("Android/k/" + file->ObfuscatorName), 512));
        }
        ASSERT_EQ(texts.size(), 1u) << "a mixture in round " << round;
        seen.merge(texts);
    }
    // If no packer had come through, every round would have read "whole". A second text proves
    // that some kills came after the switch to new content.
    EXPECT_GT(seen.size(), 1u);
    // A packing after all the kills must work without any repair, and it delivers the text of the
    // last round.
    ASSERT_THAT(Pack().mistakes, IsEmpty());
    EXPECT_EQ(FirstAsset(Built("Android/k/" + List().Find("texts/0.txt.zentra3d")->ObfuscatorName), 512), "50");
}

}  // namespace
}  // namespace packer
