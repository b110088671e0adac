#pragma once

#include <stdexcept>

namespace engine {

/// Base of the engine's parts of which one stands at a time: the running player's. `Get` reaches it from anywhere;
/// the player makes and destroys it, so that each test begins with fresh ones.
template <class T>
class Single {
public:
    static T& Get()
    {
        if (current) return *current;
        throw std::logic_error(__PRETTY_FUNCTION__);
    }
    static T* Find() { return current; }

protected:
    Single() : previous(current) { current = static_cast<T*>(this); }
    ~Single() { current = previous; }
    Single(const Single&) = delete;
    Single& operator=(const Single&) = delete;

private:
    T* previous;
    static inline T* current = nullptr;
};

}  // namespace engine
