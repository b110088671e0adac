/*
 * Runs procedures as the states of a single machine that has the procedure manager as its owner.
 * Register lets FsmManager make and keep the machine; only a reference stays here.
 */
#include "core/fsm/ProcedureManager.h"

#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"

namespace core {

void ProcedureBase::OnEnter(Fsm<ProcedureManager>& fsm)
{
    CLog::LogProcedure("Enter '" + fsm.CurrentStateName() + "' procedure.");
}

void ProcedureBase::OnLeave(Fsm<ProcedureManager>& fsm, bool)
{
    // The machine switches only after OnLeave, so this is still the name of the state being left.
    CLog::LogProcedure("Leave '" + fsm.CurrentStateName() + "' procedure.");
}

void ProcedureManager::Register(FsmStates<ProcedureManager> procedures)
{
    machine = GameFrameEntry::GetModule<FsmManager>().CreateFsm(this, std::move(procedures));
}

Fsm<ProcedureManager>& ProcedureManager::Machine() const
{
    if (!machine) throw engine::FrameworkException("You must initialize procedure first.");
    return *machine;
}

ProcedureBase* ProcedureManager::CurrentProcedure() const
{
    // Null while no procedure runs. The cast requires every registered state to derive from
    // ProcedureBase.
    return static_cast<ProcedureBase*>(Machine().CurrentState());
}

void ProcedureManager::Shutdown()
{
    if (machine) GameFrameEntry::GetModule<FsmManager>().DestroyFsm(machine.Get());
    machine = nullptr;
    Initialized = false;
}

}  // namespace core
