/*
 * Opens a window by fading its mask from clear to nearly opaque, and closes it on a button.
 */
#include "game/windows/widgets/MaskedUI.h"

#include "engine/motion/Tween.h"
#include "game/base/GameNames.h"
#include "ui/extension/UIExtension.h"

namespace game {

MaskedUI::MaskedUI(ui::EUINode node)
{
    UINode = node;
    OpenAnim = ui::EUIAnim::Customize;
}

void MaskedUI::Awake()
{
    GlobalEventType::HideCommonTip.Send();
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&MaskedUI::CloseSelf>(this));
}

engine::Task<> MaskedUI::OpenAnimCustomize()
{
    constexpr float kDark = 0.9f, kSeconds = 1;
    if (!mask) co_return;
    // Starts from clear black, so the tween has only the alpha to change: from 0 to 0.9 in one
    // second.
    mask->SetColor({0, 0, 0, 0});
    co_await engine::Tween::To(*mask, &engine::Graphic::Alpha, &engine::Graphic::SetAlpha, kDark, kSeconds)
        .Unscaled()
        .Wait();
}

}  // namespace game
