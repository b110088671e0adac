#pragma once

#include <string>

namespace game {

/// What fills the piggy bank, or how long a full one waits for its buyer.
std::string PiggyBankText();

}  // namespace game
