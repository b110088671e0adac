#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/windows/hud/HudEntry.h"

namespace game {

/// The way into the activity with its countdown; inside, the way back and the tasks with the reward that can be
/// claimed.
class ActivityEntry : public HudEntry {
public:
    using HudEntry::HudEntry;
    void Awake() override;
    void ShowFor(const HudLevel& level) override;

private:
    void OnOpen(int id);
    void OnPrepareTick(int seconds);
    void OnProgressTick(int seconds);
    void OnReward(const std::string& reward);
    void ShowReward() const { rewardTip.SetActive(isInActivity && hasReward); }

    ui::Outlet<engine::Button> activityButton{hud, "BtnActivity"}, activityBackButton{hud, "BtnActivityBack"},
        activityTaskButton{hud, "BtnActivityTask"}, rewardTip{hud, "ImgRewardTip"};
    ui::Outlet<engine::Label> activityTimeText{hud, "TxtActicityTime"}, taskRewardText{hud, "TxtTaskReward"};
    ui::Outlet<> timeIcon{hud, "ImgTimeIcon"};
    ui::Outlet<engine::Image> activityIcon{hud, "ImgActivityIcon"};
    bool isInActivity = false, hasReward = false;
};

}  // namespace game
