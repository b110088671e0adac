/*
 * Carries out web requests with libcurl, and reads other addresses as local files, without threads
 * of its own: everything moves on when Pump is called. A WebRequest and the list in Web share a
 * Transfer, which goes from New through Sent to Ended, by way of Moving if it uses the network, or
 * to Dropped when its request is destroyed. Callbacks from libcurl only store bytes and headers.
 * Pump hands them over afterwards and sets the result last, so whoever sees a result also has the
 * whole body.
 */
#include "engine/web/Web.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include "engine/base/Files.h"
#include "engine/base/Locator.h"
#include "engine/base/Log.h"

namespace engine {

using Result = WebRequest::Result;

namespace {

// Holds only for answers collected in body; with a receiver there is no limit.
constexpr std::size_t kLongestBody = 16 << 20;

}  // namespace

struct WebRequest::Transfer {
    std::string address;
    std::optional<std::string> posted;
    curl_slist* headers = nullptr;
    double timeout = 0;
    bool followsRedirects = true;
    std::function<void(std::string_view)> receiver;

    // Pump removes all stages from Ended onwards, so Ended and Dropped have to stay last.
    enum class Stage { New, Sent, Moving, Ended, Dropped } stage = Stage::New;
    Result ending = Result::None;  ///< what `result` will be once all bytes are handed over
    Result result = Result::None;
    int status = 0;
    std::string statusLine;
    std::string error;
    std::string arrived;  ///< not handed over yet
    std::string body;
    std::int64_t received = 0;
    std::int64_t expected = 0;

    CURL* easy = nullptr;
    std::array<char, CURL_ERROR_SIZE> detail{};

    // libcurl uses this list without copying it, so End must have released the easy handle by now.
    ~Transfer() { curl_slist_free_all(headers); }

    void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }
    void Finish(Result how, std::string message = "")
    {
        // Sets ending, not result: bytes may still wait in arrived, and Pump publishes the result
        // after HandOver.
        stage = Stage::Ended;
        ending = how;
        error = std::move(message);
    }
    void ReadFile();
    void ReadState();
    bool Take(std::string_view chunk);
    void Conclude(CURLcode code);
    void HandOver();

    // Called by libcurl, inside which no request may come or go: they only note what has come.
    static std::size_t OnBytes(char* bytes, std::size_t, std::size_t count, void* self)
    {
        // Any other number than count makes libcurl stop with CURLE_WRITE_ERROR, which Conclude
        // reports as too long an answer.
        return static_cast<Transfer*>(self)->Take({bytes, count}) ? count : 0;
    }
    static std::size_t OnHeader(char* bytes, std::size_t, std::size_t count, void* self)
    {
        std::string_view line(bytes, count);
        // Each answer in a chain of redirects brings its own status line, and the last one stays.
        // It serves as the error message for a bad status.
        if (line.starts_with("HTTP/"))
            static_cast<Transfer*>(self)->statusLine = line.substr(0, line.find_last_not_of("\r\n") + 1);
        return count;
    }
};

void WebRequest::Transfer::ReadFile()
{
    // Files can't be posted to, so such a request fails like an address that isn't found.
    const auto path = posted ? std::nullopt : Locate(address);
    if (!path) return Finish(Result::NetworkError, "Not an address that can be requested");
    if (Files::Read(*path, arrived) != Files::ReadResult::Done) {
        // A file that can't be read looks like a server's 404, so callers need no separate case
        // for it.
        status = 404;
        return Finish(Result::HttpError, "File not found");
    }
    status = 200;
    expected = static_cast<std::int64_t>(arrived.size());
    Finish(Result::Success);
}

void WebRequest::Transfer::ReadState()
{
    long code = 0;
    curl_off_t length = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &code);
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    status = static_cast<int>(code);
    // Is -1 while the length isn't known; Progress then stays at 0.
    expected = length;
}

/// An answer without an end would fill the memory.
bool WebRequest::Transfer::Take(std::string_view chunk)
{
    // Both buffers count, since arrived joins body only at the next HandOver.
    if (!receiver && body.size() + arrived.size() + chunk.size() > kLongestBody) return false;
    arrived += chunk;
    return true;
}

void WebRequest::Transfer::Conclude(CURLcode code)
{
    // Must run while the easy handle still exists, which is until End.
    ReadState();
    if (code == CURLE_WRITE_ERROR)
        Finish(Result::NetworkError, fmt::format("The answer is longer than {} bytes", kLongestBody));
    else if (code != CURLE_OK)
        Finish(Result::NetworkError, detail[0] ? detail.data() : curl_easy_strerror(code));
    else if (status >= (followsRedirects ? 400 : 300))
        Finish(Result::HttpError, statusLine);
    else
        Finish(Result::Success);
}

void WebRequest::Transfer::HandOver()
{
    // Emptied before the receiver runs, so each byte is handed over once. The receiver isn't
    // called for an empty chunk.
    const std::string chunk = std::exchange(arrived, "");
    received += static_cast<std::int64_t>(chunk.size());
    if (!receiver) {
        body += chunk;
    } else if (!chunk.empty()) {
        try {
            receiver(chunk);  // which may destroy the request
        } catch (...) {
            // An exception ends here, so that the other requests in the same Pump still get their
            // turn.
            Log::Exception(address, std::current_exception());
        }
    }
}

// --- Web -------------------------------------------------------------------------------------------------------

namespace {

bool IsWebAddress(std::string_view address)
{
    return address.starts_with("http://") || address.starts_with("https://");
}

}  // namespace

Web::Web(std::string authorities) : authorities(std::move(authorities)) {}

Web::~Web()
{
    // Easy handles have to leave the multi handle before it is cleaned up. Requests that live
    // longer find their handle already null.
    for (const auto& transfer : running) End(*transfer);
    if (multi) curl_multi_cleanup(multi);
}

void Web::Start()
{
    // Runs once per process, even if another Web is made later. Begin calls Start only for a web
    // address, so files work without libcurl.
    static const CURLcode once = curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = once == CURLE_OK ? curl_multi_init() : nullptr;
    if (!multi) throw std::runtime_error("libcurl doesn't start");
}

void Web::Begin(Transfer& transfer)
{
    if (!IsWebAddress(transfer.address)) return transfer.ReadFile();
    if (!multi) Start();
    transfer.stage = Transfer::Stage::Moving;
    transfer.easy = curl_easy_init();
    // Options are variadic, so values need the exact type libcurl expects, such as 1L. An https
    // address may be redirected only to https. A timeout of 2.5 becomes 2500 milliseconds, and 0
    // means no limit. The posted bytes and the error buffer aren't copied: the transfer must stay
    // where it is until End.
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.easy, option, value); };
    set(CURLOPT_URL, transfer.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, transfer.address.starts_with("https") ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, transfer.followsRedirects ? 1L : 0L);
    set(CURLOPT_MAXREDIRS, 20L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_UPLOAD_BUFFERSIZE, 1L << 20);  // one of them goes out per frame
    set(CURLOPT_PRIVATE, &transfer);
    set(CURLOPT_ERRORBUFFER, transfer.detail.data());
    set(CURLOPT_WRITEFUNCTION, &Transfer::OnBytes);
    set(CURLOPT_WRITEDATA, &transfer);
    set(CURLOPT_HEADERFUNCTION, &Transfer::OnHeader);
    set(CURLOPT_HEADERDATA, &transfer);
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(transfer.timeout * 1000));
    // Without a file of its own, libcurl uses its default certificates.
    if (!authorities.empty()) set(CURLOPT_CAINFO, authorities.c_str());
    if (transfer.posted) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer.posted->size()));
        set(CURLOPT_POSTFIELDS, transfer.posted->data());
        transfer.AddHeader("Expect:");  // the body follows at once, however long it is
    }
    set(CURLOPT_HTTPHEADER, transfer.headers);
    curl_multi_add_handle(multi, transfer.easy);
}

void Web::End(Transfer& transfer)
{
    // May be called twice, by Pump and later by the request's destructor; the null handle makes
    // the second call do nothing.
    if (transfer.easy) {
        curl_multi_remove_handle(multi, transfer.easy);
        curl_easy_cleanup(std::exchange(transfer.easy, nullptr));
    }
}

void Web::MoveBytes()
{
    if (!multi) return;
    int left = 0;
    // Doesn't wait for the network; it moves what is ready and returns.
    curl_multi_perform(multi, &left);
    while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // The handle isn't released in this loop, because the message becomes invalid once its
        // handle is removed.
        if (message->msg == CURLMSG_DONE) transfer->Conclude(message->data.result);
    }
}

void Web::Pump()
{
    for (const auto& transfer : running)
        if (transfer->stage == Transfer::Stage::Sent) Begin(*transfer);
    MoveBytes();

    // The copy keeps each transfer alive while its receiver runs, and the loop stays valid when
    // Send adds to running. Requests sent from a receiver begin at the next Pump.
    const auto now = running;  // a receiver may send and destroy requests
    for (const auto& transfer : now) {
        if (transfer->stage == Transfer::Stage::Moving) transfer->ReadState();
        if (transfer->stage != Transfer::Stage::Dropped) transfer->HandOver();
        // Read again after HandOver, as the receiver may have dropped the request in the meantime.
        if (transfer->stage != Transfer::Stage::Ended) continue;
        End(*transfer);
        transfer->result = transfer->ending;
    }
    std::erase_if(running, [](const auto& transfer) { return transfer->stage >= Transfer::Stage::Ended; });
}

bool Web::IsBusy() const
{
    // Files don't count: they begin and end within a single Pump.
    return std::any_of(running.begin(), running.end(), [](const auto& each) { return IsWebAddress(each->address); });
}

// --- WebRequest ------------------------------------------------------------------------------------------------

WebRequest::WebRequest(std::string address) : transfer(std::make_shared<Transfer>())
{
    transfer->address = std::move(address);
}

WebRequest::WebRequest(std::string address, std::string postedBytes) : WebRequest(std::move(address))
{
    transfer->posted = std::move(postedBytes);
}

WebRequest& WebRequest::operator=(WebRequest&& other) noexcept
{
    // The former transfer passes to the other request and is dropped when that one is destroyed.
    std::swap(transfer, other.transfer);
    return *this;
}

WebRequest::~WebRequest()
{
    // There is no transfer left after a move.
    if (!transfer) return;
    transfer->stage = Transfer::Stage::Dropped;
    // The stage tells Pump to leave this transfer alone and remove it. Web may already be gone,
    // hence Find.
    if (Web* web = Web::Find()) web->End(*transfer);
}

bool WebRequest::SetHeader(std::string_view name, std::string_view value)
{
    const auto breaksOut = [](std::string_view text) {
        // The length of 3 is needed, as the set contains a zero byte at which a plain string would
        // end.
        return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
    };
    if (name.empty() || name.find(':') != name.npos || breaksOut(name) || breaksOut(value)) {
        Log::Error("{}: a header with a line break or without a name isn't sent", transfer->address);
        return false;
    }
    // libcurl takes "Name;" as a header with an empty value, whereas "Name:" would remove the
    // header.
    transfer->AddHeader(value.empty() ? fmt::format("{};", name) : fmt::format("{}: {}", name, value));
    return true;
}

// Read when Pump begins the request; later changes have no effect.
void WebRequest::SetTimeout(double seconds) { transfer->timeout = seconds; }

void WebRequest::SetFollowsRedirects(bool on) { transfer->followsRedirects = on; }

void WebRequest::SetReceiver(std::function<void(std::string_view)> receiver)
{
    transfer->receiver = std::move(receiver);
}

void WebRequest::Send()
{
    // A request goes out once, and further calls do nothing. The work starts at the next Pump.
    if (transfer->stage != Transfer::Stage::New) return;
    transfer->stage = Transfer::Stage::Sent;
    Web::Get().running.push_back(transfer);
}

float WebRequest::Progress() const
{
    if (Done()) return 1;
    const auto expected = static_cast<float>(transfer->expected);
    // With 300 of 1200 bytes handed over this is 0.25; with no known length it stays 0 until the
    // end.
    return expected > 0 ? std::min(static_cast<float>(transfer->received) / expected, 1.f) : 0;
}

Result WebRequest::GetResult() const { return transfer->result; }
int WebRequest::Status() const { return transfer->status; }
const std::string& WebRequest::Error() const { return transfer->error; }
const std::string& WebRequest::Body() const { return transfer->body; }
std::int64_t WebRequest::ReceivedBytes() const { return transfer->received; }
const std::string& WebRequest::Address() const { return transfer->address; }

}  // namespace engine
