#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace game {

/// Answers taps on scene objects of one tag, or on anything below them.
class ISceneClickControl {
public:
    virtual ~ISceneClickControl() = default;
    virtual std::string_view GameSceneClickTag() const = 0;
    virtual void OnClickCallback(engine::SceneObject& clicked) = 0;
};

}  // namespace game
