#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/Ports.h"
#include "core/pools/ManagedObjectPool.h"
#include "engine/base/Loan.h"

namespace core {

/// A copy of a template in a pool. While nobody uses it, it stands inactive below the pool's root.
class NormalObject : public ObjectBase {
public:
    NormalObject(std::string assetName, engine::SceneObject* instance, engine::Ref<engine::SceneObject> root)
        : ObjectBase(std::move(assetName), instance), root(root)
    {
    }
    static void Describe(engine::TypeBuilder<NormalObject>& type) { type.Name("GameFrame.NormalObject"); }

    engine::SceneObject* Instance() const { return static_cast<engine::SceneObject*>(Target()); }
    void OnSpawn() override;
    void OnUnspawn() override;
    void Release() override;

private:
    engine::Ref<engine::SceneObject> root;
    engine::Ref<engine::SceneObject> parent;  ///< where it last was in use
};

/// Hands out copies of templates by the name of their asset, and loads what it hasn't got.
///
///     roles.CreateObjectPool("Roles", 4, ObjectPoolOptions::kNever, &root, false);
///     roles.Spawn("Role/Cat", {this, [this](engine::SceneObject* cat) { … }});
///     roles.UnSpawn(cat);
class NormalPool : public engine::TaskOwner {
public:
    using Spawned = engine::Callback<void(engine::SceneObject* instance)>;

    ~NormalPool() override { StopTasks(); }

    /// Nothing without the module of the object pools. With the cache the loaded templates stay at hand until the end.
    void CreateObjectPool(const std::string& name, int capacity, float expireTime, engine::SceneObject* root,
                          bool useCache);
    /// Calls back at once with a free copy, else when the load is over; with none if there is no such template, or if
    /// the pool was destroyed meanwhile.
    void Spawn(const std::string& assetName, Spawned spawned);
    engine::Task<engine::Loan<engine::SceneObject>> Spawn(std::string assetName);
    void UnSpawn(engine::SceneObject* instance);
    /// With all copies, those in use too, and the root.
    void DestroyObjectPool();

private:
    using Pool = ManagedObjectPool<NormalObject>;
    using Resource = std::shared_ptr<IResCallBackInfo>;

    engine::SceneObject* TakeLoaded(const std::string& assetName, const Resource& resource);
    engine::SceneObject* Instantiate(const std::string& assetName, IResCallBackInfo* resource);

    engine::Ref<Pool> pool;
    engine::Ref<engine::SceneObject> root;
    bool useCache = false;
    std::map<std::string, Resource> loaded;
};

}  // namespace core
