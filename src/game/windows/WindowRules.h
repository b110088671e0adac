#pragma once

#include "engine/assets/ContentTypes.h"

namespace game {

/// Lets the packer refuse a window that lacks a part its code asks for.
void AddWindowRules(engine::ContentTypes& types);

}  // namespace game
