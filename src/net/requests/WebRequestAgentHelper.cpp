/*
 * Carries one web request from start to answer. Both forms of Request build it, settle whether it
 * may follow redirects and hand it to Send, which keeps it and notes the time. Update then looks
 * each time whether it has ended, reports the outcome and calls Complete or Error.
 */
#include "net/requests/WebRequestAgentHelper.h"

#include "core/log/CLog.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "net/Reports.h"

namespace net {

using Result = engine::WebRequest::Result;

void WebRequestAgentHelper::OnCreated() { engine::World::Get().KeepAcrossScenes(GetObject()); }

void WebRequestAgentHelper::Request(const std::string& uri, const Headers& headers)
{
    engine::WebRequest made(uri);
    made.SetFollowsRedirects(headers.empty());  // else the next server would be handed them too
    Send(std::move(made), headers);
}

void WebRequestAgentHelper::Request(const std::string& uri, const std::string& postData, const Headers& headers)
{
    engine::WebRequest made(uri, postData);
    made.SetFollowsRedirects(false);  // what it carries is meant for this server alone
    Send(std::move(made), headers);
}

void WebRequestAgentHelper::Send(engine::WebRequest made, const Headers& headers)
{
    made.SetHeader("Content-Type", "application/json;charset=UTF-8");
    for (const auto& [name, value] : headers) made.SetHeader(name, value);
    request = std::make_unique<engine::WebRequest>(std::move(made));
    // Unscaled, so that slowed or paused game time does not falsify the duration.
    startTime = engine::Clock::Unscaled();
    request->Send();
}

void WebRequestAgentHelper::Update()
{
    if (!request || !request->Done()) return;
    const auto ended = std::exchange(request, nullptr);  // the answer may begin the next one
    const Result result = ended->GetResult();
    // Reported before the callbacks, because one that begins the next request overwrites
    // startTime. The code is 0 for success, 1 for a network error and 2 for any other result.
    ReportGameNetInfo({.url = ended->Address(),
                       .isGood = result == Result::Success,
                       .errorCode = result == Result::Success        ? 0
                                    : result == Result::NetworkError ? 1
                                                                     : 2,
                       .error = ended->Error(),
                       .seconds = engine::Clock::Unscaled() - startTime});
    if (result == Result::Success)
        Complete(ended->Body());
    else
        Error(ended->Error());
}

void WebRequestAgentHelper::Shutdown()
{
    core::CLog::Log("摧毁下载辅助器");
    // Dropped first, so that no later Update can answer for it.
    Reset();
    GetObject().Destroy();
}

}  // namespace net
