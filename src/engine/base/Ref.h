#pragma once

#include <atomic>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

/// What an operation on an absent or destroyed object raises. It costs the hook, task or listener in which it
/// happens, never the program.
class NoneError : public std::runtime_error {
public:
    explicit NoneError(const char* type);
};

/// Lets `Ref`s know when an object is gone. Derive from it whatever others keep hold of across frames: scene
/// objects, components, windows, controls, assets. They come and go on the main thread; any thread may ask.
class Tracked {
public:
    Tracked();
    Tracked(const Tracked&) : Tracked() {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked();

    /// False from the moment of destruction on, even while the memory still stands.
    bool Exists() const { return IsAlive(slot, generation); }

protected:
    /// Makes every `Ref` read none. Called early by owners that free the memory later.
    void Expire();
    /// The same for a pooled object that ends one use and will begin another: `Ref`s taken from now on see it.
    void Renew();

private:
    template <class T>
    friend class Ref;

    /// Whether the object that once took this slot still stands. A slot is reused with another generation.
    static bool IsAlive(std::uint32_t slot, std::uint32_t generation)
    {
        return std::atomic_ref(generations[slot]).load(std::memory_order_relaxed) == generation;
    }
    static std::uint32_t NewSlot();

    /// For more objects than memory holds; what no object has needed yet takes none. Any thread may read it.
    static std::uint32_t generations[1 << 22];
    std::uint32_t slot;
    std::uint32_t generation;
};

/// A reference that reads as none from the moment its object is destroyed. Cheap to copy; owns nothing.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object)
    {
        if (!object) return;
        const auto* tracked = AsTracked(object);
        slot = tracked->slot;
        generation = tracked->generation;
    }
    Ref(T& object) : Ref(&object) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& other) : Ref(other.Get())
    {
    }

    /// The object, or null. Use the pointer within the call only.
    T* Get() const { return object && Tracked::IsAlive(slot, generation) ? object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (T* alive = Get()) return *alive;
        throw NoneError(__PRETTY_FUNCTION__);
    }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    static const Tracked* AsTracked(const T* object)
    {
        if constexpr (std::is_base_of_v<Tracked, T>)
            return object;
        else
            return dynamic_cast<const Tracked*>(object);  // an interface that a tracked class implements
    }

    T* object = nullptr;
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};

}  // namespace engine
