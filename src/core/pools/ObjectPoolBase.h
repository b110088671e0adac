#pragma once

#include <limits>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Ref.h"
#include "engine/base/Type.h"

namespace core {

/// A pooled object as the debug console shows it.
struct ObjectInfo {
    std::string Name;
    bool Locked;
    int Priority;
    engine::DateTime LastUseTime;
    int spawnCount;
    bool IsInUse() const { return spawnCount > 0; }
};

struct ObjectPoolOptions {
    static constexpr float kNever = std::numeric_limits<float>::max();

    std::string name;
    int capacity = std::numeric_limits<int>::max();
    float expireTime = kNever;  ///< seconds without use after which an object goes
    int priority = 0;           ///< of the pool among the others: lower ones release first
};

/// What all object pools have in common, whatever they hold.
class ObjectPoolBase : public engine::Tracked {
public:
    const std::string& Name() const { return options.name; }
    std::string FullName() const { return FullName(ObjectType(), Name()); }
    static std::string FullName(const engine::Type& objectType, const std::string& name)
    {
        return std::string(objectType.FullName()) + (name.empty() ? "" : "." + name);
    }

    virtual const engine::Type& ObjectType() const = 0;
    virtual int Count() const = 0;
    virtual int CanReleaseCount() const = 0;
    virtual std::vector<ObjectInfo> GetAllObjectInfos() const = 0;

    bool AllowMultiSpawn() const { return allowMultiSpawn; }
    int Capacity() const { return options.capacity; }
    void SetCapacity(int capacity);
    float ExpireTime() const { return options.expireTime; }
    void SetExpireTime(float seconds);

    float AutoReleaseInterval;  ///< seconds
    int Priority;

    /// Lets go of what is beyond the capacity or expired.
    void Release() { Release(Count() - Capacity()); }
    virtual void Release(int count) = 0;
    virtual void ReleaseAllUnused() = 0;

    void Update(float realElapse);
    /// Releases everything, what is in use too.
    virtual void Shutdown() = 0;

protected:
    ObjectPoolBase(ObjectPoolOptions options, bool allowMultiSpawn);
    void RestartAutoRelease() { autoReleaseTime = 0; }
    engine::DateTime ExpireTimePoint() const;  ///< who wasn't used since then has expired

private:
    ObjectPoolOptions options;
    bool allowMultiSpawn;
    float autoReleaseTime = 0;
};

}  // namespace core
