/*
 * Checks how bundles are loaded, counted and let go by the static bundle manager. A load counts
 * one reference on the bundle and one on each dependency the manifest lists for it; an unload
 * gives them back, and a bundle without references is closed after a minute. The tests read these
 * counts, and how often the folder was asked for a file, to tell a reused bundle from one read
 * again. They also cover loads that fail, are cut short or meet each other, encrypted files and
 * variants.
 */
#include <gmock/gmock.h>

#include "engine/tasks/Wait.h"
#include "resources/ResourcesStage.h"

namespace resources {
namespace {

using testing::AllOf;
using testing::HasSubstr;

constexpr const char* kMap = "prefabs/maps/map1.prefab.zentra3d";
constexpr const char* kAtlas = "uiatlas/gameui.spriteatlas.zentra3d";
constexpr const char* kShade = "materials/shade.mat.zentra3d";
constexpr const char* kTable = "data/config.zentra3d";

class AssetBundleManagerTest : public testing::Test {
protected:
    // The map needs the atlas and the shade, and the atlas needs the shade as well. The stage is
    // not started here, since some tests act before the manifest is there or change what it holds.
    AssetBundleManagerTest()
    {
        stage.folder->PackText(kShade, "shade");
        stage.folder->PackText(kAtlas, "atlas", {kShade});
        stage.folder->PackText(kMap, "map", {kAtlas, kShade});
        stage.folder->PackText(kTable, "table");
    }

    std::string Load(const std::string& bundle)
    {
        const auto operation = AssetBundleManager::LoadAssetBundleAsync(bundle);
        stage.RunUntil([&] { return operation->IsDone(); });
        EXPECT_TRUE(operation->IsDone());
        // Holds for each load made here: either there is a bundle or there is an error, not both
        // and not neither.
        EXPECT_EQ(operation->Error().empty(), operation->GetAssetBundle() != nullptr);
        return operation->Error();
    }
    // Gives -1 for a bundle that can't be had, to tell it from one that is loaded with 0
    // references.
    static int References(const std::string& bundle)
    {
        const LoadedAssetBundle* loaded = AssetBundleManager::GetLoadedAssetBundle(bundle);
        return loaded ? loaded->m_ReferencedCount : -1;
    }

    QuietLog quiet;
    ResourcesStage stage;
};

TEST_F(AssetBundleManagerTest, ABundleBringsItsDependenciesAndGivesThemBackAMinuteAfterTheLastUse)
{
    stage.Start();
    EXPECT_EQ(Load(kMap), "");
    EXPECT_EQ(Load(kAtlas), "");
    EXPECT_EQ(References(kMap), 1);
    EXPECT_EQ(References(kAtlas), 2);
    // One for the map and one for the atlas that was asked for by itself. That the atlas also came
    // along with the map adds nothing, or it would be 3.
    EXPECT_EQ(References(kShade), 2);

    engine::Bundle* map = stage.Open(kMap);
    AssetBundleManager::UnloadAssetBundle(kMap);
    // Just short of the minute, so the bundle without references is still the same object.
    stage.Pass(59);
    EXPECT_EQ(stage.Open(kMap), map);
    EXPECT_EQ(Load(kMap), "") << "asked for once more, it stays";
    // The new reference must have called off the unload that was pending; otherwise the bundle
    // would go during this time.
    stage.Pass(61);
    EXPECT_EQ(stage.Open(kMap), map);
    // The second load took the open bundle and did not read the file again.
    EXPECT_EQ(stage.folder->asked[kMap], 1);

    AssetBundleManager::UnloadAssetBundle(kMap);
    stage.Pass(61);
    EXPECT_EQ(References(kMap), -1);
    EXPECT_EQ(References(kAtlas), 1) << "somebody else uses it";
    EXPECT_EQ(Load(kMap), "");
    EXPECT_EQ(stage.folder->asked[kMap], 2);
}

// Looking up a bundle before the manifest is known must not store an empty list of dependencies
// for it. If it did, the later load would leave the atlas out.
TEST_F(AssetBundleManagerTest, ALookBeforeTheManifestIsThereCostsNoDependencies)
{
    EXPECT_EQ(References(kMap), -1);
    stage.Start();
    EXPECT_EQ(Load(kMap), "");
    EXPECT_EQ(References(kAtlas), 1);
}

TEST_F(AssetBundleManagerTest, RequestsThatMeetOnTheWayCountRightly)
{
    stage.Start();
    const auto map = AssetBundleManager::LoadAssetBundleAsync(kMap);
    const auto again = AssetBundleManager::LoadAssetBundleAsync(kMap);
    const auto atlas = AssetBundleManager::LoadAssetBundleAsync(kAtlas);
    stage.RunUntil([&] { return map->IsDone() && again->IsDone() && atlas->IsDone(); });
    EXPECT_EQ(References(kMap), 2);
    // Two from the requests for the map and one from its own, though the file was read once. After
    // one unload of each, 3 - 1 - 1 leaves the 1 expected below.
    EXPECT_EQ(References(kAtlas), 3);
    EXPECT_EQ(stage.folder->asked[kAtlas], 1);
    AssetBundleManager::UnloadAssetBundle(kAtlas);
    AssetBundleManager::UnloadAssetBundle(kMap);
    stage.Pass(61);
    EXPECT_EQ(References(kMap), 1) << "the other one still needs it";
    EXPECT_EQ(References(kAtlas), 1);
}

TEST_F(AssetBundleManagerTest, EveryLoadEndsAndTheNextOneTriesAgain)
{
    // Without the manifest the dependencies are unknown, so the load ends with an error instead of
    // waiting.
    EXPECT_THAT(Load(kMap), HasSubstr("initialize AssetBundleManifest")) << "before the manifest";
    stage.Start();
    EXPECT_THAT(Load("ui/none.zentra3d"), HasSubstr("ui/none.zentra3d"));

    stage.folder->Remove(kAtlas);
    // The error names both the bundle that was asked for and the dependency that stopped it.
    EXPECT_THAT(Load(kMap), AllOf(HasSubstr(kMap), HasSubstr(kAtlas), HasSubstr("is missing")));
    stage.folder->Restore(kAtlas);
    EXPECT_EQ(Load(kMap), "");
    EXPECT_EQ(References(kMap), 1) << "the failed load has kept nothing";
    // The shade could be loaded in the failed attempt. Had that attempt kept its reference, this
    // would be 2.
    EXPECT_EQ(References(kShade), 1);
}

TEST_F(AssetBundleManagerTest, DamagedBundlesEndWithAnErrorThatNamesThem)
{
    stage.Start();
    const std::string whole = stage.folder->files[kShade];
    std::string changed = whole;
    changed[20] ^= 1;
    // Half a file, an empty one and one with a single changed bit must all end with the same
    // message. As each turn loads again, an earlier failure must not be remembered.
    for (const std::string& damaged : {whole.substr(0, whole.size() / 2), std::string(), changed}) {
        engine::Files::Write(stage.folder->PathOf(kShade), damaged);
        EXPECT_THAT(Load(kShade), HasSubstr(std::string(kShade) + " is not a valid asset bundle."));
    }
}

TEST_F(AssetBundleManagerTest, ABundleWithTheContentOfAnotherIsRefused)
{
    stage.Start();
    // The file is a whole bundle in itself but carries the atlas's name inside. The error
    // therefore names both, the one asked for and the one found.
    engine::Files::Write(stage.folder->PathOf(kShade), stage.folder->files[kAtlas]);
    EXPECT_THAT(Load(kShade), AllOf(HasSubstr(kShade), HasSubstr(kAtlas)));
    stage.folder->Restore(kShade);
    EXPECT_EQ(Load(kShade), "");
}

// The atlas is closed although it is still referenced. The map then counts as not loaded, but its
// record and its references remain, as the report shows.
TEST_F(AssetBundleManagerTest, AForcedUnloadLeavesTheReferencesOfOthers)
{
    stage.Start();
    Load(kMap);
    AssetBundleManager::ForceUnloadBundle(kAtlas);
    EXPECT_EQ(References(kMap), -1) << "not whole without it";
    const core::DebugReport report = AssetBundleManager::GetDebugReport();
    ASSERT_EQ(report.BundleCount, 3) << "the manifest's, the shade and the map";
    EXPECT_EQ(report.ProviderInfos[2].BundleName, kMap);
    // The dependencies come in the order they were packed with the map: first the atlas, which has
    // gone, then the shade.
    EXPECT_EQ(report.ProviderInfos[2].DependBundleInfos[0].Status, 5);
    EXPECT_EQ(report.ProviderInfos[2].DependBundleInfos[1].RefCount, 1);
    EXPECT_EQ(Load(kMap), "") << "loads what has gone";
    // Both loads of the map count, the one before the forced unload and the one after it. The
    // atlas read anew must take over the older reference, so that one unload of the map leaves 1
    // and not 0.
    EXPECT_EQ(References(kAtlas), 2);
    AssetBundleManager::UnloadAssetBundle(kMap);
    stage.Pass(61);
    EXPECT_EQ(References(kAtlas), 1);
}

TEST_F(AssetBundleManagerTest, UnloadingAllEndsWhatIsUnderWayButNotWhatIsKept)
{
    stage.Start();
    Load(kShade);
    const auto atlas = AssetBundleManager::LoadAssetBundleAsync(kAtlas);
    const auto table = AssetBundleManager::LoadAssetBundleAsync(kTable);
    AssetBundleManager::Instance().UnloadAllExcept({kTable});
    // The waiting operation is ended within the call, with an error, while the table's goes on
    // because it is in the list.
    EXPECT_THAT(atlas->Error(), HasSubstr(kAtlas));
    EXPECT_EQ(References(kShade), -1);
    stage.RunUntil([&] { return table->IsDone(); });
    EXPECT_EQ(table->Error(), "");
    EXPECT_EQ(Load(kAtlas), "");
    // The engine's read could not be stopped. The new load picks it up instead of asking for the
    // file a second time.
    EXPECT_EQ(stage.folder->asked[kAtlas], 1) << "it was still being read";

    const auto late = AssetBundleManager::LoadAssetBundleAsync(kMap);
    AssetBundleManager::Shutdown();
    EXPECT_TRUE(late->IsDone());
    // Gives a read that was still under way time to finish; its bundle must then be closed too, as
    // nobody is left to own it.
    stage.Pass(1);
    EXPECT_TRUE(engine::Assets::Get().Bundles().empty());
}

TEST_F(AssetBundleManagerTest, WhatWasUnloadedNeedsNothingAnyMore)
{
    stage.Start();
    Load(kMap);
    Load(kMap);
    Load(kAtlas);
    Load(kShade);
    AssetBundleManager::Instance().UnloadAllExcept({kAtlas});
    // Before this there were 3 references on the atlas, two from the map and one of its own, and 4
    // on the shade. What the map held goes with it, so one remains on each.
    EXPECT_EQ(References(kAtlas), 1);
    EXPECT_EQ(References(kShade), 1) << "for the atlas";
    // The map is gone already. A late unload must not take its dependencies down once more, or the
    // shade would be lost to the atlas.
    AssetBundleManager::UnloadAssetBundle(kMap);  // by somebody who doesn't know
    EXPECT_EQ(References(kShade), 1);
}

TEST_F(AssetBundleManagerTest, EncryptedBundlesAreReadByTheirKind)
{
    core::EncryptFileHelper::SetKeys({"Abcdef", "Abcdefgh", "Abcdefghij"});
    // Done by hand instead of through Start, because the files have to be encrypted after the
    // manifest is written and before it is loaded.
    stage.folder->PackManifest();
    stage.folder->seed = "Seed1234";
    // Encrypts the files in the folder only; the map keeps the plain bytes. The manifest's bundle
    // is in the map as well, so it is encrypted too.
    for (const auto& [bundle, bytes] : stage.folder->files)
        core::EncryptFileHelper::EncryptBuildFile(bundle, stage.folder->PathOf(bundle), stage.folder->seed);
    bool ready = false;
    core::GameFrameEntry::Initialize(stage.Assets(), [&] { ready = true; });
    stage.RunUntil([&] { return ready; });
    for (const std::string bundle : {kShade, kTable}) {
        const std::string path = stage.folder->PathOf(bundle), whole = *engine::Files::Read(path);
        std::string changed = whole;
        changed[whole.size() - 9] ^= 1;
        for (const std::string& damaged : {whole.substr(0, whole.size() / 2), std::string(), changed}) {
            engine::Files::Write(path, damaged);
            const std::string error = Load(bundle);
            // Damage may show when the bundle is opened or only when its text is read. The order
            // matters: the bundle is used just when there was no error, and so is there.
            EXPECT_TRUE(error.starts_with(bundle) || !stage.Open(bundle)->LoadAsset<engine::TextAsset>("Text"));
            // A damaged bundle that did open would otherwise be reused in the next turn, and the
            // next file would not be read.
            AssetBundleManager::ForceUnloadBundle(bundle);
        }
        engine::Files::Write(path, whole);
    }
    EXPECT_EQ(Load(kMap), "");
    EXPECT_EQ(Load(kTable), "");
    EXPECT_EQ(stage.Open(kTable)->LoadAsset<engine::TextAsset>("Text")->Text(), "table");
}

TEST_F(AssetBundleManagerTest, ThePreferredVariantTakesTheBundlesPlace)
{
    for (const char* variant : {"ui/a.sd.spriteatlas.zentra3d", "ui/a.hd.spriteatlas.zentra3d"}) {
        stage.folder->PackText(variant, variant);
        stage.folder->manifest.variants.push_back(variant);
    }
    stage.Start();
    const std::string plain = "ui/a.spriteatlas.zentra3d";
    // With no preference set, the variant that comes first in the manifest is taken. With "hd"
    // before "sd" the order of the preferences decides.
    EXPECT_EQ(AssetBundleManager::RemapVariantName(plain), "ui/a.sd.spriteatlas.zentra3d") << "the first one";
    AssetBundleManager::ActiveVariants = {"hd", "sd"};
    EXPECT_EQ(AssetBundleManager::RemapVariantName(plain), "ui/a.hd.spriteatlas.zentra3d");
    EXPECT_EQ(AssetBundleManager::RemapVariantName(kMap), kMap);
    EXPECT_EQ(Load(plain), "");
    AssetBundleManager::UnloadAssetBundle(plain);
    // Load and unload turn the plain name into the same variant, so the count is back at 0. It is
    // not -1, as the minute has not passed.
    EXPECT_EQ(References("ui/a.hd.spriteatlas.zentra3d"), 0);
    // Static, so it would change the names in later tests.
    AssetBundleManager::ActiveVariants.clear();
}

}  // namespace
}  // namespace resources
