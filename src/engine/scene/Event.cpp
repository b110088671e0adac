/*
 * Runs a call that is stored as data: the target object, a method's name and a text.
 */
#include "engine/scene/Event.h"

#include "engine/base/Log.h"
#include "engine/bridge/ObjectMessages.h"

namespace engine {

void PresetCall::Describe(TypeBuilder<PresetCall>& type)
{
    type.Name("Engine.PresetCall")
        .Field<&PresetCall::target>("target")
        .Field<&PresetCall::method>("method")
        .Field<&PresetCall::text>("text");
}

void PresetCall::operator()() const
{
    const SceneObject* object = target.Get();
    // A target that is gone or was never set is skipped without a line in the log.
    if (object && !ObjectMessages::Get().Call(*object, method, text))
        Log::Error("{} has no method \"{}\"", object->Path(), method);
}

}  // namespace engine
