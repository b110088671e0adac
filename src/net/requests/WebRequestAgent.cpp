/*
 * Carries one web request at a time from its start to its answer. Start tells the sender, checks
 * the address and sets the helper going; the end comes from the helper's callbacks, or from Update
 * when the time is up. Succeed and Fail drop the request, mark the task as done and only then tell
 * the sender. Initialize has to run before Start, as it connects the helper.
 */
#include "net/requests/WebRequestAgent.h"

#include "core/pools/ReferencePool.h"
#include "core/utils/Address.h"
#include "engine/base/Clock.h"
#include "net/Reports.h"

namespace net {
namespace {

/// The sender may drop its request while it is told.
template <class Record, class Fill>
void Tell(const WebRequestTask& task, int kind, Fill fill)
{
    // A copy, because the task and its callback may go while the callback runs.
    const auto tell = task.ResultCallBack;
    if (!tell) return;
    const auto record = core::ReferencePool::Acquire<Record>();
    record->SerialId = task.SerialId;
    record->WebRequestUri = task.WebRequestUri;
    record->UserData = task.UserData;
    fill(*record);
    // The code tells the receiver which type the pointer has: 0 the start record, 1 the success
    // record, 2 the failure record. It has to be read as just that.
    tell(kind, static_cast<const Record*>(record.get()));
}

}  // namespace

WebRequestAgent::WebRequestAgent(IWebRequestAgentHelper* helper) : helper(helper)
{
    if (!helper) throw engine::FrameworkException("Web request agent helper is invalid.");
}

void WebRequestAgent::Initialize()
{
    helper->Complete = [this](const std::string& bytes) { Succeed(bytes); };
    helper->Error = [this](const std::string& error) { Fail(error); };
}

core::StartTaskStatus WebRequestAgent::Start(WebRequestTask& started)
{
    task = &started;
    task->Status = WebRequestTaskStatus::Doing;
    begun = engine::Clock::Awake();
    Tell<WebRequestStartEventArgs>(*task, 0, [](auto&) {});
    if (!task) return core::StartTaskStatus::CanResume;  // dropped meanwhile
    if (!core::IsSafeAddress(task->WebRequestUri)) {
        Fail(core::kUnsafeAddress);
        return core::StartTaskStatus::UnknownError;
    }
    // What counts is whether there is a body, not what is in it: an empty one is still sent as a
    // body.
    if (task->postData)
        helper->Request(task->WebRequestUri, *task->postData, task->HttpHead);
    else
        helper->Request(task->WebRequestUri, task->HttpHead);
    return core::StartTaskStatus::CanResume;
}

void WebRequestAgent::Update(float, float)
{
    // A finished task stays set until Reset; without the test of its status it could still time
    // out after its end, and the sender would be told twice.
    if (!task || task->Status != WebRequestTaskStatus::Doing) return;
    if (engine::Clock::Awake() - begun < task->Timeout) return;
    ReportGameNetInfo({.url = task->WebRequestUri, .error = "Timeout", .seconds = task->Timeout});
    Fail("Timeout");
}

void WebRequestAgent::Succeed(const std::string& bytes)
{
    helper->Reset();
    task->Status = WebRequestTaskStatus::Done;
    task->Done = true;
    Tell<WebRequestSuccessEventArgs>(*task, 1, [&](auto& record) { record.bytes = bytes; });
}

void WebRequestAgent::Fail(const std::string& error)
{
    helper->Reset();
    task->Status = WebRequestTaskStatus::Error;
    task->Done = true;
    Tell<WebRequestFailureEventArgs>(*task, 2, [&](auto& record) { record.ErrorMessage = error; });
}

void WebRequestAgent::Reset()
{
    if (helper) helper->Reset();
    task = nullptr;
}

void WebRequestAgent::Shutdown()
{
    Reset();
    if (helper) helper->Shutdown();
}

}  // namespace net
