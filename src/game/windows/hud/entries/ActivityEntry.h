#pragma once

#include "game/windows/hud/HudEntry.h"

namespace game {

/// The way into the activity with its countdown; inside, the way back and the tasks with the reward that can be
/// claimed.
class ActivityEntry : public HudEntry {
public:
    explicit ActivityEntry(const ui::UIObject& hud);
    void ShowFor(const HudLevel& level) override;

private:
    void OnOpen(int id);
    void OnPrepareTick(int seconds);
    void OnProgressTick(int seconds);
    void OnReward(const std::string& reward);
    void ShowReward() const { Show("ImgRewardTip", isInActivity && hasReward); }

    bool isInActivity = false, hasReward = false;
};

}  // namespace game
