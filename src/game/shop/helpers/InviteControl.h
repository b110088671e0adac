#pragma once

#include <optional>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/progression/IShopFunctionOpen.h"

namespace game {

class BusyChef;
class ShopRole;

/// Cats who come to help. Six are offered; the chosen one works in the shop for a while, and what it wears raises the
/// price for the guests whom it serves. It can be kept once, then it goes home, and after a rest there are six others.
///
/// "InviteCatHelper" with the number of a candidate invites it; each new state is sent as "InviteStateChange".
class InviteControl : public core::ControlBase<InviteControl>, public IShopFunctionOpen {
public:
    static constexpr int CatHelperCount = 6;

    void OnInit() override;
    void CheckState();                  ///< a map was opened
    void Clear() { helper = nullptr; }  ///< the shop is left

    InviteState CurrentInviteState() const { return Data().State; }
    const CatHelper* GetCatHelper(int index) const;  ///< a candidate, or at 0 the one who is here
    std::string NameOf(int index) const;             ///< the same
    bool IsHelper(const ShopRole& role) const;

    bool IsCanInvite() const;    ///< false while the last one is on its way home, or the next one on its way here
    bool IsCanLengThen() const;  ///< it has finished its work
    void ForceChangeInviteState(InviteState state);  ///< the player's answer to the offer of keeping it
    void GMSetInviteTime(int seconds);

    /// Seconds left of the state.
    engine::CallbackList<void(int)> InviteTimeEvent{[](auto& tell) { tell(Data().InviteTime); }};

    float DecorationAllAdditional() const;  ///< percent that its clothes bring; the machines raise their prices by it
    int InviteEffectiveTimeConfig = 0;      ///< seconds that it helps

private:
    static InviteData& Data();
    static bool IsTimed(InviteState state) { return state > InviteState::InviteAble; }
    void OnInviteCatHelper(int index);
    engine::Task<> Invite(int index);
    engine::Task<> BringBack();
    engine::Task<bool> Bring(int index);
    engine::Task<> SeeOff();

    struct Moment {
        InviteState state = InviteState::InviteAble;
        int seconds = -1;  ///< below 0: as long as the state usually lasts
    };
    Moment After(std::int64_t secondsAway) const;
    void Change(Moment next);
    void OfferCandidates();
    void DirectHelper();
    void OnEverySecond() { OnSeconds(1); }
    void OnSeconds(int passed);

    int coldTime = 0;
    std::int64_t secondsAway = 0;  ///< while the game was closed, until its first shop stands
    std::optional<int> arriving;   ///< the candidate who was chosen, until it stands in a shop
    engine::Ref<BusyChef> helper;
};

}  // namespace game
