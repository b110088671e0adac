/*
 * Keeps one chain of callbacks per message name in a single map. Adding a listener creates the
 * chain when needed, removing the last one erases it, and sending calls the chain directly, so the
 * sender continues only when the listeners are done.
 */
#include "core/messages/MsgDispatcher.h"

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/FrameworkException.h"

namespace core {
namespace {

// Together with equal_to<> this lets find and contains take a string_view without building a
// std::string for each message sent.
struct NameHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};
using Chain = engine::CallbackList<void(MessageArgs)>;
using Chains = std::unordered_map<std::string, Chain, NameHash, std::equal_to<>>;

Chains& AllChains()
{
    static auto* chains = new Chains;  // whoever goes at the very end may still take leave
    return *chains;
}

}  // namespace

void MsgDispatcher::AddEventListener(std::string_view name, EventHandler listener)
{
    if (!listener) throw engine::FrameworkException("A message listener is missing.");
    Chains& chains = AllChains();
    auto chain = chains.find(name);
    if (chain == chains.end()) chain = chains.emplace(name, Chain()).first;
    chain->second.Add(std::move(listener));
}

void MsgDispatcher::RemoveEventListener(std::string_view name, const EventHandler& listener)
{
    Chains& chains = AllChains();
    const auto chain = chains.find(name);
    if (chain == chains.end()) return;
    chain->second.Remove(listener);
    // An empty chain has to go, since HasEventListener only asks whether the name is present.
    if (chain->second.Empty()) chains.erase(chain);
}

bool MsgDispatcher::HasEventListener(std::string_view name) { return AllChains().contains(name); }

void MsgDispatcher::ClearEvent() { AllChains().clear(); }

void MsgDispatcher::SendMessage(std::string_view name, MessageArgs args)
{
    const Chains& chains = AllChains();
    if (const auto chain = chains.find(name); chain != chains.end()) chain->second(args);
}

void MsgDispatcher::SendMessageGetKey(std::string_view name, MessageArgs args)
{
    // The span can't grow, so the arguments are copied: 5 sent as "Gold" arrives as 5, "Gold".
    std::vector<engine::Value> withName(args.begin(), args.end());
    withName.emplace_back(name);
    SendMessage(name, MessageArgs(withName));
}

}  // namespace core
