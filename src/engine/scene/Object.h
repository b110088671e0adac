#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/LinkedList.h"
#include "engine/base/Type.h"
#include "engine/tasks/Task.h"

namespace engine {

/// What scene objects, components and assets have in common: a name, an exact type, an identity, and that they may
/// cease to exist while others still refer to them.
class Object : public TaskOwner {
public:
    static void Describe(TypeBuilder<Object>& type) { type.Name("Engine.Object"); }

    Object();
    /// A copy is an object of its own.
    Object(const Object& other);
    Object& operator=(const Object& other);

    virtual const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    std::uint32_t Id() const { return id; }  ///< unique in this process, never 0
    const Type& GetType() const { return type ? *type : TypeOf<Object>(); }

    /// Every object that stands in memory, whoever holds it, the oldest first.
    static std::vector<const Object*> All();
    /// Bytes that it holds besides itself, such as pixels, samples, keys or text.
    virtual std::size_t HeldBytes() const { return 0; }

protected:
    void SetType(const Type& exact) { type = &exact; }

private:
    struct Place : Link {
        explicit Place(const Object& object) : object(object) {}
        const Object& object;
    };
    static LinkedList<Place>& Places();

    std::string name;
    std::uint32_t id;
    const Type* type = nullptr;
    Place place{*this};
};

}  // namespace engine
