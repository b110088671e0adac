#include "sdk/prompts/IDriveEvaluateProcedure.h"

#include "core/settings/GlobalData.h"
#include "engine/tasks/Wait.h"
#include "sdk/AppUserManager.h"
#include "sdk/ReportManager.h"

namespace sdk {

void IDriveEvaluateProcedure::StartDriveEvaluate(const std::string& style)
{
    if (style == "3.4") enoughStars = 4;
    if (style == "3.5") enoughStars = 5;
    OpenDirveEvaluateUI();
}

void IDriveEvaluateProcedure::OnDriveEvaluateRated(int stars)
{
    if (std::exchange(isHandled, true)) return;
    ReportManager::ReportEvent("jilihaoping", std::to_string(stars) + "X", 0);
    if (stars >= enoughStars) {
        AppUserManager::ShowEvaluate();
        RewardLater();
    }
    CloseDirveEvaluateUI();
    core::GlobalData::SetIsShowEvaluate(1);
    core::UserDataPrefs::OnSave();
}

/// Nobody can see whether the player has rated: a moment on the shop's page has to do.
engine::Task<> IDriveEvaluateProcedure::RewardLater()
{
    constexpr double kMoment = 5;
    co_await engine::UnscaledSeconds(kMoment);
    SendReward();
}

}  // namespace sdk
