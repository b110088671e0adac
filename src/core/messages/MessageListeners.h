#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "core/messages/Message.h"

namespace core {

/// What one object listens to, messages and lists of callbacks, until it clears this or goes.
///
///     listeners.Add<&Shop::OnPause>(this, GlobalEventType::NewGamePause);
///     listeners.Add<&Shop::OnGold>(this, &PlayerDataControl::GoldChanged);
class MessageListeners {
public:
    MessageListeners() = default;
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
        (Control::I().*list).Add(handler);
        leaves.push_back([list, handler] {
            if (Control::Exists()) (Control::I().*list).Remove(handler);
        });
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
        list.Add(listener);
        leaves.push_back([&list, listener] { list.Remove(listener); });
    }
    void Clear()
    {
        for (const auto& leave : std::exchange(leaves, {})) leave();
    }

private:
    void Add(std::string_view message, const MsgDispatcher::EventHandler& handler)
    {
        MsgDispatcher::AddEventListener(message, handler);
        leaves.push_back([name = std::string(message), handler] { MsgDispatcher::RemoveEventListener(name, handler); });
    }

    std::vector<std::function<void()>> leaves;
};

}  // namespace core
