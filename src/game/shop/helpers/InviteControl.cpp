/*
 * Runs the hire of a helper cat as a cycle: candidates are offered, one works for a time, it
 * pauses while an offer to prolong stands, and a rest follows. State, time and cats live in the
 * player's InviteData. OnSeconds counts down and calls Change, which stores the new state and lets
 * DirectHelper bring the cat and its bonus into line. Loading a cat takes time, so `arriving`
 * holds the chosen index meanwhile. OnInit must run before CheckState, which applies the time
 * away.
 */
#include "game/shop/helpers/InviteControl.h"

#include <algorithm>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/player/EverySecond.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/roles/StaffControl.h"
#include "game/shop/tips/UITipsControl.h"

namespace game {
namespace {

using Self = InviteControl;
using TipState = UITipsControl::InviteCatHelperTipState;

/// Three pieces, of which at most one is better than all that the player has.
CatHelper RandomHelper()
{
    CatHelper cat;
    bool higherGiven = false;
    for (const DecorationType kind : {DecorationType::Cloth, DecorationType::Hat, DecorationType::Handhold})
        cat.DecorationDatas.push_back(DecorationDrops::RandomDecorationByType(kind, higherGiven));
    return cat;
}

int NameCount() { return static_cast<int>(ConfigMgr::Instance().dicCatName.size()); }

// With 10 names, 12 becomes 2. Without names the index passes through, as a remainder by 0 is
// undefined.
int WrapName(int index) { return NameCount() > 0 ? index % NameCount() : index; }

}  // namespace

// --- life ------------------------------------------------------------------------------------------------------

void InviteControl::OnInit()
{
    const SettingConfig& settings = *ConfigMgr::Instance().settingConfig;
    OpenLevel = settings.InviteUnlockLevel;
    InviteEffectiveTimeConfig = settings.InviteEffectiveTime;
    coldTime = settings.InviteColdTime;
    const std::int64_t lastSave = PlayerDataControl::I().GameExitTicks();
    // A clock that was set back would give a negative span and add to the time left, hence the
    // limit at 0.
    if (lastSave != 0) secondsAway = std::max<std::int64_t>(TimeUtil::GetTimeTicks() - lastSave, 0);
    listeners.Add<&Self::OnInviteCatHelper>(this, GlobalEventType::InviteCatHelper);
    listeners.Add<&Self::OnEverySecond>(this, &EverySecond::EverySecondEvent);
    listeners.Add<&Self::OnSeconds>(this, &EverySecond::PauseResumeEvent);
}

void InviteControl::CheckState()
{
    SendOpenState(ShopFunctionOpenType::Invite);
    if (!IsOpen()) return;
    // The time away is taken out, so that a second call doesn't subtract it again.
    const Moment now = After(std::exchange(secondsAway, 0));
    core::CLog::Warning(engine::Format("恢复本地化邀请信息:inviteState：{0}  inviteTime:{1} 是否延长：{2}", now.state,
                                       now.seconds, Data().IsLengThen));
    Change(now);
    if (arriving)
        Invite(*arriving);
    else if (now.state == InviteState::Inviteing || now.state == InviteState::InviteLengThen)
        BringBack();
}

InviteData& InviteControl::Data() { return PlayerDataControl::I().InviteData(); }

// --- who is offered, and who is here -----------------------------------------------------------------------------

const CatHelper* InviteControl::GetCatHelper(int index) const
{
    const std::vector<CatHelper>& cats = Data().CatHelpers;
    return index >= 0 && index < static_cast<int>(cats.size()) ? &cats[index] : nullptr;
}

std::string InviteControl::NameOf(int index) const
{
    const InviteData& data = Data();
    const bool isHere = data.State == InviteState::Inviteing || data.State == InviteState::InviteLengThen;
    // Invite fixes the name of a cat that is here; a candidate's is counted from the start of the
    // offer. Start 8 and index 3 give 11, which with 10 names is position 1 in the map, not a key.
    const int name = WrapName(isHere ? data.InviteNameIndex : data.RandNameStartIndex + index);
    const auto& names = ConfigMgr::Instance().dicCatName;
    return name < NameCount() ? core::Lang{std::next(names.begin(), name)->second.Name}.Value() : "";
}

void InviteControl::OfferCandidates()
{
    InviteData& data = Data();
    data.IsLengThen = false;
    // A full list is an offer not yet taken and stays. Invite leaves just the chosen cat, so after
    // a hire new ones are drawn.
    if (data.CatHelpers.size() == CatHelperCount) return;
    data.RandNameStartIndex = WrapName(data.RandNameStartIndex + CatHelperCount);
    data.CatHelpers.clear();
    std::generate_n(std::back_inserter(data.CatHelpers), CatHelperCount, RandomHelper);
}

bool InviteControl::IsHelper(const ShopRole& role) const { return helper.Get() == &role; }

float InviteControl::DecorationAllAdditional() const { return KitchenwareControl::I().CatHelperAdditional; }

bool InviteControl::IsCanInvite() const
{
    // The other states give true, so OnInviteCatHelper checks the state as well.
    return CurrentInviteState() != InviteState::InviteAble || (!helper && !arriving);
}

bool InviteControl::IsCanLengThen() const { return helper && helper->IsCanOperation(); }

// --- coming and going ------------------------------------------------------------------------------------------

void InviteControl::OnInviteCatHelper(int index)
{
    if (!GetCatHelper(index)) return core::CLog::Warning("已随机帮手数据未找到当前索引对象");
    if (CurrentInviteState() == InviteState::InviteAble && IsCanInvite()) Invite(index);
}

/// The others are offered until it is there.
engine::Task<> InviteControl::Invite(int index)
{
    arriving = index;
    if (!co_await Bring(index)) co_return;
    arriving.reset();
    InviteData& data = Data();
    // The list is cut down only now that the cat has come. From here on it is cat 0, which
    // BringBack and DirectHelper rely on.
    data.InviteNameIndex = WrapName(data.RandNameStartIndex + index);
    data.CatHelpers = {CatHelper(data.CatHelpers[index])};
    Change({InviteState::Inviteing});
}

/// The one who helped in the last shop.
engine::Task<> InviteControl::BringBack()
{
    if (co_await Bring(0)) DirectHelper();
}

/// False if it doesn't come: there is no shop yet, or the cat has no model.
engine::Task<bool> InviteControl::Bring(int index)
{
    // Here `arriving` stays set, so that CheckState can repeat the invitation; without a model it
    // is cleared, and another cat can be chosen.
    if (!ElementManager::Exists()) co_return false;
    const engine::Ref<BusyChef> cat = co_await BusyChefControl::I().LoadCatHelper(GetCatHelper(index)->Clothes());
    if (!cat) {
        arriving.reset();
        core::CLog::Error("there is no model for an invited cat");
        co_return false;
    }
    helper = cat;
    UITipsControl::ShowCatHelperTip.Send(TipState::Show, cat->Host());
    co_return true;
}

void InviteControl::DirectHelper()
{
    const InviteState state = CurrentInviteState();
    const bool works = state == InviteState::Inviteing;
    // The bonus counts only in Inviteing. It is set before the check for a cat, so it already
    // holds while a returning helper loads.
    KitchenwareControl::I().CatHelperAdditional =
        works ? DecorationControl::GetDecorationAllAdditional(GetCatHelper(0)->DecorationDatas) : 0;
    core::CLog::Log(engine::Format("帮手装饰物加成：{0}", DecorationAllAdditional()));
    if (!helper) return;
    if (works || state == InviteState::InviteLengThen)
        helper->SetCatHelperPauseState(!works);
    else if (!helper->IsLeaving())
        SeeOff();
}

/// Until it has left, nobody else can be invited.
engine::Task<> InviteControl::SeeOff()
{
    UITipsControl::InviteCatHelperTip.Send(TipState::Hide);
    if (!co_await helper->Leave()) co_return;  // everybody has left the shop
    BusyChefControl::I().Release(*std::exchange(helper, nullptr));
}

// --- states ----------------------------------------------------------------------------------------------------

/// What has become of the saved state meanwhile.
InviteControl::Moment InviteControl::After(std::int64_t away) const
{
    const InviteData& data = Data();
    const std::int64_t left = data.InviteTime - away;
    if (!IsTimed(data.State) || data.CatHelpers.empty()) return {};
    if (left >= 0) return {data.State, static_cast<int>(left)};
    // With 30 seconds left and 50 away, left is -20; a coldTime of 100 leaves 80 for the next
    // phase. That is the offer to prolong or, after a prolonged stay, the rest.
    if (data.State == InviteState::Inviteing && left + coldTime >= 0)
        return {data.IsLengThen ? InviteState::InviteColding : InviteState::InviteLengThen,
                static_cast<int>(left + coldTime)};
    return {};
}

void InviteControl::ForceChangeInviteState(InviteState state)
{
    // Set before Change, so that the rest follows this phase instead of another offer to prolong.
    Data().IsLengThen = true;
    Change({state});
}

void InviteControl::Change(Moment next)
{
    InviteData& data = Data();
    core::CLog::Warning(engine::Format("邀请：{0}->{1}  inviteTime：{2}", data.State, next.state, next.seconds));
    // Has to come before the time is chosen, because it clears IsLengThen, which the last branch
    // reads.
    if (next.state == InviteState::InviteAble) OfferCandidates();
    // Seconds from 0 up are taken as they are; otherwise the state gets its full time. A rest
    // after an unanswered offer matches no branch: the time stays at 0, and the next OnSeconds
    // ends it.
    if (next.seconds >= 0)
        data.InviteTime = next.seconds;
    else if (next.state == InviteState::Inviteing)
        data.InviteTime = InviteEffectiveTimeConfig;
    else if (next.state == InviteState::InviteLengThen || data.IsLengThen)  // an offer without an answer needs no rest
        data.InviteTime = coldTime;
    // DirectHelper reads the state from the data, so it is stored first.
    data.State = next.state;
    DirectHelper();
    InviteTimeEvent(data.InviteTime);
    InviteStateChange.Send(next.state);
}

void InviteControl::OnSeconds(int passed)
{
    InviteData& data = Data();
    if (!IsTimed(data.State)) return;
    // An offer waits for the end of the video that is to pay for it.
    if (data.State == InviteState::InviteLengThen && core::GlobalData::IsLookVideo) return;
    // Many seconds can pass at once, but nothing is carried over: 10 left and 60 passed give 0 and
    // a single change.
    data.InviteTime = std::max(data.InviteTime - passed, 0);
    InviteTimeEvent(data.InviteTime);
    if (data.InviteTime > 0) return;
    if (data.State == InviteState::InviteColding)
        Change({InviteState::InviteAble});
    else if (data.State == InviteState::Inviteing && !data.IsLengThen)
        Change({InviteState::InviteLengThen});
    else
        Change({InviteState::InviteColding});
}

void InviteControl::GMSetInviteTime(int seconds)
{
    if (!IsTimed(CurrentInviteState())) return core::CLog::Warning("nobody is invited, and nobody rests");
    // Even 0 leaves the state alone; the change is left to OnSeconds.
    Data().InviteTime = std::max(seconds, 0);
    InviteTimeEvent(Data().InviteTime);
}

}  // namespace game
