#include "game/player/InsertControl.h"

#include "core/log/CLog.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameDefine.h"
#include "game/base/LogColors.h"
#include "game/player/LevelControl.h"
#include "sdk/AppUserManager.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// The first steps make room for the rating window, others want an answer first.
bool IsAnotherWindowOpen()
{
    for (const auto& [name, window] : ui::UIModule::I().UIList())
        if (name != "GuideUI" && !GameDefine::StaysOpen(name)) return true;
    return false;
}

}  // namespace

engine::Task<> InsertControl::ShowEvaluate()
{
    co_await engine::Until([] { return !LevelControl::I().IsChanging() && !IsAnotherWindowOpen(); });
    const auto& settings = ConfigMgr::Instance().settingConfig;
    if (!settings || LevelControl::I().CurLevelId() != settings->EvaluateLevel) co_return;
    core::CLog::LogByColor(kCyan, "弹出评价");
    sdk::AppUserManager::ShowEvaluate_M([=] { core::CLog::LogByColor(kCyan, "关闭评价"); });
}

}  // namespace game
