#pragma once

#include <functional>
#include <span>

#include "engine/base/Value.h"
#include "engine/tasks/Task.h"

namespace core {

/// A part of the framework that lives in the registry (`GameFrameEntry`) and is made there on first request. Derived
/// classes describe themselves under the framework's root namespace, "GameFrame".
class GameFrameModule : public engine::TaskOwner {
public:
    using Arguments = std::span<const engine::Value>;

    /// Higher ones come first; see `ModulePriority`.
    virtual int Priority() const { return 0; }
    /// Has to call `Ready` when it is done, at once or later.
    virtual void Init(Arguments arguments) = 0;
    virtual void Start() {}
    virtual void Update(float elapsed, float realElapsed) {}
    virtual void LateUpdate() {}
    virtual void Shutdown() {}

    bool Initialized = false;
    std::function<void()> InitCallback;

protected:
    void Ready()
    {
        Initialized = true;
        if (InitCallback) InitCallback();
    }
};

struct ModulePriority {
    static constexpr int VersionMondule = 130;
    static constexpr int AssetbundleModule = 120;
    static constexpr int ConfigModule = 110;
    static constexpr int PreLoadPriority = 100;
    static constexpr int ProcedurePriority = 90;
    static constexpr int FsmPriority = 80;
    static constexpr int ObjectPoolPriority = 70;
    static constexpr int TimeModule = 60;
    static constexpr int GameDataMondule = 50;
    static constexpr int UIModule = 40;
    static constexpr int LangModule = 30;
    static constexpr int RedDotModule = 25;
    static constexpr int EffectModule = 20;
    static constexpr int SoundMondule = 13;
    static constexpr int GameModuleLogicModule = 12;
    static constexpr int DataMondule = 11;
    static constexpr int DebuggerPriority = 10;
};

}  // namespace core
