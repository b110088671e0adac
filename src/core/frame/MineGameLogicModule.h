#pragma once

#include <vector>

#include "core/frame/GameFrameModule.h"
#include "core/frame/IControl.h"

namespace core {

/// Hosts the controls of the game, in the order in which they were registered: initialised once the save records are
/// loaded, stepped every frame, disposed of at the end, after the records were saved.
class MineGameLogicModule : public GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<MineGameLogicModule>& type);
    int Priority() const override { return ModulePriority::GameModuleLogicModule; }

    /// A control that is registered during a pass takes part in it if the pass initialises or disposes, and is stepped
    /// from the next frame on.
    void RegisterLogicCtr(IControl& control, bool initNow);
    /// Without data neither records nor controls come to life.
    void InitCtrl(bool loadData);
    const std::vector<engine::Ref<IControl>>& All() const { return Controls; }

    void Init(Arguments arguments) override;
    void Update(float elapsed, float realElapsed) override;
    void Shutdown() override;

private:
    std::vector<engine::Ref<IControl>> Controls;
};

}  // namespace core
