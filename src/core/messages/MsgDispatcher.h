#pragma once

#include <span>
#include <string_view>
#include <utility>

#include "engine/base/Callback.h"
#include "engine/base/Value.h"

namespace core {

using MessageArgs = std::span<const engine::Value>;

/// Messages by name, heard at once by whoever listens, in the order in which they began to. Who begins or ceases to
/// listen during a message does so from the next one on; a listener whose object is gone is skipped. What a listener
/// throws ends the message and reaches the sender. Main thread only.
///
/// What the code itself sends is a `Message`, which knows its arguments. This is for names that only come up at run
/// time.
class MsgDispatcher {
public:
    using EventHandler = engine::Callback<void(MessageArgs)>;

    static void AddEventListener(std::string_view name, EventHandler listener);
    /// Removes the last equal one.
    static void RemoveEventListener(std::string_view name, const EventHandler& listener);
    static bool HasEventListener(std::string_view name);
    static void ClearEvent();

    static void SendMessage(std::string_view name, MessageArgs args = {});
    template <class... Args>
        requires(sizeof...(Args) > 0 && !(std::is_convertible_v<Args, MessageArgs> || ...))
    static void SendMessage(std::string_view name, Args&&... args)
    {
        const engine::Value values[] = {engine::Value(std::forward<Args>(args))...};
        SendMessage(name, MessageArgs(values));
    }
    /// Adds the message's name behind the arguments, for one listener to many names.
    static void SendMessageGetKey(std::string_view name, MessageArgs args);
};

}  // namespace core
