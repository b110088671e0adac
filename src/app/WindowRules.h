#pragma once

#include "engine/assets/ContentTypes.h"

namespace app {

/// Lets the packer refuse a window that lacks a part its code asks for.
void AddWindowRules(engine::ContentTypes& types);

}  // namespace app
