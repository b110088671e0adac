#pragma once

#include "core/data/BaseConfig.h"

namespace game {

/// The name of a size of numbers: 3 digits more than the one before are "K".
struct LargeNumConfig : core::BaseConfig {
    int mag = 0;
    std::string magName;

    int UniqueID() const { return mag; }
    static void Describe(engine::TypeBuilder<LargeNumConfig>& type);
};

}  // namespace game
