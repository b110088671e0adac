#include "engine/base/MainThread.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/QuietLog.h"
#include "engine/base/Log.h"

namespace engine {

class MainThreadTest : public testing::Test {
protected:
    static void RunPosted() { MainThread::RunPosted(); }
};

TEST_F(MainThreadTest, PostedCallsRunInOrderAndAThrowingOneCostsOnlyItself)
{
    const QuietLog quiet;
    std::vector<int> ran;
    const int errors = Log::ErrorCount();
    std::thread([&] {
        EXPECT_FALSE(MainThread::IsCurrent());
        MainThread::Post([&] {
            ran.push_back(1);
            MainThread::Post([&] { ran.push_back(3); });
        });
        MainThread::Post([] { throw std::runtime_error("expected by a test"); });
        MainThread::Post([&] { ran.push_back(MainThread::IsCurrent() ? 2 : -1); });
    }).join();
    EXPECT_TRUE(ran.empty());
    RunPosted();
    EXPECT_THAT(ran, testing::ElementsAre(1, 2));
    RunPosted();
    EXPECT_THAT(ran, testing::ElementsAre(1, 2, 3));
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

}  // namespace engine
