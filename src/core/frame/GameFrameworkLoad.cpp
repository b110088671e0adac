#include "core/frame/GameFrameworkLoad.h"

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
    if (GameFrameEntry::IsGoGameMenu) {
        if (GameFrameEntry::GameMenuSceneName.empty()) return CLog::Error("游戏菜单场景是空的");
        engine::Scenes::Get().Load(GameFrameEntry::GameMenuSceneName);
        return;
    }
    AppSetting::SetMineGameName(GlobalData::MineAppName);
    engine::Scenes::Get().Load("MineGameMain");
}

}  // namespace core
