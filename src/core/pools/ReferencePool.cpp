#include "core/pools/ReferencePool.h"

namespace core {

std::mutex& ReferencePool::Mutex()
{
    static auto* const mutex = new std::mutex;
    return *mutex;
}

std::vector<ReferencePool::PoolBase*>& ReferencePool::Pools()
{
    static auto* const pools = new std::vector<PoolBase*>;
    return *pools;
}

void ReferencePool::Enlist(PoolBase& pool)
{
    const std::lock_guard lock(Mutex());
    Pools().push_back(&pool);
}

int ReferencePool::Count()
{
    const std::lock_guard lock(Mutex());
    return static_cast<int>(Pools().size());
}

std::vector<ReferencePoolInfo> ReferencePool::GetAllReferencePoolInfos()
{
    const std::lock_guard lock(Mutex());
    std::vector<ReferencePoolInfo> infos;
    for (const PoolBase* pool : Pools()) infos.push_back(pool->info);
    return infos;
}

void ReferencePool::ClearAll()
{
    const std::lock_guard lock(Mutex());
    for (PoolBase* pool : Pools()) pool->FreeUnused();
}

}  // namespace core
