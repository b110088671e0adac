/*
 * Gives each tracked object a slot and notes the slot's present generation. When the object
 * expires, the generation goes up and the slot becomes free for another. The same slot number with
 * an older generation thus no longer stands for a living object.
 */
#include "engine/base/Ref.h"

#include <iterator>
#include <string>
#include <vector>

namespace engine {
namespace {

struct Slots {
    std::uint32_t next = 1;  // slot 0 belongs to nobody
    std::vector<std::uint32_t> free;
};

Slots& AllSlots()
{
    static auto* slots = new Slots;  // outlives every static object that is tracked
    return *slots;
}

}  // namespace

NoneError::NoneError(const char* type) : std::runtime_error(std::string("object is none: ") + type) {}

std::uint32_t Tracked::generations[];

std::uint32_t Tracked::NewSlot()
{
    auto& [next, free] = AllSlots();
    if (free.empty()) {
        if (next == std::size(generations)) throw std::length_error("too many objects");
        return next++;
    }
    const std::uint32_t slot = free.back();
    free.pop_back();
    return slot;
}

Tracked::Tracked() : slot(NewSlot()), generation(generations[slot]) {}
Tracked::~Tracked() { Expire(); }

void Tracked::Expire()
{
    if (!Exists()) return;
    ++std::atomic_ref(generations[slot]);
    AllSlots().free.push_back(slot);
}

// Keeps the slot but takes a new generation, so what was noted under the old one goes stale.
void Tracked::Renew()
{
    if (Exists()) generation = ++std::atomic_ref(generations[slot]);
}

}  // namespace engine
