#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/frame/GameFrameModule.h"
#include "engine/base/Callback.h"

namespace core {

/// The spine of the framework: the registry of its modules, and the calls that go out to all of them.
///
/// The host fetches and initialises module after module, each from the completion of the one before, then calls `Start`
/// once, `Update` every frame and `Shutdown` at the end. A module that throws ends the pass in which it does so.
class GameFrameEntry {
public:
    // --- the registry
    /// The one module of exactly this class, made and registered if there is none yet.
    template <class T>
    static T& GetModule()
    {
        return static_cast<T&>(GetModule(engine::TypeOf<T>()));
    }
    static GameFrameModule& GetModule(const engine::Type& type);
    template <class T>
    static T* HaveModule()  ///< none if it was never fetched
    {
        return static_cast<T*>(Find(engine::TypeOf<T>()));
    }
    template <class T>
    static void ShutdownModule()
    {
        ShutdownModule(engine::TypeOf<T>());
    }
    static std::vector<GameFrameModule*> GetAllModule();  ///< in the order in which they are updated

    /// The classes that can be made. Each layer adds its own at start-up.
    static engine::TypeTable& ModuleTypes();

    template <class... Values>
    static void Initialize(GameFrameModule& module, std::function<void()> completed = {}, const Values&... values)
    {
        if constexpr (sizeof...(Values) == 0) {
            InitializeWith(module, std::move(completed), {});
        } else {
            const engine::Value arguments[] = {engine::Value(values)...};
            InitializeWith(module, std::move(completed), arguments);
        }
    }

    // --- the passes
    static void Start();
    static bool IsStarted();
    static void Update(float elapsed, float realElapsed);
    static void LateUpdate();
    /// Not from inside a pass: the modules are gone afterwards.
    static void Shutdown();
    /// Called at the end of each `Shutdown`.
    static engine::CallbackList<void()>& DisposableActions();
    /// While the game boots only the loader of resources runs.
    static void ResourcesModuleUpdate(float elapsed, float realElapsed);

    // --- pausing, settings, leaving
    static void PauseGame(bool paused, bool setTimeScale);
    static bool IsPauseGame();
    /// Device and platform settings, once the game's logic starts.
    static void CommonSettings();

    /// Leaves for another game on this engine. A menu scene, if any is named, is remembered.
    static void StartGame(const std::string& appName, const std::string& menuScene);
    static void StartOtherEngineGame(int engineType, const std::string& gameName);
    static void BackToGameGameMenu();
    static void EnterHomeUI();

    static std::string CurrAppName;
    static std::string GameMenuSceneName;
    static bool IsGoGameMenu;
    static int HomeUIEnterCount;

private:
    static GameFrameModule* Find(const engine::Type& type);
    static void ShutdownModule(const engine::Type& type);
    static void InitializeWith(GameFrameModule& module, std::function<void()> completed,
                               GameFrameModule::Arguments arguments);
};

}  // namespace core
