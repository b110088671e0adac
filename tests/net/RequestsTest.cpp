#include "engine/web/TestServer.h"
#include "net/NetFixture.h"
#include "net/requests/WebRequestManager.h"

namespace net {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct RequestsTest : NetFixture {
    /// Notes what each request's owner is told.
    void Hear(int kind, const engine::Value& result)
    {
        if (kind == 0) told.push_back("start");
        if (kind == 1) told.push_back(result.Get<const WebRequestSuccessEventArgs*>()->bytes);
        if (kind == 2) told.push_back("failed: " + result.Get<const WebRequestFailureEventArgs*>()->ErrorMessage);
    }
    WebRequestManager::Callback Listener()
    {
        return [this](int kind, const engine::Value& result) { Hear(kind, result); };
    }

    std::vector<std::string> told;
    WebRequestManager& pool = WebRequestManager::Instance();
};

TEST_F(RequestsTest, OwnersHearOfStartAndEnd)
{
    const TestServer server([](const std::string& request) {
        if (request.starts_with("GET /gone")) return TestServer::Ok("", "404 Not Found");
        return TestServer::Ok(request.substr(0, request.find(' ')) + request.substr(request.find("\r\n\r\n") + 4));
    });
    pool.AddWebRequest(server.Address("/"), std::string("{}"), Listener(), {});
    ASSERT_TRUE(RunUntil([&] { return told.size() == 2; }));
    pool.AddWebRequest(server.Address("/"), Listener());
    ASSERT_TRUE(RunUntil([&] { return told.size() == 4; }));
    pool.AddWebRequest(server.Address("/gone"), Listener());
    ASSERT_TRUE(RunUntil([&] { return told.size() == 6; }));
    EXPECT_THAT(told, ElementsAre("start", "POST{}", "start", "GET", "start", "failed: HTTP/1.1 404 Not Found"));
    EXPECT_THROW(pool.AddWebRequest("", Listener()), engine::FrameworkException);
}

TEST_F(RequestsTest, ASilentServerHoldsUpNobodyElse)
{
    std::atomic<bool> mayAnswer = false;
    const TestServer silent([&](const std::string&) {
        while (!mayAnswer) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return TestServer::Ok("late");
    });
    const TestServer server([](const std::string&) { return TestServer::Ok("quick"); });
    pool.Timeout = 0.5;
    pool.AddWebRequest(silent.Address("/"), Listener());
    pool.AddWebRequest(server.Address("/"), Listener());
    EXPECT_TRUE(RunUntil([&] { return told.size() == 4; }));
    EXPECT_THAT(told, ElementsAre("start", "start", "quick", "failed: Timeout"));
    mayAnswer = true;
}

TEST_F(RequestsTest, AnAnswerIsHeardHoweverLongTheProgramStoodStill)
{
    const TestServer server([](const std::string&) { return TestServer::Ok("yes"); });
    pool.AddWebRequest(server.Address("/"), Listener());
    ASSERT_TRUE(RunUntil([&] { return told.size() == 1; }));
    saves.player.Frame({.passed = 600, .draws = false});
    EXPECT_TRUE(RunUntil([&] { return told.size() == 2; }));
    EXPECT_THAT(told, ElementsAre("start", "yes"));
}

TEST_F(RequestsTest, ASecretGoesToItsServerAlone)
{
    std::vector<std::string> heard;
    const TestServer other([&](const std::string& request) { return heard.push_back(request), TestServer::Ok("x"); });
    const TestServer own([&](const std::string& request) {
        heard.push_back(request);
        return "HTTP/1.1 302 Found\r\nContent-Length: 0\r\nLocation: " + other.Address("/") + "\r\n\r\n";
    });
    pool.SetRequestHeader("token", "secret", own.Address(""));
    pool.AddWebRequest(other.Address("/"), Listener());
    ASSERT_TRUE(RunUntil([&] { return told.size() == 2; }));
    pool.AddWebRequest(own.Address("/"), Listener());
    ASSERT_TRUE(RunUntil([&] { return told.size() == 4; }));
    pool.ClearRequestHeader();
    pool.AddWebRequest(own.Address("/"), std::string("my name"), Listener(), {});
    ASSERT_TRUE(RunUntil([&] { return told.size() == 6; }));
    EXPECT_EQ(told[3], "failed: HTTP/1.1 302 Found");
    EXPECT_EQ(told[5], "failed: HTTP/1.1 302 Found");
    ASSERT_EQ(heard.size(), 3u) << "nobody follows a redirect with a secret";
    EXPECT_THAT(heard[0], Not(HasSubstr("secret")));
    EXPECT_THAT(heard[1], HasSubstr("token: secret"));
}

}  // namespace
}  // namespace net
