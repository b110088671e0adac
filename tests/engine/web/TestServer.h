#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <string>
#include <string_view>
#include <thread>

/// A small web server on this machine, for one test. It answers each connection with exactly the bytes that the test
/// gives it, on a thread of its own, and then hangs up.
class TestServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;
    /// With a certificate (a file that also holds its key) it speaks TLS.
    explicit TestServer(Answer answer, std::string certificate = "");
    ~TestServer();

    /// Makes a certificate with its key in one file, and gives that file's name: "IP:127.0.0.1" is this machine.
    static std::string Certify(const std::string& file, const std::string& who = "IP:127.0.0.1");

    std::string Address(std::string_view path) const;

    std::atomic<std::size_t> bytesPerMillisecond = 0;  ///< 0: as fast as it can; without a certificate only

    /// An answer with all its headers.
    static std::string Ok(std::string_view body, std::string_view status = "200 OK");

private:
    struct Connection {
        int socket;
        std::atomic<bool> isOver = false;
        std::thread thread;
    };
    void Serve();
    void ServeOne(int connection);
    void Close(bool evenRunning);

    Answer answer;
    std::string certificate;
    int listener;
    int port;
    std::list<Connection> connections;
    std::thread thread;
};
