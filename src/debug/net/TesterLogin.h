#pragma once

#include <optional>

#include "core/account/ILoginProcedure.h"
#include "core/messages/MessageListeners.h"
#include "engine/tasks/Task.h"
#include "net/account/Responses.h"

namespace debug {

/// Logs a tester in at an account server, while the game goes on. A login that breaks off, lasts too long or meets a
/// save point leaves everything as it was.
class TesterLogin final : public core::ILoginProcedure {
public:
    static TesterLogin& Get();

    void Start(const std::string& address, const std::string& user, bool takesServersShop);
    void Init(const std::string& address, const std::string& user) override;
    void loginCallback(int result, const std::string& user) override {}

private:
    static void SendLastSave();
    void OnReceiveLogin(const net::ResponseLoginInfo& login);
    void OnSynDataOver();
    void OnRequestError() { GiveUp("the server can't be used"); }
    void OnServerErrorCode() { GiveUp("the server refuses"); }
    void OnEndLogin() { GiveUp("the game is being saved"); }
    engine::Task<> GiveUpLater();
    void GiveUp(const char* cause);
    void End();

    bool isDownload = false;
    bool isWaiting = false;
    std::optional<engine::Task<>> limit;
    core::MessageListeners listeners;
};

}  // namespace debug
