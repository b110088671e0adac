#pragma once

#include "engine/ui/Image.h"
#include "ui/events/PointerListeners.h"

namespace game {

/// An area that can't be seen and hears of the pointer.
class TouchImage : public engine::Image, public ui::PointerListeners {
public:
    static void Describe(engine::TypeBuilder<TouchImage>& type) { type.Name("Game.TouchImage").Base<engine::Image>(); }

protected:
    void Build(engine::VertexList&) override {}
};

}  // namespace game
