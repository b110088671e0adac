/*
 * Lists eight window classes spread over the layers, and lets each window find its place, name its
 * layer and count its taps.
 */
#include "debug/gallery/SampleUI.h"

#include "engine/ui/Canvas.h"
#include "ui/extension/UIExtension.h"

namespace debug {

const engine::TypeTable& SampleWindows()
{
    using ui::EUINode;
    static const engine::TypeTable windows = [] {
        engine::TypeTable table;
        // ShapesPage opens the first entry, so another order here gives it another window.
        table.Add<SampleOn<1, EUINode::UIWindow>, SampleOn<2, EUINode::UIWindow>, SampleOn<3, EUINode::UIWindow>>();
        table.Add<SampleOn<4, EUINode::UIPopup>, SampleOn<5, EUINode::UITip>, SampleOn<6, EUINode::UIAlert>,
                  SampleOn<7, EUINode::UIStory>, SampleOn<8, EUINode::UIMessage>>();
        return table;
    }();
    return windows;
}

void SampleUI::Awake()
{
    constexpr glm::vec2 kMiddle{0, -365}, kStep{60, -45};  // each leaves the others a corner to be seen
    // 4.5 is the middle of 1 to 8. Place 1 gives (0, -365) - 3.5 * (60, -45) = (-210, -207.5), and
    // place 8 gives (210, -522.5).
    if (panel) panel->SetAnchoredPosition(kMiddle + (float(Place()) - 4.5f) * kStep);
    using Click = engine::Callback<void()>;
    ui::UIExtension::AddClick(closeButton, Click::To<&SampleUI::CloseSelf>(this));
    ui::UIExtension::AddClick(tapButton, Click::To<&SampleUI::OnTap>(this));
}

void SampleUI::Refresh()
{
    const auto* canvas = gameObject->GetComponent<engine::Canvas>();
    // Without a canvas on its object the window shows just the layer's name.
    const std::string order = canvas ? fmt::format(" {}", canvas->Order()) : "";
    if (whereText) whereText->SetText(engine::EnumName(UINode) + order);
    if (tapsText) tapsText->SetText(fmt::format("{}", taps));
}

void SampleUI::OnTap()
{
    ++taps;
    Refresh();
}

}  // namespace debug
