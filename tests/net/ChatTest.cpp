#include "engine/web/TestServer.h"
#include "net/NetFixture.h"
#include "net/chat/AIMgr.h"

namespace net {
namespace {

struct ChatTest : NetFixture {};

TEST_F(ChatTest, TheFirstChoiceIsTheAnswer)
{
    const TestServer server([](const std::string& request) {
        if (request.starts_with("GET /gone")) return TestServer::Ok("", "404 Not Found");
        return TestServer::Ok(R"({"choices":[{"message":{"role":"assistant","content":"miau"}}]})");
    });
    std::string heard;
    const auto ask = [&](const char* path) {
        engine::WebRequest web(server.Address(path));
        web.Send();
        AIRequest question(1, std::move(web), [&](const std::string& text) { heard = text; });
        int state = 0;
        RunUntil([&] { return (state = question.Check()) != 0; });
        if (state == 1) question.CallBack();
        return state;
    };
    EXPECT_EQ(ask("/"), 1);
    EXPECT_EQ(heard, "miau");
    EXPECT_EQ(ask("/gone"), 2);
    EXPECT_EQ(heard, "<color=#FF0500>[AI:]错误[HTTP/1.1 404 Not Found]</color>");
}

TEST_F(ChatTest, ThereIsOneManager)
{
    AIMgr& manager = AIMgr::Instance();
    engine::SceneObject::Create("another").AddComponent<AIMgr>();
    Frame();
    EXPECT_EQ(&AIMgr::Instance(), &manager);
    EXPECT_FALSE(engine::World::Get().FindByName("another"));
}

}  // namespace
}  // namespace net
