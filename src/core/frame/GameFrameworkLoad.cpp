#include "core/frame/GameFrameworkLoad.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/assets/Scenes.h"

namespace core {

void GameFrameworkLoad::Start()
{
    CLog::Log("进入到GameFrameworkLoad场景");
    GameFrameEntry::Shutdown();
    auto& platform = Port<PlatformPort>::Get();
    const bool isElsewhere = GlobalData::MineAppName == "-1";  // not on this engine
    if (GameFrameEntry::IsGoGameMenu) {
        if (isElsewhere) return platform.GoUnionGameHomeStatic();
        if (GameFrameEntry::GameMenuSceneName.empty()) return CLog::Error("游戏菜单场景是空的");
        engine::Scenes::Get().Load(GameFrameEntry::GameMenuSceneName);
        return;
    }
    if (isElsewhere) return platform.ShowUnionGameStatic(GlobalData::EngineType, GlobalData::GameName);
    AppSetting::SetMineGameName(GlobalData::MineAppName);
    engine::Scenes::Get().Load("MineGameMain");
}

}  // namespace core
