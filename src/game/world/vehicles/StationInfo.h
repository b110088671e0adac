#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "game/base/ExtensionMethod.h"

namespace game {

/// What a station tells its airship.
class StationInfo : public engine::Asset {
public:
    static void Describe(engine::TypeBuilder<StationInfo>& type);
    std::vector<int> SpecialTable;  ///< where its guests sit, the preferred ones first; empty: anywhere
    game::VehicleDir VehicleDir = game::VehicleDir::Up;
    game::TakeOffDir TakeOffDir = game::TakeOffDir::None;
};

}  // namespace game
