/*
 * Turns the moment that a motion has reached into a loop, a time within that loop and the
 * callbacks that are due. A frame runs from `Run` through `Step` and `Move` to `GoTo`, which shows
 * the values and ends the motion at its full length. While callbacks run, the shared `spare` holds
 * the time left over in the frame, and `Start` gives it as a head start to whatever they start.
 */
#include "engine/motion/Motion.h"

#include <algorithm>
#include <limits>
#include <numbers>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

// Frame times are sums of fractions: half a second is over after 30 frames of 1/60 s.
constexpr double kTolerance = 1e-6;
constexpr float kOvershoot = 1.70158f;  // by a tenth

float Linear(float x) { return x; }
float OutQuad(float x) { return x * (2 - x); }
float InOutQuad(float x) { return x < 0.5f ? 2 * x * x : 1 - 2 * (1 - x) * (1 - x); }
float InBack(float x) { return x * x * (x + kOvershoot * (x - 1)); }
float OutBack(float x) { return 1 - InBack(1 - x); }

}  // namespace

Curve CurveOf(Ease ease)
{
    switch (ease) {
        case Ease::Linear:
            return Linear;
        case Ease::OutQuad:
            return OutQuad;
        case Ease::InOutQuad:
            return InOutQuad;
        case Ease::InBack:
            return InBack;
        case Ease::OutBack:
            return OutBack;
    }
    return Linear;
}

Curve SwingCurve(int swings)
{
    return [swings](float x) {
        // At x = 0.5 / swings the sine is 1 and 1 - x is this value, so the division gives 1
        // there: with 2 swings, 0.75 / 0.75.
        const float firstPeak = 1 - 0.5f / swings;
        return std::sin(std::numbers::pi_v<float> * swings * x) * (1 - x) / firstPeak;
    };
}

namespace detail {

double Motion::Length() const
{
    if (duration <= 0) return delay;
    return loops == 0 ? std::numeric_limits<double>::infinity() : delay + duration * loops;
}

int Motion::LoopAt(double moment) const
{
    if (duration <= 0 || moment <= delay) return 0;
    const int begun = static_cast<int>((moment - delay) / duration);
    // The very end belongs to the last loop: with 3 loops of 1 s, moment 3 gives 3, cut to 2.
    return loops == 0 ? begun : std::min(begun, loops - 1);
}

void Motion::GoTo(double moment, double spare)
{
    if (!Exists() || FindTarget() == Target::Gone) return;
    const double length = Length();
    // Nearly at the end counts as the end, so that `moment == length` below holds exactly.
    if (moment > length - kTolerance) {
        spare += std::max(moment - length, 0.0);
        moment = length;
    }
    if (moment < 0) moment = kBefore;
    if (moment == now) return;

    const bool back = moment < now;
    now = moment;
    if (!begun) {
        // The start value is read only once the delay is over.
        if (moment < delay) return;
        begun = true;
        Begin();
    }
    if (back) {
        loop = LoopAt(moment);
        return moment < delay ? ShowStart() : ShowInLoop(moment, 0);
    }
    if (moment < delay) return;
    // Loops are finished one by one, so a long frame skips no loop's end; a callback of a part can
    // kill the motion on the way.
    for (const int last = LoopAt(moment); loop < last && Exists();) FinishLoop(spare + moment);
    ShowInLoop(moment, spare);
    if (moment == length) End(spare);
}

void Motion::ShowInLoop(double moment, double spare)
{
    const double time = std::clamp(moment - delay - loop * duration, 0.0, duration);
    const bool backward = loopKind == Loops::BackAndForth && loop % 2;
    Show(backward ? duration - time : time, spare);
}

void Motion::FinishLoop(double frameEnd)
{
    const double end = delay + (loop + 1) * duration;
    ShowInLoop(end, frameEnd - end);
    ++loop;
    if (loopKind == Loops::Restart) ShowStart();
    // Parts that forget read their start values anew, so a sequence goes on from where it stands.
    if (loopKind == Loops::GoOn) ForgetParts();
}

void Motion::End(double spare)
{
    if (!Exists()) return;  // a callback on the way has ended it
    double& frameSpare = TweenLoop::Get().spare;
    const double before = std::exchange(frameSpare, spare);
    then();
    // Emptied before it is set, so that the `Kill` in `Move`, which follows the end of a motion
    // that isn't kept, can't answer it again.
    if (awaited) std::exchange(awaited, std::nullopt)->Set(true);
    frameSpare = before;
}

void Motion::Kill()
{
    Expire();
    if (awaited) std::exchange(awaited, std::nullopt)->Set(false);
}

void Motion::Forget()
{
    now = kBefore;
    loop = 0;
    begun = false;
    ForgetParts();
}

}  // namespace detail

// Goes by index because an added motion can move the vector's storage. Dead ones are removed only
// after the pass, as that shifts the slots.
void TweenLoop::Run()
{
    // Callbacks add to the list; what they add moves in this very pass.
    for (std::size_t i = 0; i < motions.size(); ++i)
        if (motions[i]) Step(*motions[i]);
    std::erase_if(motions, [](const auto& motion) { return !motion || !motion->Exists(); });
}

void TweenLoop::Step(detail::Motion& motion)
{
    if (motion.FindTarget() == detail::Motion::Target::Gone) motion.Kill();
    if (!motion.Exists() || motion.paused || motion.Ended()) return;
    const bool first = motion.startFrame == Clock::Frame();
    const double passed = first ? 0 : motion.unscaled ? Clock::UnscaledDelta() : Clock::Delta();
    // `kBefore` is -1, so without the `max` a fresh motion would stand still for a second. One
    // started by a callback with 0.01 s of the frame left begins at 0.01.
    Move(motion, std::max(motion.Now(), 0.0) + passed + std::exchange(motion.headStart, 0));
}

void TweenLoop::Move(detail::Motion& motion, double moment)
{
    motion.wish = moment;
    // A callback may move the very motion that is moving: only the wish is noted, and the loop of
    // the outer call carries it out.
    if (motion.moving) return;
    motion.moving = true;
    const double before = spare;
    try {
        while (motion.wish) motion.GoTo(*std::exchange(motion.wish, std::nullopt), 0);
    } catch (...) {
        Log::Exception("a tween", std::current_exception());
        motion.Kill();
    }
    spare = before;
    motion.moving = false;
    if (motion.Ended() && !motion.kept) motion.Kill();
}

void TweenLoop::Start(detail::Motion& motion) const
{
    motion.startFrame = Clock::Frame();
    motion.headStart = spare;
}

void TweenLoop::Add(std::unique_ptr<detail::Motion> motion)
{
    Start(*motion);
    motions.push_back(std::move(motion));
}

std::unique_ptr<detail::Motion> TweenLoop::Take(const detail::Motion* motion)
{
    const auto place =
        std::find_if(motions.rbegin(), motions.rend(), [&](const auto& own) { return own.get() == motion; });
    // The slot stays, empty, because `Run` may be walking the list; it drops such slots at the end
    // of its pass.
    return place == motions.rend() ? nullptr : std::exchange(*place, nullptr);
}

}  // namespace engine
