#pragma once

#include "engine/render/Material.h"

namespace ui {

/// How pictures look that are locked, chosen or worth a tap. Made when first needed; everybody shares them.
struct Materials {
    static const std::shared_ptr<engine::Material>& Gray();
    static const std::shared_ptr<engine::Material>& MarkGray();  ///< darker: it can't be had yet
    static const std::shared_ptr<engine::Material>& Light();     ///< brighter by "_Bright"
    static const std::shared_ptr<engine::Material>& Flash();     ///< a gleam runs over it
};

}  // namespace ui
