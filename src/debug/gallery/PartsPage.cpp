/*
 * Connects the controls of the page to what they act on: a toggle to three buttons, a slider to a
 * bar, and a text field and a dropdown to the same label through `Say`.
 */
#include "debug/gallery/PartsPage.h"

#include "ui/extension/UIExtension.h"

namespace debug {

void PartsPage::Awake()
{
    using engine::Callback;
    using ui::UIExtension;
    UIExtension::AddChange(power, Callback<void(bool, engine::Toggle&)>::To<&PartsPage::SwitchButtons>(this));
    UIExtension::AddChange(slider, Callback<void(float)>::To<&PartsPage::FillBar>(this));
    UIExtension::AddChange(field, Callback<void(std::string)>::To<&PartsPage::Say>(this));
    UIExtension::AddChange(dropdown, Callback<void(int)>::To<&PartsPage::SayOption>(this));
}

void PartsPage::SwitchButtons(bool on, engine::Toggle&)
{
    // Goes through pointers to the outlets, and passes over a button that the template lacks.
    for (const auto* button : {&mainButton, &plainButton, &warningButton})
        if (*button) (*button)->SetInteractable(on);
}

void PartsPage::FillBar(float part)
{
    if (progress) progress->SetValue(part);
}

void PartsPage::Say(std::string words)
{
    if (text) text->SetText(std::move(words));
}

// The dropdown reports only a place, so its words are looked up; `at` throws for a place outside
// the options.
void PartsPage::SayOption(int place) { Say(dropdown->Options().at(place)); }

}  // namespace debug
