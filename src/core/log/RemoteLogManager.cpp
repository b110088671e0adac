/*
 * Gathers log lines on whatever thread writes them and uploads them in batches from Update.
 * OnLogLine adds to pendingLines under the mutex; once per interval Send either repeats a refused
 * document or has BuildDocument swap the gathered lines out, and Upload hands the result to the
 * collector. Refused documents wait in retryQueue. When that is full a deadline starts to run, and
 * unless a document is accepted in time, Update switches gathering and sending off.
 */
#include "core/log/RemoteLogManager.h"

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "core/settings/FrameworkSettings.h"
#include "core/settings/GlobalData.h"
#include "core/time/TimeHelper.h"
#include "core/utils/Helper.h"
#include "engine/base/Clock.h"
#include "engine/base/Identity.h"
#include "engine/base/Record.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"

namespace core {
namespace {

constexpr const char* kHostName = "RemoteLogManager";
constexpr double kSendInterval = 1;
constexpr double kStopDelay = 30;
constexpr std::size_t kMostRetries = 20;
constexpr int kMostUploads = 20;

engine::Ref<RemoteLogManager> instance;

// The kind's number is the index, so the names must keep the order of LogKind and the kind must
// lie within 0 to 4; 2 gives "Warning".
std::string_view LevelName(engine::LogKind kind)
{
    static constexpr std::string_view names[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return names[static_cast<int>(kind)];
}

// An answer that can't be read counts as refused. So does code "0" with a text:
// {"code":"0","msg":"ok"} is no success.
bool IsAccepted(const std::string& answer)
{
    const auto reply = engine::ReadRecord<ReceiptReply>(answer);
    if (!reply) engine::Log::Error("远程日志：解析回执错误：{}", answer);
    return reply && reply->code == "0" && reply->msg.empty();
}

}  // namespace

void LogMessage::Data::Describe(engine::TypeBuilder<Data>& type)
{
    type.Name("GameFrame.Message.Data").Field<&Data::time>("time").Field<&Data::appver>("appver");
    type.Field<&Data::pkg>("pkg").Field<&Data::dev_id>("dev_id").Field<&Data::message>("message");
}

void LogMessage::Describe(engine::TypeBuilder<LogMessage>& type)
{
    type.Name("GameFrame.Message").Field<&LogMessage::uuid>("uuid").Field<&LogMessage::data>("data");
}

void ReceiptReply::Describe(engine::TypeBuilder<ReceiptReply>& type)
{
    type.Name("GameFrame.ReceiptReply").Field<&ReceiptReply::code>("code").Field<&ReceiptReply::msg>("msg");
}

void RemoteLogManager::Describe(engine::TypeBuilder<RemoteLogManager>& type)
{
    type.Name("GameFrame.RemoteLogManager").Base<engine::Component>();
}

RemoteLogManager& RemoteLogManager::Instance()
{
    if (!instance) instance = Helper::PersistentHelper<RemoteLogManager>(kHostName);
    return *instance;
}

void RemoteLogManager::OnCreated()
{
    PlatformPort& platform = Port<PlatformPort>::Get();
    versionName = platform.GetVersionName();
    packageName = platform.GetPackageName();
    deviceId = platform.GetDeviceId();
    // Comes last because a line may arrive on another thread at once, and OnLogLine reads the
    // three strings above without the lock.
    engine::Log::AddObserver(engine::Log::Observer::To<&RemoteLogManager::OnLogLine>(this));
}

void RemoteLogManager::OnDestroyed()
{
    engine::Log::RemoveObserver(engine::Log::Observer::To<&RemoteLogManager::OnLogLine>(this));
}

bool RemoteLogManager::IsActive() const
{
    const std::lock_guard lock(mutex);
    return isActive;
}

void RemoteLogManager::SetActive(bool on)
{
    const std::lock_guard lock(mutex);
    isActive = on;
    pendingLines.clear();
}

void RemoteLogManager::OnLogLine(const engine::LogLine& line)
{
    if (!CLog::IsShowLog()) return;
    std::string text = "Game:";
    text.append(LevelName(line.kind)).append(line.text).append(line.stackTrace).append("\n");
    const std::string time = ToText(TimeHelper::Now(), "yyyy-MM-dd HH:mm:ss");

    // The text is built before the lock, which then covers only the test and the push. Testing
    // isActive inside it keeps a line from slipping in after SetActive(false) has cleared the
    // list.
    const std::lock_guard lock(mutex);
    if (isActive) pendingLines.push_back({time, versionName, packageName, deviceId, std::move(text)});
}

void RemoteLogManager::Update()
{
    // Asked on each Update until the conditions hold, then not again: wasActivated stays true, so
    // a stop after too many refusals isn't undone.
    if (!wasActivated && !deviceId.empty() && FrameworkSettings::Get().logCollector.starts_with("https://")) {
        wasActivated = true;
        SetActive(true);
    }
    if (!IsActive()) return;
    Send();
    if (!isFailing || engine::Clock::Scaled() <= stopTime) return;
    engine::Log::Warning("远程日志:发送消息失败次数过多，停止远程日志模块");
    SetActive(false);
}

void RemoteLogManager::Send()
{
    if (inFlight > kMostUploads) return engine::Log::Warning("远程日志：发送数据过多");
    if (engine::Clock::Scaled() < nextSendTime) return;
    nextSendTime = engine::Clock::Scaled() + kSendInterval;
    if (retryQueue.empty()) {
        Upload(BuildDocument());
    } else {
        std::string refused = std::move(retryQueue.front());
        retryQueue.pop_front();
        Upload(std::move(refused));
    }
}

std::string RemoteLogManager::BuildDocument()
{
    LogMessage message;
    message.uuid = engine::NewIdentifier() + std::to_string(TimeHelper::ToTimestampLong(TimeHelper::Now()));
    {
        const std::lock_guard lock(mutex);
        message.data.swap(pendingLines);
    }
    return engine::WriteRecord(message);
}

// The document is taken by value so that the coroutine still owns it after the wait, when it may
// have to go to OnRefused.
engine::Task<> RemoteLogManager::Upload(std::string document)
{
    ++inFlight;
    engine::WebRequest request(FrameworkSettings::Get().logCollector + "/api/logs/collect", document);
    request.SetHeader("Content-Type", "application/json");
    request.SetTimeout(Timeout);
    request.Send();
    co_await engine::Done(&request);
    // Lowered before the result is looked at, so that each outcome below frees its slot.
    --inFlight;
    // A network error isn't a refusal: the document isn't queued and isFailing stays as it was.
    if (request.GetResult() == engine::WebRequest::Result::NetworkError) co_return;

    engine::Log::Info("收到后台返回的结果：{}", request.Body());
    if (IsAccepted(request.Body()))
        isFailing = false;
    else
        OnRefused(std::move(document));
}

void RemoteLogManager::OnRefused(std::string document)
{
    if (retryQueue.size() < kMostRetries) return retryQueue.push_back(std::move(document));
    // Only the first overflow sets the deadline: at clock 100 it becomes 130, and another at 110
    // leaves it there. An accepted document ends the failing state, so a later overflow starts a
    // new delay.
    if (!std::exchange(isFailing, true)) stopTime = engine::Clock::Scaled() + kStopDelay;
    engine::Log::Error("远程日志：已经超过最大失败存储容量");
}

void ReleaseVerSwitch::Describe(engine::TypeBuilder<ReleaseVerSwitch>& type)
{
    type.Name("GameFrame.ReleaseVerSwitch").Base<engine::Component>();
}

// Decided once, at the start; a later change of the release flag isn't followed.
void ReleaseVerSwitch::Start() { GetObject().SetActive(!GlobalData::IsReleaseVersion()); }

}  // namespace core
