#pragma once

#include "core/frame/IGameStart.h"

namespace game {

/// The game's own part of its start; stands beside the `GameStartEntry` in the first scene.
class MineGameMain : public core::IGameStart {
public:
    static void Describe(engine::TypeBuilder<MineGameMain>& type)
    {
        type.Name("Game.MineGameMain").Base<core::IGameStart>();
    }

    void InitPatchManager() override;
    void InitConfig(const std::shared_ptr<core::IResCallBackInfo>& config) override;
    void MnieGameProjectSetting() override;
    void RegisterProcedure() override;
    void RegisterLogicCtr() override;
    void StartGame() override;

private:
    engine::Task<> OpenLoadingUI();
};

}  // namespace game
