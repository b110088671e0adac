#pragma once

#include "engine/scene/Component.h"

namespace game {

/// Keeps the designed width of the map in view, whatever the shape of the screen.
class CameraAdjust : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<CameraAdjust>& type);
    void Refresh();
    void Update() override;  ///< follows the window

    int ManualWidth = 1080;
    int ManualHeight = 1920;

private:
    glm::ivec2 fitted{0};
};

}  // namespace game
