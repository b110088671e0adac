#include "debug/gallery/HolesPage.h"

#include "engine/tasks/Wait.h"
#include "ui/extension/UIExtension.h"

namespace debug {

void HolesPage::Awake()
{
    OnClick("BtnHidden", {this, [this] { Report("a tap went through the mask"); }});
    Count("BtnWanders", "TxtWanders");
    Count("Triangle", "TxtTriangle");
    Count("Ground", "TxtGround");
    Wander(Get<engine::RectTransform>("BtnWanders"));
}

void HolesPage::Count(std::string_view tapped, std::string_view label)
{
    const engine::Ref<engine::Label> text = Get<engine::Label>(label);
    const auto count = [text, taps = 0]() mutable {
        if (text) text->SetText(fmt::format("{}", ++taps));
    };
    if (auto* button = Get<engine::Button>(tapped))
        ui::UIExtension::AddClick(button, {this, count});
    else
        ui::UIExtension::AddClick(Get(tapped), ui::UIExtension::Action(this, count));
}

engine::Task<> HolesPage::Wander(engine::Ref<engine::RectTransform> button)
{
    constexpr glm::vec2 kReach{300, 190};
    for (float time = 0; button; time += engine::Clock::UnscaledDelta()) {
        button->SetAnchoredPosition(kReach * glm::vec2(std::sin(time * 0.6f), std::sin(time * 0.9f)));
        co_await engine::NextFrame();
    }
}

}  // namespace debug
