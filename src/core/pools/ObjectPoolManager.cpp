#include "core/pools/ObjectPoolManager.h"

namespace core {

void ObjectPoolManager::Update(float, float realElapsed)
{
    for (const auto& [name, pool] : pools) pool->Update(realElapsed);
}

void ObjectPoolManager::Shutdown()
{
    while (!pools.empty()) Destroy(pools.begin()->first);
    Initialized = false;
}

ObjectPoolBase* ObjectPoolManager::Find(const std::string& fullName) const
{
    const auto place = pools.find(fullName);
    return place == pools.end() ? nullptr : place->second.get();
}

void ObjectPoolManager::Add(std::unique_ptr<ObjectPoolBase> pool)
{
    const std::string name = pool->FullName();
    if (!pools.try_emplace(name, std::move(pool)).second)
        throw engine::FrameworkException(engine::Format("Already exist object pool '{0}'.", name));
}

bool ObjectPoolManager::Destroy(const std::string& fullName)
{
    const auto place = pools.find(fullName);
    if (place == pools.end()) return false;
    const auto pool = std::move(place->second);
    pools.erase(place);
    pool->Shutdown();
    return true;
}

bool ObjectPoolManager::DestroyObjectPool(const ObjectPoolBase* pool)
{
    if (!pool) throw engine::FrameworkException("Object pool is invalid.");
    return Destroy(pool->FullName());
}

std::vector<ObjectPoolBase*> ObjectPoolManager::GetAllObjectPools(bool sort) const
{
    std::vector<ObjectPoolBase*> all;
    for (const auto& [name, pool] : pools) all.push_back(pool.get());
    if (sort) std::stable_sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->Priority < b->Priority; });
    return all;
}

void ObjectPoolManager::Release()
{
    for (ObjectPoolBase* pool : GetAllObjectPools(true)) pool->Release();
}

void ObjectPoolManager::ReleaseAllUnused()
{
    for (ObjectPoolBase* pool : GetAllObjectPools(true)) pool->ReleaseAllUnused();
}

}  // namespace core
