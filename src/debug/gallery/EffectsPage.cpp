#include "debug/gallery/EffectsPage.h"

#include "engine/ui/Dropdown.h"
#include "media/effects/EffectModule.h"
#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

using media::EffectPlace;

constexpr int kOrders[] = {EffectPlace::kAutomatic, 5, EffectPlace::kOwn};
constexpr std::pair<const char*, int> kSamples[] = {
    {"BtnScene", 3}, {"BtnGlint", 11}, {"BtnGleam", 14}, {"BtnFly", 21}, {"BtnLine", 22}};

}  // namespace

void EffectsPage::Awake()
{
    for (const auto& [button, id] : kSamples) OnClick(button, {this, [this, id = id] { ShowEffect(id); }});
    ui::UIExtension::AddChange(Get<engine::Dropdown>("Order"),
                               engine::Callback<void(int)>::To<&EffectsPage::ChooseOrder>(this));
}

void EffectsPage::ChooseOrder(int place) { order = kOrders[place]; }

void EffectsPage::ShowEffect(int id)
{
    media::EffectModule& effects = media::EffectModule::I();
    EffectPlace place{.target = Get("Counter")->transform.Position(), .flyTime = 0.8f, .order = order};
    const media::EffectData* row = effects.GetEffectDataById(id);
    if (row && row->type == media::EffectType::Scene)
        place.position = media::EffectModule::MiddleOfScene();
    else
        place.parent = Get("Window");
    effects.Show(id, place);
    Report(fmt::format("{} effects are shown", effects.LiveCount()));
}

}  // namespace debug
