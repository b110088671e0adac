#pragma once

#include "core/frame/IGameStart.h"
#include "resources/packages/PatchManager.h"

namespace game {

/// The game's own part of its start; stands beside the `GameStartEntry` in the first scene.
class MineGameMain : public core::IGameStart {
public:
    static void Describe(engine::TypeBuilder<MineGameMain>& type)
    {
        type.Name("Game.MineGameMain").Base<core::IGameStart>();
    }

    /// When a newer package is taken over, in runs that play from packages.
    static inline resources::PatchProcess patchProcess = resources::PatchProcess::V1;

    void InitPatchManager() override;
    void InitConfig_newRes() override;
    void InitConfig(const std::shared_ptr<core::IResCallBackInfo>& config) override;
    void MnieGameProjectSetting() override;
    void RegisterProcedure() override;
    void RegisterLogicCtr() override;
    void StartGame() override;

private:
    engine::Task<> OpenLoadingUI();
    void RenewPackage();
};

}  // namespace game
