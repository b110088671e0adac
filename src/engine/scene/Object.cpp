/*
 * Gives each object, at construction, an id and a place in one list of all objects.
 */
#include "engine/scene/Object.h"

namespace engine {

LinkedList<Object::Place>& Object::Places()
{
    static auto* const places = new LinkedList<Place>;  // outlives every static object
    return *places;
}

Object::Object()
{
    static std::uint32_t last = 0;
    id = ++last;
    Places().Append(place);
}

// Goes through the default constructor, so the copy gets its own id and place; assignment takes
// over only name and type.
Object::Object(const Object& other) : Object() { *this = other; }

Object& Object::operator=(const Object& other)
{
    name = other.name;
    type = other.type;
    return *this;
}

std::vector<const Object*> Object::All()
{
    std::vector<const Object*> all;
    Places().ForEach([&](const Place& each) { all.push_back(&each.object); });
    return all;
}

}  // namespace engine
