#pragma once

#include <map>

#include "core/frame/GameFrameModule.h"
#include "core/pools/ManagedObjectPool.h"

namespace core {

/// Owns all object pools, by the type of their objects and a name, and lets them release what has expired.
class ObjectPoolManager : public GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<ObjectPoolManager>& type) { type.Name("GameFrame.ObjectPoolManager"); }

    int Priority() const override { return ModulePriority::ObjectPoolPriority; }
    void Init(Arguments) override { Ready(); }
    void Update(float elapsed, float realElapsed) override;
    void Shutdown() override;

    int Count() const { return static_cast<int>(pools.size()); }
    template <class T>
    bool HasObjectPool(const std::string& name = {}) const
    {
        return GetObjectPool<T>(name) != nullptr;
    }
    template <class T>
    ManagedObjectPool<T>* GetObjectPool(const std::string& name = {}) const  ///< or none
    {
        return static_cast<ManagedObjectPool<T>*>(Find(ObjectPoolBase::FullName(engine::TypeOf<T>(), name)));
    }
    std::vector<ObjectPoolBase*> GetAllObjectPools(bool sort = false) const;  ///< sorted by their priority

    /// Each object has one user at a time.
    template <class T>
    ManagedObjectPool<T>& CreateSingleSpawnObjectPool(ObjectPoolOptions options = {})
    {
        return Create<T>(std::move(options), false);
    }
    /// An object may be handed out to several users at once.
    template <class T>
    ManagedObjectPool<T>& CreateMultiSpawnObjectPool(ObjectPoolOptions options = {})
    {
        return Create<T>(std::move(options), true);
    }
    template <class T>
    bool DestroyObjectPool(const std::string& name = {})
    {
        return Destroy(ObjectPoolBase::FullName(engine::TypeOf<T>(), name));
    }
    bool DestroyObjectPool(const ObjectPoolBase* pool);

    void Release();
    void ReleaseAllUnused();

private:
    template <class T>
    ManagedObjectPool<T>& Create(ObjectPoolOptions options, bool allowMultiSpawn)
    {
        auto pool = std::make_unique<ManagedObjectPool<T>>(std::move(options), allowMultiSpawn);
        auto& created = *pool;
        Add(std::move(pool));
        return created;
    }
    ObjectPoolBase* Find(const std::string& fullName) const;
    void Add(std::unique_ptr<ObjectPoolBase> pool);
    bool Destroy(const std::string& fullName);

    std::map<std::string, std::unique_ptr<ObjectPoolBase>> pools;
};

}  // namespace core
