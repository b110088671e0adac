#pragma once

#include "engine/scene/Component.h"

namespace ui {

/// Keeps its rectangle clear of the notch of long screens, and tells the settings how high that is.
class AdaptiveBangs final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<AdaptiveBangs>& type);

    bool IsNeedAdaptiveBangs = false;  ///< whether the rectangle gives way
    bool IsDoubleEnded = false;        ///< at both ends

    static inline float currScreenRote = 0;  ///< the long side of the screen by the short one

    void Start() override;
};

}  // namespace ui
