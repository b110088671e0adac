/*
 * Shows the view that fits the invite state found on opening. Awake picks the item type and prefab
 * path, then ShowView loads the prefab, puts it under the root and binds the item to it. The view
 * is not swapped later: a change to InviteLengThen renews the title and the close button, while
 * other changes, like an accepted invitation, close the window.
 */
#include "game/windows/helpers/InviteUI.h"

#include "core/data/Lang.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/base/GameNames.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/windows/helpers/InviteItems.h"
#include "ui/extension/UIExtension.h"

namespace game {

void InviteUI::Awake()
{
    listeners.Add<&InviteUI::OnInvited>(this, GlobalEventType::InviteCatHelper);
    listeners.Add<&InviteUI::OnStateChange>(this, InviteStateChange);
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&InviteUI::CloseSelf>(this));
    const InviteState state = InviteControl::I().CurrentInviteState();
    ShowTitle(state);
    switch (state) {
        case InviteState::None:
            // No view is made and no prefab is loaded here, which is why Dispose tests both before
            // using them.
            return;
        case InviteState::InviteAble:
            // The item must exist before ShowView, which binds it once the prefab is there.
            view = std::make_unique<InviteAbleStateItem>();
            ShowView("UI/Item/InviteAbleStateItem");
            return;
        case InviteState::Inviteing:
        // Both states share one item, so OnStateChange can pass from helping to the offer without
        // loading another prefab.
        case InviteState::InviteLengThen:
            view = std::make_unique<InviteingStateItem>();
            ShowView("UI/Item/InviteingStateItem");
            return;
        case InviteState::InviteColding:
            view = std::make_unique<InviteColdingStateItem>();
            ShowView("UI/Item/InviteColdingStateItem");
    }
}

void InviteUI::ShowTitle(InviteState state) const
{
    const bool isOffer = state == InviteState::InviteLengThen;
    title->SetText(core::Lang{isOffer ? "InviteUI.InviteLengThenTitle" : "InviteUI.InviteTitle"}.Value());
    closeButton.SetActive(!isOffer);
}

/// The window is as high as what it shows.
engine::Task<> InviteUI::ShowView(std::string path)
{
    load = resources::UILoads::Get().LoadPrefab(path);
    co_await engine::Done(load);
    engine::SceneObject* object = load->Instantiate();
    if (!object) co_return;
    object->SetParent(root.Get(), engine::Keep::LocalPlace);
    panel->SetSize(engine::Axis::Vertical, object->GetComponent<engine::RectTransform>()->Height());
    view->InstantiateNoNewItem(*object);
}

void InviteUI::OnStateChange(InviteState state)
{
    state == InviteState::InviteLengThen ? ShowTitle(state) : CloseSelf();
}

void InviteUI::Dispose()
{
    // The view goes first, while the prefab it was instantiated from is still held.
    if (view) view->Dispose();
    if (load) load->Release();
    BaseUI::Dispose();
}

}  // namespace game
