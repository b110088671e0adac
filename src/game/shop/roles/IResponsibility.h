#pragma once

#include "engine/tasks/Wait.h"
#include "game/shop/map/ShopTypes.h"

namespace game {

class ShopRole;

/// One behaviour of a role. It ends when it is done for the time being, at once if there is nothing to do. It keeps
/// nothing between runs: all roles share one of each kind.
class IResponsibility {
public:
    virtual ~IResponsibility() = default;
    virtual engine::Task<> Execute(ShopRole& role) const = 0;
};

/// All behaviours that there are. Whoever knows them installs itself as the port.
class Responsibilities {
public:
    virtual ~Responsibilities() = default;
    /// None for a number that stands for no behaviour.
    virtual const IResponsibility* Find(ResponsibilityType type) const { return nullptr; }
};

}  // namespace game
