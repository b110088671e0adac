/*
 * Shows which taps get through: three things count theirs in a label each, while a button behind
 * the mask reports any that reaches it. One of the three keeps moving until it is gone.
 */
#include "debug/gallery/HolesPage.h"

#include "engine/tasks/Wait.h"
#include "ui/extension/UIExtension.h"

namespace debug {

void HolesPage::Awake()
{
    ui::UIExtension::AddClick(hiddenButton, {this, [this] { Report("a tap went through the mask"); }});
    Count(wanderer->GetObject(), wandererText);
    Count(*triangle, triangleText);
    Count(*ground, groundText);
    Wander(wanderer->GetObject().GetComponent<engine::RectTransform>());
}

void HolesPage::Count(engine::SceneObject& tapped, engine::Ref<engine::Label> text)
{
    // The number lives in the closure, so each thing counted has its own, starting at 0.
    const auto count = [text, taps = 0]() mutable {
        if (text) text->SetText(fmt::format("{}", ++taps));
    };
    if (auto* button = tapped.GetComponent<engine::Button>())
        ui::UIExtension::AddClick(button, {this, count});
    else
        ui::UIExtension::AddClick(engine::Ref(tapped), ui::UIExtension::Action(this, count));
}

engine::Task<> HolesPage::Wander(engine::Ref<engine::RectTransform> button)
{
    constexpr glm::vec2 kReach{300, 190};
    for (float time = 0; button; time += engine::Clock::UnscaledDelta()) {
        // Stays within 300 to either side and 190 up and down; the two differing speeds bend the
        // path into a curve.
        button->SetAnchoredPosition(kReach * glm::vec2(std::sin(time * 0.6f), std::sin(time * 0.9f)));
        co_await engine::NextFrame();
    }
}

}  // namespace debug
