#include "engine/base/Ref.h"

#include <string>
#include <vector>

namespace engine {
namespace {

struct Slots {
    std::vector<std::uint32_t> generations{0};  // slot 0 belongs to nobody
    std::vector<std::uint32_t> free;
};

Slots& AllSlots()
{
    static auto* slots = new Slots;  // outlives every static object that is tracked
    return *slots;
}

}  // namespace

NoneError::NoneError(const char* type) : std::runtime_error(std::string("object is none: ") + type) {}

Tracked::Tracked()
{
    Slots& slots = AllSlots();
    if (slots.free.empty()) {
        slot = static_cast<std::uint32_t>(slots.generations.size());
        slots.generations.push_back(1);
    } else {
        slot = slots.free.back();
        slots.free.pop_back();
    }
    generation = slots.generations[slot];
}

Tracked::~Tracked() { Expire(); }

bool Tracked::Exists() const { return IsAlive(slot, generation); }

void Tracked::Expire()
{
    if (!Exists()) return;
    Slots& slots = AllSlots();
    ++slots.generations[slot];
    slots.free.push_back(slot);
}

bool IsAlive(std::uint32_t slot, std::uint32_t generation)
{
    const auto& generations = AllSlots().generations;
    return slot < generations.size() && generations[slot] == generation;
}

}  // namespace engine
