/*
 * Switches a mark with its state and keeps at most one toggle of a group on: one that goes on
 * switches the others off, and they report before it does.
 */
#include "engine/ui/Toggle.h"

namespace engine {

void Toggle::Describe(TypeBuilder<Toggle>& type)
{
    type.Name("Engine.Toggle")
        .Base<Control>()
        .Field<&Toggle::on>("on")
        .Field<&Toggle::mark>("mark")
        .Field<&Toggle::group>("group")
        .Field<&Toggle::onChange>("onChange");
}

void Toggle::SetOn(bool value)
{
    if (on == value) return;
    on = value;
    ShowMark();
    if (on && group)
        for (Toggle* other : group->GetComponentsBelow<Toggle>(SceneObject::Search::All))
            if (other != this && other->group == group) other->SetOn(false);
    onChange(on);
}

void Toggle::Flip()
{
    // A click cannot switch off the one that is on in a group.
    if (Interactable() && !(on && group)) SetOn(!on);
}

void Toggle::ShowMark() const
{
    if (mark) mark->GetObject().SetActive(on);
}

}  // namespace engine
