/*
 * Plays a game from packages and updates it over HTTP from a server inside the test. Pack() fills
 * "out", which stands for the files that come with the program, or "next", which Network serves as
 * the newer version. Start() plays one start of the game: it opens the module anew, lets a patcher
 * run while frames pass, and reports the version in use. Downloads go to the persistent folder and
 * outlive a start, so the tests call Start() several times and watch when the new version takes
 * over. Paths, settings and ports belong to the whole process, and the fixture sets them up and
 * puts them back.
 */
#include <gmock/gmock.h>

#include <mutex>

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/frame/UpdateManager.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Paths.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/web/TestServer.h"
#include "resources/ResourcesTypes.h"
#include "resources/packages/NewResLoadHelper.h"
#include "resources/packages/PackageFetch.h"
#include "resources/packages/PatchManager.h"
#include "tools/PackFolder.h"

namespace resources {
namespace {

using core::GameFrameEntry;
using engine::Files;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

/// A content network: a folder that can be reached by HTTP, and what was asked of it.
class Network : core::PlatformPort {
public:
    explicit Network(std::string folder) : folder(std::move(folder)) { core::Port<PlatformPort>::Install(this); }
    ~Network() override { core::Port<PlatformPort>::Install(nullptr); }

    /// The files' names, without their digests.
    std::vector<std::string> TakeRequests()
    {
        // The server's requests and the test's questions are kept apart by the mutex. Taking
        // empties the list, so each call tells only what was asked since the last one.
        const std::lock_guard lock(mutex);
        return std::exchange(requests, {});
    }
    int answersLeft = 1000;  ///< then it breaks down

private:
    std::string GetGameNewCDNDomainByTeam(int) override { return server.Address("/game"); }
    std::string GetPackageName() override { return "cats"; }
    std::string GetInstallVersion() override { return "1.0"; }

    std::string Answer(const std::string& request)
    {
        const std::lock_guard lock(mutex);
        // Cuts the path out of the request line: 4 is the length of "GET ", and the path ends at
        // the next blank. "GET /game/cats/1.0/version.txt HTTP/1.1" gives
        // /game/cats/1.0/version.txt.
        const std::string path = request.substr(4, request.find(' ', 4) - 4), prefix = "/game/cats/1.0/";
        // An empty answer stands for the breakdown. The prefix is tested first, so a foreign path
        // uses up no answer; with answersLeft at 2, two requests are answered and the third is
        // not, nor is it recorded.
        if (!path.starts_with(prefix) || --answersLeft < 0) return "";
        const std::string file = path.substr(prefix.size());
        // Only names of more than 40 characters are taken to carry a digest, which is cut off at
        // the last underscore, so data_menu keeps its own. Short names such as version.txt stay
        // whole. Files that don't exist are recorded too.
        requests.push_back(file.substr(0, file.size() > 40 ? file.rfind('_') : file.size()));
        const auto bytes = Files::Read(folder + "/" + file);
        return bytes ? TestServer::Ok(*bytes) : TestServer::Ok("", "404 Not Found");
    }

    const std::string folder;
    std::mutex mutex;
    std::vector<std::string> requests;
    // Declared last, so that the mutex and the list exist before the first request can come in,
    // and are destroyed only after the server.
    TestServer server{[this](const std::string& request) { return Answer(request); }};
};

/// A game that plays from packages, and the next version of it on the net.
class PackageTest : public testing::Test, protected packer::PackFolder {
protected:
    static constexpr const char* kPackage = "Android/ResPackage/DefaultPackage";

    PackageTest()
    {
        // "out" takes the place of the built-in files, so packing there again is like installing
        // another program, while packing into "next" changes only what the net offers.
        engine::Paths::Set({.data = folder / "program", .persistent = folder.path, .streamingAssets = folder / "out"});
        core::GamePath::Reset();
        core::AppSetting::SetMineGameName("Cafe");
        core::AppSetting::UseNewRes = true;
        RegisterResourcesTypes();
        Write("settings.json", R"({"keys": {"saveRecords": "Abcdef", "files": "Abcdefgh", "bundles": "Abcdefghij"}})");
        Write("UIAtlas/Icons.spriteatlas/coin.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="6">
            <rect width="8" height="6" fill="#ff0000"/></svg>)");
        Write("Prefabs/Chair.prefab.json", R"({"SpriteRenderer": {"sprite": "UIAtlas/Icons:coin"}})");
        Write("Prefabs/Beach/Palm.prefab.json", "{}");
        Write("Data/Menu/Food.txt", "rice");
        Write("audio/once/bell.txt", "ding");
    }
    // The modules are shut down in the body, while the player and the network, which are members,
    // still exist.
    ~PackageTest() override
    {
        GameFrameEntry::Shutdown();
        core::Port<core::ResourcesPort>::Install(nullptr);
        core::AppSetting::UseNewRes = false;
        core::GamePath::Reset();
    }

    // Packs the present content into the given folder. Doubled braces are fmt's way to write a
    // single one. A failed ASSERT_THAT leaves only this method; the test goes on.
    void Pack(const std::string& where, int version, const std::string& encryption = "VorqEncryption")
    {
        Write("pack.json", fmt::format(R"({{"game": "Cafe", "folder": "k", "version": {}, "package":
            {{"encryption": "{}", "tags": {{"beach": ["Prefabs/Beach"]}}}}}})",
                                       version, encryption));
        ASSERT_THAT(packer::Pack(folder / "content", folder / where).mistakes, IsEmpty());
    }
    /// Version 2 has another menu, and a sofa.
    void PackNext(int version = 2)
    {
        Write("Data/Menu/Food.txt", "noodles");
        Write("Prefabs/Sofa.prefab.json", "{}");
        Pack("next", version);
    }

    // Tests the condition before each frame, so one that already holds costs no frame, and gives
    // up after 3000. With waits set, each frame also sleeps a millisecond, which gives the
    // server's answers time to arrive.
    template <class Condition>
    bool RunUntil(Condition condition)
    {
        for (int frame = 0; frame < 3000 && !condition(); ++frame) {
            player.Frame({});
            if (waits) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    // Shutting down first makes each call a fresh start of the game, while everything on disk
    // stays as it was.
    PackageResourcesModule& Open(PlayMode mode = PlayMode::Host)
    {
        GameFrameEntry::Shutdown();
        auto& module = GameFrameEntry::GetModule<PackageResourcesModule>();
        GameFrameEntry::Initialize(module, {}, static_cast<int>(mode), 0);
        return module;
    }
    /// What one start of the game does: which version it has, and whether it wants to start again.
    struct StartResult {
        std::int64_t version;
        bool isOutdated;
        bool operator==(const StartResult&) const = default;
    };
    // The patcher must call back exactly once, whatever happens on the net. The result is taken at
    // that moment, so what arrives later shows up only in the next start.
    StartResult Start(PatchProcess process)
    {
        PackageResourcesModule& module = Open();
        PatchManager patcher(process);
        int calls = 0;
        patcher.StartPatch([&] { ++calls; });
        waits = true;
        EXPECT_TRUE(RunUntil([&] { return calls > 0; }));
        EXPECT_EQ(calls, 1);
        const StartResult result{module.Package()->Manifest().version, module.Package()->IsOutdated()};
        // V1 calls back before its downloads are through. Frames go on until their count is a
        // multiple of 300, while the patcher still exists, so the files can arrive.
        if (process == PatchProcess::V1)
            RunUntil([&] { return engine::Clock::Frame() % 300 == 0; });  // goes on behind it
        return result;
    }
    // Needs an opened package that can be read: LoadAssetSync gives nullptr without one, and that
    // isn't tested here.
    static std::string Menu()
    {
        const auto text = NewResLoadHelper::LoadAssetSync("food")->Get<engine::TextAsset>();
        return text ? std::string(text->Text()) : "none";
    }

    const QuietLog quiet;
    engine::Player player;
    Network network{folder / ("next/" + std::string(kPackage))};
    bool waits = false;
};

TEST_F(PackageTest, EveryWayOfStoringGivesTheSameContent)
{
    for (const char* encryption : {"VorqEncryption", "FileStreamEncryption", "MemoryEncryption"}) {
        SCOPED_TRACE(encryption);
        Pack("out", 1, encryption);
        Open(PlayMode::Offline);
        const auto menu = NewResLoadHelper::LoadAllAssets("food");
        ASSERT_TRUE(RunUntil([&] { return menu->Done(); }));
        EXPECT_EQ(*menu->GetText("Food"), "rice");
        // Written Chair in the content: the case of a name doesn't matter.
        const auto chair = NewResLoadHelper::LoadPrefab("CHAIR");
        ASSERT_TRUE(RunUntil([&] { return chair->Done(); }));
        ASSERT_FALSE(chair->Failed());
        // The texture lies in the atlas's bundle, so this shows that the bundle the chair depends
        // on was opened and decoded too.
        EXPECT_TRUE(chair->Instantiate()->GetComponent<engine::SpriteRenderer>()->GetSprite()->GetTexture());
        // A plain file is read straight from the disk, so it must be stored unencrypted whatever
        // the package uses.
        const std::string sound = UILoads::Get().GetPlainFile("audio/once/bell.txt");
        EXPECT_EQ(Files::Read(folder / "out/" + sound), "ding");
    }
}

TEST_F(PackageTest, BundlesAreOpenAsLongAsSomebodyNeedsThem)
{
    Pack("out", 1);
    Open();
    const auto openBundles = [] { return engine::Assets::Get().Bundles().size(); };
    // Lets 130 seconds of game time pass in as many frames, without really waiting, since unused
    // bundles aren't closed at once.
    const auto unload = [&] {
        NewResLoadHelper::UnloadUnusedAssets();
        for (int second = 0; second < 130; ++second) player.Frame({.passed = 1});
    };
    auto load = NewResLoadHelper::LoadPrefab("Chair");
    ASSERT_TRUE(RunUntil([&] { return load->Done(); }));
    // No frame runs between the call and the question, so the atlas has to be loaded already.
    EXPECT_TRUE(UILoads::Get().LoadPicture("UIAtlas/Icons.spriteatlas")->Done()) << "it came with the chair";
    unload();
    EXPECT_EQ(openBundles(), 2u) << "the chair and its picture";
    EXPECT_EQ(UILoads::Get().GetDebugReport().BundleCount, 2);
    engine::SceneObject* chair = load->Instantiate();
    // Without the handle the chair's own bundle may go, but the object in the scene still shows
    // the sprite and so holds the picture's bundle.
    load->Release();
    unload();
    EXPECT_EQ(openBundles(), 1u) << "the picture shows";
    chair->Destroy();
    // Gives Destroy a frame to take effect before unused assets are looked for.
    player.Frame({});
    unload();
    EXPECT_EQ(openBundles(), 0u);
}

TEST_F(PackageTest, ALoadThatCantBeDoneAnswersToo)
{
    Pack("out", 1);
    PackageResourcesModule& module = Open();
    // The manifest still lists this bundle, so the load of the palm fails at the file, whereas
    // "Nothing" fails at the name.
    Files::Delete(folder / "out/" + kPackage + "/" + module.GetBundleName("prefabs/beach/palm.prefab"));
    int answers = 0;
    // Counts failed loads only: one that succeeded by mistake would leave the count short.
    const auto count = [&](const auto& load) { answers += load->Failed(); };
    NewResLoadHelper::LoadPrefab("Nothing", count);
    NewResLoadHelper::LoadPrefab("Beach/Palm", count);
    EXPECT_TRUE(RunUntil([&] { return answers == 2; }));
    Files::DeleteTree(folder / "out/Android");
    Open();
    NewResLoadHelper::LoadPrefab("Chair", count);
    // No frame has run since the call: without any package the answer comes at once.
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(NewResLoadHelper::LoadAssetSync("food"), nullptr);
}

TEST_F(PackageTest, ANewVersionComesBesideTheOldOneAndServesFromTheNextStart)
{
    Pack("out", 1);
    PackNext();
    // The start itself sees nothing new yet, as V1 loads behind the running game. The requests
    // show that only what changed is fetched: the menu and the sofa, not the chair or its atlas.
    EXPECT_EQ(Start(PatchProcess::V1), (StartResult{1, false}));
    EXPECT_EQ(Menu(), "rice");
    EXPECT_THAT(network.TakeRequests(),
                UnorderedElementsAre("version.txt", "2.manifest", "data_menu", "prefabs_sofa.prefab"));
    // Version 2 is complete now, but a running game stays with the version it opened. Just
    // version.txt is asked for, as the manifest and the bundles are kept.
    EXPECT_EQ(Start(PatchProcess::V1), (StartResult{1, true})) << "all is there";
    EXPECT_THAT(network.TakeRequests(), ElementsAre("version.txt"));
    for (int start = 0; start < 2; ++start)
        EXPECT_EQ(Start(PatchProcess::V1), (StartResult{2, false})) << "its files are kept";
    EXPECT_EQ(Menu(), "noodles");

    // The built-in version 3 is above the downloaded 2, so it wins and the downloads are cleared
    // away.
    Pack("out", 3);  // a newer program
    EXPECT_EQ(Start(PatchProcess::V1), (StartResult{3, false}));
    EXPECT_THAT(Files::List(core::GamePath::Instance().PatchMainfestPath + "DefaultPackage"),
                ElementsAre(testing::EndsWith("version.txt")))
        << "nobody needs the others any more";
}

TEST_F(PackageTest, WhatIsWrongOnTheNetLeavesTheOldVersion)
{
    Pack("out", 1);
    PackNext(10);
    const std::string place = folder / "next/" + kPackage + "/";
    std::string menu;
    for (const std::string& file : Files::List(place))
        if (file.find("data_menu") != std::string::npos) menu = file;
    // Flips the lowest bit of the last byte. The size stays right, so only a look at the content
    // can find it.
    const auto damage = [](std::string bytes) { return bytes.back() ^= 1, bytes; };
    // In turn: a manifest cut in half, a changed bundle, a bundle that is too long, a version that
    // is no number, and one with 5000 digits, which no integer type holds.
    const std::vector<std::pair<std::string, std::function<std::string(std::string)>>> cases{
        {place + "10.manifest", [](std::string bytes) { return bytes.substr(0, bytes.size() / 2); }},
        {menu, damage},
        {menu, [](std::string bytes) { return bytes + "more"; }},
        {place + "version.txt", [](std::string) { return "soon"; }},
        {place + "version.txt", [](std::string) { return std::string(5000, '9'); }},
    };
    for (const auto& [file, change] : cases) {
        SCOPED_TRACE(file);
        const std::string whole = *Files::Read(file), name = file.substr(file.rfind('/') + 1);
        Files::Write(file, change(whole));
        std::vector<std::string> lines;
        // Keeps the warnings only. It writes into lines, so it must be removed before lines goes
        // out of scope at the end of the round.
        const engine::Log::Observer observer = [&](const engine::LogLine& line) {
            if (line.kind == engine::LogKind::Warning) lines.push_back(line.text);
        };
        engine::Log::AddObserver(observer);
        EXPECT_EQ(Start(PatchProcess::V2), (StartResult{1, false}));
        engine::Log::RemoveObserver(observer);
        // Exactly one warning, and it names the file at fault.
        EXPECT_THAT(lines, ElementsAre(HasSubstr(name)));
        EXPECT_EQ(Menu(), "rice");
        Files::Write(file, whole);
    }
    // All files are whole again. V2 calls back after its downloads, so this start already knows
    // that it is outdated, and the next one plays version 10.
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{1, true}));
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{10, false}));
}

TEST_F(PackageTest, ABrokenDownloadGoesOnWhereItWas)
{
    Pack("out", 1);
    // Each sofa gets another tag, so that the contents differ and twenty bundles have to be
    // fetched.
    for (int i = 0; i < 20; ++i)
        Write(fmt::format("Prefabs/Sofa{}.prefab.json", i), fmt::format(R"({{"tag": "{}"}})", i));
    Pack("next", 2);
    // Two answers for version.txt and the manifest, then twelve bundles before the net breaks
    // down.
    network.answersLeft = 2 + 12;
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{1, false}));
    const std::size_t first = network.TakeRequests().size();
    network.answersLeft = 1000;
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{1, true}));
    // One request for version.txt and one for each bundle still missing. If all 14 answers were
    // used, first is 14, and 1 + 20 - 12 = 9 are left.
    EXPECT_EQ(network.TakeRequests().size(), 1 + 20 - (first - 2));
}

TEST_F(PackageTest, WhatWasDamagedOnTheDeviceIsFetchedAgain)
{
    Pack("out", 1);
    Write("Data/Menu/Food.txt", "noodles");
    Pack("next", 2, "MemoryEncryption");
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{1, true}));
    // Picks the files without a dot in their name, which spares version.txt and the manifest. The
    // new bytes have the old length, so the size gives nothing away.
    for (const std::string& file : Files::List(core::GamePath::Instance().PatchMainfestPath + "DefaultPackage"))
        if (file.find('.', file.rfind('/')) == file.npos) Files::Write(file, std::string(Files::Size(file), 'x'));
    // The damaged version isn't played: the game falls back to the built-in one and fetches the
    // bundle again, which serves from the next start.
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{1, true}));
    EXPECT_EQ(Menu(), "rice") << "what came with the program is whole";
    EXPECT_EQ(Start(PatchProcess::V2), (StartResult{2, false}));
    EXPECT_EQ(Menu(), "noodles");
}

TEST_F(PackageTest, ASlowServerIsWaitedForASilentOneIsnt)
{
    TestServer slow([](const std::string& request) {
        if (request.starts_with("GET /silent")) std::this_thread::sleep_for(std::chrono::milliseconds(500));
        return TestServer::Ok(std::string(1500, 'x'));
    });
    // 1500 bytes at this pace take about a second and a half.
    slow.bytesPerMillisecond = 1;
    constexpr int kTimeOut = 2;
    // Returns the body or the text of the failure. The time passed per frame is chosen apart from
    // the real millisecond of sleep: at 0.1 the two seconds allowed are over after some twenty
    // frames, long before the silent server answers.
    const auto fetch = [&](std::string path, double secondsAFrame) {
        std::string end;
        // Takes what it needs as parameters, since a coroutine keeps those in its own frame, while
        // captures stay in the closure. The result is a reference, so the task has to end before
        // fetch returns.
        const auto run = [](engine::TaskOwner& owner, std::string address, std::string& end) -> engine::Task<> {
            try {
                end = co_await Fetch(owner, address, 2000, kTimeOut);
            } catch (const engine::FrameworkException& failure) {
                end = failure.what();
            }
        };
        run(core::UpdateManager::Instance(), slow.Address(path), end);
        for (int frame = 0; frame < 10000 && end.empty(); ++frame) {
            // The first frame passes 600 seconds, far beyond the time-out, and must not count as
            // silence of the server.
            player.Frame({.passed = frame == 0 ? 600 : secondsAFrame});  // it begins in the background
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return end;
    };
    EXPECT_EQ(fetch("/slow", 0.001), std::string(1500, 'x'));
    EXPECT_THAT(fetch("/silent", 0.1), HasSubstr("gone silent"));
}

TEST_F(PackageTest, WhatCarriesATagCanBeFetchedLater)
{
    Pack("out", 1);
    // The same version on both sides, so no update is due and only the missing palm is left to
    // fetch.
    Pack("next", 1);
    const PackageResourcesModule& module = Open();
    Files::Delete(folder / "out/" + kPackage + "/" + module.GetBundleName("prefabs/beach/palm.prefab"));
    std::vector<std::string> story;
    // Opens the game anew and waits for one more word in the story. The length is taken before
    // StartPatch, so an answer that comes within the call counts too.
    const auto fetch = [&](PlayMode mode, std::vector<std::string> tags = {"beach"}) {
        Open(mode);
        TagPatchManager patcher;
        patcher.ErrorAction = {[&](const std::string&) { story.push_back("refused"); }};
        patcher.OnDownloadOverCallback = {[&](bool success) { story.push_back(success ? "there" : "failed"); }};
        const std::size_t before = story.size();
        patcher.StartPatch(std::move(tags), [&] { story.push_back("nothing to do"); });
        EXPECT_TRUE(RunUntil([&] { return story.size() > before; }));
    };
    waits = true;
    fetch(PlayMode::Offline);
    fetch(PlayMode::Host, {});
    network.answersLeft = 0;
    fetch(PlayMode::Host);
    // A single answer is enough: the palm's bundle is all that is asked for, without version.txt
    // or a manifest.
    network.answersLeft = 1;
    fetch(PlayMode::Host);
    fetch(PlayMode::Host);
    EXPECT_THAT(story, ElementsAre("refused", "nothing to do", "failed", "there", "nothing to do"));
    // The built-in file is still missing, so this is served from the download.
    EXPECT_FALSE(NewResLoadHelper::LoadAssetSync("prefabs/beach/palm.prefab")->Failed());
}

}  // namespace
}  // namespace resources
