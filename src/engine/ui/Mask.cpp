/*
 * Lets the pointer through where its ray meets the mask's plane inside the object's own rectangle;
 * without a rectangle or a meeting point it refuses.
 */
#include "engine/ui/Mask.h"

#include "engine/ui/ScreenRay.h"

namespace engine {

void Mask::Describe(TypeBuilder<Mask>& type)
{
    type.Name("Engine.Mask").Base<CanvasPart>().Field<&Mask::showsGraphic>("showsGraphic");
}

bool Mask::TakesPointerAt(glm::vec2 screenPoint, const Camera* camera) const
{
    const auto* rect = GetObject().GetComponent<RectTransform>();
    const auto point = MeetPlane(ScreenRay(screenPoint, camera), GetTransform());
    return rect && point && rect->OwnRect().Contains(*point);
}

}  // namespace engine
