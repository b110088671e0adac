#pragma once

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/base/ConfigMgr.h"
#include "game/player/saves/PlayerSaveData.h"

namespace game {

/// Chapters that can have a pass.
enum class MapPassRegion { America = 1, Japan, China };

enum class MapPassType { Normal, Advanced };
enum class MapPassRewardState { Acceptable, Received, Locked };

/// Rewards for each shop of a chapter: a free one, and a better one for who has bought the chapter's pass.
class MapPassCtrl : public core::ControlBase<MapPassCtrl> {
public:
    void OnInit() override;

    const std::vector<int>& UserMapPassPhraseList() const { return data->MapPassPurchasedList; }  ///< bought chapters
    bool HasPass(int chapter) const;
    static std::vector<MapPassConfig> RowsOf(int chapter);  ///< its shops, in their order
    /// By the row's id: the free reward and the better one.
    const auto& UserMapPassReceivingDic() const { return data->MapPassReceivingDic; }
    MapPassRewardState StateOf(const MapPassConfig& row, MapPassType type) const;
    /// Takes a reward that can be had. Returns its diamonds, which are still to be paid.
    int Claim(const MapPassConfig& row, MapPassType type);
    /// A pass was bought. False for a chapter that can't have one.
    bool ProcessingMapPassIAP(int chapter, bool redelivered);

    // --- what the shop shows of it
    engine::CallbackList<void(bool shown)> MapPassEntryEvent{[](auto& tell) { tell(IsEntryShown()); }};
    engine::CallbackList<void(bool rewardWaits)> AcceptableTipEvent{[this](auto& tell) { tell(acceptableTip); }};

private:
    static bool IsEntryShown();
    void CheckTip();
    void OnCheckTipAndEntry();

    MapPassData* data = nullptr;  // the record pool's
    bool acceptableTip = false;
};

}  // namespace game
