#pragma once

#include "engine/motion/Motion.h"

namespace engine {

// Changes over time. A tween starts by itself and ends silently with its target:
//
//     Tween::To(image, &Image::Alpha, &Image::SetAlpha, 0.0f, 0.5f).Eased(Ease::Linear);
//     bounce = Sequence().Append(TweenLocalPosition(tag, {0, 0.1f, 0}, 0.1f).Relative())
//                        .Append(TweenLocalPosition(tag, {0, -0.1f, 0}, 0.1f).Relative()).Kept();
//     if (!co_await TweenPosition(ship, harbour, 3).Wait()) co_return;   // false: it was cancelled
//
// It first steps in the frame in which it was started, and reads its start values then. Of two on one value the newer
// writes last; neither stops the other.

/// Refers to a running tween; none by default and once the tween is over. On none, everything does nothing.
class Tween {
public:
    Tween() = default;
    explicit operator bool() const { return static_cast<bool>(motion); }

    /// Changes what `get` reads and `set` writes: members of the target's class, or functions that take the target.
    template <class T, class Get, class Set>
    static Tween To(T& target, Get get, Set set,
                    const std::type_identity_t<std::remove_cvref_t<std::invoke_result_t<Get, T&>>>& end, float seconds)
    {
        using Value = std::remove_cvref_t<std::invoke_result_t<Get, T&>>;
        auto made =
            std::make_unique<detail::PropertyMotion<T, Value, Get, Set>>(target, std::move(get), std::move(set));
        made->goal = end;
        made->duration = seconds;
        return Tween(std::move(made));
    }

    /// The same for a field.
    template <class T, class Value>
    static Tween To(T& target, Value T::*field, const std::type_identity_t<Value>& end, float seconds)
    {
        return To(
            target, field, [field](T& changed, const Value& value) { changed.*field = value; }, end, seconds);
    }

    // --- how it runs; to be said when it is made
    Tween Eased(Ease ease) const { return Curved(CurveOf(ease)); }
    Tween Curved(Curve curve) const;
    Tween Relative() const;  ///< the end is a distance from the start
    Tween Delayed(float seconds) const;
    Tween Looped(Loops kind, int times = 0) const;  ///< 0: without end
    Tween Unscaled() const;                         ///< runs on while the time scale is 0
    Tween Paused() const { return Pause(); }        ///< until `Play` or `Restart`
    Tween Kept() const;                             ///< can be restarted after its end
    Tween Then(Callback<void()> callback) const;    ///< called at each end, after the last value is set

    // --- what can happen to it
    Tween Pause() const;
    Tween Play() const;
    /// From the start values again, the delay included.
    Tween Restart() const;
    /// The duration stays.
    template <class Value>
    Tween ChangeEnd(const Value& end) const
    {
        if (!motion) return *this;
        auto* changed = dynamic_cast<detail::ValueMotion<Value>*>(motion.Get());
        if (!changed) throw std::invalid_argument("the tween changes a value of another type");
        changed->goal = end;
        return *this;
    }
    /// At once to its end, with every callback. The loop under way is the last one of an endless tween.
    void Complete() const;
    /// Ends it where it stands, without callbacks.
    void Kill() const;
    /// Waits for the end. False if it was cancelled: killed, or its target is gone.
    Completion<bool>::Awaited Wait() const;

protected:
    explicit Tween(std::unique_ptr<detail::Motion> made);
    Ref<detail::Motion> motion;

private:
    friend class Sequence;
    template <class Change>
    Tween With(Change change) const;
};

/// Tweens one after another and side by side; together they are one tween.
class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(const Tween& part);                 ///< when all so far is over
    Sequence& Join(const Tween& part);                   ///< together with the one appended last
    Sequence& Insert(float seconds, const Tween& part);  ///< at this time
    Sequence& Call(Callback<void()> callback);           ///< when all so far is over

private:
    void Add(double start, const Tween& part);
    double lastStart = 0;
};

}  // namespace engine
