#include "game/progression/store/InsertControl.h"

#include "core/log/CLog.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameDefine.h"
#include "game/base/LogColors.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/GiftControl.h"
#include "sdk/AppUserManager.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// The first steps make room for the rating window, others want an answer first. The picture on the way to a shop is
/// seen to its end, which may be later than the shop's.
bool IsAnotherWindowOpen()
{
    const ui::UIModule& windows = ui::UIModule::I();
    if (windows.GetUI("TransitionUI") || windows.GetUI("TransitionChapterUI")) return true;
    for (const auto& [name, window] : windows.UIList())
        if (name != "GuideUI" && !GameDefine::StaysOpen(name)) return true;
    return false;
}

bool IsInItsShop()
{
    const auto& settings = ConfigMgr::Instance().settingConfig;
    return settings && LevelControl::I().CurLevelId() == settings->EvaluateLevel;
}

}  // namespace

engine::Task<> InsertControl::ShowEvaluate()
{
    if (!IsInItsShop()) co_return;
    co_await engine::Until(
        [] { return !LevelControl::I().IsChanging() && !IsAnotherWindowOpen() && !GiftControl::I().IsOnItsWay(); });
    if (!IsInItsShop()) co_return;  // the player has gone on meanwhile
    core::CLog::LogByColor(kCyan, "弹出评价");
    sdk::AppUserManager::ShowEvaluate_M([=] { core::CLog::LogByColor(kCyan, "关闭评价"); });
}

}  // namespace game
