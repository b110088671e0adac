#pragma once

#include "engine/assets/ContentTypes.h"

namespace engine {

/// How templates write the parts of a model:
///
///     "ball": "0.96 0.82 0.84 #f2a04e"     width, height, depth and colour
///     "ball": "0.2 #f2a04e"                as large in every direction
///     "box": "2.2 0.9 1 0.02 #a9683f"      with the radius of its edges; of a tube, half the thickness of its wall
///     "ball": "0.1 #33241f bare"           without outline and shadow: a spot on something else
///     "ball": "0.5 #f0603f bright"         one tone: it shines by itself
std::vector<Shorthand> SolidShorthands();

}  // namespace engine
