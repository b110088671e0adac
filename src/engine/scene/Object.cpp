#include "engine/scene/Object.h"

namespace engine {

Object::Object()
{
    static std::uint32_t last = 0;
    id = ++last;
}

}  // namespace engine
