/*
 * Asks for a rating only when the current level equals EvaluateLevel, logging both the request and
 * its closing; without loaded settings it returns before doing either.
 */
#include "game/flow/InsertControl.h"

#include "core/log/CLog.h"
#include "game/flow/ConfigMgr.h"
#include "game/flow/LevelControl.h"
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
