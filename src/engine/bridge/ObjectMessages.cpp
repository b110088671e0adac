/*
 * Takes a message from its sender to a component's method, both found by name. `Send` only queues
 * a task; table, world and object are looked up when it runs, so what has gone by then costs a
 * warning and not a dangling reference.
 */
#include "engine/bridge/ObjectMessages.h"

#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/scene/World.h"

namespace engine {

void ObjectMessages::Send(std::string object, std::string method, std::string text)
{
    MainThread::Post([object = std::move(object), method = std::move(method), text = std::move(text)] {
        const auto* table = Find();
        const auto* world = World::Find();
        try {
            const SceneObject* target = world ? world->FindByName(object) : nullptr;
            if (!table || !target || !table->Call(*target, method, text))
                Log::Warning("nobody takes the message {}.{}", object, method);
        } catch (...) {
            // A method that throws ends up in the log and doesn't break whatever runs the posted
            // tasks.
            Log::Exception(object + '.' + method, std::current_exception());
        }
    });
}

bool ObjectMessages::Call(const SceneObject& object, std::string_view method, const std::string& text) const
{
    for (const auto& component : object.Components()) {
        // The outer loop runs over components, so their order on the object decides who gets the
        // call, not the order of the table.
        const auto entry = std::find_if(entries.begin(), entries.end(), [&](const Entry& entry) {
            return entry.name == method && component->GetType().Is(*entry.type);
        });
        if (entry == entries.end()) continue;
        entry->call(*component, text);
        return true;
    }
    return false;
}

}  // namespace engine
