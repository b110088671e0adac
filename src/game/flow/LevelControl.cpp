/*
 * Keeps the number of the current level in the saved record and runs the changes between levels
 * one at a time. JumpLevel either starts Change or puts the wish into `waiting`; Change runs
 * MoveTo, which loads the map, leaves the old shop and opens the new one, and EndChange then
 * starts what waits. `changingTo` is the lock of all this: it is 0 only while no change runs.
 * OnInit must come first, since the getters read the record through `data` unchecked. A timer
 * meanwhile counts the seconds played in each level.
 */
#include "game/flow/LevelControl.h"

#include <malloc.h>

#include <algorithm>
#include <stdexcept>

#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/time/TimeModule.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/tasks/Completion.h"
#include "game/flow/ConfigMgr.h"
#include "game/flow/GameNames.h"
#include "game/flow/PlayerDataControl.h"
#include "game/flow/ReportControl.h"
#include "game/flow/saves/SaveManagers.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/invites/InviteControl.h"
#include "game/shop/CustomerControl.h"
#include "game/shop/ElementManager.h"
#include "game/shop/OrderControl.h"
#include "game/shop/OrderProcessControl.h"
#include "game/shop/ProcessControl.h"
#include "game/shop/StaffControl.h"
#include "game/shop/UITipsControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/scene/GoldTipControl.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/windows/boot/TransitionChapterUI.h"
#include "game/windows/boot/TransitionUI.h"
#include "game/windows/hud/CommonTipUI.h"
#include "game/windows/hud/FlyPropUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/hud/OperationUI.h"
#include "game/world/VehicleControl.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = LevelControl;

}  // namespace

void LevelControl::OnInit()
{
    auto* manager = core::DataManagerPool::Instance().GetModel<LevelManager>();
    // Better to stop here than later: CurLevelId and its like follow `data` without a check.
    if (!manager) throw std::logic_error("the record of the level isn't loaded");
    data = &manager->LevelData;
    normalLevels = 0;
    // Adds 1 for each number below 1000. As normal levels have no gaps, the count is also the
    // number of the last one: rows 1, 2, 3 and 1001 give 3, which IsLastLevel compares with.
    for (const auto& [id, level] : ConfigMgr::Instance().dicLevel) normalLevels += id < ActivityLevelDivideLine;
    CountPlayTime();
    listeners.Add<&Self::OnEnterOrExitActivity>(this, GlobalEventType::EnterOrExitActivity);
}

void LevelControl::OnDispose()
{
    // The timer's callback holds `this`, so it must not outlive the control.
    core::GameFrameEntry::GetModule<core::TimeModule>().RemoveLoopTimer(timer);
    ui::UIModule& windows = ui::UIModule::I();
    windows.Close<CommonTipUI>();
    windows.Close<GameUI>();
    windows.Close<FlyPropUI>();
    windows.Close<OperationUI>();
    if (ElementManager::Exists()) ElementManager::Get().GetObject().Destroy();
    ControlBase::OnDispose();
}

const LevelConfig* LevelControl::CurLevelConfig() const { return ConfigMgr::Instance().dicLevel.Find(CurLevelId()); }

int LevelControl::GetExpandLevel() const
{
    const LevelConfig* level = CurLevelConfig();
    return level ? level->ExpandLevel : 0;
}

// --- the first level -------------------------------------------------------------------------------------------

engine::Task<> LevelControl::InitLevelInfo()
{
    // A game saved in activity 1002 with 7 as its backup opens 7. A record with 0 or less starts
    // at level 1.
    const int home = std::max(BackUpLevelID(), 1);
    // Set before the first wait, so that a jump asked for while the first shop opens is put into
    // `waiting`, and EndChange carries it out.
    changingTo = home;
    ui::UIModule& windows = ui::UIModule::I();
    windows.Show<CommonTipUI>();
    windows.Show<GameUI>();
    windows.Show<FlyPropUI>();
    // Turns the loader's callback into something to wait for: the lambda sets its own copy, which
    // wakes the wait on this one.
    engine::Completion<bool> loaded;
    resources::ResLoadHelper::LoadScene("GameScene", [loaded](const auto&) mutable { loaded.Set(true); });
    co_await loaded.Wait();
    if (!ConfigMgr::Instance().dicLevel.Find(home))
        co_return LoadingUI::ShowMissing(engine::Format("LevelConfig {0}", home));
    const Map map = co_await LoadMap(home);
    if (!map) co_return LoadingUI::ShowMissing(engine::Format("Maps/Map{0}", home));
    if (home != CurLevelId()) {  // an activity is never resumed
        core::MsgDispatcher::SendMessage(GlobalEventType::Relax_LevelPass);
        co_await Leave(home);
    }
    co_await OpenMap(map);
    EndChange();
}

// --- changes ---------------------------------------------------------------------------------------------------

void LevelControl::Relax_LevelPass()
{
    if (changingTo != 0) return core::CLog::Log("a level is passed once");
    // After the last normal level there is no row to go to: with levels 1 to 3, passing 3 asks for
    // 4, and JumpLevel just logs an error.
    JumpLevel(CurLevelId() + 1);
}

void LevelControl::JumpLevel(int levelId)
{
    // ShowTransition reads the row of the target unchecked and relies on this test, for waiting
    // levels as well.
    if (!ConfigMgr::Instance().dicLevel.Find(levelId))
        return core::CLog::Error(engine::Format("there is no level {0}", levelId));
    // With no change running, even the current level is accepted and opened anew.
    if (changingTo == 0) {
        Change(levelId);
    } else if (levelId == changingTo) {
        // The last wish counts, also when it is the level already under way: on the way to 5,
        // asking for 8 and then for 5 forgets the 8.
        waiting = 0;
        core::CLog::Log(engine::Format("already on the way to level {0}", levelId));
    } else {
        waiting = levelId;
    }
}

void LevelControl::GMJumpLevel(int levelId)
{
    // Tested here first, so that an unknown number is passed over without JumpLevel's error in the
    // log.
    if (ConfigMgr::Instance().dicLevel.Find(levelId)) JumpLevel(levelId);
}

void LevelControl::OnEnterOrExitActivity(core::MessageArgs arguments) { JumpLevel(arguments[0].Get<int>()); }

engine::Task<> LevelControl::Change(int levelId)
{
    // Must be set before the first wait; otherwise a second jump could start a change of its own
    // in the middle of this one.
    changingTo = levelId;
    try {
        co_await MoveTo(levelId);
    } catch (const std::exception&) {
        engine::Log::Exception("a change of levels", std::current_exception());
        // ClearScene may have thrown while the flag was set, and nothing else would take it back.
        isClearScene = false;
        CloseTransition();
    }
    // Stands after the `catch`, so it is reached on failure too. Without it `changingTo` would
    // stay set and later jumps would wait for good.
    EndChange();
}

void LevelControl::EndChange()
{
    // Both fields are emptied before Change is called, since it sets `changingTo` again. A waiting
    // level that is already current needs no change: on the way from 4 to 5 the player asks for 4,
    // and the map of 5 turns out to be missing.
    changingTo = 0;
    if (const int next = std::exchange(waiting, 0); next != 0 && next != CurLevelId()) Change(next);
}

engine::Task<> LevelControl::MoveTo(int levelId)
{
    core::MsgDispatcher::SendMessage(GlobalEventType::Relax_LevelPass);
    // Must come before Leave, which switches the level and resets the gold.
    PlayerDataControl::I().SaveGold();
    co_await ShowTransition(levelId);
    // Loaded before anything of the old shop is touched, so that a missing map costs no more than
    // the transition.
    if (const Map map = co_await LoadMap(levelId)) {
        co_await Leave(levelId);
        co_await OpenMap(map);
        // Once more, so that no record's last copy is one of the old shop.
        core::MsgDispatcher::SendMessage(GlobalEventType::SaveGameData);
    } else {
        core::CLog::Error(engine::Format("the map of level {0} is missing; the shop stays open", levelId));
        CloseTransition();
    }
}

engine::Task<LevelControl::Map> LevelControl::LoadMap(int levelId)
{
    engine::Completion<Map> loaded;
    resources::ResLoadHelper::LoadPrefab(engine::Format("Maps/Map{0}", levelId),
                                         [loaded](const Map& map) mutable { loaded.Set(map); });
    const Map map = co_await loaded.Wait();
    // Nothing loaded and a load without a main object both become null, the one case callers
    // check.
    co_return map && map->mainObject() ? map : nullptr;
}

engine::Task<> LevelControl::ShowTransition(int levelId) const
{
    const LevelConfig* from = CurLevelConfig();
    const LevelConfig* to = ConfigMgr::Instance().dicLevel.Find(levelId);
    ui::UIModule& windows = ui::UIModule::I();
    ui::BaseUI* window = nullptr;
    // Going from chapter 1 to 2 shows the chapter window. Without a row for the current level
    // there is no chapter to compare, so the plain window is shown.
    if (from && from->ChapterID != to->ChapterID)
        window = windows.Show<TransitionChapterUI>(from->ChapterID, to->ChapterID);
    else
        window = windows.Show<TransitionUI>(CurLevelId(), levelId);
    if (window) co_await window->Await();
}

void LevelControl::CloseTransition() const
{
    if (auto* window = ui::UIModule::I().GetUI<TransitionUI>()) window->MarkSceneLoaded();
    if (auto* window = ui::UIModule::I().GetUI<TransitionChapterUI>()) window->EnterCloseState();
}

void LevelControl::SetLevelId(int levelId)
{
    if (levelId <= 0) return;
    // Must precede the new levelId, for it stores the level being left. Going from 7 to 1002 backs
    // up 7; going on from 1002 to 1003 leaves the 7 alone.
    if (IsActivity(levelId) && !IsActivity(CurLevelId())) data->levelBackUpId = CurLevelId();
    data->levelId = levelId;
    const LevelConfig* level = CurLevelConfig();
    if (!level || level->ChapterID == data->chapterID) return;
    // Sent before the new chapter is stored, with the old number first and the new one second.
    // Levels within the same chapter, or without a row, send nothing.
    core::MsgDispatcher::SendMessage(GlobalEventType::ChapterChanged, data->chapterID, level->ChapterID);
    data->chapterID = level->ChapterID;
}

/// What is saved from now on is the new shop.
engine::Task<> LevelControl::Leave(int levelId)
{
    // This and the play time belong to the level being left, so both are taken before SetLevelId;
    // ClearScene may empty the list of times. From 5 to 6 the result is true, from 1002 to 7 or
    // from 7 to 1002 it is false.
    const bool betweenNormalLevels = !IsActivity(levelId) && !IsActivity(CurLevelId());
    ReportControl::Report_game_complete(PlayTime());
    isInActivity = IsActivity(levelId);
    SetLevelId(levelId);
    co_await ClearScene(betweenNormalLevels);
}

engine::Task<> LevelControl::ClearScene(bool betweenNormalLevels)
{
    isClearScene = true;
    BusyChefControl::I().Clear();
    WaiterControl::I().Clear();
    CustomerControl::I().Clear();
    KitchenwareControl::I().Clear();
    OrderControl::I().Clear();
    OrderProcessControl::I().Clear();
    ProcessControl::I().Clear();
    GoldTipControl::I().Clear();
    UITipsControl::I().Clear();
    VehicleControl::I().Clear();
    InviteControl::I().Clear();
    CloseWindows();  // gold that flies there still belongs to the old shop
    // Across an activity, in either direction, this data is kept; only a change from one normal
    // level to another drops it.
    if (betweenNormalLevels) {
        ShopPublicityControl::I().Clear();
        PlayerDataControl::I().Clear();
    }
    engine::Destroy(mapObject.Get());
    co_await engine::EndOfFrame();  // until then the old shop's objects hold on to their pictures
    co_await engine::Done(engine::Assets::Get().ReleaseUnused());
    malloc_trim(0);  // gives the system back what lies between the things that stay
    isClearScene = false;
    PlayerDataControl::I().ResetGoldNum();
    // Sent after the reset of the gold, so that what is saved belongs to the new shop.
    core::MsgDispatcher::SendMessage(GlobalEventType::SaveGameData);
}

void LevelControl::CloseWindows() const
{
    ui::UIModule& windows = ui::UIModule::I();
    // Closing may change the list of windows, so the names are gathered before the first one is
    // closed.
    std::vector<std::string> closing;
    const auto& keep = GameDefine::UIDontClosedWhiteList;
    for (const auto& [name, window] : windows.UIList())
        if (std::find(keep.begin(), keep.end(), name) == keep.end()) closing.push_back(name);
    for (const std::string& name : closing) windows.CloseForName(name);
    // If these two windows stay open, what they show still comes from the old shop and has to be
    // emptied.
    if (auto* operation = windows.GetUI<OperationUI>()) operation->HideAllInfoItem();
    if (auto* flights = windows.GetUI<FlyPropUI>()) flights->Clear();
}

engine::Task<> LevelControl::OpenMap(Map map)
{
    const Map last = std::exchange(openMap, map);
    // If the same map is opened again, the loader may hand out the same info; unloading it here
    // would take away what is instantiated below.
    if (last && last != map) core::GameFrameEntry::GetModule<resources::ResourcesModule>().UnloadUnusedBundle(last);
    ReportControl::Report_game_start();
    co_await engine::Seconds(0.1);
    mapObject = map->Instantiate(true);
    if (mapObject && ElementManager::Exists()) ElementManager::Get().SetMapElementData(*mapObject);
    CloseTransition();
    core::MsgDispatcher::SendMessage(GlobalEventType::CheckMapPassAndAllPackEntryTip);
}

// --- play time -------------------------------------------------------------------------------------------------

int LevelControl::PlayTime() const
{
    // A level left before its first second was counted has no entry, and its time is 0.
    for (const LevelGameTime& time : PlayerDataControl::I().LevelGameTimes())
        if (time.levelID == CurLevelId()) return time.gameTime;
    return 0;
}

/// The list is emptied with each change of normal levels, so each second looks for its place anew.
void LevelControl::CountPlayTime()
{
    const auto countSecond = [this](int) {
        auto& times = PlayerDataControl::I().LevelGameTimes();
        auto place = std::find_if(times.begin(), times.end(), [&](auto& each) { return each.levelID == CurLevelId(); });
        // In the first second of level 8 there is no entry yet, so {8, 0} is added and then
        // counted up to 1. `insert` returns the new place, as the old iterator may no longer be
        // valid.
        if (place == times.end()) place = times.insert(times.end(), {CurLevelId(), 0});
        ++place->gameTime;
    };
    timer = core::GameFrameEntry::GetModule<core::TimeModule>().AddLoopTimer(1, {this, countSecond}, true, false);
}

}  // namespace game
