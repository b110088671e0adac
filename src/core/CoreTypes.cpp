#include "core/CoreTypes.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/fsm/FsmManager.h"
#include "core/fsm/ProcedureManager.h"
#include "core/time/TimeModule.h"

namespace core {

void RegisterCoreTypes()
{
    GameFrameEntry::ModuleTypes().Add<FsmManager, MineGameLogicModule, ProcedureManager, TimeModule>();
}

}  // namespace core
