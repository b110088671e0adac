/*
 * Hands out copies of scene templates by asset name and takes them back for reuse. Spawn tries a
 * free copy, then a resource kept in loaded, and only then asks the resources port to load. Each
 * new copy is registered with the object pool as a NormalObject, whose OnSpawn and OnUnspawn move
 * it between its place in the scene and the pool's root.
 */
#include "core/pools/NormalPool.h"

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/pools/ObjectPoolManager.h"
#include "core/utils/GlobalEngineAPI.h"
#include "engine/tasks/Completion.h"

namespace core {

// --- the copies ------------------------------------------------------------------------------------------------

void NormalObject::OnSpawn()
{
    engine::SceneObject* instance = Instance();
    if (!instance) return;
    // Put under its parent before it becomes active, so that it wakes in its final place.
    if (parent) instance->SetParent(parent.Get(), engine::Keep::LocalPlace);
    instance->SetActive(true);
}

void NormalObject::OnUnspawn()
{
    engine::SceneObject* instance = Instance();
    if (!instance) return;
    // Read before the move to the root below, which would otherwise be remembered as the parent
    // for the next spawn.
    parent = instance->Parent();
    instance->SetActive(false);
    instance->SetParent(root.Get(), engine::Keep::LocalPlace);
}

void NormalObject::Release() { GlobalEngineAPI::Destroy(Instance()); }

// --- the pool --------------------------------------------------------------------------------------------------

void NormalPool::CreateObjectPool(const std::string& name, int capacity, float expireTime, engine::SceneObject* newRoot,
                                  bool cache)
{
    auto* manager = GameFrameEntry::HaveModule<ObjectPoolManager>();
    if (!manager) return;
    pool = manager->CreateSingleSpawnObjectPool<NormalObject>({name, capacity, expireTime});
    root = newRoot;
    useCache = cache;
    loaded.clear();
}

// The callback may run before this returns: a missing pool, a free copy or a kept resource answers
// at once.
void NormalPool::Spawn(const std::string& assetName, Spawned spawned)
{
    if (!pool) return spawned(nullptr);
    if (NormalObject* free = pool->Spawn(assetName)) return spawned(free->Instance());
    if (const auto known = loaded.find(assetName); known != loaded.end())
        return spawned(Instantiate(assetName, known->second.get()));

    // The load may finish after this object or its pool has gone. The pool and the cache flag are
    // therefore captured, so that the late answer can be recognised and handled without touching
    // this object; the caller then gets null.
    const auto answer = [self = engine::Ref(this), pool = pool, cached = useCache, assetName,
                         spawned](const Resource& resource) {
        if (self && pool) return spawned(self->TakeLoaded(assetName, resource));
        if (cached) resource->Release();
        spawned(nullptr);
    };
    Port<ResourcesPort>::Get().LoadAsset(assetName, answer);
}

engine::Task<engine::Loan<engine::SceneObject>> NormalPool::Spawn(std::string assetName)
{
    engine::Completion<engine::Ref<engine::SceneObject>> answer;
    Spawn(assetName, Spawned([answer](engine::SceneObject* instance) mutable { answer.Set(instance); }));
    // Held as a Ref, since the copy may be destroyed between the answer and the moment this
    // resumes.
    const engine::Ref<engine::SceneObject> instance = co_await answer.Wait();
    co_return {instance.Get(), engine::Loan<engine::SceneObject>::GiveBack::To<&NormalPool::UnSpawn>(this)};
}

engine::SceneObject* NormalPool::TakeLoaded(const std::string& assetName, const Resource& resource)
{
    engine::SceneObject* instance = Instantiate(assetName, resource.get());
    // Kept only once a copy was made, so a resource without a template isn't tried again from the
    // cache.
    if (instance && useCache) loaded.try_emplace(assetName, resource);
    return instance;
}

engine::SceneObject* NormalPool::Instantiate(const std::string& assetName, IResCallBackInfo* resource)
{
    engine::SceneObject* instance = resource ? resource->Instantiate(true) : nullptr;
    // Registered as already spawned, so that the pool neither hands it to someone else nor
    // releases it while it is in use.
    if (instance)
        pool->Register(std::make_unique<NormalObject>(assetName, instance, root), true);
    else
        CLog::Error(engine::Format("NormalPool: there is no template '{0}'", assetName));
    return instance;
}

void NormalPool::UnSpawn(engine::SceneObject* instance)
{
    // Does nothing once the pool is gone, so a loan may end later than the pool.
    if (pool) pool->Unspawn(instance);
}

void NormalPool::DestroyObjectPool()
{
    if (pool) GameFrameEntry::GetModule<ObjectPoolManager>().DestroyObjectPool(pool.Get());
    GlobalEngineAPI::Destroy(root.Get());
    // The resources come last, after the pool and the root. The map is emptied first, so a second
    // call doesn't release them again.
    for (const auto& [assetName, resource] : std::exchange(loaded, {})) resource->Release();
}

}  // namespace core
