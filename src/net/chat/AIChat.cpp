/*
 * Polls a chat request and turns its answer into text for the asker. Check stores the body on
 * success, and CallBack parses it later, so CallBack is for after a 1.
 */
#include "net/chat/AIChat.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "net/chat/AIRecords.h"

namespace net {

int AIRequest::Check()
{
    if (!m_webRequest.Done()) return 0;
    if (m_webRequest.GetResult() == engine::WebRequest::Result::Success) {
        answer = m_webRequest.Body();
        return 1;
    }
    // A failure is reported from here, so CallBack isn't needed after a 2.
    m_callBack("<color=#FF0500>[AI:]错误[" + m_webRequest.Error() + "]</color>");
    return 2;
}

void AIRequest::CallBack() const
{
    const auto reply = engine::ReadRecord<AIRespondData>(answer);
    if (reply && !reply->choices.empty()) return m_callBack(reply->choices.front().message.content);
    engine::Log::Warning("解析服务器数据错误：{}", reply ? "no choice" : "no JSON");
}

}  // namespace net
