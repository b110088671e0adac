/*
 * Checks how log lines are stored, collapsed, filtered and dropped, and how lines from several
 * threads are captured. Add files a line without a time or other details, and Visible turns the
 * entries shown into plain texts for comparison. Changes to collapse, the show flags or filterText
 * take effect through RebuildVisibleLogs, whereas a line added later is sorted in at once.
 */
#include "console/log/ReporterLogs.h"

#include <gmock/gmock.h>

#include "console/log/LogCapture.h"
#include "engine/QuietLog.h"

namespace console {
namespace {

using engine::LogKind;
using testing::ElementsAre;

class ReporterLogsTest : public testing::Test {
protected:
    bool Add(const std::string& text, LogKind kind = LogKind::Log, const std::string& stack = "")
    {
        return logs.AddLog({text, stack, kind}, {});
    }
    std::vector<std::string> Visible() const
    {
        std::vector<std::string> texts;
        for (const ReporterLogs::Log* log : logs.Visible()) texts.push_back(*log->condition);
        return texts;
    }
    ReporterLogs logs;
};

TEST_F(ReporterLogsTest, EqualLinesCollapseWhateverTheirTime)
{
    Add("[12:30:07:250-1]meow");
    Add("[12:30:08:100-61]meow");
    Add("[12:30:09:300-99]meow", LogKind::Log, "elsewhere");
    Add("purr");
    EXPECT_EQ(logs.Numbers().logs, 4);
    // Taken before collapsing: the entry must outlive the rebuild, as PlaceOf is asked about it
    // afterwards.
    const ReporterLogs::Log* second = logs.Visible()[1];
    logs.collapse = true;
    logs.RebuildVisibleLogs();
    // The bracketed time is ignored, so the first two lines merge. The third has the same text but
    // another stack and stays apart.
    EXPECT_THAT(Visible(), ElementsAre("[12:30:07:250-1]meow", "[12:30:09:300-99]meow", "purr"));
    EXPECT_EQ(logs.Numbers().logs, 3);
    EXPECT_EQ(logs.Visible()[0]->count, 2);
    EXPECT_EQ(logs.PlaceOf(*second), 0) << "the first of its kind stands for it";
    Add("[12:31:00:000-]meow");
    EXPECT_EQ(logs.Visible()[0]->count, 3);
    EXPECT_EQ(Visible().size(), 3u);
}

TEST_F(ReporterLogsTest, EachFilterHidesItsClass)
{
    Add("info");
    Add("careful", LogKind::Warning);
    for (const LogKind kind : {LogKind::Error, LogKind::Assert, LogKind::Exception}) Add("Broken", kind);
    // Errors, asserts and exceptions count as one class and are hidden by one flag.
    EXPECT_EQ(logs.numOfLogsError(), 3);
    logs.showError = false;
    logs.RebuildVisibleLogs();
    EXPECT_THAT(Visible(), ElementsAre("info", "careful"));
    Add("worse", LogKind::Error);
    EXPECT_EQ(Visible().size(), 2u);
    logs.showError = true;
    logs.filterText = "broKEN";
    logs.RebuildVisibleLogs();
    EXPECT_THAT(Visible(), ElementsAre("Broken", "Broken", "Broken"));
}

TEST_F(ReporterLogsTest, BeginsAnewOnceItsRoomIsFull)
{
    const std::string half(300'000, 'x');  // about 1.2 MB: twice as a text, twice in the estimate
    logs.maxSize = 2;
    EXPECT_TRUE(Add(half + "1"));
    // The second text would bring the estimate to about 2.4 MB, over the limit of 2. Everything is
    // dropped, the new line included, and false is returned.
    EXPECT_FALSE(Add(half + "2"));
    EXPECT_TRUE(logs.All().empty());
    EXPECT_EQ(logs.TotalMemUsage(), 0);
    EXPECT_TRUE(Add(half + "1")) << "the texts of before don't count any more";
    EXPECT_EQ(logs.Samples().size(), 1u);
}

TEST(LogCapture, HearsEveryThreadAndKeepsTheLast)
{
    const QuietLog quiet;
    LogCapture capture;
    std::vector<std::thread> threads;
    for (int thread = 0; thread < 4; ++thread)
        threads.emplace_back([thread] {
            for (int i = 0; i < 2600; ++i) engine::Log::Info("{} {}", thread, i);
        });
    for (std::thread& thread : threads) thread.join();
    const LogCapture::Lines captured = capture.Take();
    // Four threads write 2,600 lines each, 10,400 together; 400 are lost and the other 10,000
    // kept.
    EXPECT_EQ(captured.dropped, 400);
    ASSERT_EQ(captured.lines.size(), LogCapture::kMost);
    std::map<char, int> last;
    for (const engine::LogLine& line : captured.lines) {
        const int number = std::stoi(line.text.substr(2));
        // An existing entry is left as it is, so place->second is still the thread's previous
        // number. Threads may interleave, but each one's kept lines must follow on without a gap.
        const auto [place, isFirst] = last.try_emplace(line.text[0], number);
        EXPECT_TRUE(isFirst || number == place->second + 1) << line.text;
        place->second = number;
    }
    EXPECT_TRUE(capture.Take().lines.empty());
}

}  // namespace
}  // namespace console
