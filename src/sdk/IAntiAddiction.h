#pragma once

#include <string>

#include "engine/ui/RectTransform.h"

namespace sdk {

/// A line of advice on health that runs across the screen. The game supplies it: a component of the built-in template
/// "AntiAddiction".
class IAntiAddiction {
public:
    virtual ~IAntiAddiction() = default;
    /// Places it under a parent, as wide as the root of all windows.
    virtual void InitAntiAddiction(engine::SceneObject& parent, engine::RectTransform& root, bool isTop,
                                   float offsetY) = 0;
    virtual void ShowAntiAddiction(const std::string& color, const std::string& text) = 0;
    virtual void CloseAntiAddiction() = 0;
};

}  // namespace sdk
