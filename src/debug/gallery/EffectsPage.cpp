#include "debug/gallery/EffectsPage.h"

#include "engine/base/Actions.h"
#include "engine/ui/Dropdown.h"
#include "media/effects/EffectModule.h"
#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

using media::EffectPlace;

constexpr int kOrders[] = {EffectPlace::kAutomatic, 5, EffectPlace::kOwn};
constexpr std::pair<const char*, int> kSamples[] = {
    {"BtnGlint", 11}, {"BtnGleam", 14}, {"BtnFly", 21}, {"BtnLine", 22}};

}  // namespace

void EffectsPage::Awake()
{
    OnClick("BtnScene", {this, [this] { engine::Actions::Get().Run(fmt::format("effect 3 {}", order)); }});
    for (const auto& [button, id] : kSamples) OnClick(button, {this, [this, id = id] { ShowEffect(id); }});
    ui::UIExtension::AddChange(Get<engine::Dropdown>("Order"),
                               engine::Callback<void(int)>::To<&EffectsPage::ChooseOrder>(this));
}

void EffectsPage::ChooseOrder(int place) { order = kOrders[place]; }

void EffectsPage::ShowEffect(int id)
{
    media::EffectModule& effects = media::EffectModule::I();
    effects.Show(
        id,
        {.target = Get("Counter")->transform.Position(), .flyTime = 0.8f, .parent = *Get("Window"), .order = order});
    Report(fmt::format("{} effects are shown", effects.LiveCount()));
}

}  // namespace debug
