/*
 * Shows the invitation of helper cats in its stages: candidates to choose from, the cat that helps
 * or an offer to keep it longer, and the wait afterwards. Both the candidates and the present
 * helper are drawn by DressedHelperItem, with a live picture, a name and the worn pieces. Presses
 * do not change the items directly: they send an event or ask InviteControl for another state. The
 * running time comes back through InviteTimeEvent, which two of the items listen to.
 */
#include "game/windows/helpers/InviteItems.h"

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "engine/base/Format.h"
#include "engine/tasks/Wait.h"
#include "game/base/GameDefine.h"
#include "game/base/GameNames.h"
#include "game/player/TimeUtil.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/windows/widgets/VideoOffer.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using Action = ui::UIExtension::Action;

/// A text that names the minutes of help.
std::string WithMinutes(const char* words)
{
    // The setting is in seconds: 600 puts a 10 into the text.
    return engine::Format(core::Lang{words}.Value(), InviteControl::I().InviteEffectiveTimeConfig / 60);
}

}  // namespace

// --- a dressed cat ---------------------------------------------------------------------------------------------

void DressedHelperItem::ShowHelper(int index, float cellScale)
{
    const CatHelper* cat = InviteControl::I().GetCatHelper(index);
    // Without such a cat the view stays as it was, and there is no live picture.
    if (!cat) return;
    nameText->SetText(InviteControl::I().NameOf(index));
    live = std::make_unique<HelperPicture>();
    live->BindCatHelper(*cat, *picture);
    // Stops at the shorter of the two: a cat with two pieces fills two cells and leaves the others
    // unbound. The view needs a child for each cell that is filled.
    for (std::size_t i = 0; i < std::min(decorationItems.size(), cat->DecorationDatas.size()); ++i) {
        DecorationItem& cell = decorationItems[i];
        // Binds the cell to an object that is already in the view; this has to come before the
        // calls that fill it.
        cell.InstantiateNoNewItem(pieces->Child(static_cast<int>(i)));
        cell.SetData(cat->DecorationDatas[i], {.marks = true});
        cell.SetInteractState(true);
        cell.SetDisplayAdditionPropertyState(false);
        cell.SetScale(cellScale);
    }
}

void DressedHelperItem::Dispose()
{
    // The live picture goes first: its destructor stops its tasks and takes down its stage while
    // the view is still there.
    live.reset();
    for (DecorationItem& cell : decorationItems) cell.Dispose();
    BaseItem::Dispose();
}

// --- the six ---------------------------------------------------------------------------------------------------

void InviteItem::Awake() { ui::UIExtension::AddClick(inviteButton, Action::To<&InviteItem::Invite>(this)); }

void InviteItem::SetData(int helper)
{
    // Kept for Invite, which has to name the cat later.
    index = helper;
    ShowHelper(index, 0.5f);
}

void InviteItem::Invite()
{
    core::CLog::Log(engine::Format("邀请帮手:{0}", index));
    // Just tells others which cat was chosen; this item does not change the state itself.
    GlobalEventType::InviteCatHelper.Send(index);
}

void InviteAbleStateItem::Awake()
{
    desText->SetText(WithMinutes("InviteUI.Des"));
    // Returns before the candidates are there, as their prefab has to load first. The text above
    // is readable meanwhile.
    ShowCandidates();
}

engine::Task<> InviteAbleStateItem::ShowCandidates()
{
    load = resources::UILoads::Get().LoadPrefab("UI/Item/InviteItem");
    co_await engine::Done(load);
    for (int i = 0; i < InviteControl::CatHelperCount; ++i) {
        engine::SceneObject* view = load->Instantiate();
        // Without a view the rest is given up; the candidates made so far stay.
        if (!view) co_return;
        view->SetParent(content.Get(), engine::Keep::LocalPlace);
        items.push_back(std::make_unique<InviteItem>());
        // The item needs its view before SetData, which fills the outlets.
        items.back()->InstantiateNoNewItem(*view);
        items.back()->SetData(i);
    }
}

void InviteAbleStateItem::Dispose()
{
    // The candidates go before the prefab that they were made from is released.
    ui::UIExtension::Dispose(items);
    if (load) load->Release();
    BaseItem::Dispose();
}

// --- the one who is here -----------------------------------------------------------------------------------------

void InviteingStateItem::Awake()
{
    listeners.Add<&InviteingStateItem::OnStateChange>(this, InviteStateChange);
    listeners.Add<&InviteingStateItem::OnStateChange>(this, GlobalEventType::RemoveAdsPackBePurchased);
    listeners.Add<&InviteingStateItem::OnTick>(this, &InviteControl::InviteTimeEvent);
    ShowHelper(0, 1);
    // The listeners hear of later changes, so the present state has to be shown once by hand.
    ShowState();
}

void InviteingStateItem::ShowState()
{
    const InviteState state = InviteControl::I().CurrentInviteState();
    // At most one of the two is on; in any other state both are hidden.
    offer.SetActive(state == InviteState::InviteLengThen);
    helping.SetActive(state == InviteState::Inviteing);
    if (state == InviteState::InviteLengThen) OfferMoreTime();
}

void InviteingStateItem::OfferMoreTime()
{
    offerText->SetText(WithMinutes("InviteUI.Offer"));
    moreTimeText->SetText("<size=60>" + std::string(GameDefine::VideoIcon) + "</size> " +
                          core::Lang{"Common.LengThen"}.Value());
    // The two buttons lead to opposite states: cancel starts the cooling, the video button sets
    // the cat to helping again. Neither handler captures the item, so they do not depend on how
    // long it lives.
    ui::UIExtension::AddClick(cancelButton, [] {
        core::CLog::Warning("取消延长帮手,进入冷却状态");
        InviteControl::I().ForceChangeInviteState(InviteState::InviteColding);
    });
    OfferForVideo(addTimeButton, [] {
        core::CLog::Warning("延长帮手,进入邀请状态");
        InviteControl::I().ForceChangeInviteState(InviteState::Inviteing);
    });
}

void InviteingStateItem::OnTick(int left)
{
    // The same event also serves the cooling item below, so the time is written here only while
    // the cat is helping.
    if (InviteControl::I().CurrentInviteState() == InviteState::Inviteing)
        timeText->SetText(TimeUtil::ParseTimeSceond(left));
}

// --- the rest --------------------------------------------------------------------------------------------------

void InviteColdingStateItem::Awake()
{
    listeners.Add<&InviteColdingStateItem::OnTick>(this, &InviteControl::InviteTimeEvent);
}

// Until the first tick the text stays as the view has it, since Awake does not set it.
void InviteColdingStateItem::OnTick(int left) { timeText->SetText(TimeUtil::ParseTimeSceond(left)); }

}  // namespace game
