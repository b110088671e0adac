/*
 * Holds the steps that bring the game up: the loading window, the configuration tables, then the
 * number symbols, procedures and controls that work with them, and last the first procedure.
 * InitConfig goes on to InitConfigOver only when the settings and the first level were read;
 * otherwise it ends in LoadingUI::ShowMissing. RegisterProcedure has to run before StartGame,
 * which starts one of the states registered there.
 */
#include "game/MineGameMain.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "engine/tasks/Wait.h"
#include "game/flow/ConfigMgr.h"
#include "game/flow/GameNames.h"
#include "game/flow/InsertControl.h"
#include "game/flow/LevelControl.h"
#include "game/flow/PlayerDataControl.h"
#include "game/flow/PrefabPoolControl.h"
#include "game/flow/Procedures.h"
#include "game/progression/KitchenwareControl.h"
#include "game/progression/ShopBuffControl.h"
#include "game/shop/CustomerControl.h"
#include "game/shop/OrderControl.h"
#include "game/shop/OrderProcessControl.h"
#include "game/shop/ProcessControl.h"
#include "game/shop/RoleControl.h"
#include "game/shop/ServiceControl.h"
#include "game/shop/StaffControl.h"
#include "game/shop/UITipsControl.h"
#include "game/windows/boot/LoadingUI.h"
#include "ui/pictures/ItemIcons.h"
#include "ui/windows/TransitionAnima.h"
#include "ui/windows/UIModule.h"

namespace game {

void MineGameMain::InitPatchManager()
{
    ui::LoadItemIcons();
    OpenLoadingUI();
}

// Runs across frames: when it waits, control goes back to InitPatchManager, so work that needs the
// window belongs behind the waits, where LoadingUIShow is. If Show gives no window, the first wait
// is skipped and the rest still runs.
engine::Task<> MineGameMain::OpenLoadingUI()
{
    if (LoadingUI* window = ui::UIModule::I().Show<LoadingUI>(true)) co_await window->Await();
    // The game before this one may have left the screen covered.
    if (ui::TransitionAnima::transitionState == ui::TransitionAnimaType::Hide) ui::TransitionAnima::I().Show({});
    core::CLog::Log("OpenLoadingUI");
    co_await engine::NextFrame();
    LoadingUIShow();
}

void MineGameMain::InitConfig(const std::shared_ptr<core::IResCallBackInfo>& config)
{
    // Checked before ConfigMgr gets the bundle: Initialize reads only once, so what it read from
    // an unusable bundle would stay until ConfigMgr::Reset.
    if (!config->GetText("LevelConfig")) return LoadingUI::ShowMissing("data/config");
    ConfigMgr& tables = ConfigMgr::Instance();
    tables.SetConfigABRes(config);
    tables.Initialize();
    // To start without them would cost the player's progress with the next save.
    if (!tables.settingConfig) return LoadingUI::ShowMissing("SettingConfig");
    if (!tables.dicLevel.Find(1)) return LoadingUI::ShowMissing("LevelConfig 1");
    InitConfigOver();
}

// Needs InitConfig first: dicLargeNum is empty until the tables are read, and an empty set of
// symbols would be handed over.
void MineGameMain::MnieGameProjectSetting()
{
    engine::OrderedMap<int, std::string> symbols;
    for (const auto& [size, number] : ConfigMgr::Instance().dicLargeNum) symbols.Add(size, number.magName);
    core::BigNumExtension::SetBigNumSymbol(symbols);
}

void MineGameMain::RegisterProcedure()
{
    core::GameFrameEntry::GetModule<core::ProcedureManager>().Register(
        core::MakeStates<core::ProcedureManager, ProcedurePreLoad, ProcedureStarGame, ProcedureExitGame>());
}

/// In this order they are initialised and stepped.
void MineGameMain::RegisterLogicCtr()
{
    // A control that builds on another has to stand behind it.
    core::IControl* const controls[] = {&PlayerDataControl::I(), &LevelControl::I(),        &UITipsControl::I(),
                                        &ProcessControl::I(),    &InsertControl::I(),       &KitchenwareControl::I(),
                                        &CustomerControl::I(),   &OrderControl::I(),        &BusyChefControl::I(),
                                        &WaiterControl::I(),     &RoleControl::I(),         &ShopBuffControl::I(),
                                        &PrefabPoolControl::I(), &OrderProcessControl::I(), &ServiceControl::I()};
    auto& logic = core::GameFrameEntry::GetModule<core::MineGameLogicModule>();
    for (core::IControl* control : controls) logic.RegisterLogicCtr(*control, false);
}

void MineGameMain::StartGame()
{
    core::GameFrameEntry::GetModule<core::ProcedureManager>().StartProcedure<ProcedurePreLoad>();
    core::MsgDispatcher::SendMessage(GlobalEventType::ConfigLoadOver);
}

}  // namespace game
