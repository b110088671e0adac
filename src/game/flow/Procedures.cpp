/*
 * Three states lead the game from preloading through play to its exit. The first waits for its
 * assets and then changes to ProcedureStarGame, which runs a timer for reports and saves and
 * listens for ReadyExitGame. That message brings the last state, which saves and then announces
 * the exit.
 */
#include "game/flow/Procedures.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/frame/GameStartEntry.h"
#include "core/messages/GlobalEventType.h"
#include "core/saves/DataManagerPool.h"
#include "core/saves/UserDataPrefs.h"
#include "core/settings/AppSetting.h"
#include "core/time/TimeModule.h"
#include "engine/base/Log.h"
#include "game/flow/DebugCostomControl.h"
#include "game/player/LevelControl.h"
#include "game/player/statistics/GameStatisticsControl.h"
#include "game/progression/store/IapControl.h"
#include "game/shop/effects/EffectControl.h"
#include "game/shop/tips/UITipsControl.h"
#include "game/windows/gm/GMUI.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Machine = core::Fsm<core::ProcedureManager>;
using Leaving = core::GlobalEventType;

}  // namespace

// --- before the game -------------------------------------------------------------------------------------------

void ProcedurePreLoad::OnEnter(Machine& fsm)
{
    ProcedureBase::OnEnter(fsm);
    statistics::GameStatisticsControl::I().OnInit({});
    PreLoad(fsm);
}

engine::Task<> ProcedurePreLoad::PreLoad(Machine& fsm)
{
    try {
        EffectControl::I().PreLoad();
        // No state is changed on this way out, so the game proper is not entered.
        if (!co_await UITipsControl::I().PreLoad()) co_return;  // the game was closed meanwhile
        engine::Log::Info("预加载完成");
    } catch (const std::exception&) {
        // A failed preload is logged and no more: control falls through to the change of state,
        // and the game starts anyway.
        engine::Log::Exception("what is loaded ahead", std::current_exception());
    }
    ChangeState<ProcedureStarGame>(fsm);
}

// --- the game --------------------------------------------------------------------------------------------------

void ProcedureStarGame::OnEnter(Machine& fsm)
{
    ProcedureBase::OnEnter(fsm);
    // Kept because OnReadyExitGame gets no machine from its message, yet needs one to change the
    // state.
    machine = &fsm;
    listeners.Add<&ProcedureStarGame::OnReadyExitGame>(this, Leaving::ReadyExitGame);
    IapControl::Instance().InitIap(true);
    constexpr int kSeconds = core::GameConst::ReportIntervalTimes;
    const auto tick = [](int seconds) {
        // Play time is reported on every tick, even without focus; only the saving below depends
        // on focus.
        sdk::ReportManager::ReportGamePlayTime(seconds);
        if (!core::GameFrameWorkMono::GetInstance().HasFocus) return;  // all is being saved
        // Nothing tells of a crash beforehand, so it costs half a minute at most.
        core::DataManagerPool::Instance().SaveOnDevice();
        core::UserDataPrefs::OnSave(core::When::Later);
    };
    // The id is kept so that OnLeave can remove the timer; otherwise it would go on ticking after
    // the state was left.
    timer = core::GameFrameEntry::GetModule<core::TimeModule>().AddLoopTimer(kSeconds, true, {this, tick}, true, false);
    sdk::ReportManager::StartGameModel(core::MineGameModel::LevelModel);
    DebugCostomControl::AddFunction("打开游戏内GM界面", [](const std::string&) { ui::UIModule::I().Show<GMUI>(); });
    core::GameStartEntry::EnterGame = true;
    // The level comes last, when the exit listener, the purchases and the timer are already in
    // place.
    LevelControl::I().InitLevelInfo();
}

void ProcedureStarGame::OnLeave(Machine& fsm, bool isShutdown)
{
    ProcedureBase::OnLeave(fsm, isShutdown);
    // Closed only on a change to another state; at a shutdown this step is left out, while the
    // timer and the listeners go in both cases.
    if (!isShutdown) sdk::IapManager::I().CloseIapProcedure();
    core::GameFrameEntry::GetModule<core::TimeModule>().RemoveLoopTimer(timer);
    listeners.Clear();
}

void ProcedureStarGame::OnReadyExitGame()
{
    // Sent before the change, so its listeners are called while this state is still the current
    // one.
    Leaving::MineGameExitLogic.Send();
    ChangeState<ProcedureExitGame>(*machine);
}

// --- after it --------------------------------------------------------------------------------------------------

void ProcedureExitGame::OnEnter(Machine& fsm)
{
    ProcedureBase::OnEnter(fsm);
    // Saved before ExitGame goes out, so that the data is handed over for saving before anybody
    // reacts to the exit.
    core::UserDataPrefs::OnSave();
    Leaving::ExitGame.Send();
}

}  // namespace game
