/*
 * Checks when coroutine tasks start, wait, resume and end, by stepping a clock and a task loop by
 * hand. The tests start coroutines on owners, drive frames through the fixture and compare the
 * order of strings in a shared event list. Time moves only when the clock is advanced, and frame
 * and time waits end when the loop runs a phase, so results don't hang on real time. Many handles
 * are dropped at once; the owner among a coroutine's arguments then keeps the task going.
 */
#include "engine/tasks/Task.h"

#include <gmock/gmock.h>

#include "engine/tasks/Completion.h"
#include "engine/tasks/Wait.h"

namespace engine {
namespace {

using testing::ElementsAre;

class TaskTest : public testing::Test {
protected:
    // The clock has to move before the phases run, since time waits are measured against the new
    // time.
    void Frame(double seconds = 1.0 / 60)
    {
        clock.Advance(seconds, 0);
        loop.Run(WaitPhase::Update);
        loop.Run(WaitPhase::EndOfFrame);
    }
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i) Frame();
    }

    Clock clock;
    TaskLoop loop;
    std::vector<std::string> events;
};

// Its coroutines are members, so the cat itself counts as their first argument and they end with
// it.
struct Cat : TaskOwner {
    explicit Cat(std::vector<std::string>& events, std::string name = "cat") : events(events), name(std::move(name)) {}

    Task<int> Count(int frames)
    {
        co_await Frames(frames);
        co_return frames;
    }
    Task<> Nap(double seconds, CancelToken token = {})
    {
        // The await yields true when the time ran out and false when the token ended it early.
        const bool rested = co_await Seconds(seconds, token);
        events.push_back(name + (rested ? " rested" : " woken"));
    }
    Task<> Follow(Cat& other)
    {
        // If the other cat dies during the count, 0 arrives here instead of 5.
        const int seen = co_await other.Count(5);
        events.push_back(name + " saw " + std::to_string(seen));
    }
    Task<> Fall()
    {
        co_await NextFrame();
        throw std::runtime_error("fell");
    }

    std::vector<std::string>& events;
    std::string name;
};

TEST_F(TaskTest, RunsInsideTheCallUpToItsFirstRealWait)
{
    Cat cat(events);
    Task<int> quick = cat.Count(0);
    EXPECT_TRUE(quick.Done());
    EXPECT_EQ(quick.Take(), 0);
    EXPECT_FALSE(cat.Count(1).Done());
}

TEST_F(TaskTest, DueTasksResumeInTheOrderInWhichTheyBeganToWait)
{
    Cat a(events, "a"), b(events, "b"), c(events, "c");
    a.Nap(0.05);
    b.Nap(0.02);
    c.Nap(0.05);
    Frame(0.03);
    // This nap is due at 0.04, before those of a and c at 0.05, yet it reports last at 0.06: the
    // start of the wait decides, not the due time.
    b.Nap(0.01);
    Frame(0.03);
    EXPECT_THAT(events, ElementsAre("b rested", "a rested", "c rested", "b rested"));
}

TEST_F(TaskTest, ATimeOfThirtyFramesTakesThirtyFrames)
{
    Cat cat(events);
    // 30 × 1/60 s makes 0.5 s, but the floating-point sum may miss it by a hair; the nap must
    // still end in frame 30, neither earlier nor later.
    cat.Nap(0.5);
    Run(29);
    EXPECT_TRUE(events.empty());
    Frame();
    EXPECT_FALSE(events.empty());
}

TEST_F(TaskTest, AWaitThatBeginsBeforeTheTasksOfItsFrameEndsInTheNext)
{
    Cat cat(events);
    clock.Advance(1, 0);
    // The clock already stands in this frame but its Update is still to come, so a wait of one
    // frame lets that Update pass.
    const Task<int> task = cat.Count(1);
    loop.Run(WaitPhase::Update);
    EXPECT_FALSE(task.Done());
    Frame();
    EXPECT_TRUE(task.Done());
}

TEST_F(TaskTest, ScaledWaitsStandWithTheTimeScale)
{
    Cat cat(events);
    cat.Nap(0.01);
    Clock::SetTimeScale(0);
    Run(100);
    EXPECT_TRUE(events.empty());
}

TEST_F(TaskTest, CancellingEndsTheWaitAtItsNextCheckAndAReplacedSourceDoesNot)
{
    Cat cat(events);
    CancelSource source;
    cat.Nap(100, source.Token());
    // The nap's token belongs to the state that now lies in `old`, so cancelling the fresh source
    // leaves the nap alone.
    const CancelSource old = std::exchange(source, CancelSource());
    source.Cancel();
    Frame();
    EXPECT_TRUE(events.empty());
    // A copy shares the state of its original, so this does reach the nap.
    CancelSource(old).Cancel();
    Frame();
    EXPECT_THAT(events, ElementsAre("cat woken"));
}

TEST_F(TaskTest, EndsSilentlyWithItsOwnerAndNobodyWaitsForTheDead)
{
    auto leader = std::make_unique<Cat>(events, "leader");
    Cat follower(events, "follower");
    follower.Follow(*leader);
    leader->Nap(0.01);
    // The follower's await returns within this call, before a frame runs. The leader's own nap
    // ends without an event.
    leader.reset();
    EXPECT_THAT(events, ElementsAre("follower saw 0"));
    Run(5);
    EXPECT_EQ(events.size(), 1u);
}

TEST_F(TaskTest, OfOwnersThatEndTogetherNoneGoesOnBecauseOfTheOther)
{
    Cat leader(events, "leader"), follower(events, "follower"), stranger(events, "stranger");
    follower.Follow(leader);
    stranger.Follow(leader);
    // Stopped one by one, leader first, the follower would wake and report 0 as the stranger does.
    TaskOwner::StopTasksOf(std::array<TaskOwner*, 2>{&leader, &follower});
    EXPECT_THAT(events, ElementsAre("stranger saw 0"));
}

Task<> EndOwner(TaskOwner& owner, std::unique_ptr<TaskOwner>& whoOwnsIt, std::vector<std::string>& events)
{
    struct Guard {
        std::vector<std::string>& events;
        ~Guard() { events.push_back("cleaned up"); }
    } guard{events};
    co_await NextFrame();
    // The owner dies while this coroutine is running. Its frame has to last until the following
    // co_await, where it is destroyed and the guard's destructor runs.
    whoOwnsIt.reset();
    events.push_back("went on to the next wait");
    co_await NextFrame();
    events.push_back("must not come");
}

TEST_F(TaskTest, ATaskThatDestroysItsOwnerGoesOnToItsNextWait)
{
    auto owner = std::make_unique<TaskOwner>();
    EndOwner(*owner, owner, events);
    Run(3);
    EXPECT_THAT(events, ElementsAre("went on to the next wait", "cleaned up"));
}

// The owners serve only to bind the task. `what` is taken by value, so it lives in the coroutine's
// frame across the wait.
Task<> Note(std::vector<std::string>& events, std::string what, TaskOwner& owner, TaskOwner& other)
{
    co_await NextFrame();
    events.push_back(std::move(what));
}

TEST_F(TaskTest, BelongsToTheFirstOwnerAmongItsArguments)
{
    auto owner = std::make_unique<TaskOwner>();
    TaskOwner other;
    Note(events, "came", *owner, other);
    Frame();
    Note(events, "must not come", *owner, other);
    owner.reset();
    Frame();
    EXPECT_THAT(events, ElementsAre("came"));
}

// Taking the task by value keeps its handle for the whole await; co_await throws here what the
// other task threw.
Task<> Await(TaskOwner& owner, Task<> other, std::vector<std::string>& events)
{
    try {
        co_await other;
    } catch (const std::exception& error) {
        events.push_back(error.what());
    }
}

TEST_F(TaskTest, AnErrorReachesWhoeverAwaitsIt)
{
    Cat cat(events);
    Await(cat, cat.Fall(), events);
    Frame();
    EXPECT_THAT(events, ElementsAre("fell"));
}

TEST_F(TaskTest, ATaskWithoutAnOwnerLivesAsLongAsItsHandle)
{
    bool went = false;
    // `went` is a parameter and not a capture, because a coroutine's frame keeps its parameters
    // but not the closure of its lambda.
    auto wander = [](bool& went) -> Task<> {
        co_await NextFrame();
        went = true;
    };
    {
        auto dropped = wander(went);
    }
    Run(2);
    EXPECT_FALSE(went);
    auto kept = wander(went);
    Run(2);
    EXPECT_TRUE(went);
}

Task<> WaitAtEnd(TaskOwner& owner, int& ends)
{
    while (true) {
        // If a wait begun in this phase could end in the same phase, the loop would spin forever
        // inside one Run.
        co_await EndOfFrame();
        ++ends;
    }
}

TEST_F(TaskTest, AWaitForTheEndOfTheFrameBegunThereEndsOneFrameLater)
{
    TaskOwner owner;
    int ends = 0;
    WaitAtEnd(owner, ends);
    Run(3);
    EXPECT_EQ(ends, 3);
}

// `answer` is a copy that shares its state with the caller's object, so a Set there arrives here.
Task<> Ask(TaskOwner& owner, Completion<int> answer, int& got) { got = co_await answer.Wait(); }

TEST_F(TaskTest, ACallbackCanBeAwaited)
{
    TaskOwner owner;
    Completion<int> answer;
    int got = 0;
    Ask(owner, answer, got);
    answer.Set(7);
    // The first value stands: Set(7) has already let the task go on, without a frame.
    answer.Set(8);
    EXPECT_EQ(got, 7);
}

TEST_F(TaskTest, AConditionThatThrowsBelongsToWhoeverWaits)
{
    Cat cat(events);
    auto wait = [](TaskOwner& owner, int& calls) -> Task<> {
        // The first check returns false and the second throws; the error passes through this
        // co_await into Await.
        co_await Until([&calls] {
            if (++calls == 2) throw std::runtime_error("broken condition");
            return false;
        });
    };
    int calls = 0;
    Await(cat, wait(cat, calls), events);
    Run(3);
    EXPECT_THAT(events, ElementsAre("broken condition"));
}

}  // namespace
}  // namespace engine
