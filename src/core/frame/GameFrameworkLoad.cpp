#include "core/frame/GameFrameworkLoad.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/assets/Scenes.h"

namespace core {
namespace {

bool isGameAwaited = false;

/// The platform may ask twice, or for a game that runs already: it isn't begun on top of itself.
void Open(const std::string& game)
{
    if (!std::exchange(isGameAwaited, false)) return CLog::Warning("a game has begun already: " + game);
    GlobalData::MineAppName = game;
    AppSetting::SetMineGameName(game);
    engine::Scenes::Get().Load("MineGameMain");
}

}  // namespace

/// While all that windows take leave of still stands.
void GameFrameworkLoad::OnCreated() { Port<WindowsPort>::Get().CloseAllNow(); }

void GameFrameworkLoad::Start()
{
    isGameAwaited = true;
    auto& platform = Port<PlatformPort>::Get();
    platform.AdddStartGameAction(&Open);
    CLog::Log("进入到GameFrameworkLoad场景");
    GameFrameEntry::Shutdown();
    const bool isElsewhere = GlobalData::MineAppName == "-1";  // not on this engine
    if (GameFrameEntry::IsGoGameMenu) {
        if (isElsewhere) return platform.GoUnionGameHomeStatic();
        if (GameFrameEntry::GameMenuSceneName.empty()) return CLog::Error("游戏菜单场景是空的");
        engine::Scenes::Get().Load(GameFrameEntry::GameMenuSceneName);
        return;
    }
    if (!isElsewhere) return Open(GlobalData::MineAppName);
    // Without a name the platform is about to choose.
    if (!GlobalData::GameName.empty()) platform.ShowUnionGameStatic(GlobalData::EngineType, GlobalData::GameName);
}

}  // namespace core
