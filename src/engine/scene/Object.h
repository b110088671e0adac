#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Type.h"
#include "engine/tasks/Task.h"

namespace engine {

/// What scene objects, components and assets have in common: a name, an exact type, an identity, and that they may
/// cease to exist while others still refer to them.
class Object : public TaskOwner {
public:
    static void Describe(TypeBuilder<Object>& type) { type.Name("Engine.Object"); }

    Object();
    virtual const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    std::uint32_t Id() const { return id; }  ///< unique in this process, never 0
    const Type& GetType() const { return type ? *type : TypeOf<Object>(); }

protected:
    void SetType(const Type& exact) { type = &exact; }

private:
    std::string name;
    std::uint32_t id;
    const Type* type = nullptr;
};

}  // namespace engine
