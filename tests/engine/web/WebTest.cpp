/*
 * Tests the web client against servers on this machine: what it sends, how it tells results apart,
 * time limits, redirects, chunks, certificates and files. A request is sent first and then moves
 * on only while a Web is pumped, so the tests pump by hand, mostly through the fixture, until the
 * request is done. The servers answer on threads of their own, and what their functions capture
 * must outlive them; the tests therefore declare captured values before the server.
 */
#include "engine/web/Web.h"

#include <gmock/gmock.h>

#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"
#include "engine/device/HeadlessHost.h"
#include "engine/web/TestServer.h"

namespace engine {
namespace {

using Result = WebRequest::Result;
using testing::HasSubstr;

class WebTest : public testing::Test {
protected:
    /// Frames until the request is done, or 10 seconds have passed.
    void Finish(WebRequest& request, Web* carrier = nullptr)
    {
        // Each round sleeps for a millisecond, so 10,000 rounds are at least 10 seconds. A request
        // that hangs then fails the expectation below instead of blocking the whole run.
        for (int i = 0; i < 10'000 && !request.Done(); ++i) {
            (carrier ? carrier : &web)->Pump();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(request.Done());
    }
    void SendAndFinish(WebRequest& request)
    {
        request.Send();
        Finish(request);
    }

    QuietLog quiet;
    Web web;
};

TEST_F(WebTest, SendsWhatItIsGivenAndIsDoneFromTheNextFrameOn)
{
    std::string received;
    const TestServer server([&](const std::string& request) {
        received = request;
        return TestServer::Ok("hello");
    });
    WebRequest get(server.Address("/a?b=c"));
    EXPECT_TRUE(get.SetHeader("token", "猫 1"));
    EXPECT_TRUE(get.SetHeader("empty", ""));
    // A line break in a value or a name would let the caller smuggle in a header of its own, so
    // SetHeader refuses both. That "other" is missing from the received text shows that nothing of
    // them was sent.
    EXPECT_FALSE(get.SetHeader("bad", "x\r\nHost: other"));
    EXPECT_FALSE(get.SetHeader("bad: x\r\nHost", "other"));
    get.Send();
    // Long enough for an answer from this machine, yet the request must not be done: that may
    // change only in a Pump, so code within one frame sees one state.
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_FALSE(get.Done());
    EXPECT_EQ(get.Progress(), 0.f);
    Finish(get);
    EXPECT_EQ(get.GetResult(), Result::Success) << get.Error();
    EXPECT_EQ(get.Status(), 200);
    EXPECT_EQ(get.Body(), "hello");
    EXPECT_EQ(get.ReceivedBytes(), 5);
    EXPECT_EQ(get.Progress(), 1.f);
    EXPECT_THAT(received, testing::StartsWith("GET /a?b=c HTTP/1.1\r\n"));
    // A header with an empty value is still sent, and UTF-8 goes through byte for byte.
    EXPECT_THAT(received, HasSubstr("\r\ntoken: 猫 1\r\nempty:\r\n"));
    EXPECT_THAT(received, testing::Not(HasSubstr("other")));

    // The length is given because the text begins with a zero byte, at which a plain literal would
    // end. The whole body has 4 + 2,000,000 + 4 bytes, far more than the server's buffer of
    // 65,536, so it arrives in many reads.
    const std::string bytes("\0\r\n\xFF", 4);
    WebRequest post(server.Address("/"), bytes + std::string(2'000'000, 'x') + bytes);
    post.SetHeader("Content-Type", "application/json");
    SendAndFinish(post);
    EXPECT_THAT(received, testing::StartsWith("POST / HTTP/1.1\r\n"));
    EXPECT_THAT(received, HasSubstr("Content-Type: application/json\r\n"));
    EXPECT_THAT(received, HasSubstr("\r\n\r\n" + bytes + "xxx"));
    EXPECT_TRUE(received.ends_with("xxx" + bytes));
}

TEST_F(WebTest, TellsServersThatRefuseFromNetworksThatFail)
{
    const TestServer server([](const std::string& request) -> std::string {
        if (request.starts_with("GET /gone")) return TestServer::Ok("not here", "404 Not Found");
        // Promises 100 bytes and hangs up after 4, so the client must notice that the body is cut
        // short, although the status was 200.
        if (request.starts_with("GET /half")) return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
        // A server must not be able to lead the client to a file of this machine, so this redirect
        // has to fail, even though the client reads file addresses when asked directly.
        if (request.starts_with("GET /elsewhere"))
            return "HTTP/1.1 302 Found\r\nContent-Length: 0\r\nLocation: file:///etc/hostname\r\n\r\n";
        // Hangs up without a single byte, which is no HTTP answer at all.
        return "";
    });
    WebRequest gone(server.Address("/gone"));
    SendAndFinish(gone);
    EXPECT_EQ(gone.GetResult(), Result::HttpError);
    EXPECT_EQ(gone.Status(), 404);
    // For a refusal by the server the error is its status line, and the body can still be read.
    EXPECT_EQ(gone.Error(), "HTTP/1.1 404 Not Found");
    EXPECT_EQ(gone.Body(), "not here");

    // Besides the three answers above: a port where no server is expected, a scheme that isn't
    // supported, and an empty address. All must end as network errors with a text, not hang.
    for (const auto& address : {server.Address("/half"), server.Address("/silent"), server.Address("/elsewhere"),
                                std::string("http://127.0.0.1:1/"), std::string("ftp://127.0.0.1/"), std::string()}) {
        WebRequest request(address);
        SendAndFinish(request);
        EXPECT_EQ(request.GetResult(), Result::NetworkError) << address;
        EXPECT_NE(request.Error(), "") << address;
    }
}

TEST_F(WebTest, EndsAfterItsTimeOutOnly)
{
    const TestServer server([](const std::string&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        return TestServer::Ok("late");
    });
    WebRequest hasty(server.Address("/"));
    // 50 milliseconds against an answer that takes 300. The second request sets no limit and must
    // get the same late answer.
    hasty.SetTimeout(0.05);
    SendAndFinish(hasty);
    EXPECT_EQ(hasty.GetResult(), Result::NetworkError);
    WebRequest patient(server.Address("/"));
    SendAndFinish(patient);
    EXPECT_EQ(patient.Body(), "late");
}

TEST_F(WebTest, WithoutAWindowFramesWaitForTheNetAlone)
{
    const TestServer server([](const std::string&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        return TestServer::Ok("x");
    });
    HeadlessHost host({});
    FrameInput frame;
    WebRequest request(server.Address("/"));
    request.Send();
    web.Pump();
    const std::int64_t start = Host::MachineClock();
    int frames = 0;
    for (; !request.Done(); ++frames) {
        host.Next(frame);
        web.Pump();
    }
    // At 60 frames a second, a wait of 200 milliseconds allows 200 * 60 / 1000 = 12 frames, and 2
    // more for rounding at the ends. A host that raced through frames without waiting would count
    // far more.
    EXPECT_LE(frames, (Host::MachineClock() - start) * 60 / 1000 + 2);
    EXPECT_FALSE(web.IsBusy());
}

TEST_F(WebTest, FollowsARedirectUnlessTheRequestIsMeantForOneServer)
{
    // Declared first, because the other server's function refers to it and must be gone before it.
    const TestServer other([](const std::string&) { return TestServer::Ok("there"); });
    const TestServer server([&](const std::string&) {
        return "HTTP/1.1 302 Found\r\nContent-Length: 0\r\nLocation: " + other.Address("/") + "\r\n\r\n";
    });
    WebRequest open(server.Address("/"));
    SendAndFinish(open);
    EXPECT_EQ(open.Body(), "there");
    WebRequest closed(server.Address("/"));
    closed.SetFollowsRedirects(false);
    SendAndFinish(closed);
    // A redirect that isn't followed counts as an HTTP error with its own status, not as a
    // success.
    EXPECT_EQ(closed.GetResult(), Result::HttpError);
    EXPECT_EQ(closed.Status(), 302);
}

TEST_F(WebTest, HandsChunksToAReceiverWhichMayDropTheRequest)
{
    const std::string large(5'000'000, 'x');
    const TestServer server([&](const std::string&) { return TestServer::Ok(large); });
    std::size_t count = 0;
    float progress = 0;
    WebRequest request(server.Address("/"));
    request.SetReceiver([&](std::string_view chunk) {
        count += chunk.size();
        // Progress may stand still between chunks but never go back, and the request isn't done
        // while chunks still come.
        EXPECT_GE(request.Progress(), progress);
        progress = request.Progress();
        EXPECT_FALSE(request.Done());
    });
    SendAndFinish(request);
    EXPECT_EQ(count, large.size());
    // What a receiver has been given isn't also kept in the body.
    EXPECT_EQ(request.Body(), "");

    auto dropped = std::make_unique<WebRequest>(server.Address("/"));
    int calls = 0;
    dropped->SetReceiver([&](std::string_view) {
        ++calls;
        // Destroys the request from within its own callback, so the client must not touch it after
        // the receiver returns.
        dropped.reset();
    });
    dropped->Send();
    while (dropped) web.Pump();
    // The server still has most of the 5,000,000 bytes to send; more frames show that no further
    // chunk reaches the dropped request's receiver.
    for (int i = 0; i < 20; ++i) web.Pump();
    EXPECT_EQ(calls, 1);
}

TEST_F(WebTest, AnAnswerThatIsFarTooLongHasFailed)
{
    constexpr std::size_t kMost = 16 << 20;
    const TestServer server([](const std::string& request) {
        // The comparison adds 1 for the long address: 16,777,216 bytes must pass and 16,777,217
        // must fail, which pins the limit to the byte.
        return TestServer::Ok(std::string(kMost + request.starts_with("GET /long"), 'x'));
    });
    WebRequest longest(server.Address("/")), tooLong(server.Address("/long"));
    SendAndFinish(longest);
    EXPECT_EQ(longest.Body().size(), kMost);
    SendAndFinish(tooLong);
    EXPECT_EQ(tooLong.GetResult(), Result::NetworkError);
    EXPECT_THAT(tooLong.Error(), HasSubstr("longer than"));
}

TEST_F(WebTest, TrustsNoServerThatCantProveWhoItIs)
{
    const TemporaryFolder folder;
    TestServer::Certify(folder / "own");
    TestServer::Certify(folder / "other", "DNS:example.org");
    const auto answer = [](const std::string&) { return TestServer::Ok("secret"); };
    const TestServer server(answer, folder / "own");
    const TestServer impostor(answer, folder / "other");

    WebRequest unknown(server.Address("/"));
    SendAndFinish(unknown);
    EXPECT_EQ(unknown.GetResult(), Result::NetworkError);
    EXPECT_THAT(unknown.Error(), HasSubstr("certificate"));

    // Given this certificate as trusted, the same server that was just refused is accepted.
    Web trusting(folder / "own");
    WebRequest known(server.Address("/"));
    known.Send();
    Finish(known, &trusting);
    EXPECT_EQ(known.Body(), "secret") << known.Error();

    Web mistaken(folder / "other");
    WebRequest wrongName(impostor.Address("/"));
    wrongName.Send();
    Finish(wrongName, &mistaken);
    EXPECT_EQ(wrongName.GetResult(), Result::NetworkError);
}

TEST_F(WebTest, ReadsFilesLikeAnswers)
{
    const TemporaryFolder folder;
    ASSERT_TRUE(Files::Write(folder / "a b.txt", "text"));
    WebRequest file("file://" + (folder / "a b.txt"));
    file.Send();
    // Files could be read at once, but they too are done only after a Pump, so callers needn't
    // treat them differently.
    EXPECT_FALSE(file.Done());
    web.Pump();
    EXPECT_EQ(file.GetResult(), Result::Success);
    EXPECT_EQ(file.Body(), "text");
    // A bare path without a scheme is read as a file too, and a missing one looks like a server's
    // 404.
    WebRequest missing(folder / "none");
    SendAndFinish(missing);
    EXPECT_EQ(missing.GetResult(), Result::HttpError);
    EXPECT_EQ(missing.Status(), 404);
}

TEST_F(WebTest, RequestsMayOutliveTheWeb)
{
    const TestServer server([](const std::string&) { return TestServer::Ok("x"); });
    auto shortLived = std::make_unique<Web>();
    WebRequest request(server.Address("/"));
    request.Send();
    shortLived->Pump();
    // The Web goes while it carries the request. The request must survive that, and the next frame
    // of another Web must not finish it.
    shortLived.reset();
    web.Pump();
    EXPECT_FALSE(request.Done());
}

}  // namespace
}  // namespace engine
