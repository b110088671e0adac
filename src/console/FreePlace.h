#pragma once

#include <span>

#include "console/gui/Gui.h"

namespace console {

/// Where a rectangle covers nothing that is taken, as near as can be to the place that is wanted for it, inside the
/// picture. The wanted place itself if there is no free one.
GuiRect NearestFreePlace(const GuiRect& wanted, std::span<const GuiRect> taken, glm::vec2 picture);

}  // namespace console
