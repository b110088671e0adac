#pragma once

#include <memory>

#include "core/Ports.h"
#include "engine/scene/Component.h"

namespace core {

class GameStartEntry;

/// What a game does while `GameStartEntry` starts it. It stands on the same object.
class IGameStart : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<IGameStart>& type)
    {
        type.Name("GameFrame.IGameStart").Base<engine::Component>();
    }

    /// The modules run: show what there is to see while the game loads, then call `LoadingUIShow`.
    virtual void InitPatchManager() = 0;
    // One of these reads the tables and calls `InitConfigOver`.
    virtual void InitConfig(const std::shared_ptr<IResCallBackInfo>& config) = 0;
    virtual void InitConfig_newRes() {}
    // Then, in this order:
    virtual void SetLayerCollisionMatrix() {}
    virtual void MnieGameProjectSetting() {}
    virtual void RegisterProcedure() {}
    virtual void RegisterLogicCtr() {}
    virtual void StartGame() = 0;

protected:
    void LoadingUIShow();
    void InitConfigOver();

private:
    friend class GameStartEntry;
    engine::Ref<GameStartEntry> entry;
};

}  // namespace core
