#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace app {

/// Shows one template alone, for those who write it: what belongs on a canvas fills it, anything else is fitted into
/// the picture.
class TemplateView {
public:
    /// Loads it by the name that code uses, "UI/MainMenu/LoadingUI", on the road that the game takes.
    static void Open(const std::string& name);
    static void Present(engine::SceneObject& object);
    static bool IsComplete();  ///< it shows, or can't be had
};

}  // namespace app
