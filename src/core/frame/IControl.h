#pragma once

#include <memory>
#include <string_view>

#include "core/messages/MessageListeners.h"
#include "engine/base/Type.h"
#include "engine/tasks/Task.h"

namespace core {

/// One part of the game's logic. The logic module initialises it once the save records are loaded, steps it every
/// frame and disposes of it at the end.
class IControl : public engine::TaskOwner {
public:
    virtual void OnInit() {}
    virtual void Updata(float elapsed, float realElapsed) {}
    /// Removes what it has added elsewhere. Overrides end with the base's.
    virtual void OnDispose() {}
    virtual std::string_view Name() const = 0;  ///< for logs

    bool ActiveUpdate = true;  ///< for the control's own use: `Updata` is called in any case
};

/// Gives a control its one instance: made on first use, gone after `OnDispose`, made anew on the next use.
///
///     class LevelControl : public core::ControlBase<LevelControl> { … };
///     LevelControl::I().Pass();
template <class T>
class ControlBase : public IControl {
public:
    static T& I()
    {
        if (!instance) instance = new T;
        return *instance;
    }
    static bool Exists() { return instance != nullptr; }
    std::string_view Name() const override
    {
        const std::string_view name = engine::TypeOf<T>().Name();
        return name.substr(name.rfind(':') + 1);
    }

    void OnDispose() override
    {
        listeners.Clear();
        StopTasks();
        delete std::exchange(leaving, std::exchange(instance, nullptr));  // this very object goes with the next one
    }

protected:
    MessageListeners listeners;  ///< until `OnDispose`

private:
    // Owned. They outlive the program, since nobody knows what else is gone by its end.
    static inline T* leaving = nullptr;
    static inline T* instance = nullptr;
};

}  // namespace core
