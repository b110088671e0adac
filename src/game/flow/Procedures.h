#pragma once

#include "core/fsm/ProcedureManager.h"
#include "core/messages/MessageListeners.h"

namespace game {

// The phases of the game's life, each of which leads to the next.

/// Makes ready what the first shop needs.
class ProcedurePreLoad : public core::ProcedureBase {
public:
    static void Describe(engine::TypeBuilder<ProcedurePreLoad>& type) { type.Name("Game.ProcedurePreLoad"); }
    void OnEnter(core::Fsm<core::ProcedureManager>& fsm) override;

private:
    engine::Task<> PreLoad(core::Fsm<core::ProcedureManager>& fsm);
};

/// The game is played.
class ProcedureStarGame : public core::ProcedureBase {
public:
    static void Describe(engine::TypeBuilder<ProcedureStarGame>& type) { type.Name("Game.ProcedureStarGame"); }
    void OnEnter(core::Fsm<core::ProcedureManager>& fsm) override;
    void OnLeave(core::Fsm<core::ProcedureManager>& fsm, bool isShutdown) override;

private:
    void OnReadyExitGame();
    core::Fsm<core::ProcedureManager>* machine = nullptr;  // this very state's, which outlives it
    int timer = 0;
    core::MessageListeners listeners;
};

/// The game gives everything back.
class ProcedureExitGame : public core::ProcedureBase {
public:
    static void Describe(engine::TypeBuilder<ProcedureExitGame>& type) { type.Name("Game.ProcedureExitGame"); }
    void OnEnter(core::Fsm<core::ProcedureManager>& fsm) override;
};

}  // namespace game
