#pragma once

#include <cmath>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Single.h"
#include "engine/tasks/Completion.h"

namespace engine {

/// How a value gets from start to end: `In` and `Out` say at which end it is slow, `Back` that it overshoots there.
enum class Ease { Linear, OutQuad, InOutQuad, InBack, OutBack };
/// What follows a loop. `GoOn`: the next one begins where it ended.
enum class Loops { Restart, BackAndForth, GoOn };

using Curve = std::function<float(float progress)>;
Curve CurveOf(Ease ease);
/// Swings to both sides, ever less, and ends where it began. The first swing reaches 1.
Curve SwingCurve(int swings);

namespace detail {

/// What a `Tween` stands for: something that lasts a while and can be moved to any moment of it. Times are seconds.
class Motion : public Tracked {
public:
    enum class Target { None, Gone, Here };

    /// Whether what it moves still stands.
    virtual Target FindTarget() const = 0;
    /// Ends it where it stands, without callbacks. Whoever awaits it goes on with *cancelled*.
    virtual void Kill();

    /// With the delay and all loops; infinite if it never ends.
    double Length() const;
    bool Ended() const { return now >= Length(); }
    double Now() const { return now; }
    /// Moves on or back. `spare` is what the frame holds beyond that moment; whatever a callback starts uses it up, so
    /// that chains last equally long at any frame rate. Moments below 0 are the time before the start.
    void GoTo(double moment, double spare);
    /// Back to the start, which is where its target stands now.
    void Forget();
    /// The loop under way becomes the last one.
    void StopLooping() { loops = loop + 1; }

    double duration = 0;
    double delay = 0;
    int loops = 1;  // 0: endless
    Loops loopKind = Loops::Restart;
    Callback<void()> then;
    std::optional<Completion<bool>> awaited;  // true at its end, false if it was cancelled

    // Only for one that changes a value.
    Curve curve = CurveOf(Ease::OutQuad);
    bool relative = false;

    // Only for one that is no part of a sequence.
    bool unscaled = false;
    bool paused = false;
    bool kept = false;
    bool moving = false;
    std::optional<double> wish;  // the moment to which a callback sent it while it was moving
    std::int64_t startFrame = 0;
    double headStart = 0;

    static constexpr double kBefore = -1;

protected:
    virtual void Begin() {}
    virtual void ShowStart() = 0;
    virtual void Show(double time, double spare) = 0;  ///< a moment of one loop
    virtual void ForgetParts() {}
    int loop = 0;

private:
    int LoopAt(double moment) const;
    void ShowInLoop(double moment, double spare);
    void FinishLoop(double frameEnd);
    void End(double spare);

    double now = kBefore;
    bool begun = false;
};

/// Changes one value.
template <class Value>
class ValueMotion : public Motion {
public:
    Value goal{};

protected:
    virtual Value Read() const = 0;
    virtual void Write(const Value& value) = 0;

    void Begin() override { start = Read(); }
    void ShowStart() override { Write(start); }
    void Show(double time, double) override
    {
        const float progress = curve(duration > 0 ? static_cast<float>(time / duration) : 1);
        const float share = progress + (loopKind == Loops::GoOn ? loop : 0);
        const Value end = relative ? start + goal : goal;
        Write(share == 1 ? end : start + Share(end - start, share));  // the end is met exactly
    }

private:
    static Value Share(const Value& whole, float share)
    {
        if constexpr (std::is_integral_v<Value>)
            return static_cast<Value>(std::llround(static_cast<double>(whole) * share));
        else
            return whole * share;
    }
    Value start{};
};

/// Changes a value of an object through a getter and a setter.
template <class T, class Value, class Get, class Set>
class PropertyMotion final : public ValueMotion<Value> {
public:
    PropertyMotion(T& target, Get get, Set set) : target(target), get(std::move(get)), set(std::move(set)) {}

    Motion::Target FindTarget() const override { return target ? Motion::Target::Here : Motion::Target::Gone; }

protected:
    Value Read() const override { return std::invoke(get, *target); }
    void Write(const Value& value) override { std::invoke(set, *target, value); }

private:
    Ref<T> target;
    Get get;
    Set set;
};

}  // namespace detail

/// Moves all tweens once a frame, in the order in which they were made.
class TweenLoop : public Single<TweenLoop> {
public:
    void Run();
    std::size_t Count() const { return motions.size(); }

private:
    friend class Tween;
    friend class Sequence;
    friend class detail::Motion;

    void Add(std::unique_ptr<detail::Motion> motion);
    std::unique_ptr<detail::Motion> Take(const detail::Motion* motion);
    void Start(detail::Motion& motion) const;
    void Step(detail::Motion& motion);
    void Move(detail::Motion& motion, double moment);

    std::vector<std::unique_ptr<detail::Motion>> motions;
    double spare = 0;  // of the frame, beyond the moment of the callback that is running
};

}  // namespace engine
