/*
 * Listens on a port of the loopback address and answers HTTP requests, plain or over TLS, for the
 * tests of the web client. The constructor binds and starts a thread that accepts connections;
 * each connection gets a further thread, which reads one whole request, passes it to the test's
 * function and writes back what that returns. The list of connections has no lock: the accepting
 * thread alone changes it, and the destructor touches it only after joining that thread. Answer
 * functions run on the connection threads, not on the thread of the test.
 */
#include "engine/web/TestServer.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <openssl/ssl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <csignal>
#include <cstdlib>
#include <stdexcept>

namespace {

/// Whether the head and as much of a body as it promises have come.
bool IsWhole(std::string_view request)
{
    const auto head = request.find("\r\n\r\n");
    if (head == request.npos) return false;
    std::size_t length = 0;
    constexpr std::string_view name = "Content-Length: ";
    // Without the header, find gives npos, which is never below head, so the length stays 0. A
    // match inside the body is passed over in the same way.
    if (const auto at = request.find(name); at < head)
        std::from_chars(request.data() + at + name.size(), request.data() + head, length);
    // The 4 is the blank line itself: with head at 40 and a Content-Length of 5, the request is
    // whole from 49 bytes on.
    return request.size() >= head + 4 + length;
}

template <class Read, class Write>
void Talk(const TestServer::Answer& answer, Read read, Write write)
{
    std::string request;
    std::array<char, 65536> buffer;
    while (!IsWhole(request)) {
        const auto count = read(buffer.data(), buffer.size());
        // Zero is a client that hung up and a negative count an error; either way the test's
        // function isn't called for half a request.
        if (count <= 0) return;
        request.append(buffer.data(), static_cast<std::size_t>(count));
    }
    const std::string bytes = answer(request);
    for (std::string_view left = bytes; !left.empty();) {
        const auto count = write(left.data(), left.size());
        if (count <= 0) return;
        left.remove_prefix(static_cast<std::size_t>(count));
    }
}

}  // namespace

TestServer::TestServer(Answer answer, std::string certificate)
    : answer(std::move(answer)), certificate(std::move(certificate)), listener(socket(AF_INET, SOCK_STREAM, 0))
{
    // Writing to a client that has already gone would otherwise kill the whole test process; now
    // the write fails and Talk returns.
    signal(SIGPIPE, SIG_IGN);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    // The port in place is still 0, so the system picks a free one, and getsockname reads back
    // which. Servers can thus run side by side.
    if (bind(listener, reinterpret_cast<sockaddr*>(&place), size) != 0 || listen(listener, 16) != 0 ||
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size) != 0)
        throw std::runtime_error("no port for a test server");
    port = ntohs(place.sin_port);
    // Comes last, since the new thread uses the listener at once.
    thread = std::thread([this] { Serve(); });
}

TestServer::~TestServer()
{
    // Makes the waiting accept fail, which ends the loop in Serve. The descriptor is closed only
    // after the join, so that its number can't be given to something else while accept still uses
    // it.
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
    Close(true);
}

std::string TestServer::Address(std::string_view path) const
{
    return fmt::format("{}://127.0.0.1:{}{}", certificate.empty() ? "http" : "https", port, path);
}

std::string TestServer::Ok(std::string_view body, std::string_view status)
{
    return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}", status, body.size(), body);
}

void TestServer::Serve()
{
    // Threads that are over are cleared away after each new connection, not when they end.
    for (int socket; (socket = accept(listener, nullptr, nullptr)) >= 0; Close(false)) {
        // The thread keeps a reference to this element, which holds because a list doesn't move
        // its elements when others come or go.
        Connection& connection = connections.emplace_back(socket);
        connection.thread = std::thread([&] {
            ServeOne(connection.socket);
            // Hangs up at once; the descriptor stays open until a later Close, and the client
            // would wait for the end until then.
            shutdown(connection.socket, SHUT_RDWR);
            // Set last, as Close may join this thread and close the socket from here on.
            connection.isOver = true;
        });
    }
}

void TestServer::Close(bool evenRunning)
{
    std::erase_if(connections, [&](Connection& connection) {
        if (!connection.isOver && !evenRunning) return false;
        // Wakes a thread that is still blocked in reading or writing, so that the join can end. It
        // still waits for an answer function that is running.
        shutdown(connection.socket, SHUT_RDWR);
        connection.thread.join();
        return close(connection.socket), true;
    });
}

std::string TestServer::Certify(const std::string& file, const std::string& who)
{
    const std::string command =
        "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -days 2 -subj /CN=test "
        "-addext subjectAltName=" +
        who + " -keyout " + file + ".key -out " + file + " 2>/dev/null && cat " + file + ".key >> " + file;
    if (std::system(command.c_str()) != 0) throw std::runtime_error("openssl can't make a certificate");
    return file;
}

void TestServer::ServeOne(int connection)
{
    if (certificate.empty())
        return Talk(
            answer, [&](char* bytes, std::size_t size) { return recv(connection, bytes, size, 0); },
            [&](const char* bytes, std::size_t size) {
                // Read anew for each piece, so a test can change the speed during an answer. At
                // 1000, an answer of 5000 bytes takes at least five sends and 5 milliseconds.
                const std::size_t most = bytesPerMillisecond;
                if (most > 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
                return send(connection, bytes, most > 0 ? std::min(size, most) : size, 0);
            });

    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(SSL_CTX_new(TLS_server_method()), &SSL_CTX_free);
    SSL_CTX_use_certificate_file(context.get(), certificate.c_str(), SSL_FILETYPE_PEM);
    SSL_CTX_use_PrivateKey_file(context.get(), certificate.c_str(), SSL_FILETYPE_PEM);
    const std::unique_ptr<SSL, decltype(&SSL_free)> session(SSL_new(context.get()), &SSL_free);
    SSL_set_fd(session.get(), connection);
    // A client that rejects the certificate ends here, before any request is read.
    if (SSL_accept(session.get()) != 1) return;
    Talk(
        answer, [&](char* bytes, std::size_t size) { return SSL_read(session.get(), bytes, static_cast<int>(size)); },
        [&](const char* bytes, std::size_t size) { return SSL_write(session.get(), bytes, static_cast<int>(size)); });
    SSL_shutdown(session.get());
}
