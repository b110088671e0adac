#pragma once

#include "engine/assets/ContentTypes.h"

namespace engine {

/// How templates write where an object's rectangle stands:
///
///     "rect": "fill"                     covers the parent's
///     "rect": [x, y, width, height]      measured from its centre, or from the point that "anchor" names
///     "anchor": "TopRight"               holds to that point of the parent's rectangle with its own
std::vector<Shorthand> RectShorthands();

}  // namespace engine
