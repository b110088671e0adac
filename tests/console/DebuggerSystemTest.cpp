/*
 * Tests the whole console as its user meets it: small and large window, pages, stored layout and
 * logs, by drawing frames and reading or clicking the controls. Open gives a console that is
 * active at once, and host.Open chooses a page by its path. What each page must show is kept in
 * Pages.txt, which two tests go through. Some tests install ports that point to local objects, and
 * these have to be taken out again before the object ends. The last part tests single functions
 * without a console.
 */
#include "console/DebuggerSystem.h"

#include <fstream>

#include "TestPaths.h"
#include "console/ConsoleStage.h"
#include "console/ConsoleTypes.h"
#include "console/FreePlace.h"
#include "console/information/Sensors.h"
#include "console/log/ConsoleWindow.h"
#include "console/memory/RuntimeMemoryWindows.h"
#include "core/Ports.h"
#include "core/messages/GlobalEventType.h"

namespace console {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

class DebuggerSystemTest : public ConsoleStage {
protected:
    // A hidden console draws no controls at all.
    static bool IsShown() { return !TheGui().Controls().empty(); }
};

TEST_F(DebuggerSystemTest, TheSmallWindowOpensTheLargeOne)
{
    DebuggerSystem& host = Open();
    host.RegisterDebuggerWindow("GM", std::make_shared<TestPage>());
    EXPECT_THAT(Texts(), ElementsAre("帧率", testing::_, testing::StartsWith("FPS: ")));
    // The caption contains the changing frame rate, so it is taken from the controls instead of
    // being written here.
    Click(Texts()[2]);
    std::vector<std::string> texts = Texts();
    // The title, the five entries of the first level and the button that closes; what the open
    // page draws comes after them.
    texts.resize(7);
    EXPECT_THAT(texts, ElementsAre("游戏日志系统", "游戏日志", "Information", "Profiler", "Other", "GM", "关闭"));
    Click("关闭");
    EXPECT_FALSE(host.ShowFullWindow);
}

TEST_F(DebuggerSystemTest, PagesWaitUntilItIsActive)
{
    // Undone before the component is made, so the console starts hidden and its pages have to
    // wait.
    DebuggerSystem::isPlayed = false;
    auto& host = engine::SceneObject::Create("DebuggerSystem").AddComponent<DebuggerSystem>();
    Frames(2);
    const auto first = std::make_shared<TestPage>(), second = std::make_shared<TestPage>();
    host.RegisterDebuggerWindow("GM", first);
    // A second page under the same name doesn't replace the first: it is the first that gets the
    // calls below.
    host.RegisterDebuggerWindow("GM", second);
    Frames();
    EXPECT_FALSE(IsShown());
    EXPECT_TRUE(first->calls.empty());
    EXPECT_TRUE(host.Open("GM"));
    Frames(2);
    EXPECT_EQ(Texts()[2], "GM") << "before the groups";
    // The page is initialized only now that the console opens, though it was registered frames
    // ago.
    EXPECT_THAT(first->calls, ElementsAre("Initialize", "OnLeave", "OnEnter"));
    EXPECT_TRUE(host.UnregisterDebuggerWindow("GM"));
    Frames(2);
    EXPECT_TRUE(host.ShowFullWindow);
    EXPECT_THAT(Texts(), Contains("Clear logs")) << "the log takes the place of the page that was open";
}

TEST_F(DebuggerSystemTest, ASecondOneRemovesItselfAndTheFirstListensAgain)
{
    DebuggerSystem& first = Open();
    // Takes the first console's listener away as well, so the last check holds only if it has
    // registered again.
    core::MsgDispatcher::ClearEvent();  // as the end of a game does
    engine::SceneObject::Create("another").AddComponent<DebuggerSystem>();
    Frames(2);
    EXPECT_EQ(DebuggerSystem::I(), &first);
    // The whole object is gone, not just its component.
    EXPECT_FALSE(engine::World::Get().FindByName("another"));
    EXPECT_TRUE(core::MsgDispatcher::HasEventListener(core::GlobalEventType::AppChangeTestMode.name));
}

// --- pages -----------------------------------------------------------------------------------------------------

struct ExpectedPage {
    // A page's path and the texts its rows must begin with, the page's title first. With goesOn
    // further rows may follow that aren't listed.
    std::string path;
    std::vector<std::string> titles;
    bool goesOn = false;
};

std::vector<ExpectedPage> ReadPages()
{
    std::vector<ExpectedPage> pages;
    // A line in brackets begins a page, the lines after it are its titles, and empty lines are
    // skipped. "[Other/Settings]" gives the path "Other/Settings", and a line with just "…" says
    // that more rows may follow. The first line with content has to be a path, since the others
    // add to the page before them.
    std::ifstream file(TestFile("console/Pages.txt"));
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with('['))
            pages.push_back({line.substr(1, line.size() - 2)});
        else if (line == "…")
            pages.back().goesOn = true;
        else if (!line.empty())
            pages.back().titles.push_back(line);
    }
    return pages;
}

/// What stands first in each row, from the page's title on.
std::vector<std::string> TitlesFrom(const std::string& title)
{
    std::vector<std::string> titles;
    int row = -1;
    for (const GuiControl& control : DebuggerSystem::I()->GetGui().Controls()) {
        const std::string& text = control.text.empty() ? control.tip : control.text;
        // The exchange stands first so that the row is kept up to date even for controls before
        // the title. It differs for the first control of each row, so rows 4, 4, 5 give the first
        // and the third control. Rows count once the title has been met; if it never comes, the
        // list stays empty.
        if (std::exchange(row, control.row) != control.row && (!titles.empty() || text == title))
            titles.push_back(text);
    }
    return titles;
}

TEST_F(DebuggerSystemTest, EveryPageSaysWhatItShould)
{
    DebuggerSystem& host = Open();
    const std::vector<ExpectedPage> pages = ReadPages();
    // A file that is missing or empty would otherwise let the test pass without looking at one
    // page.
    ASSERT_FALSE(pages.empty());
    for (const ExpectedPage& page : pages) {
        SCOPED_TRACE(page.path);
        ASSERT_TRUE(host.Open(page.path));
        Frames(2);
        std::vector<std::string> titles = TitlesFrom(page.titles[0]);
        // Leaves as many rows as are listed. The smaller number is taken because resize would fill
        // up a list that is too short with empty texts.
        if (page.goesOn) titles.resize(std::min(titles.size(), page.titles.size()));
        EXPECT_EQ(titles, page.titles);
    }
}

TEST_F(DebuggerSystemTest, LookingAtAPageLeavesTheLogAlone)
{
    // A platform that writes a line whenever it is asked, as a real one might. A page that asks
    // again in each frame would thus fill the log it stands beside.
    struct Talkative : core::PlatformPort {
        static std::string Say() { return engine::Log::Info("asked"), ""; }
        std::string GetPackageName() override { return Say(); }
        std::string GetVersionName() override { return Say(); }
        std::string GetDeviceId() override { return Say(); }
    } platform;
    core::Port<core::PlatformPort>::Install(&platform);
    // The fixture has told the settings to ignore the SDK; here the platform is meant to be asked.
    core::AppSetting::IsIgnoreSDK = false;
    DebuggerSystem& host = Open();
    std::vector<std::string> lines;
    const engine::Log::Observer observer = [&](const engine::LogLine& line) { lines.push_back(line.text); };
    for (const ExpectedPage& page : ReadPages()) {
        ASSERT_TRUE(host.Open(page.path));
        Frames(2);
        // Listens only after two frames: a page may ask once when it opens, but the five frames
        // after that must be silent.
        engine::Log::AddObserver(observer);
        Frames(5);
        engine::Log::RemoveObserver(observer);
        EXPECT_THAT(lines, testing::IsEmpty()) << page.path;
    }
    // The port holds a pointer to the local object, so it is emptied before that goes.
    core::Port<core::PlatformPort>::Install(nullptr);
}

TEST_F(DebuggerSystemTest, ADeviceThatMovesIsReadLive)
{
    struct Moving : Sensors {
        // Two events with fixed values; the page must show both in one text, the vectors with two
        // decimals and the times without trailing zeros.
        std::vector<Acceleration> AccelerationEvents() const override { return {{{1, 2, 3}, 0.5f}, {{4, 5, 6}, 1}}; }
    } sensors;
    core::Port<Sensors>::Install(&sensors);
    DebuggerSystem& host = Open();
    host.Open("Information/Input/Acceleration");
    Frames(2);
    EXPECT_THAT(Texts(), Contains("(1.00, 2.00, 3.00), 0.5; (4.00, 5.00, 6.00), 1"));
    host.Open("Information/Input/Compass");
    Frames(2);
    EXPECT_THAT(Texts(), Not(Contains("True Heading")));
    // The compass gives no values until it has been switched on.
    Click("Enable");
    Frames();
    EXPECT_THAT(Texts(), Contains("True Heading"));
    core::Port<Sensors>::Install(nullptr);
}

TEST_F(DebuggerSystemTest, TheLayoutComesBackAsItWasLeft)
{
    Open().Open("Other/Settings");
    Frames(2);
    Click("1.5x");
    // Changed directly, as dragging the edge would do; the frames after it give the console the
    // chance to store it.
    DebuggerSystem::I()->WindowRect.width = 300;
    Frames(2);
    const auto& stored = engine::Preferences::Get();
    EXPECT_EQ(stored.GetFloat("Debugger.Window.Scale"), 1.5f);
    EXPECT_FALSE(stored.Has("Debugger.Icon.X")) << "nobody has dragged it";

    DebuggerSystem::I()->GetObject().Destroy();
    // The old console must be gone before the next one comes, which would otherwise remove itself
    // as a second one.
    Frames();
    DebuggerSystem& next = Open();
    EXPECT_EQ(next.WindowScale, 1.5f);
    EXPECT_EQ(next.WindowRect.width, 300);
    next.Open("Other/Settings");
    Frames(2);
    Click("Reset Layout");
    EXPECT_EQ(next.WindowScale, 1);
    // The stored 300 are forgotten too: the picture is 540 wide, less 20 makes 520.
    EXPECT_EQ(next.WindowRect.width, 520) << "the page keeps it 20 below the picture's width";
}

TEST_F(DebuggerSystemTest, TheLogFollowsItsEndUnlessItIsScrolledUp)
{
    Open().Open("游戏日志");
    // Draws two frames after writing, so the new lines are on the page when its texts are read.
    const auto write = [&](int from, int end) {
        for (int i = from; i < end; ++i) engine::Log::Info("line {}", i);
        Frames(2);
    };
    write(0, 200);
    EXPECT_THAT(Texts(), Contains("line 199"));
    write(200, 250);
    EXPECT_THAT(Texts(), Contains("line 249"));

    // Drags the list down by 300, which brings older lines into view and takes the newest one out
    // of it.
    const glm::vec2 at = TheGui().Find("line 249")->place.Middle();
    Press(at);
    MoveTo(at + glm::vec2(0, 20));
    MoveTo(at + glm::vec2(0, 300));
    Release(at + glm::vec2(0, 300));
    Frames(2);
    const std::vector<std::string> before = Texts();
    EXPECT_THAT(before, Not(Contains("line 249")));
    write(250, 300);
    std::vector<std::string> shown = Texts();
    // Compares the count rather than expecting the line, as it may or may not have been in view
    // after the drag. What matters is that 50 new lines change nothing about it.
    EXPECT_EQ(std::ranges::count(shown, "line 240"), std::ranges::count(before, "line 240"));
    EXPECT_THAT(shown, Not(Contains("line 251"))) << "it stays where it was";
}

TEST_F(DebuggerSystemTest, ALineCanBeReadAndCopied)
{
    Open().Open("游戏日志");
    engine::Log::Error("the milk is sour");
    // The error is written on purpose, so it is taken out of the lines that the fixture has
    // gathered.
    log.TakeErrors();
    Frames(2);
    Click("Copy log to clipboard");
    // With no line chosen, copying puts this notice on the clipboard.
    EXPECT_EQ(engine::SystemServices::Get().Clipboard(), "No log selected");
    Click("show or hide logs");
    Click("the milk is sour");
    Click("Copy log to clipboard");
    // The message comes first, then an empty line; what follows it is left open.
    EXPECT_THAT(engine::SystemServices::Get().Clipboard(), testing::StartsWith("the milk is sour\n\n"));
}

TEST_F(DebuggerSystemTest, ALineThatAFilterHidesIsPutAway)
{
    Open().Open("Other/Console");
    engine::Log::Warning("the milk is sour");
    Frames(2);
    // The captions have something in front that isn't fixed, so they are found by how they end.
    const auto clickEndingOn = [&](const char* end) {
        const std::vector<std::string> texts = Texts();
        const auto text = std::ranges::find_if(texts, [&](const auto& each) { return each.ends_with(end); });
        ASSERT_NE(text, texts.end()) << end;
        Click(*text);
    };
    clickEndingOn("the milk is sour");
    EXPECT_THAT(Texts(), Contains("COPY"));
    // Switches warnings off. The line that is open is one, so its details and their button must go
    // with it.
    clickEndingOn("Warning (1)");
    EXPECT_THAT(Texts(), Not(Contains("COPY")));
}

TEST_F(DebuggerSystemTest, TheSampleOfAllObjectsHasAllThatTheSummaryCounts)
{
    DebuggerSystem& host = Open();
    const auto sample = [&](const char* page, const char* button) {
        EXPECT_TRUE(host.Open(page));
        Click(button);
        const std::vector<std::string> texts = Texts();
        const auto found = std::ranges::find_if(texts, [](auto& text) { return text.find(" Objects (") != text.npos; });
        // Cuts at the closing bracket, so the number of objects and what stands in the brackets
        // are compared and the rest of the text is not. A page without such a line gives an empty
        // text.
        return found == texts.end() ? "" : found->substr(0, found->find(')'));
    };
    const std::string summary = sample("Profiler/Memory/总览", "Take Sample");
    // Two empty texts would be equal, so the first must have been found.
    EXPECT_NE(summary, "");
    EXPECT_EQ(sample("Profiler/Memory/All", "Take Sample for Object"), summary);
}

TEST_F(DebuggerSystemTest, TheSecondLogKeepsAHundredLines)
{
    DebuggerSystem& host = Open();
    for (int i = 0; i < 120; ++i) engine::Log::Info("line {}", i);
    Frames(2);
    std::vector<const LogNode*> nodes;
    const auto& page = dynamic_cast<ConsoleWindow&>(*host.GetDebuggerWindow("Other/Console"));
    // The cast to a reference throws if another kind of page has this path.
    page.GetRecentLogs(&nodes);
    EXPECT_EQ(nodes.size(), 100u);
    for (const core::ReferencePoolInfo& pool : core::ReferencePool::GetAllReferencePoolInfos()) {
        if (pool.Type != &engine::TypeOf<LogNode>()) continue;
        // The dropped nodes have gone back to the pool: at least 120 were taken from it, but 100
        // are in use.
        EXPECT_EQ(pool.UsingReferenceCount, 100);
        EXPECT_GE(pool.AcquireReferenceCount, 120);
    }
    page.GetRecentLogs(&nodes, 2);
    ASSERT_EQ(nodes.size(), 2u);
    EXPECT_EQ(nodes[1]->LogMessage, "line 119");
    page.GetRecentLogs(nullptr);
    page.GetRecentLogs(&nodes, 0);
    // A missing list and a count of zero are both refused with an error in the log, not with an
    // exception.
    EXPECT_EQ(log.TakeErrors().size(), 2u);
}

// --- what stands behind them -----------------------------------------------------------------------------------

TEST(RuntimeMemory, TwinsAreMarkedAndTheLargestClassComesFirst)
{
    std::vector<ObjectSampleRecord> records{{"cat", "Texture", 10},
                                            {"dog", "Texture", 30},
                                            {"cat", "Texture", 10},
                                            {"cat", "Mesh", 10},
                                            {"cat", "Texture", 10}};
    // Sorts as well as marks: by size with the largest first, then by type, then by name. The
    // first of several equal records stays unmarked, so of the three cats that are textures two
    // are highlighted. The cat that is a mesh has the same name and size but is no twin.
    RuntimeMemoryInformationWindow::MarkTwins(records);
    std::vector<std::string> names;
    for (const auto& record : records) names.push_back(record.Type + record.Name + (record.Highlight ? "!" : ""));
    EXPECT_THAT(names, ElementsAre("Texturedog", "Meshcat", "Texturecat", "Texturecat!", "Texturecat!"));

    // The two textures of 1 add up to 2, as much as the single mesh. With equal sums the class
    // with fewer objects comes first.
    const auto summary =
        RuntimeMemorySummaryWindow::Summarize({{"", "Texture", 1}, {"", "Mesh", 2}, {"", "Texture", 1}});
    EXPECT_EQ(summary[0].Name, "Mesh") << "as large, but fewer";
    EXPECT_EQ(summary[1].Count, 2);
}

TEST(FormatByteSize, TakesTheLargestUnitThatFits)
{
    // Makes the function of the base class public, so it can be called without a window.
    struct Page : ScrollableDebuggerWindowBase {
        using ScrollableDebuggerWindowBase::FormatByteSize;
    };
    // The unit is chosen before rounding: 1048575 bytes are one short of a megabyte, so they stay
    // in KB and are rounded up to 1024.00. A negative size is given in bytes, and the largest
    // number of 64 bits still fits into EB.
    const std::pair<std::int64_t, const char*> cases[] = {
        {0, "0 Bytes"},        {1023, "1023 Bytes"},    {-5, "-5 Bytes"},     {1024, "1.00 KB"},
        {1536, "1.50 KB"},     {1048575, "1024.00 KB"}, {1048576, "1.00 MB"}, {std::int64_t(3) << 40, "3.00 TB"},
        {INT64_MAX, "8.00 EB"}};
    for (const auto& [bytes, text] : cases) EXPECT_EQ(Page::FormatByteSize(bytes), text);
}

TEST(NearestFreePlace, LiesBesideWhatIsTaken)
{
    const GuiRect wanted{10, 240, 100, 100};
    // Covers 0 to 80 across and 200 to 400 down, so it overlaps the wanted place, which begins at
    // 10 and 240.
    const std::vector<GuiRect> taken{{0, 200, 80, 200}};
    EXPECT_EQ(NearestFreePlace(wanted, {}, {540, 960}), wanted);
    // Moving right to 80 is a way of 70; up to 100 it would be 140 and down to 400 it would be
    // 160.
    EXPECT_EQ(NearestFreePlace(wanted, taken, {540, 960}), (GuiRect{80, 240, 100, 100}));
    // In a picture 150 wide a place at 80 would end at 180, outside it. The next shortest way is
    // up, to 200 less its own height of 100.
    EXPECT_EQ(NearestFreePlace(wanted, taken, {150, 960}), (GuiRect{10, 100, 100, 100})) << "there is no room beside";
    const std::vector<GuiRect> all{{0, 0, 540, 960}};
    // With everything taken there is no free place, and the wanted one comes back unchanged.
    EXPECT_EQ(NearestFreePlace(wanted, all, {540, 960}), wanted);
}

}  // namespace
}  // namespace console
