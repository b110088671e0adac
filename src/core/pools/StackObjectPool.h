#pragma once

#include <unordered_set>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/ObjectPool.h"

namespace core {

/// Lends elements for the length of a call. It owns all of them.
template <class T>
class StackObjectPool {
public:
    using Action = std::function<void(T&)>;

    explicit StackObjectPool(Action onGet = {}, Action onRelease = {})
        : pool({.take = std::move(onGet), .giveBack = std::move(onRelease)})
    {
    }

    T* Get() { return pool.Take(); }
    /// One that isn't lent is an error in the log, and changes nothing.
    void Release(T* element)
    {
        if (pool.IsLent(element))
            pool.Return(element);
        else
            engine::Log::Error("Internal error. Trying to destroy object that is already released to pool.");
    }

    int countAll() const { return countActive() + countInactive(); }
    int countActive() const { return static_cast<int>(pool.LentCount()); }
    int countInactive() const { return static_cast<int>(pool.FreeCount()); }

private:
    engine::ObjectPool<T> pool;
};

/// Containers to borrow: they come empty, and keep their memory for the next borrower.
template <class Container>
class StaticContainerPool {
public:
    static Container* Get() { return Pool().Get(); }
    static void Release(Container* container) { Pool().Release(container); }

private:
    static StackObjectPool<Container>& Pool()
    {
        static StackObjectPool<Container> pool({}, [](Container& container) { container.clear(); });
        return pool;
    }
};
template <class T>
using StaticListPool = StaticContainerPool<std::vector<T>>;
template <class T>
using StaticHashSetPool = StaticContainerPool<std::unordered_set<T>>;

}  // namespace core
