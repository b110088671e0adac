#pragma once

#include "core/messages/MsgDispatcher.h"

namespace game::statistics {

/// The messages of the modules that games have in common, apart from the game's own. Listeners are treated as in the
/// `core::MsgDispatcher`. Arguments go by number here: most names are made of the ids of counts, at run time, and a
/// module may add arguments of its own.
class CommonMsgDispatcher {
public:
    using EventHandler = core::MsgDispatcher::EventHandler;

    static void AddEventListener(std::string_view name, EventHandler listener);
    static void RemoveEventListener(std::string_view name, const EventHandler& listener);
    static bool HasEventListener(std::string_view name);
    static void Reset();  ///< nobody listens any more

    static void SendMessage(std::string_view name, core::MessageArgs args = {});
    /// Adds the message's name behind the arguments.
    static void SendMessageGetKey(std::string_view name, core::MessageArgs args = {});
};

}  // namespace game::statistics
