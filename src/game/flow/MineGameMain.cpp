/*
 * Carries the game's start from the loading window to the first procedure. InitPatchManager opens
 * that window, and the coroutine behind it goes on either to patch the package or straight to
 * LoadingUIShow. InitConfig fills ConfigMgr and calls InitConfigOver only when the settings and
 * level 1 are present; otherwise a missing notice ends the start there. MnieGameProjectSetting
 * reads those tables, so it has to come after them. StartGame enters a procedure that
 * RegisterProcedure must have registered before.
 */
#include "game/flow/MineGameMain.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/settings/AppSetting.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/Log.h"
#include "engine/device/Input.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameNames.h"
#include "game/base/PrefabPoolControl.h"
#include "game/flow/LevelChange.h"
#include "game/flow/Procedures.h"
#include "game/flow/guides/Guides.h"
#include "game/player/EverySecond.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/progression/activities/ActivityControl.h"
#include "game/progression/activities/TaskControl.h"
#include "game/progression/boosts/ShopBuffControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/progression/guides/GuideControl.h"
#include "game/progression/store/GiftControl.h"
#include "game/progression/store/InsertControl.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/coins/GoldTipControl.h"
#include "game/shop/effects/EffectControl.h"
#include "game/shop/facilities/ShopFacilityControl.h"
#include "game/shop/floor/ProcessControl.h"
#include "game/shop/floor/RoleSpeeds.h"
#include "game/shop/floor/SceneTaps.h"
#include "game/shop/floor/TransPortControl.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/shop/machines/KitchenwareControl.h"
#include "game/shop/machines/OfflineReward.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/orders/OrderControl.h"
#include "game/shop/orders/OrderProcessControl.h"
#include "game/shop/roles/CustomerControl.h"
#include "game/shop/roles/RoleControl.h"
#include "game/shop/roles/ServiceControl.h"
#include "game/shop/roles/StaffControl.h"
#include "game/shop/tips/UITipsControl.h"
#include "game/shop/work/Responsibilities.h"
#include "game/windows/boot/LoadingUI.h"
#include "game/world/NPCCtrl.h"
#include "game/world/VehicleControl.h"
#include "resources/packages/NewResLoadHelper.h"
#include "ui/pictures/ItemIcons.h"
#include "ui/windows/TransitionAnima.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

// The fold over the comma runs from left to right, so the controls are registered in the order of
// the template arguments.
template <class... Controls>
void Register()
{
    auto& logic = core::GameFrameEntry::GetModule<core::MineGameLogicModule>();
    (logic.RegisterLogicCtr(Controls::I(), false), ...);
}

}  // namespace

void MineGameMain::InitPatchManager()
{
    ui::LoadItemIcons();
    // The returned task is dropped: what follows the loading window is started at the end of the
    // coroutine, not by the caller of this method.
    OpenLoadingUI();
}

engine::Task<> MineGameMain::OpenLoadingUI()
{
    // Show may give no window; then there is nothing to wait for and the start goes on without it.
    if (LoadingUI* window = ui::UIModule::I().Show<LoadingUI>(true)) co_await window->Await();
    // The game before this one may have left the screen covered.
    if (ui::TransitionAnima::transitionState == ui::TransitionAnimaType::Hide) ui::TransitionAnima::I().Show({});
    engine::Log::Info("OpenLoadingUI");
    // Patching or loading begins no earlier than the next frame, when the window and the
    // transition have already been asked for.
    co_await engine::NextFrame();
    core::AppSetting::UseNewRes ? RenewPackage() : LoadingUIShow();
}

/// Nothing was read from the package yet, so even a version that can't start the game gives way to the next one.
void MineGameMain::RenewPackage()
{
    resources::PatchManager patcher(patchProcess);
    // Only V2 reports its download; under V1, the default, the window gets no progress from here.
    if (patchProcess == resources::PatchProcess::V2)
        patcher.callbacks.progress = [](int, int, std::int64_t all, std::int64_t bytes) {
            // The window is looked up anew on each report, as it may have been closed meanwhile. A
            // total of 0 is skipped to avoid dividing by it; 25 of 100 bytes are shown as 0.25.
            auto* window = ui::UIModule::I().GetUI<LoadingUI>();
            if (window && all > 0) window->ShowDownload(static_cast<float>(bytes) / static_cast<float>(all));
        };
    // This object may be gone when patching ends, so the callback holds a Ref and tests it before
    // going on.
    patcher.StartPatch([self = engine::Ref(this)] {
        const auto* package = core::GameFrameEntry::GetModule<resources::PackageResourcesModule>().Package();
        // An outdated package starts the game again under the same name, and the return keeps this
        // run from loading anything more. Without a package the normal way is taken.
        if (package && package->IsOutdated())
            return core::GameFrameEntry::StartGame(core::AppSetting::MineGameName(), "");
        if (self) self->LoadingUIShow();
    });
}

/// All tables lie in one bundle.
void MineGameMain::InitConfig_newRes()
{
    // Loading ends later than this call, hence the Ref again. A failed bundle ends in the notice
    // and never reaches InitConfig.
    resources::NewResLoadHelper::LoadAllAssets("LevelConfig", [self = engine::Ref(this)](const auto& tables) {
        if (self) tables->Failed() ? LoadingUI::ShowMissing("DefaultPackage") : self->InitConfig(tables);
    });
}

void MineGameMain::InitConfig(const std::shared_ptr<core::IResCallBackInfo>& config)
{
    // Tested before the Reset, so a bundle without the level table leaves ConfigMgr as it was.
    if (!config->GetText("LevelConfig")) return LoadingUI::ShowMissing("data/config");
    // The instance is fetched after the Reset, so no reference is held across it.
    ConfigMgr::Reset();
    ConfigMgr& tables = ConfigMgr::Instance();
    // The source is set before Initialize, which fills the tables tested below.
    tables.SetConfigABRes(config);
    tables.Initialize();
    // To start without them would cost the player's progress with the next save.
    if (!tables.settingConfig) return LoadingUI::ShowMissing("SettingConfig");
    // Level 1 stands for the whole table: if it can't be found, the start stops here.
    if (!tables.dicLevel.Find(1)) return LoadingUI::ShowMissing("LevelConfig 1");
    InitConfigOver();
}

void MineGameMain::MnieGameProjectSetting()
{
    engine::Input::SetMultiTouch(false);
    engine::OrderedMap<int, std::string> symbols;
    // Each size is mapped to its suffix for writing large numbers. The sizes come from ConfigMgr,
    // so empty tables would leave big numbers without symbols.
    for (const auto& [size, number] : ConfigMgr::Instance().dicLargeNum) symbols.Add(size, number.magName);
    core::BigNumExtension::SetBigNumSymbol(symbols);
}

void MineGameMain::RegisterProcedure()
{
    // The states are only made known here; the first is entered in StartGame.
    core::GameFrameEntry::GetModule<core::ProcedureManager>().Register(
        core::MakeStates<core::ProcedureManager, ProcedurePreLoad, ProcedureStarGame, ProcedureExitGame>());
}

/// In this order they are initialised and stepped.
void MineGameMain::RegisterLogicCtr()
{
    // PlayerDataControl stands first, so it is initialised before the controls that follow. A new
    // control belongs behind those whose OnInit it relies on.
    Register<PlayerDataControl, LevelControl, LevelChange, UITipsControl, EverySecond, ProcessControl, RoleSpeeds,
             SceneTaps, OfflineReward, FortuneCat, ShopExpansion, InsertControl, KitchenwareControl, CustomerControl,
             OrderControl, BusyChefControl, WaiterControl, ShopFacilityControl, ShopPublicityControl, RoleControl,
             ShopBuffControl, GuideControl, GoldTipControl, ShopControl, PiggyBankControl,
             DecorationSpecialPropertyControl, DecorationControl, PrefabPoolControl, EffectControl, ActivityControl,
             TaskControl, VehicleControl, TransPortControl, MapPassCtrl, NPCCtrl, LimitedTimePackCtrl, InviteControl,
             OrderProcessControl, ServiceControl, GiftControl>();
    InstallResponsibilities();
    GuideControl& guides = GuideControl::I();
    // GuideControl takes each guide over as a unique_ptr, so nothing here may keep a pointer to
    // one for its own use.
    guides.AddGuide(std::make_unique<UnlockKitchenwareGuide>());
    guides.AddGuide(std::make_unique<UngradeShopFacilityGuide>());
    guides.AddGuide(std::make_unique<UnlockShopBuffGuide>());
}

void MineGameMain::StartGame()
{
    core::GameFrameEntry::GetModule<core::ProcedureManager>().StartProcedure<ProcedurePreLoad>();
    // Sent after the procedure was started, so listeners hear of the tables when the preload has
    // already been asked for.
    GlobalEventType::ConfigLoadOver.Send();
}

}  // namespace game
