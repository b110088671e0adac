#pragma once

#include "core/fsm/FsmManager.h"

namespace core {

class ProcedureManager;

/// One of the coarse phases of the game's life: preloading, starting, leaving. Overrides call the base first.
class ProcedureBase : public FsmState<ProcedureManager> {
public:
    void OnEnter(Fsm<ProcedureManager>& fsm) override;
    void OnLeave(Fsm<ProcedureManager>& fsm, bool isShutdown) override;
};

/// Runs the procedures as one state machine. Register them once, then start the first; each moves on to the next.
class ProcedureManager : public GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<ProcedureManager>& type) { type.Name("GameFrame.ProcedureManager"); }

    void Register(FsmStates<ProcedureManager> procedures);
    ProcedureBase* CurrentProcedure() const;
    float CurrentProcedureTime() const { return Machine().CurrentStateTime(); }

    template <class T>
    void StartProcedure()
    {
        Machine().Start(engine::TypeOf<T>());
    }
    template <class T>
    bool HasProcedure() const
    {
        return Machine().HasState<T>();
    }
    template <class T>
    T* GetProcedure() const
    {
        return Machine().GetState<T>();
    }

    int Priority() const override { return ModulePriority::ProcedurePriority; }
    void Init(Arguments) override { Ready(); }
    void Shutdown() override;

private:
    Fsm<ProcedureManager>& Machine() const;
    engine::Ref<Fsm<ProcedureManager>> machine;  // belongs to the state-machine module, which is shut down first
};

}  // namespace core
