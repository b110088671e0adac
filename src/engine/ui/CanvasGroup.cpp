/*
 * Registers alpha as a field; Canvas::Draw multiplies it down the hierarchy.
 */
#include "engine/ui/CanvasGroup.h"

namespace engine {

void CanvasGroup::Describe(TypeBuilder<CanvasGroup>& type)
{
    type.Name("Engine.CanvasGroup").Base<CanvasPart>().Field<&CanvasGroup::alpha>("alpha");
}

}  // namespace engine
