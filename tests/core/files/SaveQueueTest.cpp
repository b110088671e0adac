/*
 * Checks that SaveQueue writes in the order of saving and reports failures at a predictable time,
 * using jobs that append letters to strings instead of touching a disk.
 */
#include "core/files/SaveQueue.h"

#include <future>

#include "engine/Player.h"

namespace core {
namespace {

struct SaveQueueTest : testing::Test {
    // Runs before the strings are destroyed, because queued jobs still append to them through
    // this.
    ~SaveQueueTest() override { SaveQueue::End(); }
    void Later(std::string name, std::shared_future<void> disk = {}, bool isWritten = true)
    {
        const auto write = [=, this] {
            // The default future has no shared state, and waiting on it would be undefined.
            if (disk.valid()) disk.wait();
            written += name;
            return isWritten;
        };
        SaveQueue::Save(When::Later, write, [=, this] { failed += name; });
    }

    engine::Player player;
    std::string written, failed;
};

TEST_F(SaveQueueTest, WhatHasToBeWrittenNowComesAfterAllThatWasSavedBefore)
{
    std::promise<void> disk;
    Later("a", disk.get_future().share());
    Later("b");
    // Another thread has to release "a", since this one blocks in Save.
    std::thread slow([&] { disk.set_value(); });
    EXPECT_TRUE(SaveQueue::Save(
        When::Now, [&] { return written += "c", true; }, [] {}));
    slow.join();
    EXPECT_EQ(written, "abc");
}

TEST_F(SaveQueueTest, AFailureIsToldAtAFixedTimeOrToWhoWaits)
{
    const auto pass = [&](int seconds) {
        for (; seconds > 0; --seconds) player.Frame({.passed = 1});
    };
    Later("a", {}, false);
    pass(3);
    Later("b", {}, false);
    pass(1);
    EXPECT_EQ(failed, "");
    // Five seconds after "a" was saved; "b" followed at three and would be due at eight, but End
    // reports it at once.
    pass(1);
    EXPECT_EQ(failed, "a");
    SaveQueue::End();
    EXPECT_EQ(failed, "ab");
    pass(5);
    EXPECT_EQ(failed, "ab");
}

}  // namespace
}  // namespace core
