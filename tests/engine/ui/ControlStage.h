#pragma once

#include "engine/ui/PointerStage.h"

namespace engine {

/// Sets a field as a template does.
template <class Value, class T>
void SetField(T& component, std::string_view name, Value value)
{
    *static_cast<Value*>(TypeOf<T>().FindField(name)->In(&component)) = std::move(value);
}

}  // namespace engine
