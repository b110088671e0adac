/*
 * Holds each object with a count of its current users. Register and Spawn raise that count,
 * Unspawn lowers it, and both Register and Unspawn end with a release that trims the pool. A
 * release collects the candidates, lets a filter choose among them and passes each choice to
 * ReleaseObject, the one place where an entry leaves the list. An object's target may vanish at
 * any time, so handing out and releasing both check it.
 */
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/log/CLog.h"
#include "core/pools/ObjectBase.h"
#include "core/pools/ObjectPoolBase.h"
#include "core/utils/Utils.h"

namespace core {

/// Keeps objects to hand them out again by name. Those that nobody uses go when there are more than the capacity, the
/// least important and longest unused first, and when they have expired. Main thread only.
///
/// An entry whose target was destroyed elsewhere is never handed out, and goes at the next release.
template <class T>
class ManagedObjectPool final : public ObjectPoolBase {
    static_assert(std::is_base_of_v<ObjectBase, T>);

public:
    /// Chooses which of the candidates go. The rule's count is what lies beyond the capacity.
    using ReleaseObjectFilterCallback =
        std::function<std::vector<T*>(std::vector<T*> candidates, int count, engine::DateTime expired)>;

    ManagedObjectPool(ObjectPoolOptions options, bool allowMultiSpawn)
        : ObjectPoolBase(std::move(options), allowMultiSpawn)
    {
    }
    const engine::Type& ObjectType() const override { return engine::TypeOf<T>(); }

    // --- handing out and taking back
    void Register(std::unique_ptr<T> object, bool spawned)
    {
        if (!object) throw engine::FrameworkException("Object is invalid.");
        objects.push_back({std::move(object), 0});
        // Spawned before the release below, so that a new object already in use isn't itself a
        // candidate when the pool is over capacity.
        if (spawned) Spawn(objects.back());
        Release();
    }
    bool CanSpawn(std::string_view name = {}) const
    {
        return std::any_of(objects.begin(), objects.end(), [&](const Entry& entry) { return IsFree(entry, name); });
    }
    /// The first free one of that name, or none.
    T* Spawn(std::string_view name = {})
    {
        const auto free =
            std::find_if(objects.begin(), objects.end(), [&](const Entry& entry) { return IsFree(entry, name); });
        return free == objects.end() ? nullptr : Spawn(*free);
    }
    void Unspawn(const T* object)
    {
        if (!object) throw engine::FrameworkException("Object is invalid.");
        Unspawn(object->HashCode());
    }
    void Unspawn(std::uint32_t hashCode)
    {
        if (hashCode == 0) throw engine::FrameworkException("Target is invalid.");
        // Throws if no entry has this hash code; an object that was already released can't be
        // returned.
        Unspawn(Find([&](const T& object) { return object.HashCode() == hashCode; }));
    }
    void Unspawn(const engine::Object* target)
    {
        if (!target) throw engine::FrameworkException("Target is invalid.");
        // An empty pool ignores the return, for example after Shutdown. With entries left, an
        // unknown target throws.
        if (!objects.empty()) Unspawn(FindTarget(target));
    }

    void SetLocked(const engine::Object* target, bool locked)
    {
        T& object = *FindTarget(target).object;
        // A lock only keeps an unused entry from being released. IsFree doesn't look at it, so a
        // locked object is still handed out.
        object.Locked = locked;
        Utils::LogForMat("Object pool '{0}' set locked '{1}' to '{2}.", FullName(), object.Name(), locked);
    }
    void SetPriority(const engine::Object* target, int priority)
    {
        T& object = *FindTarget(target).object;
        object.Priority = priority;
        Utils::LogForMat("Object pool '{0}' set priority '{1}' to '{2}.", FullName(), object.Name(), priority);
    }

    // --- letting go
    using ObjectPoolBase::Release;
    void Release(int count) override { Release(count, &DefaultReleaseObjectFilter); }
    // The difference may be negative: 3 objects with a capacity of 5 give -2, which the next
    // overload raises to 0. The filter still runs then, so expired objects go even from a pool
    // that isn't full.
    void Release(const ReleaseObjectFilterCallback& filter) { Release(Count() - Capacity(), filter); }
    void Release(int count, const ReleaseObjectFilterCallback& filter)
    {
        if (!filter) throw engine::FrameworkException("Release object filter callback is invalid.");
        RestartAutoRelease();
        // The filter has to return candidates from this pool, each once, because ReleaseObject
        // throws for one it doesn't find.
        for (T* object : filter(GetCanReleaseObjects(), std::max(count, 0), ExpireTimePoint())) ReleaseObject(object);
    }
    // Takes no account of capacity, priority or expiry, and unlike Release doesn't restart the
    // automatic release.
    void ReleaseAllUnused() override
    {
        for (T* object : GetCanReleaseObjects()) ReleaseObject(object);
    }
    // Objects in use and locked ones go too, in the order of registration. The loop ends because
    // ReleaseObject erases the entry before it calls the object.
    void Shutdown() override
    {
        while (!objects.empty()) ReleaseObject(objects.front().object.get());
    }

    // --- looking in
    int Count() const override { return static_cast<int>(objects.size()); }
    int CanReleaseCount() const override { return static_cast<int>(GetCanReleaseObjects().size()); }
    std::vector<ObjectInfo> GetAllObjectInfos() const override
    {
        std::vector<ObjectInfo> infos;
        for (const auto& [object, spawnCount] : objects)
            infos.push_back({object->Name(), object->Locked, object->Priority, object->LastUseTime, spawnCount});
        return infos;
    }

private:
    struct Entry {
        std::unique_ptr<T> object;
        int spawnCount;
    };

    // With multiple spawning allowed, an object in use still counts as free, so the first match is
    // handed out again and its count rises.
    bool IsFree(const Entry& entry, std::string_view name) const
    {
        return entry.object->Name() == name && entry.object->Target() && (entry.spawnCount == 0 || AllowMultiSpawn());
    }

    // The entry isn't touched after OnSpawn, since a registration made there may move the entries;
    // the object itself stays where it is.
    static T* Spawn(Entry& entry)
    {
        T* const object = entry.object.get();
        ++entry.spawnCount;
        object->LastUseTime = TimeHelper::Now();
        object->OnSpawn();
        return object;
    }

    void Unspawn(Entry& entry)
    {
        T& object = *entry.object;
        // Keeps the count from going below zero; a second return only warns.
        if (entry.spawnCount == 0)
            return CLog::Warning(
                engine::Format("Object pool '{0}': '{1}' was returned before.", FullName(), object.Name()));
        --entry.spawnCount;
        object.LastUseTime = TimeHelper::Now();
        object.OnUnspawn();
        // The count and the time are updated first, so the returned object is judged as unused
        // since now. It may be destroyed here, so nothing may use it afterwards.
        Release();
    }

    template <class Test>
    Entry& Find(Test test)
    {
        const auto found =
            std::find_if(objects.begin(), objects.end(), [&](const Entry& entry) { return test(*entry.object); });
        if (found != objects.end()) return *found;
        throw engine::FrameworkException(engine::Format("Can not find target in object pool '{0}'.", FullName()));
    }
    Entry& FindTarget(const engine::Object* target)
    {
        if (!target) throw engine::FrameworkException("Target is invalid.");
        return Find([&](const T& object) { return object.Target() == target; });
    }

    std::vector<T*> GetCanReleaseObjects() const
    {
        std::vector<T*> free;
        // A missing target makes an entry a candidate even if it is locked or still counted as in
        // use.
        for (const auto& [object, spawnCount] : objects)
            if ((spawnCount == 0 && !object->Locked) || !object->Target()) free.push_back(object.get());
        return free;
    }

    // Entries without a target and expired ones are moved to the front and all go; the rest are
    // sorted by priority, then by last use. With 5 candidates, 1 of them expired, a count of 3
    // releases that one and the two lowest of the rest; a count of 0 releases just the expired
    // one. A default DateTime as the limit turns expiry off.
    static std::vector<T*> DefaultReleaseObjectFilter(std::vector<T*> candidates, int count, engine::DateTime expired)
    {
        const auto stays = std::stable_partition(candidates.begin(), candidates.end(), [&](const T* object) {
            return !object->Target() || (expired > engine::DateTime() && object->LastUseTime <= expired);
        });
        const auto gone = stays - candidates.begin();
        std::stable_sort(stays, candidates.end(), [](const T* a, const T* b) {
            return std::pair(a->Priority, a->LastUseTime) < std::pair(b->Priority, b->LastUseTime);
        });
        candidates.resize(std::min(candidates.size(), static_cast<std::size_t>(std::max<std::ptrdiff_t>(gone, count))));
        return candidates;
    }

    void ReleaseObject(const T* object)
    {
        if (!object) throw engine::FrameworkException("Can not release null object.");
        const auto place = std::find_if(objects.begin(), objects.end(),
                                        [&](const Entry& entry) { return entry.object.get() == object; });
        if (place == objects.end()) throw engine::FrameworkException("Can not release object which is not found.");
        // The entry leaves the list before Release is called, so that code reached from there no
        // longer finds it. The local keeps the object alive for the log line.
        const Entry released = std::move(*place);
        objects.erase(place);
        released.object->Release();
        Utils::LogForMat("Object pool '{0}' release '{1}'.", FullName(), released.object->Name());
    }

    std::vector<Entry> objects;  // in the order of their registration
};

}  // namespace core
