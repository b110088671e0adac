#pragma once

#include <algorithm>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/FrameworkException.h"
#include "engine/base/Type.h"

namespace core {

/// What has become of the records of one class so far.
struct ReferencePoolInfo {
    const engine::Type* Type = nullptr;
    int UnusedReferenceCount = 0;
    int UsingReferenceCount = 0;
    int AcquireReferenceCount = 0;
    int ReleaseReferenceCount = 0;
    int AddReferenceCount = 0;     ///< made, because none was free
    int RemoveReferenceCount = 0;  ///< freed
};

/// Lends records and takes them back for the next who needs one, so that timers and events that come and go take no
/// memory. The record's `Clear` runs when it comes back. Any thread.
///
///     ReferencePool::Lent<LoopTimer> timer = ReferencePool::Acquire<LoopTimer>();   // comes back by itself
class ReferencePool {
public:
    template <class T>
    struct Return {
        void operator()(T* reference) const { Release(reference); }
    };
    template <class T>
    using Lent = std::unique_ptr<T, Return<T>>;

    template <class T>
    static Lent<T> Acquire()
    {
        return Lent<T>(PoolOf<T>().Take());
    }
    /// For records that were taken out of their `Lent`.
    template <class T>
    static void Release(T* reference)
    {
        if (reference) PoolOf<T>().Return(reference);
    }

    /// Looks for each record that comes back among the free ones, and throws if it is there: returned twice, it would
    /// serve two owners.
    static inline bool EnableStrictCheck = false;

    static int Count();  ///< of classes
    static std::vector<ReferencePoolInfo> GetAllReferencePoolInfos();
    /// Frees the records that nobody uses.
    static void ClearAll();

private:
    struct PoolBase {
        virtual ~PoolBase() = default;
        virtual void FreeUnused() = 0;
        ReferencePoolInfo info;
    };

    template <class T>
    struct Pool : PoolBase {
        T* Take()
        {
            const std::lock_guard lock(Mutex());
            ++info.AcquireReferenceCount;
            ++info.UsingReferenceCount;
            if (unused.empty()) {
                ++info.AddReferenceCount;
                return new T();
            }
            --info.UnusedReferenceCount;
            T* const reference = unused.back().release();
            unused.pop_back();
            return reference;
        }
        void Return(T* reference)
        {
            if (EnableStrictCheck && IsUnused(reference))
                throw engine::FrameworkException("The reference has been released.");
            reference->Clear();  // may return others
            const std::lock_guard lock(Mutex());
            ++info.ReleaseReferenceCount;
            --info.UsingReferenceCount;
            ++info.UnusedReferenceCount;
            unused.emplace_back(reference);
        }
        bool IsUnused(const T* reference) const
        {
            const std::lock_guard lock(Mutex());
            return std::any_of(unused.begin(), unused.end(), [&](const auto& each) { return each.get() == reference; });
        }
        void FreeUnused() override
        {
            info.RemoveReferenceCount += info.UnusedReferenceCount;
            info.UnusedReferenceCount = 0;
            unused.clear();
        }
        std::vector<std::unique_ptr<T>> unused;
    };

    template <class T>
    static Pool<T>& PoolOf()
    {
        static auto* const pool = [] {
            auto* made = new Pool<T>;  // never freed: records come back until the process is gone
            made->info.Type = &engine::TypeOf<T>();
            Enlist(*made);
            return made;
        }();
        return *pool;
    }
    static std::mutex& Mutex();
    static void Enlist(PoolBase& pool);
    static std::vector<PoolBase*>& Pools();
};

}  // namespace core
