#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "net/account/Protocols.h"

namespace net {

/// What the server's answers lead to.
class HttpNetAcion {
public:
    /// Others may take an answer too, after the program itself.
    using Action = engine::Callback<void(const std::string& body)>;
    static void SetResponseActcion(HttpProtocolType protocol, Action action);
    static void RemoveResponseActcion(HttpProtocolType protocol, const Action& action);
    static void CallResponseActions(HttpProtocolType protocol, const std::string& body);
    static void ClearHandlers();

    // The program's own, for the table of protocols. Each is given the whole answer, and is false if that lacks its
    // data.
    static bool ServerTimeNetAction(const std::string& body);
    static bool LoginNetAction(const std::string& body);
    static bool UpLoadPlayerDataNetAction(const std::string& body);
    static bool GetPlayerDataNetAction(const std::string& body);
    static bool GetOtherPlayerDataNetAction(const std::string& body);
    static bool ReceiveGameDataVersion(const std::string& body);
    static bool ReceiveCutoverLoginData(const std::string& body);
    static bool LoginOutNetAction(const std::string& body);
    static bool ReceiveForcedBind(const std::string& body);
    static bool DataUploadedNetAction(const std::string& body);
    static bool ReceiveUserAttachment(const std::string& body);
};

}  // namespace net
