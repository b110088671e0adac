#pragma once

namespace game {

/// The sounds of the game, numbered as in "AudioConfig".
enum class GameSound { Music = 1001, Click, Coin, LevelUp, Order, Payment, NewShop, NewMachine, Box, End };

void PlaySound(GameSound sound);

}  // namespace game
