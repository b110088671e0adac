#include "core/frame/GameStartEntry.h"

#include "core/frame/GameFrameEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/frame/UpdateManager.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GamePath.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace core {
namespace {

constexpr const char* kConfig = "data/config";

// What the module of the asset packages is told.
constexpr int kHostPlayMode = 3;
constexpr int kTeam3 = 0;

/// Games of a collection share one program: each begins with the same settings.
void ApplyCollectionDefaults()
{
    engine::Clock::SetFixedDelta(0.02f);
    engine::Clock::SetVerticalSync(false);
}

/// What goes wrong elsewhere mustn't cost the player's progress.
template <class Action>
void LogErrorsOf(std::string_view what, Action action)
{
    try {
        action();
    } catch (...) {
        engine::Log::Exception(what, std::current_exception());
    }
}

}  // namespace

void IGameStart::LoadingUIShow() { entry->LoadConfig(); }
void IGameStart::InitConfigOver() { entry->StartGame(); }

void GameStartEntry::Describe(engine::TypeBuilder<GameStartEntry>& type)
{
    type.Name("GameFrame.GameStartEntry").Base<engine::Component>();
    type.Field<&GameStartEntry::isShowInitGameLog>("isShowInitGameLog").Field<&GameStartEntry::AppName>("AppName");
    type.Field<&GameStartEntry::gameId>("gameId").Field<&GameStartEntry::m_Fastmode>("m_Fastmode");
    type.Field<&GameStartEntry::langLibrary>("langLibrary").Field<&GameStartEntry::defaultLang>("defaultLang");
}

void GameStartEntry::Tell(const char* progress) const
{
    if (isShowInitGameLog) CLog::Log(progress);
}

// --- the modules -----------------------------------------------------------------------------------------------

void GameStartEntry::OnCreated()
{
    hook = GetObject().GetComponent<IGameStart>();
    if (!hook) return CLog::Error("游戏启动失败，缺少游戏启动入口脚本");
    hook->entry = this;
    if (AppSetting::IsGameColletion) {
        AppName = GlobalData::MineAppName;
        langLibrary = GlobalData::localELangLibrary;
        defaultLang = GlobalData::appDefaultLangType;
    }
    AppSetting::SetMineGameName(AppName);
    engine::World::Get().KeepAcrossScenes(GetObject());
    UserDataPrefs::OnInit();
    InitModule("VersionMondule", &GameStartEntry::InitResources);
}

/// A module that no layer has brought yet counts as ready.
void GameStartEntry::InitModule(std::string_view name, void (GameStartEntry::*ready)())
{
    const auto goOn = [self = engine::Ref(this), ready] {
        if (self && ready) (self.Get()->*ready)();
    };
    const engine::Type* type = GameFrameEntry::ModuleTypes().Find(name);
    if (!type) {
        engine::Log::Warning("there is no module {} yet", name);
        return goOn();
    }
    GameFrameModule& module = GameFrameEntry::GetModule(*type);
    if (name == "PackageResourcesModule")
        GameFrameEntry::Initialize(module, goOn, kHostPlayMode, kTeam3);
    else
        GameFrameEntry::Initialize(module, goOn);
}

void GameStartEntry::InitResources()
{
    Tell("VersionMondule初始化完成");
    InitModule(AppSetting::UseNewRes ? "PackageResourcesModule" : "AssetbundleModule", &GameStartEntry::InitWindows);
}

void GameStartEntry::InitWindows()
{
    Tell("资源模块初始化完成，开始初始化其他次级模块");
    if (!AppSetting::UseNewRes) InitModule("ResourcesModule");
    InitModule("UIModule", &GameStartEntry::InitOthers);
}

void GameStartEntry::InitOthers()
{
    Tell("UI模块初始化完成，开始初始化其他次级模块");
    for (const char* name :
         {"LangModule", "FsmManager", "MineGameLogicModule", "TimeModule", "EffectModule", "ObjectPoolManager"})
        InitModule(name);
    InitModule("ProcedureManager", &GameStartEntry::StartModules);
}

void GameStartEntry::StartModules()
{
    GameFrameEntry::Start();
    Tell("核心模块初始化完成");
    GamePath::Instance().FindMineGamePath();
    phase = Phase::Booting;
    listeners.Add<&GameStartEntry::ExitGame>(this, GlobalEventType::ExitGame);
    Port<WindowsPort>::Get().SetLocalLangLibrary(static_cast<int>(langLibrary), static_cast<int>(defaultLang));
    hook->InitPatchManager();
}

// --- the game --------------------------------------------------------------------------------------------------

void GameStartEntry::LoadConfig()
{
    Tell("LoadingUIOpen");
    Port<PlatformPort>::Get().GameStartNotify();
    if (AppSetting::UseNewRes) return hook->InitConfig_newRes();
    Port<ResourcesPort>::Get().LoadAsset(kConfig, [self = engine::Ref(this)](const auto& config) {
        if (!self || !self->hook) return;
        self->Tell("ConfigLoadOver");
        self->hook->InitConfig(config);
    });
}

void GameStartEntry::StartGame()
{
    Tell("开始初始化进游戏前的逻辑");
    if (AppSetting::IsGameColletion) ApplyCollectionDefaults();
    hook->SetLayerCollisionMatrix();
    hook->MnieGameProjectSetting();
    hook->RegisterProcedure();
    hook->RegisterLogicCtr();
    Port<SoundPort>::Get().InitAudioManager();
    GameFrameEntry::GetModule<MineGameLogicModule>().InitCtrl(!m_Fastmode);
    phase = Phase::Running;
    Tell("开始游戏");

    PlatformPort& platform = Port<PlatformPort>::Get();
    platform.SetGameId(gameId);
    GameFrameEntry::CommonSettings();
    platform.StartMineGame();
    hook->StartGame();
}

/// While the game boots only the loader of resources runs.
void GameStartEntry::Update()
{
    const float elapsed = engine::Clock::Delta(), realElapsed = engine::Clock::UnscaledDelta();
    if (phase == Phase::Booting) GameFrameEntry::ResourcesModuleUpdate(elapsed, realElapsed);
    if (phase == Phase::Running) GameFrameEntry::Update(elapsed, realElapsed);
}

void GameStartEntry::OnFocus(bool focused)
{
    CLog::Log("OnApplicationFocus", focused);
    if (!EnterGame) return;
    LogErrorsOf(GlobalEventType::GamePause.name, [&] {
        if (!GlobalData::IsLookVideo) GlobalEventType::GamePause.Send(!focused);
    });
    if (focused) return;
    if (SaveAll()) CLog::Log("数据存储完成");
}

bool GameStartEntry::SaveAll()
{
    bool isSaved = false;
    LogErrorsOf("the records", [&] { isSaved = DataManagerPool::Instance().SaveData(); });
    return UserDataPrefs::OnSave() && isSaved;
}

void GameStartEntry::ExitGame()
{
    Tell("客户端逻辑退出完成，开始释放资源");
    Port<SoundPort>::Get().Destroy();
    phase = Phase::Exited;
    Port<PlatformPort>::Get().CloseIapProcedure();
    GetObject().Destroy();
    if (UpdateManager* updates = UpdateManager::Find()) updates->GetObject().Destroy();
    UserDataPrefs::OnSave();
    MsgDispatcher::ClearEvent();
    EnterGame = false;
}

}  // namespace core
