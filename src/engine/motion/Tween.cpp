/*
 * Sets up, steers and combines motions through handles that refer to them without owning them.
 * `TweenLoop` owns a motion from the moment it is made; adding it to a sequence takes it out of
 * the loop, and from then on the sequence moves it by its own time. A part's length is read when
 * it is added, so its delay, loops and duration have to be set before that.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

using detail::Motion;

class SequenceMotion final : public Motion {
public:
    // An endless part makes the duration infinite. Among equal starts the part added first stays
    // first, so a call runs before a tween appended right after it.
    void Add(double start, std::unique_ptr<Motion> part)
    {
        duration = std::max(duration, start + part->Length());
        const auto place = std::upper_bound(parts.begin(), parts.end(), start,
                                            [](double time, const Part& other) { return time < other.start; });
        parts.insert(place, {start, std::move(part)});
    }

    /// One part that still moves something keeps it going; callbacks alone don't, once a target is gone.
    Target FindTarget() const override
    {
        Target found = Target::None;
        // Relies on the order None, Gone, Here in the enum: one part that is Here outweighs the
        // others, and Gone outweighs None.
        for (const Part& part : parts) found = std::max(found, part.motion->FindTarget());
        return found;
    }
    void Kill() override
    {
        for (const Part& part : parts) part.motion->Kill();
        Motion::Kill();
    }

protected:
    void ShowStart() override
    {
        // Latest part first: where two parts change the same value, the start value of the earlier
        // one is written last and stands.
        for (auto part = parts.rbegin(); part != parts.rend(); ++part) part->motion->GoTo(kBefore, 0);
        shown = kBefore;
    }

    /// Forward it stops wherever a part begins or ends, so that each finds the values that the others have left.
    void Show(double time, double spare) override
    {
        if (time < shown)
            for (auto part = parts.rbegin(); part != parts.rend(); ++part) part->motion->GoTo(time - part->start, 0);
        while (shown < time && Exists()) {
            // With parts from 0 to 1 and from 1 to 2, a step from 0.5 to 1.5 stops at 1. There the
            // first part writes its end, the second reads it as its start, and callbacks get the
            // 0.5 s that are left as spare time.
            shown = std::min(time, NextEdge());
            for (const Part& part : parts)
                if (part.start <= shown) part.motion->GoTo(shown - part.start, spare + time - shown);
        }
        shown = time;
    }
    void ForgetParts() override
    {
        for (const Part& part : parts) part.motion->Forget();
        shown = kBefore;
    }

private:
    struct Part {
        double start;
        std::unique_ptr<Motion> motion;
    };

    double NextEdge() const
    {
        double next = std::numeric_limits<double>::infinity();
        for (const Part& part : parts)
            for (const double edge : {part.start, part.start + part.motion->Length()})
                if (edge > shown) next = std::min(next, edge);
        return next;
    }

    std::vector<Part> parts;  // by start
    double shown = kBefore;
};

// Lasts no time, so the first `GoTo` at or after its start reaches the end at once and calls
// `then`. Once a sequence has gone back before it, it can call again.
class CallMotion final : public Motion {
public:
    explicit CallMotion(Callback<void()> callback) { then = std::move(callback); }
    Target FindTarget() const override { return Target::None; }

protected:
    void ShowStart() override {}
    void Show(double, double) override {}
};

}  // namespace

// The handle takes its pointer before the ownership moves on to the loop.
Tween::Tween(std::unique_ptr<Motion> made) : motion(made.get()) { TweenLoop::Get().Add(std::move(made)); }

/// Changes the motion, if there is one.
template <class Change>
Tween Tween::With(Change change) const
{
    if (Motion* alive = motion.Get()) change(*alive);
    return *this;
}

Tween Tween::Curved(Curve curve) const
{
    return With([&](Motion& motion) { motion.curve = std::move(curve); });
}

Tween Tween::Relative() const
{
    return With([](Motion& motion) { motion.relative = true; });
}

Tween Tween::Delayed(float seconds) const
{
    return With([=](Motion& motion) { motion.delay = seconds; });
}

Tween Tween::Looped(Loops kind, int times) const
{
    return With([=](Motion& motion) {
        motion.loopKind = kind;
        motion.loops = times;
    });
}

Tween Tween::Unscaled() const
{
    return With([](Motion& motion) { motion.unscaled = true; });
}

Tween Tween::Kept() const
{
    return With([](Motion& motion) { motion.kept = true; });
}

Tween Tween::Then(Callback<void()> callback) const
{
    return With([&](Motion& motion) { motion.then = std::move(callback); });
}

Tween Tween::Pause() const
{
    return With([](Motion& motion) { motion.paused = true; });
}

Tween Tween::Play() const
{
    return With([](Motion& motion) {
        // Only a paused motion is started anew, so that the frame in which it resumes doesn't add
        // its whole delta; a running one keeps its start frame.
        if (std::exchange(motion.paused, false)) TweenLoop::Get().Start(motion);
    });
}

Tween Tween::Restart() const
{
    return With([](Motion& motion) {
        motion.paused = false;
        TweenLoop::Get().Start(motion);
        // Going back before the start writes the start values that were read at first; they aren't
        // read again.
        TweenLoop::Get().Move(motion, Motion::kBefore);
    });
}

void Tween::Complete() const
{
    With([](Motion& motion) {
        // An endless motion has no end to go to. In its third loop `loop` is 2, so `loops` becomes
        // 3 and the length is finite.
        if (motion.loops == 0) motion.StopLooping();
        TweenLoop::Get().Move(motion, motion.Length());
    });
}

void Tween::Kill() const
{
    With([](Motion& motion) { motion.Kill(); });
}

Completion<bool>::Awaited Tween::Wait() const
{
    Completion<bool> answer;
    if (Motion* alive = motion.Get()) {
        // All who wait for one tween share one completion. Without a tween the answer is there
        // already, and it is true.
        if (!alive->awaited) alive->awaited = answer;
        return alive->awaited->Wait();
    }
    answer.Set(true);
    return answer.Wait();
}

Sequence::Sequence() : Tween(std::make_unique<SequenceMotion>()) {}

void Sequence::Add(double start, const Tween& part)
{
    auto* sequence = static_cast<SequenceMotion*>(motion.Get());
    auto taken = TweenLoop::Get().Take(part.motion.Get());
    // `Take` finds only what the loop still owns, so a part that is over or already belongs to a
    // sequence is left out, and `lastStart` stays.
    if (!sequence || !taken) return;
    lastStart = start;
    sequence->Add(start, std::move(taken));
}

Sequence& Sequence::Append(const Tween& part)
{
    // Starts are counted within one loop of the sequence, so this is `duration` and not
    // `Length()`, which would include its own delay and loops.
    if (motion) Add(motion->duration, part);
    return *this;
}

Sequence& Sequence::Join(const Tween& part)
{
    Add(lastStart, part);
    return *this;
}

Sequence& Sequence::Insert(float seconds, const Tween& part)
{
    // `Add` changes `lastStart`, but a later `Join` goes with the part appended last: after an
    // append at 2 and an insert at 0.5, it still starts at 2.
    const double last = lastStart;
    Add(seconds, part);
    lastStart = last;
    return *this;
}

Sequence& Sequence::Call(Callback<void()> callback)
{
    return Append(Tween(std::make_unique<CallMotion>(std::move(callback))));
}

}  // namespace engine
