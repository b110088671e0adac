/*
 * Queues web requests and sees that there are agents to carry them out. The AddWebRequest forms
 * end in one that numbers the task, copies the current timeout and matching headers into it and
 * gives it to the pool. Update drives the pool by frames; RunAlone does so in a loop of its own.
 */
#include "net/requests/WebRequestManager.h"

#include <cmath>
#include <thread>

#include "core/log/CLog.h"
#include "core/utils/Address.h"
#include "core/utils/Helper.h"
#include "engine/base/Clock.h"
#include "engine/device/Host.h"
#include "engine/web/Web.h"
#include "net/requests/WebRequestAgent.h"

namespace net {

WebRequestManager& WebRequestManager::Instance()
{
    static engine::Ref<WebRequestManager> instance;
    if (!instance) instance = core::Helper::PersistentHelper<WebRequestManager>("WebRequestManager");
    return *instance;
}

int WebRequestManager::AddWebRequest(const std::string& uri, const engine::Value& userData, Callback callback)
{
    return AddWebRequest(uri, std::nullopt, kDefaultPriority, userData, std::move(callback));
}

int WebRequestManager::AddWebRequest(const std::string& uri, std::string text, Callback callback,
                                     const engine::Value& userData)
{
    constexpr std::size_t kLarge = 10240;
    // Counts bytes, not characters: 10240 pass in silence, 10241 are warned of and still sent.
    if (text.size() > kLarge)
        core::CLog::Warning(fmt::format("{}传输的数据大于10KB，请优化数据存储:{}", uri, text.size()));
    auto body = text.empty() ? std::nullopt : std::optional(std::move(text));
    return AddWebRequest(uri, std::move(body), kDefaultPriority, userData, std::move(callback));
}

int WebRequestManager::AddWebRequest(const std::string& uri, std::optional<std::string> postData, int priority,
                                     const engine::Value& userData, Callback callback)
{
    static int lastSerialId = 0;
    if (uri.empty()) throw engine::FrameworkException("无效的web地址");
    // Waiting tasks are counted against the free agents: one free and one waiting leaves none for
    // this request, so an agent is added; two free and one waiting leaves one.
    if (taskPool.FreeAgentCount() <= taskPool.WaitingTaskCount()) AddAgent();
    const auto task = std::make_shared<WebRequestTask>();
    task->Initialize(++lastSerialId, priority, std::move(callback));
    task->WebRequestUri = uri;
    task->postData = std::move(postData);
    task->Timeout = Timeout;
    task->UserData = userData;
    for (const auto& [name, header] : requestHeaders)
        if (header.server.empty() || core::IsBelow(uri, header.server)) task->HttpHead[name] = header.value;
    taskPool.AddTask(task);
    return task->SerialId;
}

void WebRequestManager::AddAgent()
{
    if (static_cast<int>(taskPool.TotalAgentCount()) < taskPool.Capacity)
        return taskPool.AddAgent(
            std::make_unique<WebRequestAgent>(&core::Helper::CreateHelper<WebRequestAgentHelper>()));
    // The caller gets no error: the task is still queued and waits for an agent to come free.
    core::CLog::GFDefaultLog(fmt::format("当前任务池最大任务代理数量为[{}],已达到最大上线", taskPool.Capacity));
}

void WebRequestManager::SetRequestHeader(const std::string& name, const std::string& value, const std::string& server)
{
    core::CLog::NetLog("设置Header[" + name + "]：");
    // A name has one entry, so setting it again replaces both value and server.
    requestHeaders[name] = {value, server};
}

void WebRequestManager::Update() { taskPool.Update(engine::Clock::Delta(), engine::Clock::UnscaledDelta()); }

void WebRequestManager::RunAlone(const std::function<bool()>& isOver, double seconds)
{
    using engine::Host;
    const std::int64_t end = Host::MachineClock() + std::llround(seconds * 1000);
    while (!isOver() && Host::MachineClock() < end) {
        // Without frames, the steps that they would drive are called by hand. The pool is told
        // that no time has passed; the limit goes by the machine clock, 1500 ms for 1.5 seconds.
        taskPool.Update(0, 0);
        engine::Web::Get().Pump();
        for (WebRequestAgentHelper* helper : engine::World::Get().FindComponents<WebRequestAgentHelper>())
            helper->Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
}

void WebRequestManager::Shutdown()
{
    // The pool is a member of this component, so it is shut down before the object is destroyed.
    taskPool.Shutdown();
    GetObject().Destroy();
}

}  // namespace net
