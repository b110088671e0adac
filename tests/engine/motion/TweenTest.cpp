/*
 * Drives tweens without a player: Run advances the clock, then steps the TweenLoop, and the tweens
 * write Box::x through SetLeft. A Tween is a handle that turns false once its tween is over, while
 * Kept lets one that came to its end be restarted. Frames have a known length, so the expected
 * values can be worked out by hand.
 */
#include "engine/motion/Tween.h"

#include <gmock/gmock.h>

#include "engine/base/Clock.h"
#include "engine/tasks/Task.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Box : TaskOwner {
    float x = 0;
    float Left() const { return x; }
    void SetLeft(float left) { x = left; }
};

class TweenTest : public testing::Test {
protected:
    void Run(double seconds, int framesPerSecond = 60)
    {
        // Rounded, since a product that falls just short of a whole number would otherwise lose a
        // frame. The clock moves before the tweens run because Run is given no time of its own.
        for (int frame = static_cast<int>(std::lround(seconds * framesPerSecond)); frame > 0; --frame) {
            clock.Advance(1.0 / framesPerSecond, 0);
            tweens.Run();
        }
    }
    Tween Slide(float end, float seconds) { return Tween::To(box, &Box::Left, &Box::SetLeft, end, seconds); }

    Clock clock;
    TweenLoop tweens;
    Box box;
};

TEST_F(TweenTest, RunsFromWhereItsTargetStandsAtTheFirstStep)
{
    // The start value is read at the first step, not here: from 4 to 10, half way is 7. Reading it
    // at creation would give 5.
    const Tween tween = Slide(10, 1).Eased(Ease::Linear);
    box.x = 4;
    Run(0.5);
    EXPECT_NEAR(box.x, 7, 1e-4);
    Run(0.5);
    EXPECT_EQ(box.x, 10);
    EXPECT_FALSE(tween);
}

TEST_F(TweenTest, FollowsItsEase)
{
    // OutQuad after a quarter gives 1 - 0.75² = 0.4375, hence 43.75. The Back eases leave the
    // range from 0 to 100 on their way, yet each case must land on exactly 100.
    struct {
        Ease ease;
        float quarter, half;
    } const cases[] = {{Ease::Linear, 25, 50},
                       {Ease::OutQuad, 43.75f, 75},
                       {Ease::InOutQuad, 12.5f, 50},
                       {Ease::InBack, -6.4137f, -8.7698f},
                       {Ease::OutBack, 81.7410f, 108.7698f}};
    for (const auto& [ease, quarter, half] : cases) {
        box.x = 0;
        Slide(100, 1).Eased(ease);
        Run(0.25);
        EXPECT_NEAR(box.x, quarter, 1e-2);
        Run(0.25);
        EXPECT_NEAR(box.x, half, 1e-2);
        Run(0.5);
        EXPECT_EQ(box.x, 100);
    }
}

TEST_F(TweenTest, Loops)
{
    struct {
        Loops kind;
        float afterHalf, afterOneAndAHalf, end;
    } const cases[] = {{Loops::Restart, 5, 5, 10}, {Loops::BackAndForth, 5, 5, 0}, {Loops::GoOn, 5, 15, 20}};
    // After one and a half rounds Restart is half way up again and BackAndForth half way down,
    // both at 5. GoOn adds the second round to the first, so it stands at 15.
    for (const auto& [kind, afterHalf, afterOneAndAHalf, end] : cases) {
        box.x = 0;
        Slide(10, 1).Eased(Ease::Linear).Looped(kind, 2);
        Run(0.5);
        EXPECT_NEAR(box.x, afterHalf, 1e-4);
        Run(1);
        EXPECT_NEAR(box.x, afterOneAndAHalf, 1e-4);
        Run(0.5);
        EXPECT_NEAR(box.x, end, 1e-4);
    }
    // Continues from the 20 that the last case left and gains 10 a second without end.
    Slide(10, 1).Relative().Looped(Loops::GoOn);
    Run(100);
    EXPECT_GT(box.x, 900);
}

TEST_F(TweenTest, ChainsLastEquallyLongAtAnyFrameRate)
{
    for (const int framesPerSecond : {60, 30, 7}) {
        box.x = 0;
        int links = 0;
        Tween last;
        // Ten links of 0.11 s are allowed, of which 1 / 0.11 = 9.09 fit into a second. At 7 frames
        // a second one frame is longer than a link, so the time left over when a link ends has to
        // count for the next one, which its callback starts.
        std::function<void()> next = [&] {
            if (++links <= 10) last = Slide(1, 0.11f).Relative().Eased(Ease::Linear).Then(Callback<void()>(&box, next));
        };
        next();
        Run(1, framesPerSecond);
        EXPECT_NEAR(box.x, 1 / 0.11f, 1e-3) << framesPerSecond;
        // The tenth link is still running and its callback refers to locals of this round, so it
        // must end before they do.
        last.Kill();
    }
}

TEST_F(TweenTest, TheNewerWritesLastAndStopsNothing)
{
    // While both run, the second one's value stands, as it writes later in the frame. It ends at
    // 0.5 s, and the first, which ran on underneath, brings x to 10.
    Slide(10, 1);
    Slide(-10, 0.5f);
    Run(0.4);
    EXPECT_LT(box.x, 0);
    Run(0.6);
    EXPECT_EQ(box.x, 10);
}

TEST_F(TweenTest, RestartsFromTheFirstStartWithItsDelay)
{
    int ends = 0;
    const Tween tween = Slide(10, 1).Delayed(0.5f).Kept().Then([&] { ++ends; });
    Run(2);
    tween.Restart();
    EXPECT_EQ(box.x, 0);
    Run(0.4);
    EXPECT_EQ(box.x, 0);
    EXPECT_EQ(ends, 1);
    // Still within the delay of 0.5 s, so the whole slide goes to the new end: 0.4 + 1.1 s is
    // exactly delay plus duration. The int 20 further down throws because the tween moves a float.
    tween.ChangeEnd(20.0f);
    Run(1.1);
    EXPECT_EQ(box.x, 20);
    EXPECT_EQ(ends, 2);
    EXPECT_THROW(tween.ChangeEnd(20), std::invalid_argument);
}

TEST_F(TweenTest, MayRestartOrKillItselfInItsOwnCallback)
{
    int ends = 0;
    Tween tween;
    // Called at the end of the first slide: twice it restarts the sequence, the third time it
    // kills it. Either must take effect at once, or the slide to 99 would begin and x would leave
    // 10. The cast is there because both branches of the conditional must be void.
    const auto again = [&] { ++ends < 3 ? static_cast<void>(tween.Restart()) : tween.Kill(); };
    tween = Sequence().Append(Slide(10, 0.25f)).Call(again).Append(Slide(99, 1)).Kept();
    Run(2);
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(box.x, 10);
    EXPECT_FALSE(tween);
}

TEST_F(TweenTest, PausesAndRunsOnUnscaledTime)
{
    const Tween tween = Slide(10, 1).Eased(Ease::Linear).Unscaled().Paused();
    Run(1);
    EXPECT_EQ(box.x, 0);
    Clock::SetTimeScale(0);
    tween.Play();
    Run(0.5);
    EXPECT_NEAR(box.x, 5, 1e-4);
}

TEST_F(TweenTest, KilledItStopsWhereItStandsAndCallsNobody)
{
    bool called = false;
    const Tween tween = Sequence().Append(Slide(20, 1)).Call([&] { called = true; });
    Run(0.5);
    const float stopped = box.x;
    tween.Kill();
    Run(1);
    EXPECT_EQ(box.x, stopped);
    EXPECT_FALSE(called);
}

TEST_F(TweenTest, EndsSilentlyWithItsTarget)
{
    bool called = false;
    auto target = std::make_unique<Box>();
    const auto slide = [&] { return Tween::To(*target, &Box::Left, &Box::SetLeft, 5, 1); };
    const Tween tween = Sequence().Append(slide()).Call([&] { called = true; });
    // Both sequences lose a target half way. The first has no other and ends without its callback,
    // while this one still has the slide of box, which must reach 30.
    Sequence().Append(slide()).Join(Slide(30, 1));
    Run(0.5);
    target.reset();
    Run(1);
    EXPECT_FALSE(called);
    EXPECT_FALSE(tween);
    EXPECT_EQ(box.x, 30) << "a sequence goes on with the targets that are left";
}

// Notes true when the tween came to its end and false when it was killed. The vector is held by
// reference, so it must outlive the wait.
Task<> Await(Box& owner, Tween tween, std::vector<bool>& ended) { ended.push_back(co_await tween.Wait()); }

TEST_F(TweenTest, TellsWhoAwaitsItWhetherItCameToItsEnd)
{
    std::vector<bool> ended;
    const Tween killed = Slide(1, 9);
    // The empty tween, though awaited last, answers first: there is nothing to wait for, so it
    // counts as ended. Kill later resumes its waiter within the call, with no frame in between.
    Await(box, Slide(1, 0.5f), ended);
    Await(box, killed, ended);
    Await(box, Tween(), ended);
    EXPECT_THAT(ended, ElementsAre(true));
    Run(0.5);
    EXPECT_THAT(ended, ElementsAre(true, true));
    killed.Kill();
    EXPECT_THAT(ended, ElementsAre(true, true, false));
}

TEST_F(TweenTest, SequencePlaysItsPartsInOrder)
{
    std::string calls;
    const auto note = [&](char name) { return [&calls, name] { calls += name; }; };
    // Without the delay of 1 s, b falls at 1, d and e at 2. The inserted slide ends at 0.5 + 0.25
    // + 1 = 1.75, which puts c between b and d. Complete has to make the outstanding calls in that
    // same order.
    const Tween sequence = Sequence()
                               .Call(note('a'))
                               .Append(Slide(10, 1).Relative().Then(note('b')))
                               .Append(Slide(-4, 1).Relative().Then(note('d')))
                               .Insert(0.5f, Slide(0, 1).Delayed(0.25f).Relative().Then(note('c')))
                               .Call(note('e'))
                               .Delayed(1);
    Run(0.9);
    EXPECT_EQ(calls, "");
    Run(0.1);
    EXPECT_EQ(calls, "a");
    sequence.Complete();
    EXPECT_EQ(calls, "abcde");
    EXPECT_FALSE(sequence);
}

TEST_F(TweenTest, SequenceStepsOverManyPartsInOneFrame)
{
    // One frame of a whole second covers all three parts. Each relative part has to start where
    // the one before it ended: 0 + 1 - 1 + 3 = 3.
    Sequence().Append(Slide(1, 0.1f).Relative()).Append(Slide(-1, 0.1f).Relative()).Append(Slide(3, 0.1f).Relative());
    Run(1, 1);
    EXPECT_EQ(box.x, 3);
}

TEST_F(TweenTest, SequenceLoopsAsOne)
{
    const auto bounce = [&] { return Sequence().Append(Slide(1, 0.5f)).Append(Slide(4, 0.5f)); };
    // The way back plays the parts in reverse, each to the start it had on the way there: from 4
    // to 1, then from 1 to 0.
    bounce().Looped(Loops::BackAndForth, 2);
    Run(1);
    EXPECT_EQ(box.x, 4);
    Run(0.5);
    EXPECT_EQ(box.x, 1);
    Run(0.5);
    EXPECT_EQ(box.x, 0);

    int calls = 0;
    Sequence().Call([&] { ++calls; }).Append(Slide(1, 0.5f).Relative()).Looped(Loops::GoOn, 3);
    Run(1.5);
    EXPECT_EQ(box.x, 3);
    EXPECT_EQ(calls, 3);
}

TEST_F(TweenTest, OneThatThrowsCostsOnlyItself)
{
    // The setter throws in the middle of a step. That must end this tween alone and let the one
    // started after it be stepped in the same frames.
    const auto fail = [](Box&, float) { throw std::runtime_error("no room"); };
    const Tween bad = Tween::To(box, &Box::Left, fail, 1, 1);
    Slide(10, 0.5f);
    Run(0.5);
    EXPECT_EQ(box.x, 10);
    EXPECT_FALSE(bad);
}

}  // namespace
}  // namespace engine
