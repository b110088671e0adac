/*
 * Judges from the shape of the screen whether it has a notch and stores the answer in AppSetting.
 * Then it pulls in the edges of its own rectangle. The settings are written before the early
 * returns, so they are set even where the rectangle stays as it is.
 */
#include "ui/windows/AdaptiveBangs.h"

#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"
#include "engine/device/Screen.h"
#include "engine/ui/RectTransform.h"

namespace ui {

using core::AppSetting;

void AdaptiveBangs::Describe(engine::TypeBuilder<AdaptiveBangs>& type)
{
    type.Name("GameFrame.UI.AdaptiveBangs").Base<engine::Component>();
    type.Field<&AdaptiveBangs::IsNeedAdaptiveBangs>("IsNeedAdaptiveBangs")
        .Field<&AdaptiveBangs::IsDoubleEnded>("IsDoubleEnded");
}

void AdaptiveBangs::Start()
{
    constexpr float kLongScreen = 2, kNotch = 85;
    const glm::vec2 screen = engine::Screen::Size();
    currScreenRote = AppSetting::IsPortrait ? screen.y / screen.x : screen.x / screen.y;
    engine::Log::Info("宽高比：{}", currScreenRote);
    // Strictly above 2: 1080 by 2400 upright gives 2.22 and so 85, while 1000 by 2000 gives 0.
    AppSetting::BangsPixel = currScreenRote > kLongScreen ? kNotch : 0;
    AppSetting::IsBangs = AppSetting::BangsPixel != 0;
    engine::Log::Info("刘海屏适配高度:{}", AppSetting::BangsPixel);

    auto* rect = GetObject().GetComponent<engine::RectTransform>();
    if (!IsNeedAdaptiveBangs || !rect) return;
    const glm::vec2 inset = AppSetting::IsPortrait ? glm::vec2(0, kNotch) : glm::vec2(kNotch, 0);
    if (!AppSetting::IsBangs) return;
    // The notch is at the top, or at the left of a screen that lies on its side.
    const bool atStart = !AppSetting::IsPortrait || IsDoubleEnded, atEnd = AppSetting::IsPortrait || IsDoubleEnded;
    // Upright and not double-ended, just atEnd holds and OffsetMax drops by (0, 85). On its side
    // just atStart holds and OffsetMin grows by (85, 0).
    rect->SetOffsets(rect->OffsetMin() + inset * float(atStart), rect->OffsetMax() - inset * float(atEnd));
}

}  // namespace ui
