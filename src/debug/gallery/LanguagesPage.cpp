/*
 * Builds a tab for each language and keeps tabs and a sample number in step with the language in
 * use. A tab only sets the language; `Follow` notices the change, wherever it came from, and
 * updates the page.
 */
#include "debug/gallery/LanguagesPage.h"

#include "debug/gallery/SampleUI.h"
#include "engine/tasks/Wait.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/LangModule.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

using core::ELangType;

// The first two sample windows; opening and closing both use this list, so that none stays behind.
auto Windows() { return SampleWindows().All().first(2); }

}  // namespace

void LanguagesPage::Awake()
{
    // The tabs have to be there before `Follow` looks one up, as `at` throws for a place that
    // doesn't exist.
    AddTabs();
    Follow();
    ui::UIExtension::AddClick(windowsButton, [] {
        for (const engine::Type* window : Windows()) ui::UIModule::I().Open(*window);
    });
}

void LanguagesPage::AddTabs()
{
    for (const auto& [name, value] : EnumNames(ELangType())) {
        const auto language = ELangType(value);
        engine::SceneObject& object = engine::SceneObject::Copy(*tab, {.parent = grid.Get(), .active = true});
        // Asks for the name in the tab's own language, not in the one in use.
        if (auto* label = object.GetComponentBelow<engine::Label>())
            label->SetText(ui::LangModule::I().Get("Language.Name", language));
        tabs.emplace_back(object.GetComponent<engine::Toggle>());
        const auto choose = [language](bool on, engine::Toggle&) {
            // The tab that goes off reports a change as well, and must not set its language.
            if (on) ui::LangModule::I().SetLangType(language);
        };
        ui::UIExtension::AddChange(tabs.back(), {this, choose});
    }
}

/// Whoever changes the language.
engine::Task<> LanguagesPage::Follow()
{
    constexpr int kLevel = 147;  // has to read so in Arabic too
    while (numberText) {
        const ELangType shown = ui::LangModule::I().LangType();
        // The language's value serves as index, so the tabs have to be in the order of the values,
        // from 0.
        if (engine::Toggle* chosen = tabs.at(std::size_t(shown)).Get()) chosen->SetOn(true);
        numberText->SetText(ui::LangModule::I().GetFormat("Task.AllLevel", kLevel));
        co_await engine::Until([shown] { return ui::LangModule::I().LangType() != shown; });
    }
}

void LanguagesPage::Dispose()
{
    for (const engine::Type* window : Windows()) ui::UIModule::I().CloseForName(window->Name());
    GalleryPage::Dispose();
}

}  // namespace debug
