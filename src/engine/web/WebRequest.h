#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

/// One GET or POST. It runs beside the frames; what it has done shows from the next frame on. It is never repeated by
/// itself, and destroying it ends it without another word. Main thread only.
///
///     WebRequest request("https://…");
///     request.Send();
///     co_await Done(&request);
///     if (request.GetResult() == WebRequest::Result::Success) Use(request.Body());
///
/// Addresses of files (see `Locate`) can be read the same way.
class WebRequest {
public:
    enum class Result { None, Success, NetworkError, HttpError };

    explicit WebRequest(std::string address);                  ///< GET
    WebRequest(std::string address, std::string postedBytes);  ///< POST
    WebRequest(WebRequest&&) noexcept = default;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    // --- before it is sent
    /// False, with a line in the log, for a name or value that would break out of its line.
    bool SetHeader(std::string_view name, std::string_view value);
    /// For the whole request. Without it there is no limit.
    void SetTimeout(double seconds);
    /// For requests that carry a secret: a server that sends them elsewhere has failed. On by default.
    void SetFollowsRedirects(bool on);
    /// Hands the body over piece by piece, however long it is. What is kept in `Body` may have 16 MB; a server that
    /// sends more has failed.
    void SetReceiver(std::function<void(std::string_view chunk)> receiver);
    void Send();

    // --- afterwards
    bool Done() const { return GetResult() != Result::None; }
    Result GetResult() const;
    float Progress() const;            ///< 0…1; 0 while the length isn't known
    int Status() const;                ///< of HTTP, 0 without an answer
    const std::string& Error() const;  ///< what went wrong, for people; empty after a success
    const std::string& Body() const;   ///< also of an answer that is an HTTP error
    std::int64_t ReceivedBytes() const;
    const std::string& Address() const;

private:
    friend class Web;
    struct Transfer;
    std::shared_ptr<Transfer> transfer;
};

}  // namespace engine
