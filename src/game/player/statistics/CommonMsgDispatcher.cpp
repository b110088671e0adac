/*
 * Keeps listeners by message name and calls those of the name that is sent; a name without
 * listeners is passed over. The map is shared by the whole program, so `Reset` drops everybody's
 * listeners.
 */
#include "game/player/statistics/CommonMsgDispatcher.h"

#include <map>
#include <string>
#include <vector>

namespace game::statistics {
namespace {

// `std::less<>` lets `find` and `contains` take a `string_view` without making a string.
std::map<std::string, engine::CallbackList<void(core::MessageArgs)>, std::less<>> listeners;

}  // namespace

void CommonMsgDispatcher::AddEventListener(std::string_view name, EventHandler listener)
{
    listeners[std::string(name)].Add(std::move(listener));
}

void CommonMsgDispatcher::RemoveEventListener(std::string_view name, const EventHandler& listener)
{
    const auto found = listeners.find(name);
    if (found == listeners.end()) return;
    found->second.Remove(listener);
    // `HasEventListener` looks only for the name, so the entry has to go with its last listener.
    if (found->second.Empty()) listeners.erase(found);
}

bool CommonMsgDispatcher::HasEventListener(std::string_view name) { return listeners.contains(name); }
void CommonMsgDispatcher::Reset() { listeners.clear(); }

void CommonMsgDispatcher::SendMessage(std::string_view name, core::MessageArgs args)
{
    if (const auto found = listeners.find(name); found != listeners.end()) found->second(args);
}

void CommonMsgDispatcher::SendMessageGetKey(std::string_view name, core::MessageArgs args)
{
    if (!HasEventListener(name)) return;
    std::vector<engine::Value> withName(args.begin(), args.end());
    // Arguments 5 and 3 sent under "7" arrive as 5, 3, "7".
    withName.emplace_back(name);
    SendMessage(name, withName);
}

}  // namespace game::statistics
