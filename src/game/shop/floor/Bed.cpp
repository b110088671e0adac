/*
 * Switches a bed between clean and dirty, light and dark, and has the Countdowns port show a wait
 * over it.
 */
#include "game/shop/floor/Bed.h"

#include "core/Ports.h"

namespace game {

void Bed::Describe(engine::TypeBuilder<Bed>& type)
{
    type.Name("Game.Bed").Base<engine::Component>().Field<&Bed::CleanBed>("CleanBed").Field<&Bed::DirtyBed>("DirtyBed");
    type.Field<&Bed::LightMask>("LightMask").Field<&Bed::ClearTagTrans>("ClearTagTrans");
}

void Bed::SetBedState(bool clean)
{
    // Both are needed: with one missing, the other could vanish and leave no bed at all.
    if (!CleanBed || !DirtyBed) return;
    CleanBed->SetActive(clean);
    DirtyBed->SetActive(!clean);
}

void Bed::SetLightState(bool on)
{
    // The mask is the darkness, so it shows when the light is off.
    if (LightMask) LightMask->SetActive(!on);
}

void Bed::SetWaitingTip(float seconds) const
{
    if (ClearTagTrans) core::Port<Countdowns>::Get().WaitingMakeFoodNoOffset(*ClearTagTrans, seconds);
}

}  // namespace game
