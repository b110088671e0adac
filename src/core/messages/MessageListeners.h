#pragma once

#include <string>
#include <vector>

#include "core/messages/MsgDispatcher.h"

namespace core {

/// What one object listens to, until it clears this or goes.
///
///     listeners.Add<&Shop::OnPause>(this, GlobalEventType::NewGamePause);
class MessageListeners {
public:
    MessageListeners() = default;
    MessageListeners(const MessageListeners&) = delete;
    ~MessageListeners() { Clear(); }

    template <auto Method, class T>
    void Add(T* object, std::string_view message)
    {
        const auto handler = MsgDispatcher::EventHandler::To<Method>(object);
        MsgDispatcher::AddEventListener(message, handler);
        added.emplace_back(message, handler);
    }
    void Clear()
    {
        for (const auto& [message, handler] : std::exchange(added, {}))
            MsgDispatcher::RemoveEventListener(message, handler);
    }

private:
    std::vector<std::pair<std::string, MsgDispatcher::EventHandler>> added;
};

}  // namespace core
