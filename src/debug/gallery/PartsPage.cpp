#include "debug/gallery/PartsPage.h"

#include "ui/extension/UIExtension.h"

namespace debug {

void PartsPage::Awake()
{
    using engine::Callback;
    using ui::UIExtension;
    UIExtension::AddChange(Get<engine::Toggle>("On"),
                           Callback<void(bool, engine::Toggle&)>::To<&PartsPage::SwitchButtons>(this));
    UIExtension::AddChange(Get<engine::Slider>("Slider"), Callback<void(float)>::To<&PartsPage::FillBar>(this));
    UIExtension::AddChange(Get<engine::InputField>("Field"), Callback<void(std::string)>::To<&PartsPage::Say>(this));
    UIExtension::AddChange(Get<engine::Dropdown>("Dropdown"), Callback<void(int)>::To<&PartsPage::SayOption>(this));
}

void PartsPage::SwitchButtons(bool on, engine::Toggle&)
{
    for (const char* name : {"BtnMain", "BtnPlain", "BtnWarning"})
        if (auto* button = Get<engine::Button>(name)) button->SetInteractable(on);
}

void PartsPage::FillBar(float part)
{
    if (auto* bar = Get<engine::Slider>("Progress")) bar->SetValue(part);
}

void PartsPage::Say(std::string text)
{
    if (auto* words = Get<engine::Label>("Text")) words->SetText(std::move(text));
}

void PartsPage::SayOption(int place) { Say(Get<engine::Dropdown>("Dropdown")->Options().at(place)); }

}  // namespace debug
