#pragma once

#include <condition_variable>
#include <map>
#include <mutex>

#include "engine/base/Payload.h"
#include "engine/web/TestServer.h"

/// The account server as the client knows it, in memory. It can fail in every way that a real one does.
class AccountServer {
public:
    using Tell = std::function<void(const std::string& line)>;
    /// `tell` hears of every request: its path, its records and its size.
    explicit AccountServer(std::string certificate = "", Tell tell = {});
    ~AccountServer();

    std::string Address() const { return server.Address(""); }

    /// From now on; none ends it.
    ///
    ///     silent       hears nothing and never answers       cut          half of a JSON text
    ///     mute         takes uploads without a word          code N       refuses with this code
    ///     slow N       answers after N seconds               status N     an error of HTTP
    ///     page         a web page                            elsewhere    sends to another server
    ///     blank        says yes, and nothing else           endless      sends more than anybody can want
    ///     lacking, none             without one of the records, or all
    ///     empty, torn  records without a text, or half of one
    ///     objects, lists, swapped   newer records, which are all {}, all [], or have the texts of others
    void SetFault(const std::string& fault);

    struct Record {
        std::string text;
        int version = 0;
    };
    using Records = std::map<std::string, Record>;
    Records RecordsOf(const std::string& userId) const;
    void SetRecords(const std::string& userId, const Records& records);
    void LogOut(const std::string& userId);
    /// Whether the other server, to which it sends, was ever handed a token.
    bool WasBetrayed() const;

private:
    struct User {
        std::int64_t uid = 0;
        std::string token;
        Records records;
    };
    std::string Answer(const std::string& request);
    std::string Answer(const std::string& path, const std::string& token, const engine::Payload& body);
    std::string Login(const engine::Payload& body);
    std::string Update(User& user, const engine::Payload& datas) const;
    bool WaitFor(double seconds);  ///< false if the server ends meanwhile

    Tell tell;
    mutable std::mutex mutex;
    std::condition_variable ending;
    bool isEnding = false;
    bool wasBetrayed = false;
    std::string fault;
    double faultNumber = 0;
    std::map<std::string, User> users;
    std::map<std::string, std::string> oldTokens;  ///< with the user who had them
    TestServer other;
    TestServer server;
};
