#pragma once

#include <string>

#include "engine/tasks/Task.h"

namespace sdk {

/// A game's own way to ask for a rating and to thank for it. Its window tells the player's choice to
/// `AppUserManager::DriveEvaluateUserChoise`.
class IDriveEvaluateProcedure : public engine::TaskOwner {
public:
    void StartDriveEvaluate(const std::string& style);
    /// Only the first one counts.
    void OnDriveEvaluateRated(int stars);

protected:
    virtual void OpenDirveEvaluateUI() = 0;
    virtual void SendReward() = 0;
    virtual void CloseDirveEvaluateUI() = 0;

private:
    engine::Task<> RewardLater();

    int enoughStars = 4;
    bool isHandled = false;
};

}  // namespace sdk
