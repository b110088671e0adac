/*
 * Opens the first shop and leads from one shop to another. OpenFirst and MoveTo are the ways in;
 * both catch what is thrown and hand it to GiveUp. A change shows a transition window, loads the
 * new map, then lets Leave switch the level and clear the old shop before OpenMap builds the new
 * one. The map is loaded before Leave, so a missing one leaves the old shop as it was. Between
 * changes openMap holds the loaded map and mapObject the object made from it, which the next
 * ClearScene destroys.
 */
#include "game/flow/LevelChange.h"

#include <malloc.h>

#include "core/log/CLog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/flow/ShopOrder.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/windows/boot/TransitionChapterUI.h"
#include "game/windows/boot/TransitionUI.h"
#include "game/windows/hud/CommonTipUI.h"
#include "game/windows/hud/FlyPropUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/hud/OperationUI.h"
#include "game/world/NPCCtrl.h"
#include "ui/windows/UIModule.h"

namespace game {

using resources::UILoads;

namespace {

// Either window can cover a change, depending on whether the chapter changes too, so both are
// asked.
bool IsTransitionOpen()
{
    const ui::UIModule& windows = ui::UIModule::I();
    return windows.GetUI<TransitionUI>() || windows.GetUI<TransitionChapterUI>();
}

}  // namespace

// From here on the port leads to this control; OnDispose has to take it out again, or the port
// would keep a dangling pointer.
void LevelChange::OnInit() { core::Port<LevelRoad>::Install(this); }

void LevelChange::OnDispose()
{
    // Comes first, so that nobody reaches a half-disposed control through the port.
    core::Port<LevelRoad>::Install(nullptr);
    ui::UIModule& windows = ui::UIModule::I();
    windows.Close<CommonTipUI>();
    windows.Close<GameUI>();
    windows.Close<FlyPropUI>();
    windows.Close<OperationUI>();
    if (ElementManager::Exists()) ElementManager::Get().GetObject().Destroy();
    if (openMap) std::exchange(openMap, nullptr)->Release();
    ControlBase::OnDispose();
}

// --- the first level -------------------------------------------------------------------------------------------

engine::Task<bool> LevelChange::OpenFirst(int levelId)
{
    // False comes only from OpenShop, when the scene, the level's row or its map is missing. An
    // exception is logged by GiveUp and the result is still true.
    try {
        co_return co_await OpenShop(levelId);
    } catch (const std::exception&) {
        GiveUp();
    }
    co_return true;
}

/// False if the game can't go on.
engine::Task<bool> LevelChange::OpenShop(int levelId)
{
    ui::UIModule& windows = ui::UIModule::I();
    windows.Show<CommonTipUI>();
    windows.Show<GameUI>();
    windows.Show<FlyPropUI>();
    const auto scene = UILoads::Get().LoadScene("GameScene");
    co_await engine::Done(scene);
    if (scene->Failed()) co_return LoadingUI::ShowMissing("GameScene"), false;
    // Not awaited: the map needn't wait for the operation window.
    if (ElementManager::Exists()) OpenOperationLayer();
    if (!ConfigMgr::Instance().dicLevel.Find(levelId))
        co_return LoadingUI::ShowMissing(engine::Format("LevelConfig {0}", levelId)), false;
    const Map map = co_await LoadMap(levelId);
    if (!map) co_return LoadingUI::ShowMissing(engine::Format("Maps/Map{0}", levelId)), false;
    // If another level than the wanted one is current, it is left in the same way as in Go. If it
    // is the same, the map is opened without clearing anything.
    if (levelId != LevelControl::I().CurLevelId()) {
        GlobalEventType::Relax_LevelPass.Send();
        co_await Leave(levelId);
    }
    co_await OpenMap(map);
    co_return true;
}

/// What lies between the finger and the shop.
engine::Task<> LevelChange::OpenOperationLayer()
{
    const engine::Ref<OperationUI> layer = ui::UIModule::I().Show<OperationUI>();
    if (!layer) co_return;
    co_await layer->Await();
    // Asked again after the wait, during which the window may have been closed or the scene may
    // have gone. The handlers below keep the bare address of the scroll.
    if (!layer || !ElementManager::Exists()) co_return;
    SceneScroll& scroll = ElementManager::Get().Scroll();
    layer->RegisterAllOperationEvent(TouchImage::Handler::To<&SceneScroll::OnScenePointerDown>(&scroll),
                                     TouchImage::Handler::To<&SceneScroll::OnSceneDrag>(&scroll),
                                     TouchImage::Handler::To<&SceneScroll::OnScenePointerUp>(&scroll));
}

// --- changes ---------------------------------------------------------------------------------------------------

engine::Task<> LevelChange::MoveTo(int levelId)
{
    try {
        co_await Go(levelId);
    } catch (const std::exception&) {
        GiveUp();
    }
}

/// Leaves everything as it stands. Called in a `catch`: what went wrong goes to the log.
void LevelChange::GiveUp() const
{
    engine::Log::Exception("a change of levels", std::current_exception());
    // ClearScene may have thrown between setting this flag and taking it back; left set, the game
    // would go on as if the shop were still being cleared.
    LevelControl::I().SetClearScene(false);
    StayOpen();
}

/// The street was emptied before anything could fail.
void LevelChange::StayOpen() const
{
    NPCCtrl::I().FillStreet();
    // Needed after a failure too: Go waits until no transition window is open, so one left
    // standing would hold up the next change.
    CloseTransition();
}

engine::Task<> LevelChange::Go(int levelId)
{
    // The one of the change just before would lift in the middle of this one.
    co_await engine::Until([] { return !IsTransitionOpen(); });
    GlobalEventType::Relax_LevelPass.Send();
    // Done while the old level is still the current one; Leave switches the level and ends by
    // resetting the gold.
    PlayerDataControl::I().SaveGold();
    co_await ShowTransition(levelId);
    if (const Map map = co_await LoadMap(levelId)) {
        co_await Leave(levelId);
        co_await OpenMap(map);
        // Once more, so that no record's last copy is one of the old shop.
        GlobalEventType::SaveGameData.Send();
    } else {
        core::CLog::Error(engine::Format("the map of level {0} is missing; the shop stays open", levelId));
        StayOpen();
    }
}

engine::Task<LevelChange::Map> LevelChange::LoadMap(int levelId)
{
    const Map map = UILoads::Get().LoadPrefab(engine::Format("Prefabs/Maps/Map{0}", levelId));
    co_await engine::Done(map);
    // A handle without a template counts as no map, so callers have a single null to check.
    co_return map->Get<engine::Template>() ? map : nullptr;
}

// Expects levelId to have a row in dicLevel. From chapter 1 to chapter 2 the chapter window is
// shown; within a chapter, or if the current level has no row, it is the plain one.
engine::Task<> LevelChange::ShowTransition(int levelId) const
{
    const LevelConfig* from = LevelControl::I().CurLevelConfig();
    const LevelConfig* to = ConfigMgr::Instance().dicLevel.Find(levelId);
    ui::UIModule& windows = ui::UIModule::I();
    ui::BaseUI* window = nullptr;
    if (from && from->ChapterID != to->ChapterID)
        window = windows.Show<TransitionChapterUI>(from->ChapterID, to->ChapterID);
    else
        window = windows.Show<TransitionUI>(LevelControl::I().CurLevelId(), levelId);
    if (window) co_await window->Await();
}

void LevelChange::CloseTransition() const
{
    if (auto* window = ui::UIModule::I().GetUI<TransitionUI>()) window->MarkSceneLoaded();
    if (auto* window = ui::UIModule::I().GetUI<TransitionChapterUI>()) window->EnterCloseState();
}

engine::Task<> LevelChange::Leave(int levelId)
{
    // Worked out before Enter changes the current level. With level 5 backed up, going to 6 begins
    // anew, while going back to 5 or into an activity doesn't, and the player's data is kept.
    const bool beginsAnew = !GameDefine::IsActivity(levelId) && levelId != LevelControl::I().BackUpLevelID();
    LevelControl::I().Enter(levelId);
    co_await ClearScene(beginsAnew);
}

engine::Task<> LevelChange::ClearScene(bool beginsAnew)
{
    LevelControl::I().SetClearScene(true);
    ClearShop();
    CloseWindows();  // gold that flies there still belongs to the old shop
    ActivityControl::I().Clear();
    if (beginsAnew) {
        ShopPublicityControl::I().Clear();
        PlayerDataControl::I().Clear();
    }
    engine::Destroy(mapObject.Get());
    co_await engine::EndOfFrame();  // until then the old shop's objects hold on to their pictures
    co_await engine::Done(engine::Assets::Get().ReleaseUnused());
    malloc_trim(0);  // gives the system back what lies between the things that stay
    LevelControl::I().SetClearScene(false);
    PlayerDataControl::I().ResetGoldNum();
    // Saved last, when the level has been switched and the gold reset, so the record describes the
    // new shop.
    GlobalEventType::SaveGameData.Send();
}

void LevelChange::CloseWindows() const
{
    ui::UIModule& windows = ui::UIModule::I();
    // The names are gathered first, because closing a window may change the list that the loop
    // walks through.
    std::vector<std::string> closing;
    for (const auto& [name, window] : windows.UIList())
        if (!GameDefine::StaysOpen(name)) closing.push_back(name);
    for (const std::string& name : closing) windows.CloseForName(name);
    if (auto* operation = windows.GetUI<OperationUI>()) operation->HideAllInfoItem();
    if (auto* flights = windows.GetUI<FlyPropUI>()) flights->Clear();
}

engine::Task<> LevelChange::OpenMap(Map map)
{
    // The old map's handle is given back only here, after Leave has destroyed the object made from
    // it.
    if (const Map last = std::exchange(openMap, map)) last->Release();
    UILoads::Get().UnloadUnused();
    ReportControl::Report_game_start();
    co_await engine::Seconds(0.1);
    mapObject = map->Instantiate(true);
    if (mapObject && ElementManager::Exists()) FillShop(*mapObject);
    // The window goes only after the shop has been filled, so the player doesn't see it half
    // built.
    CloseTransition();
    core::GameFrameEntry::EnterHomeUI();
    GlobalEventType::CheckMapPassAndAllPackEntryTip.Send();
}

}  // namespace game
