#pragma once

#include "core/frame/IControl.h"
#include "engine/base/BigInteger.h"

namespace game {

/// What was earned while nobody played.
struct OfflineRewardData {
    int timeInterval = 0;  ///< seconds that are paid
    int hour = 0;          ///< at most so many hours are
    engine::BigInteger reward;
};

/// The shops earn on while the game is closed or paused, and each while the other one is played. Short absences are
/// paid at once. Longer ones are offered in the window "OfflineRewardUI", which shows `Offer` whenever it is refreshed;
/// its claim flies the gold and sends "CliamOfflineReward", which sets the time back to 0.
class OfflineReward : public core::ControlBase<OfflineReward> {
public:
    void OnInit() override;

    /// What this shop earns in so many seconds.
    engine::BigInteger GetOfflineReward(int seconds) const;
    void ShowOfflineInfo();  ///< pays or offers
    const OfflineRewardData& Offer() const { return offer; }

private:
    void OnSecond();
    void OnResume(int seconds);
    static void CountSeconds(bool normalShop, bool activity, int seconds);
    void PayOrOffer(int away);
    bool IsSilent(int away);
    void PayAtOnce(const engine::BigInteger& reward);

    OfflineRewardData offer;
    int silenceTime = 0, maxTime = 0;                   ///< seconds
    bool shownInShop = false, shownInActivity = false;  ///< an absence was reported since the start
};

}  // namespace game
