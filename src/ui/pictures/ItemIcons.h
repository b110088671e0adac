#pragma once

namespace ui {

/// Loads the pictures that texts show as `<sprite=0>`: 0 gold, 1 cooking time, 2 an empty star, 3–7 earned ones, 8
/// video, 9 gold with an arrow, 10 diamond, 11–13 a normal, a luxurious and a vintage key, 14 lock, 16 gold of an
/// activity.
void LoadItemIcons();

}  // namespace ui
