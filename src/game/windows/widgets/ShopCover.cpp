/*
 * Counts the covers that hide the shop, and turns two UI windows and the shop camera's layers off
 * with the first and on again with the last.
 */
#include "game/windows/widgets/ShopCover.h"

#include <utility>

#include "game/shop/map/ElementManager.h"
#include "game/shop/tips/HudTipUI.h"
#include "game/windows/hud/GameUI.h"
#include "ui/windows/UIModule.h"

namespace game {

void ShopCover::Hide(bool on)
{
    if (std::exchange(hides, on) == on) return;
    covers += on ? 1 : -1;
    // With two covers the count goes 1, 2, 1, 0: only the first 1 and the final 0 get past.
    if (covers != (on ? 1 : 0)) return;  // another one hides it still
    ui::UIModule::I().SetActive<HudTipUI>(!on);
    ui::UIModule::I().SetActive<GameUI>(!on);
    engine::Camera* camera = ElementManager::Exists() ? ElementManager::Get().MainCamera() : nullptr;
    if (!camera) return;
    if (on) shopLayers = camera->LayerMask();
    camera->SetLayerMask(on ? 0 : shopLayers);
}

}  // namespace game
