#include "engine/ui/CanvasScaler.h"

#include <cmath>

namespace engine {

void CanvasScaler::Describe(TypeBuilder<CanvasScaler>& type)
{
    type.Name("Engine.CanvasScaler").Base<Component>();
    type.Field<&CanvasScaler::reference>("reference").Field<&CanvasScaler::match>("match");
}

float CanvasScaler::PixelsPerUnit(glm::vec2 screen) const
{
    const glm::vec2 scale = screen / reference;
    // Between the two by ratio: halfway between half and double is one to one.
    return scale.x * std::pow(scale.y / scale.x, glm::clamp(match, 0.0f, 1.0f));
}

}  // namespace engine
