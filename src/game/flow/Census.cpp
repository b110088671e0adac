/*
 * Counts what the program holds at this moment, by asking the engine's loops, the pools and the
 * heap, and puts it into one line of text. Two of these lines, taken some time apart, show what
 * has grown.
 */
#include "game/flow/Census.h"

#include <fmt/format.h>
#include <malloc.h>

#include "core/frame/GameFrameEntry.h"
#include "core/messages/MessageListeners.h"
#include "core/pools/ObjectPoolManager.h"
#include "core/pools/ReferencePool.h"
#include "engine/motion/Motion.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/tips/UITipsControl.h"
#include "media/audio/AudioManager.h"
#include "media/effects/EffectModule.h"

namespace game {
namespace {

std::size_t PooledItems()
{
    // Guests and tips have pools of their own, so they are added to the two general kinds of pool
    // below.
    std::size_t count = CustomerControl::I().PooledCount() + UITipsControl::I().PooledCount();
    for (const core::ObjectPoolBase* pool :
         core::GameFrameEntry::GetModule<core::ObjectPoolManager>().GetAllObjectPools())
        count += pool->Count();
    // Lent and free records both count, so merely lending one leaves the sum as it was.
    for (const core::ReferencePoolInfo& pool : core::ReferencePool::GetAllReferencePoolInfos())
        count += pool.UsingReferenceCount + pool.UnusedReferenceCount;
    return count;
}

std::size_t SoundGroups()
{
    // Without an audio manager there are no groups, and the count is 0.
    const media::AudioManager* manager = media::AudioManager::Find();
    return manager ? manager->Nodes().size() : 0;
}

std::size_t AllocatedBytes()
{
    const struct mallinfo2 heap = mallinfo2();
    // Large blocks are mapped on their own and aren't part of uordblks, so hblkhd is added.
    return heap.uordblks + heap.hblkhd;
}

}  // namespace

Census Census::Take()
{
    return {.objects = engine::World::Get().ObjectCount(),
            .tasks = engine::TaskLoop::Get().WaitingCount(),
            .tweens = engine::TweenLoop::Get().Count(),
            .listeners = core::MessageListeners::Count(),
            .effects = media::EffectModule::I().LiveCount(),
            .sounds = SoundGroups(),
            .pooled = PooledItems(),
            .memory = AllocatedBytes()};
}

std::string Census::ToText() const
{
    return fmt::format(
        "{} objects, {} tasks, {} tweens, {} listeners, {} effects, {} groups of sounds, {} pooled items, {:.2f} MB",
        objects, tasks, tweens, listeners, effects, sounds, pooled, double(memory) / 1e6);
}

}  // namespace game
