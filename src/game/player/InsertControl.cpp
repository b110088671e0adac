#include "game/player/InsertControl.h"

#include "core/log/CLog.h"
#include "game/base/ConfigMgr.h"
#include "game/player/LevelControl.h"
#include "sdk/AppUserManager.h"

namespace game {

void InsertControl::ShowEvaluate() const
{
    constexpr glm::vec4 kCyan{0, 1, 1, 1};
    const auto& settings = ConfigMgr::Instance().settingConfig;
    if (!settings || LevelControl::I().CurLevelId() != settings->EvaluateLevel) return;
    core::CLog::LogByColor(kCyan, "弹出评价");
    sdk::AppUserManager::ShowEvaluate_M([=] { core::CLog::LogByColor(kCyan, "关闭评价"); });
}

}  // namespace game
