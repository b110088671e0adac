#include "engine/base/Log.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/QuietLog.h"

namespace engine {
namespace {

using testing::ElementsAre;

class LogTest : public testing::Test {
protected:
    QuietLog quiet;
};

struct Listener : Tracked {
    std::vector<std::string> heard;
    std::string answer;
    void OnLine(const LogLine& line)
    {
        heard.push_back(line.text);
        if (!answer.empty()) Log::Info(answer);
    }
    Log::Observer Observer() { return Log::Observer::To<&Listener::OnLine>(this); }
};

TEST_F(LogTest, ObserversThatAnswerEachOtherComeToAnEnd)
{
    Listener first, second, main;
    first.answer = "one";
    second.answer = "two";
    main.answer = "three";
    Log::AddObserver(first.Observer());
    Log::AddObserver(second.Observer());
    Log::AddMainThreadObserver(main.Observer());
    Log::Info("start");
    Log::RemoveObserver(first.Observer());
    Log::RemoveObserver(second.Observer());
    Log::RemoveMainThreadObserver(main.Observer());
    Log::Info("nobody hears this");

    for (const Listener* listener : {&first, &second, &main}) {
        EXPECT_EQ(std::count(listener->heard.begin(), listener->heard.end(), "start"), 1);
        EXPECT_EQ(std::count(listener->heard.begin(), listener->heard.end(), listener->answer), 0);
        EXPECT_EQ(std::count(listener->heard.begin(), listener->heard.end(), "nobody hears this"), 0);
        EXPECT_GT(listener->heard.size(), 2u) << "the others' answers";
    }
}

TEST_F(LogTest, LinesOfOtherThreadsReachTheMainThreadInOrder)
{
    std::vector<std::string> heard;
    const Log::Observer observer([&, main = std::this_thread::get_id()](const LogLine& line) {
        EXPECT_EQ(std::this_thread::get_id(), main);
        heard.push_back(line.text);
    });
    Log::AddMainThreadObserver(observer);
    std::thread([] {
        Log::Info("a");
        Log::Info("b");
    }).join();
    EXPECT_TRUE(heard.empty());
    Log::Info("c");
    Log::RemoveMainThreadObserver(observer);
    EXPECT_THAT(heard, ElementsAre("a", "b", "c"));
}

TEST_F(LogTest, ARemovedObserverIsNeverCalledAgain)
{
    std::atomic<bool> stop = false;
    std::thread writer([&] {
        while (!stop) Log::Info("line");
    });
    for (int i = 0; i < 200; ++i) {
        auto count = std::make_unique<std::atomic<int>>(0);
        const Log::Observer observer([target = count.get()](const LogLine&) {
            ++*target;
            target->notify_one();
        });
        Log::AddObserver(observer);
        if (i % 10 == 0) count->wait(0);
        Log::RemoveObserver(observer);
        count.reset();  // a late call would write into freed memory
    }
    stop = true;
    writer.join();
}

TEST_F(LogTest, AThrowingObserverCostsOneErrorAndNotTheOthers)
{
    Listener other;
    const Log::Observer broken([](const LogLine&) { throw std::runtime_error("no room"); });
    Log::AddObserver(broken);
    Log::AddObserver(other.Observer());
    const int before = Log::ErrorCount();
    Log::Warning("{} cats", 3);
    Log::RemoveObserver(broken);
    Log::RemoveObserver(other.Observer());
    EXPECT_EQ(Log::ErrorCount(), before + 1);
    EXPECT_THAT(other.heard, ElementsAre("log observer: no room", "3 cats"));
}

TEST_F(LogTest, ErrorsSayWhoWroteThem)
{
    std::vector<LogLine> lines;
    const Log::Observer observer([&](const LogLine& line) { lines.push_back(line); });
    Log::AddObserver(observer);
    Log::Info("fine");
    Log::Error("broken");
    Log::RemoveObserver(observer);
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].stackTrace, "");
    EXPECT_THAT(lines[1].stackTrace, testing::HasSubstr("testing::Test::Run"));
    EXPECT_THAT(lines[1].stackTrace, testing::Not(testing::HasSubstr("StackTrace")));
}

}  // namespace
}  // namespace engine
