/*
 * Ties registrations to the life of their owner. Each Add registers a handler with its source, a
 * named message or a callback list, and stores through Keep a closure that removes that same
 * handler. Clear, which the destructor also calls, runs these closures. All objects share one
 * running total of the registrations still held.
 */
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "core/messages/Message.h"

namespace core {

/// What one object listens to, messages and lists of callbacks, until it clears this or goes.
///
///     listeners.Add<&Shop::OnPause>(this, GlobalEventType::NewGamePause);
///     listeners.Add<&Shop::OnGold>(this, &PlayerDataControl::GoldChangeEvent);
class MessageListeners {
public:
    MessageListeners() = default;
    // A copy would hold the same closures and take leave a second time.
    MessageListeners(const MessageListeners&) = delete;
    ~MessageListeners() { Clear(); }

    template <auto Method, class T, class... Args>
    void Add(T* object, const Message<Args...>& message)
    {
        Add(message.name, MsgDispatcher::EventHandler::To<&Message<Args...>::template Hear<Method, T>>(object));
    }
    template <class... Args, class Listener>
    void Add(const Message<Args...>& message, Listener listener)
    {
        Add(message.name, MsgDispatcher::EventHandler(
                              [listener](MessageArgs arguments) { Message<Args...>::Tell(listener, arguments); }));
    }
    template <auto Method, class T, class Control, class... Args>
    void Add(T* object, engine::CallbackList<void(Args...)> Control::*list)
    {
        const auto handler = engine::Callback<void(Args...)>::template To<Method>(object);
        Keep([list, handler] {
            // The list is looked up anew through Control, and only while that exists, so this
            // object may outlive the control.
            if (Control::Exists()) (Control::I().*list).Remove(handler);
        });
        (Control::I().*list).Add(handler);  // last: told at once, it may clear this
    }
    /// The list has to live longer than this.
    template <auto Method, class T, class... Args>
    void Add(T* object, engine::CallbackList<void(Args...)>& list)
    {
        Add(list, engine::Callback<void(Args...)>::template To<Method>(object));
    }
    template <class... Args>
    void Add(engine::CallbackList<void(Args...)>& list, engine::Callback<void(Args...)> listener)
    {
        Keep([&list, listener] { list.Remove(listener); });
        list.Add(listener);
    }
    void Clear()
    {
        // The total drops by this object's share, 7 to 4 if it holds three. The closures are moved
        // out before they run, so that a call of Clear from within one finds nothing left to undo.
        count -= leaves.size();
        for (const auto& leave : std::exchange(leaves, {})) leave();
    }
    static std::size_t Count() { return count; }  ///< of all objects

private:
    void Add(std::string_view message, const MsgDispatcher::EventHandler& handler)
    {
        MsgDispatcher::AddEventListener(message, handler);
        // The name is copied because the closure outlives the view it was given.
        Keep([name = std::string(message), handler] { MsgDispatcher::RemoveEventListener(name, handler); });
    }

    void Keep(std::function<void()> leave)
    {
        leaves.push_back(std::move(leave));
        ++count;
    }

    static inline std::size_t count = 0;
    std::vector<std::function<void()>> leaves;
};

}  // namespace core
