#include "app/Start.h"

#include "app/DoorBell.h"
#include "app/Framework.h"
#include "app/Toasts.h"
#include "core/frame/GameFrameEntry.h"
#include "core/settings/GlobalData.h"
#include "debug/DebugTypes.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "game/flow/APPInfo.h"
#include "game/flow/GameActions.h"
#include "game/flow/GameTypes.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/LoadingUI.h"
#include "ui/UITypes.h"
#include "ui/windows/UIModule.h"

namespace app {

void AddContentTypes(engine::ContentTypes& types)
{
    ui::AddUIContent(types);
    game::AddGameContent(types);
}

void AddActions(engine::Actions& actions)
{
    ui::AddUIActions(actions);
    game::AddGameActions(actions);
    debug::AddDebugActions(actions);
}

void Start()
{
    StartFramework();
    ui::RegisterUITypes();
    game::RegisterGameTypes();
    if (!core::GlobalData::IsReleaseVersion()) debug::RegisterDebugTypes();
    engine::SceneObject::Create("Toasts").AddComponent<Toasts>();
    const auto scene = engine::Assets::Get().BuiltIn<engine::SceneTemplate>("MineGameMain");
    if (!scene) throw std::runtime_error("there is no MineGameMain in its resources.zentra3d");
    engine::SceneObject::CopyChildren(scene->Root());
    game::AppBuildVersion::ShowAppBuildVersion();
    engine::SceneObject::Create("DoorBell").AddComponent<DoorBell>();
}

void End() { core::GameFrameEntry::Shutdown(); }

bool IsPictureComplete() { return game::ElementManager::Exists() && !ui::UIModule::I().GetUI<game::LoadingUI>(); }

}  // namespace app
