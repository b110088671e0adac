#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/Label.h"

namespace game {

/// Writes what a product costs: the English text of `langKey`, until the shop has told its own price.
engine::Task<> ShowPrice(engine::Label& label, std::string gameKey, std::string langKey);

}  // namespace game
