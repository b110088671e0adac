#include "engine/base/Ref.h"

#include <array>
#include <atomic>
#include <string>
#include <vector>

namespace engine {
namespace {

/// The generation that each slot is in. Chunks never move: any thread may ask whether an object still stands.
constexpr std::uint32_t kChunkSize = 1 << 16;
using Chunk = std::array<std::atomic<std::uint32_t>, kChunkSize>;
constinit std::array<std::atomic<Chunk*>, 1024> chunks{};

std::atomic<std::uint32_t>& GenerationOf(std::uint32_t slot)
{
    return (*chunks[slot / kChunkSize].load(std::memory_order_acquire))[slot % kChunkSize];
}

struct Slots {
    std::uint32_t next = 1;  // slot 0 belongs to nobody
    std::vector<std::uint32_t> free;
};

Slots& AllSlots()
{
    static auto* slots = new Slots;  // outlives every static object that is tracked
    return *slots;
}

std::uint32_t NewSlot()
{
    const std::uint32_t slot = AllSlots().next++;
    auto& chunk = chunks.at(slot / kChunkSize);
    if (!chunk) chunk = new Chunk{};
    return slot;
}

}  // namespace

NoneError::NoneError(const char* type) : std::runtime_error(std::string("object is none: ") + type) {}

Tracked::Tracked()
{
    auto& free = AllSlots().free;
    if (free.empty()) {
        slot = NewSlot();
    } else {
        slot = free.back();
        free.pop_back();
    }
    generation = GenerationOf(slot);
}

Tracked::~Tracked() { Expire(); }

bool Tracked::Exists() const { return IsAlive(slot, generation); }

void Tracked::Expire()
{
    if (!Exists()) return;
    ++GenerationOf(slot);
    AllSlots().free.push_back(slot);
}

bool IsAlive(std::uint32_t slot, std::uint32_t generation) { return GenerationOf(slot) == generation; }

}  // namespace engine
