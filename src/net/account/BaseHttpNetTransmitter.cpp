/*
 * Sends requests through the shared pool and sorts what comes back. Send binds the protocol and
 * the current generation into a callback, and OnResult leads the end of the request to OnAnswer or
 * OnFailure. An answer goes to the protocol's own handler first and then to the actions in
 * HttpNetAcion. A protocol has to be added before it can be sent.
 */
#include "net/account/BaseHttpNetTransmitter.h"

#include "core/account/HttpErrorCode.h"
#include "core/log/CLog.h"
#include "core/messages/GlobalEventType.h"
#include "engine/base/Clock.h"
#include "engine/base/Identity.h"
#include "net/Reports.h"
#include "net/account/HttpManager.h"
#include "net/account/HttpNetAcion.h"
#include "net/account/Responses.h"
#include "net/requests/WebRequestManager.h"

namespace net {

using core::CLog;
using core::GlobalEventType;
using engine::EnumName;

BaseHttpNetTransmitter::BaseHttpNetTransmitter(std::string baseUrl)
    : Id(static_cast<int>(engine::NextNumber())), m_baseUrl(std::move(baseUrl))
{
}

void BaseHttpNetTransmitter::AddHttpProtocol(const Protocol& protocol)
{
    if (!protocols.Add(protocol.id, protocol))
        CLog::NetLog(fmt::format("[{}]添加协议失败，重复的协议ID[{}]", Id, static_cast<int>(protocol.id)));
}

int BaseHttpNetTransmitter::Send(HttpProtocolType id, const IRequesData* data)
{
    const Protocol* protocol = protocols.Find(id);
    if (!protocol) return CLog::NetLog(fmt::format("[{}]未找到协议号[{}] 的地址URL", Id, static_cast<int>(id))), 0;
    const std::string url = m_baseUrl + protocol->path;
    std::string body = data ? data->ToJson() : "";
    CLog::NetLog(fmt::format("[{}]Send:[{}] URL[{}] [{}]", Id, static_cast<int>(id), url, body.size()));
    // sent keeps the generation of this moment. If ForgetRequests turns 3 into 4 while the request
    // is out, the two differ and the result is dropped, without a call to OnEnded.
    const auto hear = [this, id, sent = generation](int kind, const engine::Value& result) {
        if (sent == generation) OnResult(id, kind, result);
    };
    return WebRequestManager::Instance().AddWebRequest(url, std::move(body), {this, hear}, static_cast<int>(id));
}

void BaseHttpNetTransmitter::OnResult(HttpProtocolType id, int kind, const engine::Value& result)
{
    // Kind 0 doesn't end the request; 1 is an answer, and the rest are taken as failures.
    if (kind == 0) return;
    lastAnswer = engine::Clock::Awake();
    // Comes before the answer is dealt with, so that a handler already finds the request closed.
    OnEnded(id);
    if (kind == 1) {
        const auto* answer = result.Get<const WebRequestSuccessEventArgs*>();
        OnAnswer(id, answer->bytes, answer->WebRequestUri);
    } else {
        const auto* failure = result.Get<const WebRequestFailureEventArgs*>();
        OnFailure(id, failure->ErrorMessage, failure->WebRequestUri);
    }
}

void BaseHttpNetTransmitter::OnAnswer(HttpProtocolType id, const std::string& body, const std::string& url)
{
    CLog::NetLog(fmt::format("[{}]：[{}]收到服务器响应:[{}]", Id, EnumName(id), body.size()));
    const auto answer = engine::ReadRecord<IResponseData>(body);
    if (!answer) return OnFailure(id, "the answer is no JSON", url);
    // Find can't fail, as Send has found this id before and nothing removes protocols. The copy
    // keeps the handler valid whatever the calls below lead to.
    const Protocol protocol = *protocols.Find(id);
    if (answer->code != 0) {
        CLog::Warning(fmt::format("NetHtpp:[{}]错误的响应：协议ID[{}]Code:{}", Id, EnumName(id), answer->code));
        ReportNetError(EnumName(id), answer->code);
        if (core::HttpErrorCode::IsOfToken(answer->code)) HttpManager::Instance().OnTokenRefused();
        GlobalEventType::HttpServerErrorCode.Send(answer->code, answer->msg);
    }
    // A refusal without wantsRefusals skips the handler, which isn't a failure, and the actions
    // still get the body. If the handler itself returns false, the actions get nothing.
    const bool isWanted = protocol.handler && (answer->code == 0 || protocol.wantsRefusals);
    if (isWanted && !protocol.handler(body)) return OnFailure(id, "the answer can't be used", url);
    HttpNetAcion::CallResponseActions(id, body);
}

void BaseHttpNetTransmitter::OnFailure(HttpProtocolType id, const std::string& error, const std::string& url) const
{
    CLog::Warning(fmt::format("NetHtpp:[{}]协议号{} 请求错误:{} Url={}", Id, EnumName(id), error, url));
    // Takes the place of a server's code in the report, also for answers that came but couldn't be
    // read or used.
    constexpr int kNoAnswer = -9999;
    ReportNetError(error, kNoAnswer);
    GlobalEventType::HttpWebRequestError.Send(error, url);
}

}  // namespace net
