/*
 * Implements state machines in two layers: a base without template parameters, which a manager can
 * hold for any owner type, and a template that owns the states and finds them by class. Start
 * enters the first state; from then on the states' own hooks receive the machine and move it on
 * through ChangeState, which takes effect at once. Fired events go to the handlers the current
 * state has subscribed. Shutdown leaves the current state, destroys all states and marks the
 * machine as destroyed.
 */
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Format.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Ref.h"
#include "engine/base/Type.h"
#include "engine/base/Value.h"
#include "engine/tasks/Task.h"

namespace core {

/// What the manager knows of a machine, whoever owns it. A machine of the owner type "Game.Cat" is called "Game.Cat",
/// or "Game.Cat.<name>" if it was given a name.
class FsmBase : public engine::Tracked {
public:
    const std::string& Name() const { return name; }
    const std::string& FullName() const { return fullName; }

    virtual const engine::Type& OwnerType() const = 0;
    virtual int FsmStateCount() const = 0;
    virtual bool IsRunning() const = 0;
    virtual bool IsDestroyed() const = 0;
    virtual std::string CurrentStateName() const = 0;  ///< "" while it isn't running
    virtual float CurrentStateTime() const = 0;        ///< scaled seconds

    // Static, so that a lookup can build the key before or without having a machine.
    static std::string FullNameOf(const engine::Type& owner, const std::string& name)
    {
        return name.empty() ? std::string(owner.FullName()) : std::string(owner.FullName()) + "." + name;
    }

protected:
    // The parameter has been moved from when fullName is built, hence this->name. It works because
    // name is declared before fullName and is therefore initialised first.
    FsmBase(const engine::Type& owner, std::string name)
        : name(std::move(name)), fullName(FullNameOf(owner, this->name))
    {
    }

private:
    // Update and Shutdown are private here and in Fsm, so that the manager drives them and users
    // of a machine can't.
    friend class FsmManager;
    virtual void Update(float elapsed, float realElapsed) = 0;
    virtual void Shutdown() = 0;

    std::string name, fullName;
};

// Declared ahead because states and handlers mention the machine, while the machine in turn holds
// the states.
template <class T>
class Fsm;
template <class T>
using FsmEventHandler = std::function<void(Fsm<T>& fsm, const engine::Value& sender, const engine::Value& userData)>;

/// One state of machines that belong to a T. It moves its machine on with `ChangeState`.
template <class T>
class FsmState : public engine::TaskOwner {
public:
    // Runs inside the machine's constructor, when no state is current yet. States that come later
    // in the list can't be found at this point.
    virtual void OnInit(Fsm<T>& fsm) {}
    virtual void OnEnter(Fsm<T>& fsm) {}
    virtual void OnUpdate(Fsm<T>& fsm, float elapsed, float realElapsed) {}
    // isShutdown is true when the whole machine ends and false when another state follows.
    virtual void OnLeave(Fsm<T>& fsm, bool isShutdown) {}
    // Overrides should call this one if the subscriptions are to go at this point; otherwise they
    // stay until the state is deleted.
    virtual void OnDestroy(Fsm<T>& fsm) { handlers.clear(); }

protected:
    /// Several handlers of one event run in the order of their subscription. The result names this one.
    int SubscribeEvent(int event, FsmEventHandler<T> handler)
    {
        if (!handler) throw engine::FrameworkException("Event handler is invalid.");
        // The numbers run on across all events of the state: subscribing to event 5 and then to
        // event 7 gives 1 and 2.
        handlers[event].emplace_back(++lastSubscription, std::move(handler));
        return lastSubscription;
    }
    // Only the list of the given event is searched, so it must be the event that was subscribed
    // to. An unknown event or number changes nothing.
    void UnsubscribeEvent(int event, int subscription)
    {
        const auto place = handlers.find(event);
        if (place != handlers.end())
            std::erase_if(place->second, [&](const auto& each) { return each.first == subscription; });
    }
    // Friendship isn't inherited: derived states can't reach the machine's private ChangeState
    // themselves and have to go through these two.
    template <class State>
    static void ChangeState(Fsm<T>& fsm)
    {
        fsm.ChangeState(engine::TypeOf<State>());
    }
    static void ChangeState(Fsm<T>& fsm, const engine::Type& state) { fsm.ChangeState(state); }

private:
    friend class Fsm<T>;
    void OnEvent(Fsm<T>& fsm, int event, const engine::Value& sender, const engine::Value& userData)
    {
        const auto place = handlers.find(event);
        if (place == handlers.end()) return;
        // Handlers may subscribe or unsubscribe while they run, which would upset a walk over the
        // live list. With the copy, a handler removed in this round is still called in it, and a
        // new one waits for the next event.
        const auto snapshot = place->second;
        for (const auto& [subscription, handler] : snapshot) handler(fsm, sender, userData);
    }
    // Event number to pairs of subscription number and handler.
    std::map<int, std::vector<std::pair<int, FsmEventHandler<T>>>> handlers;
    int lastSubscription = 0;
};

/// A state and its exact class, by which it is found. Made from any `std::unique_ptr` to a state.
template <class T>
struct FsmStateEntry {
    // The class is taken from the pointer's static type. A pointer to a base class would register
    // the state under that base, and a search for the derived class would miss it.
    template <class State>
    FsmStateEntry(std::unique_ptr<State> state) : type(&engine::TypeOf<State>()), state(std::move(state))
    {
    }
    const engine::Type* type;
    std::unique_ptr<FsmState<T>> state;
};
template <class T>
using FsmStates = std::vector<FsmStateEntry<T>>;

/// A machine of states that belongs to a T, with named values. At most one state is current; only that one is updated
/// and hears events. Made by `FsmManager`.
template <class T>
class Fsm final : public FsmBase {
public:
    // Throws on a missing owner, an empty list, a null state or two states of the same class.
    Fsm(std::string name, T* owner, FsmStates<T> given) : FsmBase(engine::TypeOf<T>(), std::move(name)), owner(owner)
    {
        if (!owner) throw engine::FrameworkException("FSM owner is invalid.");
        if (given.empty()) throw engine::FrameworkException("FSM states is invalid.");
        for (FsmStateEntry<T>& entry : given) {
            if (!entry.state) throw engine::FrameworkException("FSM states is invalid.");
            if (Find(*entry.type)) Fail("FSM '{0}' state '{1}' is already exist.", *entry.type);
            // Taken before the move, which leaves entry.state null. The state object itself stays
            // where it is, so the reference holds even when the vector grows.
            FsmState<T>& state = *entry.state;
            states.push_back(std::move(entry));
            state.OnInit(*this);
        }
    }

    T& Owner() const { return *owner; }
    const engine::Type& OwnerType() const override { return engine::TypeOf<T>(); }
    int FsmStateCount() const override { return static_cast<int>(states.size()); }
    bool IsRunning() const override { return current != nullptr; }
    bool IsDestroyed() const override { return destroyed; }
    FsmState<T>* CurrentState() const { return current; }
    float CurrentStateTime() const override { return time; }
    std::string CurrentStateName() const override
    {
        // Null states are refused by the constructor, so without a current state nothing matches
        // and the text is empty.
        for (const auto& entry : states)
            if (entry.state.get() == current) return std::string(entry.type->FullName());
        return {};
    }

    template <class State>
    void Start()
    {
        Start(engine::TypeOf<State>());
    }
    // After Shutdown the list of states is empty, so starting the machine again ends in Fail for
    // every type.
    void Start(const engine::Type& type)
    {
        if (IsRunning()) throw engine::FrameworkException("FSM is running, can not start again.");
        FsmState<T>* state = Find(type);
        if (!state) Fail("FSM '{0}' can not start state '{1}' which is not exist.", type);
        Enter(*state);
    }

    template <class State>
    State* GetState() const  ///< none if the machine has no such state
    {
        // The cast holds because an entry is found only under the very class it was made from;
        // asking for a base class gives null.
        return static_cast<State*>(Find(engine::TypeOf<State>()));
    }
    FsmState<T>* GetState(const engine::Type& type) const { return Find(type); }
    template <class State>
    bool HasState() const
    {
        return Find(engine::TypeOf<State>()) != nullptr;
    }

    void FireEvent(const engine::Value& sender, int event, const engine::Value& userData = {})
    {
        // Reached before Start and after Shutdown, when there is nobody to hear the event.
        if (!current) throw engine::FrameworkException("Current state is invalid.");
        current->OnEvent(*this, event, sender, userData);
    }

    bool HasData(const std::string& name) const { return data.contains(Checked(name)); }
    engine::Value GetData(const std::string& name) const  ///< none if nothing is stored
    {
        const auto place = data.find(Checked(name));
        return place == data.end() ? engine::Value() : place->second;
    }
    // Replaces an earlier value of the same name. An empty name throws here as in the other data
    // calls.
    void SetData(const std::string& name, engine::Value value) { data[Checked(name)] = std::move(value); }
    bool RemoveData(const std::string& name) { return data.erase(Checked(name)) > 0; }

private:
    friend class FsmState<T>;

    FsmState<T>* Find(const engine::Type& type) const
    {
        for (const auto& entry : states)
            if (entry.type == &type) return entry.state.get();
        return nullptr;
    }
    // Time and current are set before OnEnter, so the state already sees itself as current and may
    // change on from there. In that case its OnLeave and the next state's OnEnter run before its
    // own OnEnter returns.
    void Enter(FsmState<T>& state)
    {
        time = 0;
        current = &state;
        state.OnEnter(*this);
    }
    // The target is looked up before OnLeave, so a failed change leaves the current state
    // untouched. During OnLeave the old state is still current. Changing to the class that is
    // current leaves and enters it again, with the time back at 0.
    void ChangeState(const engine::Type& type)
    {
        if (!current) throw engine::FrameworkException("Current state is invalid.");
        FsmState<T>* next = Find(type);
        if (!next) Fail("FSM '{0}' can not change state to '{1}' which is not exist.", type);
        current->OnLeave(*this, false);
        Enter(*next);
    }
    // The time is advanced first: with an elapsed of 0.5 the first OnUpdate after entering reads
    // 0.5, not 0. Real time isn't added up.
    void Update(float elapsed, float realElapsed) override
    {
        if (!current) return;
        time += elapsed;
        current->OnUpdate(*this, elapsed, realElapsed);
    }
    // The order matters to the hooks: OnLeave still finds its state current, and OnDestroy still
    // finds the other states and the stored values, which are cleared only afterwards.
    void Shutdown() override
    {
        if (current) current->OnLeave(*this, true);
        current = nullptr;
        time = 0;
        for (const auto& entry : states) entry.state->OnDestroy(*this);
        states.clear();
        data.clear();
        destroyed = true;
    }
    static const std::string& Checked(const std::string& dataName)
    {
        if (dataName.empty()) throw engine::FrameworkException("Data name is invalid.");
        return dataName;
    }
    // Fills {0} with the machine's full name and {1} with the class of the state. As it doesn't
    // return, callers may use the pointer they have just tested.
    [[noreturn]] void Fail(std::string_view text, const engine::Type& state) const
    {
        throw engine::FrameworkException(engine::Format(text, FullName(), state.FullName()));
    }

    // Not deleted by the machine; it has to live as long as states reach for it through Owner.
    T* owner;
    FsmStates<T> states;
    std::map<std::string, engine::Value> data;
    FsmState<T>* current = nullptr;
    float time = 0;
    bool destroyed = false;
};

}  // namespace core
