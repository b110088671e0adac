#pragma once

#include "engine/ui/Canvas.h"

namespace engine {

/// Fades its object and everything below it together.
class CanvasGroup final : public CanvasPart {
public:
    static void Describe(TypeBuilder<CanvasGroup>& type);
    float alpha = 1;
};

}  // namespace engine
