#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A call that a template sets: a method of one of the target's components, by its name among the `ObjectMessages`. It
/// takes the text, or nothing.
struct PresetCall {
    Ref<SceneObject> target;
    std::string method;
    std::string text;

    static void Describe(TypeBuilder<PresetCall>& type);
    /// A target without such a method costs one line in the log.
    void operator()() const;
};

/// What a component raises for others.
///
/// The calls that its template sets run first and stay. Listeners are added at run time, may be removed, and don't go
/// into copies of the component.
template <class... Args>
class Event {
public:
    using Listener = Callback<void(Args...)>;

    Event() = default;
    Event(const Event& other) : calls(other.calls) {}
    Event& operator=(const Event& other) { return calls = other.calls, *this; }

    static void Describe(TypeBuilder<Event>& type) { type.Name("Engine.Event").template Field<&Event::calls>("calls"); }

    void Add(Listener listener) { listeners.Add(std::move(listener)); }
    bool Remove(const Listener& listener) { return listeners.Remove(listener); }
    void RemoveListeners() { listeners.Clear(); }

    void operator()(Args... args) const
    {
        for (const PresetCall& call : calls) call();
        listeners(args...);
    }

private:
    std::vector<PresetCall> calls;
    CallbackList<void(Args...)> listeners;
};

}  // namespace engine
