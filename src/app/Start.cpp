/*
 * Ties the program to the layers below it: collects their content types and actions, starts the
 * framework, shows the first scene and shuts everything down. `Start` and `ShowAlreadyRunning` are
 * alternatives, and each calls `StartFramework` before it takes anything from the assets. `End`
 * belongs after either of them, when no more frames follow.
 */
#include "app/Start.h"

#include "app/Framework.h"
#include "console/ConsoleTypes.h"
#include "core/frame/GameFrameEntry.h"
#include "core/log/RemoteLogManager.h"
#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "core/settings/GlobalData.h"
#include "debug/DebugTypes.h"
#include "engine/Player.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Paths.h"
#include "game/flow/APPInfo.h"
#include "game/flow/GameActions.h"
#include "game/flow/GameTypes.h"
#include "game/flow/MineGameMain.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/LoadingUI.h"
#include "media/MediaTypes.h"
#include "net/account/HttpManager.h"
#include "sdk/SdkTypes.h"
#include "ui/UITypes.h"
#include "ui/lang/LangModule.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/UIModule.h"

namespace app {
namespace {

// The notice needs its text in the right language, the library for that needs the project's
// settings, and those have to be awaited first.
engine::Task<> TellThatItRuns(engine::Canvas& canvas)
{
    co_await core::AppSetting::LoadProjectSetting();
    using core::GlobalData;
    ui::LangModule::I().SetLocalLangLibrary(GlobalData::localELangLibrary, GlobalData::appDefaultLangType);
    ui::ConfirmTips::ShowNotice(ui::GameFrameWorkLang::Get("GF.AlreadyRunning"), &engine::Player::Quit);
}

}  // namespace

void AddContentTypes(engine::ContentTypes& types)
{
    ui::AddUIContent(types);
    media::AddMediaTables();
    console::AddConsoleContent(types);
    sdk::AddSdkContent(types);
    game::AddGameContent(types);
    debug::AddDebugContent(types);
}

void AddActions(engine::Actions& actions)
{
    ui::AddUIActions(actions);
    media::AddMediaActions(actions);
    console::AddConsoleActions(actions);
    sdk::AddSdkActions(actions);
    game::AddGameActions(actions);
    debug::AddDebugActions(actions);
}

void Start(const Player& player)
{
    using resources::PatchProcess;
    // No packages give the old resources and V1, "V2" gives the new ones and V2. Any other name
    // gives the new ones with V1.
    core::AppSetting::UseNewRes = !player.packages.empty();
    game::MineGameMain::patchProcess = player.packages == "V2" ? PatchProcess::V2 : PatchProcess::V1;
    StartFramework({.folder = engine::Paths::Get().persistent + "/device",
                    .isTestVersion = player.isTester,
                    .isHeadless = player.isHeadless});
    if (!core::GlobalData::IsReleaseVersion()) {
        debug::RegisterDebugTypes();
        if (!core::FrameworkSettings::Get().logCollector.empty()) core::RemoteLogManager::Instance();
    }
    const auto scene = engine::Assets::Get().BuiltIn<engine::SceneTemplate>("MineGameMain");
    // Nothing could be shown without this scene, so the start fails here and not later with an
    // empty picture.
    if (!scene) throw std::runtime_error("there is no MineGameMain in its resources.zentra3d");
    engine::SceneObject::CopyChildren(scene->Root());
    game::AppBuildVersion::ShowAppBuildVersion();
}

void ShowAlreadyRunning()
{
    StartFramework({});
    const auto canvas = engine::Assets::Get().BuiltIn<engine::Template>("UI/UICanvas");
    // Without a canvas nobody could read or close the notice, so the program quits at once.
    if (!canvas) return engine::Player::Quit();
    // The task isn't awaited, so this may return before the notice is up.
    TellThatItRuns(*engine::SceneObject::Copy(canvas->Root()).GetComponent<engine::Canvas>());
}

void End()
{
    core::GameFrameEntry::Shutdown();
    // Comes after the shutdown, and is left out if there is no manager.
    if (net::HttpManager* server = net::HttpManager::Find()) server->SendLastUpload();
}

// Both halves are needed: no loading window is open before the first one appears either, and a
// shop may exist while that window still covers it.
bool IsPictureComplete() { return game::ElementManager::Exists() && !ui::UIModule::I().GetUI<game::LoadingUI>(); }

}  // namespace app
