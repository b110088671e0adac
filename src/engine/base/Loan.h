#pragma once

#include "engine/base/Callback.h"

namespace engine {

/// Something that was lent, such as a copy out of a pool. It goes back by itself when this is dropped, unless it was
/// kept: a task that ends before it could use it has nothing to clean up.
///
///     Loan<SceneObject> cup = co_await cups.Spawn("Cup");
///     if (cup) table.Put(*cup.Keep());
template <class T>
class Loan {
public:
    using GiveBack = Callback<void(T*)>;

    Loan() = default;
    Loan(T* thing, GiveBack giveBack) : thing(thing), giveBack(std::move(giveBack)) {}
    Loan(Loan&& other) noexcept : thing(other.Keep()), giveBack(std::move(other.giveBack)) {}
    ~Loan()
    {
        if (T* lent = Keep()) giveBack(lent);
    }

    explicit operator bool() const { return bool(thing); }
    T* Get() const { return thing.Get(); }
    T* operator->() const { return &*thing; }
    /// From now on whoever calls this sees to it.
    T* Keep() { return std::exchange(thing, nullptr).Get(); }

private:
    Ref<T> thing;
    GiveBack giveBack;
};

}  // namespace engine
