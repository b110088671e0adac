/*
 * Ties each sample button to the id of its effect and the dropdown to a sort order. The order last
 * chosen is kept and goes into the effects shown after it.
 */
#include "debug/gallery/EffectsPage.h"

#include "engine/ui/Dropdown.h"
#include "media/effects/EffectModule.h"
#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

using media::EffectPlace;

// Indexed by the place chosen in the dropdown, so its options have to follow this sequence: place
// 1 gives order 5.
constexpr int kOrders[] = {EffectPlace::kAutomatic, 5, EffectPlace::kOwn};
}  // namespace

void EffectsPage::Awake()
{
    for (const auto& [button, id] : samples)
        ui::UIExtension::AddClick(button, {this, [this, id = id] { ShowEffect(id); }});
    ui::UIExtension::AddChange(orderChoice, engine::Callback<void(int)>::To<&EffectsPage::ChooseOrder>(this));
}

void EffectsPage::ChooseOrder(int place) { order = kOrders[place]; }

void EffectsPage::ShowEffect(int id)
{
    media::EffectModule& effects = media::EffectModule::I();
    EffectPlace place{.target = counter->transform.Position(), .flyTime = 0.8f, .order = order};
    const media::EffectData* row = effects.GetEffectDataById(id);
    // Only a known effect of the scene type gets a position; the others, an id without data
    // included, get the window as parent.
    if (row && row->type == media::EffectType::Scene)
        place.position = media::EffectModule::MiddleOfScene();
    else
        place.parent = window.Get();
    effects.Show(id, place);
    Report(fmt::format("{} effects are shown", effects.LiveCount()));
}

}  // namespace debug
