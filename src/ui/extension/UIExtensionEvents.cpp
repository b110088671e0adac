/*
 * Connects plain callbacks to the events of controls and scene objects. Buttons and value controls
 * have lists of their own, to which a callback is added. Other objects get an EventListener or
 * DragEventListener on demand, with one slot for each kind of notice, so a second call replaces
 * the first. A missing target is skipped without a message.
 */
#include "core/messages/GlobalEventType.h"
#include "ui/events/DragEventListener.h"
#include "ui/extension/UIExtension.h"

namespace ui {
namespace {

/// Puts the callback where the listener of the object keeps those of one kind.
void Listen(const engine::Ref<engine::SceneObject>& object, EventListener::PointerDataDelegate EventListener::*slot,
            UIExtension::Action action)
{
    // The slot is a pointer to a member, so one function serves click, enter, exit, down and up.
    // The wrapper drops the event, which an Action has no use for.
    if (object) EventListener::Get(*object).*slot = [action](const engine::PointerEvent&) { action(); };
}

}  // namespace

// Adds on every call: wiring the same button twice runs both callbacks and sends the message twice
// for each click.
void UIExtension::AddClick(engine::Ref<engine::Button> button, Action clicked)
{
    if (!button) return;
    button->onClick.Add([button, clicked] {
        clicked();
        // Sent after the callback, so those who listen see the state that the click has left
        // behind.
        core::GlobalEventType::GF_UIButtonClick.Send(button.Get());
    });
}

void UIExtension::AddClick(engine::Ref<engine::SceneObject> object, Action clicked)
{
    Listen(object, &EventListener::onClick, std::move(clicked));
}
// For callers that need the event itself. It fills the same slot as the overload with an Action,
// so the two replace each other.
void UIExtension::AddClick(engine::Ref<engine::SceneObject> object, EventListener::PointerDataDelegate clicked)
{
    if (object) EventListener::Get(*object).onClick = std::move(clicked);
}
void UIExtension::AddClick(engine::Ref<engine::Graphic> graphic, Action clicked)
{
    // Goes on to the overload for objects, so a graphic and its object share one click slot.
    if (graphic) AddClick(graphic->GetObject(), std::move(clicked));
}
void UIExtension::AddEnter(engine::Ref<engine::SceneObject> object, Action entered)
{
    Listen(object, &EventListener::onEnter, std::move(entered));
}
void UIExtension::AddExit(engine::Ref<engine::SceneObject> object, Action left)
{
    Listen(object, &EventListener::onExit, std::move(left));
}
void UIExtension::AddDown(engine::Ref<engine::SceneObject> object, Action pressed)
{
    Listen(object, &EventListener::onDown, std::move(pressed));
}
void UIExtension::AddUp(engine::Ref<engine::SceneObject> object, Action released)
{
    Listen(object, &EventListener::onUp, std::move(released));
}
void UIExtension::AddDragEnd(engine::Ref<engine::SceneObject> object, Action dropped)
{
    // Get is called without an argument here and so resets the listener's `arg` to an empty value.
    // Whoever wants to keep an argument there stores it after this call.
    if (object) DragEventListener::Get(*object).onEndDrag = [dropped](const engine::PointerEvent&) { dropped(); };
}

void UIExtension::AddChange(engine::Ref<engine::Toggle> toggle, engine::Callback<void(bool, engine::Toggle&)> changed)
{
    // The toggle's own event carries only the new state; the wrapper adds the toggle, so one
    // callback can serve several. Like the other AddChange overloads it adds and never replaces,
    // so an item that is reused should be wired once.
    if (toggle) toggle->onChange.Add([toggle, changed](bool on) { changed(on, *toggle); });
}
void UIExtension::AddChange(engine::Ref<engine::Dropdown> dropdown, engine::Callback<void(int)> changed)
{
    if (dropdown) dropdown->onChange.Add(std::move(changed));
}
void UIExtension::AddChange(engine::Ref<engine::ScrollView> view, engine::Callback<void(glm::vec2)> moved)
{
    if (view) view->onChange.Add(std::move(moved));
}
void UIExtension::AddChange(engine::Ref<engine::Slider> slider, engine::Callback<void(float)> changed)
{
    if (slider) slider->onChange.Add(std::move(changed));
}
void UIExtension::AddChange(engine::Ref<engine::InputField> field, engine::Callback<void(std::string)> changed)
{
    if (field) field->onChange.Add(std::move(changed));
}

}  // namespace ui
