#include "game/shop/machines/MoonDoor.h"

#include <algorithm>

#include "game/base/GameNames.h"
#include "game/player/PlayerDataControl.h"
#include "game/shop/machines/Kitchenware.h"

namespace game {
namespace {

bool IsOpen()
{
    constexpr int kBehind[] = {100209, 100210, 100211, 100212};
    return std::ranges::any_of(kBehind, [](int id) { return PlayerDataControl::I().KitchenwareIsLevelTo(id, 1); });
}

}  // namespace

void MoonDoor::Describe(engine::TypeBuilder<MoonDoor>& type)
{
    type.Name("Game.MoonDoor").Base<engine::ClipPlayer>().Field<&MoonDoor::opening>("opening");
}

void MoonDoor::OnCreated()
{
    if (IsOpen()) return Play(opening);
    listeners.Add<&MoonDoor::OnLevelUpKitchen>(this, GlobalEventType::LevelUpKitchen);
    // This one comes also for machines that nobody asked for, such as those of a tester.
    listeners.Add<&MoonDoor::OnLevelUpKitchen>(this, LevelUpKitchenSuccess);
}

/// The first message is only the request; the machines have heard it before.
void MoonDoor::OnLevelUpKitchen()
{
    if (!IsOpen()) return;
    listeners.Clear();
    Play(opening);
}

}  // namespace game
