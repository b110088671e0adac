#include "core/CoreTypes.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameStartEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/fsm/FsmManager.h"
#include "core/fsm/ProcedureManager.h"
#include "core/log/RemoteLogManager.h"
#include "core/pools/ObjectPoolManager.h"
#include "core/saves/DataManagerPool.h"
#include "core/time/TimeModule.h"
#include "core/utils/AssemblyUtility.h"
#include "engine/assets/ContentTypes.h"

namespace core {

void RegisterCoreTypes()
{
    GameFrameEntry::ModuleTypes()
        .Add<FsmManager, MineGameLogicModule, ObjectPoolManager, ProcedureManager, TimeModule>();
    AssemblyUtility::AddTable(GameFrameEntry::ModuleTypes());
    AssemblyUtility::AddTable(DataManagerPool::ModelTypes());
    engine::ContentTypes::Get().components.Add<GameStartEntry, ReleaseVerSwitch, RemoteLogManager>();
}

}  // namespace core
