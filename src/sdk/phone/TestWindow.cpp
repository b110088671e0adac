/*
 * Puts a window with a title, a text and up to two buttons over the game by copying a built-in
 * template. Opening first looks for a parent to hang the copy on, then gets the template, fills
 * the labels and hands the choices to the buttons. No list of windows is kept: whether one is open
 * is found by searching below that same parent.
 */
#include "sdk/phone/TestWindow.h"

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/scene/World.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/windows/UIModule.h"

namespace sdk {
namespace {

constexpr const char* kTemplate = "UI/TestWindow";

}  // namespace

void TestWindow::Describe(engine::TypeBuilder<TestWindow>& type)
{
    type.Name("Phone.TestWindow").Base<engine::Component>().Field<&TestWindow::mark>("mark");
    type.Field<&TestWindow::title>("title").Field<&TestWindow::text>("text");
    type.Field<&TestWindow::first>("first").Field<&TestWindow::second>("second");
}

/// The uppermost layer of windows, or the canvas as long as it has no layers.
engine::SceneObject* TestWindow::Ground()
{
    auto* windows = core::GameFrameEntry::HaveModule<ui::UIModule>();
    return windows && windows->UIRoot ? &windows->_GetUINode(engine::EnumName(ui::EUINode::UIMessage))
                                      : engine::World::Get().FindWithTag("GFUICanvas");
}

TestWindow* TestWindow::Open(const std::string& title, const std::string& text, const std::vector<Choice>& choices)
{
    engine::SceneObject* ground = Ground();
    // Without a parent there is no window, so callers have to check for null before they use the
    // result.
    if (!ground) return nullptr;
    const auto original = engine::Assets::Get().BuiltIn<engine::Template>(kTemplate);
    if (!original) return core::CLog::Error(std::string("the built-in template is missing: ") + kTemplate), nullptr;
    engine::SceneObject& object = engine::SceneObject::Copy(original->Root(), {.parent = ground});
    object.GetComponent<engine::RectTransform>()->Fill();
    auto& window = *object.GetComponent<TestWindow>();
    window.mark->SetText(ui::GameFrameWorkLang::Get("Test.Mark"));
    window.title->SetText(title);
    window.text->SetText(text);
    window.Offer(choices);
    return &window;
}

bool TestWindow::IsAnyOpen()
{
    const engine::SceneObject* ground = Ground();
    return ground && ground->GetComponentBelow<TestWindow>();
}

void TestWindow::Offer(const std::vector<Choice>& choices)
{
    // Choices are matched to buttons by position. With one choice, the index 1 is not below the
    // size 1, so the second button is hidden; an empty list hides both, and a third choice would
    // find no button.
    const engine::Ref<engine::Button> buttons[] = {first, second};
    for (std::size_t i = 0; i < std::size(buttons); ++i) {
        buttons[i]->GetObject().SetActive(i < choices.size());
        if (i >= choices.size()) continue;
        buttons[i]
            ->GetObject()
            .GetComponentBelow<engine::Label>(engine::SceneObject::Search::All)
            ->SetText(choices[i].label);
        buttons[i]->onClick.Add(choices[i].action);
    }
}

void TestWindow::SetText(const std::string& now) { text->SetText(now); }

}  // namespace sdk
