#include "engine/bridge/ObjectMessages.h"

#include "engine/base/Log.h"
#include "engine/base/MainThread.h"
#include "engine/scene/World.h"

namespace engine {

void ObjectMessages::Send(std::string object, std::string method, std::string text)
{
    MainThread::Post([object = std::move(object), method = std::move(method), text = std::move(text)] {
        const auto* table = Find();
        try {
            if (!table || !table->Deliver(object, method, text))
                Log::Warning("nobody takes the message {}.{}", object, method);
        } catch (...) {
            Log::Exception(object + '.' + method, std::current_exception());
        }
    });
}

bool ObjectMessages::Deliver(const std::string& object, const std::string& method, const std::string& text) const
{
    const World* world = World::Find();
    const SceneObject* target = world ? world->FindByName(object) : nullptr;
    if (!target) return false;
    for (const auto& component : target->Components()) {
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
