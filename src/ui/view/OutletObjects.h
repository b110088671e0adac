#pragma once

#include "core/log/CLog.h"
#include "ui/view/UIOutlet.h"

namespace ui {

/// The outlets of a scene object that has no view class.
class OutletObjects {
public:
    explicit OutletObjects(const engine::SceneObject* owner);

    /// None, with a warning, if there is no outlet of that name.
    engine::SceneObject* GetGameObject(std::string_view name) const;
    template <class T>
    T* GetComponen(std::string_view name) const
    {
        const engine::SceneObject* object = GetGameObject(name);
        return object ? object->GetComponent<T>() : nullptr;
    }
    void Dispose();

private:
    std::string ownerName;
    OutletMap outletMap;
};

}  // namespace ui
