/*
 * Holds the registry of framework modules and drives them through start, updates and shutdown; it
 * also pauses the game and changes between games. GetModule makes a module on first request and
 * places it by priority, InitializeWith initialises it, and once Start has run, Update and
 * LateUpdate pass along the registry. Leaving a game leads through the loader scene: the target is
 * written to GlobalData and IsGoGameMenu, then that scene is loaded. Shutdown empties the
 * registry, lets the next game be left again and runs DisposableActions last.
 */
#include "core/frame/GameFrameEntry.h"

#include <algorithm>
#include <list>
#include <stdexcept>

#include "core/Ports.h"
#include "core/data/ConfigRead.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/pools/ReferencePool.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "core/utils/Converter.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/device/Screen.h"

namespace core {
namespace {

constexpr std::string_view kRootNamespace = "GameFrame.";
constexpr const char* kLoaderScene = "GameFrameworkLoad";

struct Entry {
    const engine::Type* type;
    std::unique_ptr<GameFrameModule> module;
};

/// In the order in which they are updated: the higher the priority, the further in front.
std::list<Entry>& Registry()
{
    static std::list<Entry> modules;
    return modules;
}

bool isStarted = false;
bool isLeaving = false;  ///< from the call until the next game begins

void ShutdownOne(const Entry& entry)
{
    // A module can be in the registry without Init having run; its Shutdown is then skipped.
    if (entry.module->Initialized)
        entry.module->Shutdown();
    else
        engine::Log::Warning("{}模块没有初始化，不进行Shutdown操作", entry.type->Name());
}

/// Covers the screen, then goes on. Whoever asks meanwhile comes too late.
void LeaveGame(std::function<void()> goOn)
{
    // The exchange sets the flag and returns its old value, so a second request is dropped along
    // with its goOn. Shutdown clears the flag.
    if (!std::exchange(isLeaving, true)) Port<WindowsPort>::Get().HideTransition(std::move(goOn));
}

void CheckIsModule(const engine::Type& type)
{
    const std::string name(type.FullName());
    if (!name.starts_with(kRootNamespace)) throw std::invalid_argument(name + " is no framework module");
    // The name must lead back to this very type object, because the registry compares types by
    // address.
    if (GameFrameEntry::ModuleTypes().Find(name) != &type)
        throw std::invalid_argument("can't find the module type " + name);
}

}  // namespace

std::string GameFrameEntry::CurrAppName;
std::string GameFrameEntry::GameMenuSceneName;
bool GameFrameEntry::IsGoGameMenu = false;
int GameFrameEntry::HomeUIEnterCount = 0;

// --- the registry ----------------------------------------------------------------------------------------------

engine::TypeTable& GameFrameEntry::ModuleTypes()
{
    static engine::TypeTable types;
    return types;
}

GameFrameModule* GameFrameEntry::Find(const engine::Type& type)
{
    // Types in the registry are returned without the check, which throws for a type that is no
    // module. A null result therefore means a valid module that isn't made yet.
    for (const Entry& entry : Registry())
        if (entry.type == &type) return entry.module.get();
    CheckIsModule(type);
    return nullptr;
}

GameFrameModule& GameFrameEntry::GetModule(const engine::Type& type)
{
    if (GameFrameModule* found = Find(type)) return *found;
    auto made = type.Create<GameFrameModule>();
    if (!made) throw std::runtime_error(fmt::format("Can not create module '{}'.", type.FullName()));
    CLog::GFDefaultLog("创建模块===" + std::string(type.Name()));

    GameFrameModule& module = *made;
    auto& modules = Registry();
    // Finds the first module with a lower priority, so equal ones keep the order of their making.
    // With 10, 5, 1 in the list a new 5 goes between 5 and 1.
    const auto place = std::find_if(modules.begin(), modules.end(),
                                    [&](const Entry& entry) { return entry.module->Priority() < module.Priority(); });
    modules.insert(place, {&type, std::move(made)});
    return module;
}

std::vector<GameFrameModule*> GameFrameEntry::GetAllModule()
{
    std::vector<GameFrameModule*> all;
    for (const Entry& entry : Registry()) all.push_back(entry.module.get());
    return all;
}

void GameFrameEntry::ShutdownModule(const engine::Type& type)
{
    CheckIsModule(type);
    auto& modules = Registry();
    const auto place = std::find_if(modules.begin(), modules.end(), [&](const Entry& e) { return e.type == &type; });
    if (place == modules.end()) return;
    // Moved out and erased first, so the registry no longer lists the module while its Shutdown
    // runs; it is destroyed when this function returns.
    const Entry removed = std::move(*place);
    modules.erase(place);
    ShutdownOne(removed);
}

void GameFrameEntry::InitializeWith(GameFrameModule& module, std::function<void()> completed,
                                    GameFrameModule::Arguments arguments)
{
    // Set before Init, so that it is in place however early Init completes.
    module.InitCallback = std::move(completed);
    module.Init(arguments);
}

// --- the passes ------------------------------------------------------------------------------------------------

void GameFrameEntry::Start()
{
    // This goes over a copy of the list: modules made during a Start aren't started in this pass,
    // whereas Update also reaches those inserted behind the current one.
    for (GameFrameModule* module : GetAllModule()) module->Start();
    isStarted = true;
}

bool GameFrameEntry::IsStarted() { return isStarted; }

// Modules may be made during a pass: a list keeps its places.
void GameFrameEntry::Update(float elapsed, float realElapsed)
{
    if (!isStarted) return;
    for (const Entry& entry : Registry()) entry.module->Update(elapsed, realElapsed);
}

void GameFrameEntry::LateUpdate()
{
    if (!isStarted) return;
    for (const Entry& entry : Registry()) entry.module->LateUpdate();
}

void GameFrameEntry::Shutdown()
{
    auto& modules = Registry();
    // Lowest priority first, the reverse of the updates. The modules stay alive until clear, so
    // one that is shutting down can still find the others.
    for (auto entry = modules.rbegin(); entry != modules.rend(); ++entry) ShutdownOne(*entry);
    modules.clear();
    ReferencePool::ClearAll();
    Port<WindowsPort>::Get().ShutdownInput();
    Port<PlatformPort>::Get().ShutdownPermissions();
    ConfigRead::IsUseEngineJson = false;
    isLeaving = false;
    DisposableActions()();
}

engine::CallbackList<void()>& GameFrameEntry::DisposableActions()
{
    static engine::CallbackList<void()> actions;
    return actions;
}

void GameFrameEntry::ResourcesModuleUpdate(float elapsed, float realElapsed)
{
    if (!AppSetting::UseNewRes && isStarted) Port<ResourcesPort>::Get().UpdateDuringBoot(elapsed, realElapsed);
}

// --- pausing, settings, leaving --------------------------------------------------------------------------------

void GameFrameEntry::PauseGame(bool paused, bool setTimeScale)
{
    // Resuming sets the scale to 1, whatever it was before the pause.
    if (setTimeScale) engine::Clock::SetTimeScale(paused ? 0.0f : 1.0f);
    GameFrameWorkMono& host = GameFrameWorkMono::GetInstance();
    if (host.Initialized) host.SetPauseState(paused, PauseSource::ActiveTriggerPause);
}

bool GameFrameEntry::IsPauseGame() { return GameFrameWorkMono::GetInstance().PauseState == GamePauseState::Pause; }

void GameFrameEntry::CommonSettings()
{
    auto& platform = Port<PlatformPort>::Get();
    platform.InitSDK();
    const float density = engine::Screen::Density();
    Converter::ScreenDpi = density > 0 ? density : 96;
    engine::Clock::SetFrameRate(AppSetting::GameFrameRate);
    engine::Screen::SetStaysAwake(true);
    platform.SetAdsGameName(AppSetting::MineGameName() + "," + AppSetting::mineGameModelName);

    const bool isRelease = GlobalData::IsReleaseVersion();
    // Outside a release logs are on and the warning is skipped. In a release they are on only if
    // the platform says so, and then the toast and the report follow.
    const bool logs = !isRelease || platform.IsSupportLogStatic();
    CLog::SetIsShowLog(logs);
    if (!isRelease || !logs) return;
    platform.ShowToast("警告：正式包开启了日志");
    platform.ReportGMLogOpen();
}

void GameFrameEntry::StartGame(const std::string& appName, const std::string& menuScene)
{
    // The strings are copied into the callback, since it may run when the caller's are gone.
    LeaveGame([=] {
        if (!menuScene.empty()) GameMenuSceneName = menuScene;
        // Sent before the new name is set, so listeners still find the game that is being left in
        // GlobalData.
        GlobalEventType::ReadyExitGame.Send();
        Port<PlatformPort>::Get().HideBanner();
        IsGoGameMenu = false;
        GlobalData::MineAppName = appName;
        engine::Scenes::Get().Load(kLoaderScene);
    });
}

void GameFrameEntry::StartOtherEngineGame(int engineType, const std::string& gameName)
{
    // Type 1 stands for this same engine; such a call is refused before anything changes.
    if (engineType == 1) return CLog::Error("同引擎的游戏请使用StartGame启动");
    GlobalEventType::ReadyExitGame.Send();
    IsGoGameMenu = false;
    GlobalData::MineAppName = "-1";
    GlobalData::EngineType = engineType;
    GlobalData::GameName = gameName;
    engine::Scenes::Get().Load(kLoaderScene);
}

void GameFrameEntry::BackToGameGameMenu()
{
    LeaveGame([] {
        auto& platform = Port<PlatformPort>::Get();
        platform.HideBanner();
        GlobalEventType::ReadyExitGame.Send();
        IsGoGameMenu = true;
        // StartOtherEngineGame sets "-1" too, for a target in another engine; "0" is the menu in
        // this one.
        GlobalData::MineAppName = platform.IsGameHomeSameEngine() ? "0" : "-1";
        engine::Scenes::Get().Load(kLoaderScene);
    });
}

void GameFrameEntry::EnterHomeUI()
{
    auto& platform = Port<PlatformPort>::Get();
    // Counted up before the call, so the first entry reports 1.
    platform.TriggerRequestPermission(++HomeUIEnterCount, static_cast<float>(engine::Clock::Real()));
    platform.ShowUpdateDalogStatic();
}

}  // namespace core
