#pragma once

#include "core/Ports.h"

namespace game {

/// The way from one level to another: transition, clearing and the new map. It leads through everything that the game
/// has, so `LevelControl` only asks for it, and who builds it installs itself behind `core::Port<LevelRoad>`.
class LevelRoad {
public:
    virtual ~LevelRoad() = default;
    /// The standing windows, the scene and the first shop. False if something is missing: then the player was told.
    virtual engine::Task<bool> OpenFirst(int levelId) { co_return true; }
    /// Over when the new shop stands, or when the old one has stayed.
    virtual engine::Task<> MoveTo(int levelId) { co_return; }
};

}  // namespace game
