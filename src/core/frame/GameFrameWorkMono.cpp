#include "core/frame/GameFrameWorkMono.h"

#include "core/files/EncryptFileHelper.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/FrameworkSettings.h"
#include "core/utils/Helper.h"
#include "engine/base/Format.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"

namespace core {
namespace {

constexpr const char* kHostName = "GameFrameWorkMono";

engine::Ref<GameFrameWorkMono> instance;

}  // namespace

std::span<const engine::EnumEntry> EnumNames(PauseSource)
{
    static constexpr engine::EnumEntry names[] = {{"AppFocus", 0}, {"AppPause", 1}, {"ActiveTriggerPause", 2}};
    return names;
}

void DomainConfig::Describe(engine::TypeBuilder<DomainConfig>& type)
{
    type.Name("GameFrame.DomainConfig").Field<&DomainConfig::id>("id").Field<&DomainConfig::GN>("GN");
    type.Field<&DomainConfig::BN>("BN").Field<&DomainConfig::D>("D").Field<&DomainConfig::TD>("TD");
    type.Field<&DomainConfig::RD>("RD");
}

void DomainData::Describe(engine::TypeBuilder<DomainData>& type)
{
    type.Name("GameFrame.DomainData").Field<&DomainData::Datas>("Datas");
}

void GameFrameWorkMono::Describe(engine::TypeBuilder<GameFrameWorkMono>& type)
{
    type.Name("GameFrame.GameFrameWorkMono").Base<engine::Component>();
}

GameFrameWorkMono& GameFrameWorkMono::GetInstance()
{
    if (!instance) instance = Helper::PersistentHelper<GameFrameWorkMono>(kHostName);
    return *instance;
}

void GameFrameWorkMono::Init()
{
    engine::Log::Info("初始化GameFrameWorkMono");
    GetInstance().Initialized = true;
}

void GameFrameWorkMono::OnFocus(bool focused)
{
    if (!Initialized) return;
    if (HasFocus != focused) {
        HasFocus = focused;
        GlobalEventType::GameFocus.Send(focused);
    }
    SetPauseState(!focused, PauseSource::AppFocus);
}

void GameFrameWorkMono::OnPause(bool paused)
{
    if (Initialized) SetPauseState(paused, PauseSource::AppPause);
}

void GameFrameWorkMono::SetPauseState(bool paused, PauseSource source)
{
    const bool isPaused = PauseState == GamePauseState::Pause;
    if (paused && isPaused) {
        CurrentSource = std::max(CurrentSource, source);
        return;
    }
    if (paused == isPaused || (isPaused && source < CurrentSource)) return;

    if (paused) {
        PauseState = GamePauseState::Pause;
        CurrentSource = source;
    } else {
        PauseState = GamePauseState::Normal;
        if (source == CurrentSource)
            CLog::GFDefaultLog(engine::Format("GamePause：游戏继续  来源[{0}]", source));
        else
            CLog::GFDefaultLog(engine::Format("GamePause：被更高优先级来源解除暂停  来源[{0}]  当前状态来源[{1}]",
                                              source, CurrentSource));
    }
    GlobalEventType::NewGamePause.Send(paused, CurrentSource);
}

engine::Task<> GameFrameWorkMono::LoadDomainConfig()
{
    const std::string& address = FrameworkSettings::Get().domainTable;
    if (!address.starts_with("https://")) co_return;
    CLog::GFDefaultLog("加载域名表：ReadDomainConfig");
    engine::WebRequest request(address);
    request.Send();
    co_await engine::Done(&request);
    if (request.GetResult() != engine::WebRequest::Result::Success) co_return;
    try {
        const auto table = engine::ReadRecord<DomainData>(EncryptFileHelper::DecryptToString(request.Body()));
        if (!table) throw engine::FrameworkException("it is no table");
        CLog::GFDefaultLog("加载域名表成功");
        Domains = *table;
    } catch (const engine::FrameworkException& error) {
        engine::Log::Error("加载域名错误:{}", error.what());
    }
}

std::string GameFrameWorkMono::GetDomainValue(const std::string& gameName, DType type,
                                              const std::string& businessName) const
{
    std::string value;
    for (const DomainConfig& domain : Domains.Datas) {
        if (domain.GN != gameName || domain.BN != businessName) continue;
        if (type == DType::RTD) value = domain.RD;
        if (type == DType::TD) value = domain.TD;
    }
    return value;
}

}  // namespace core
