/*
 * Checks how the engine talks to Java code and what a crash leaves behind. Java classes are
 * defined from lambdas and then used through JavaObject, which throws JavaError when a name or
 * type doesn't fit. ObjectMessages takes messages from another thread and delivers them to
 * components during a Player frame. Crashes are provoked in a process of their own, and the report
 * is read from disk afterwards.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/Player.h"
#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"
#include "engine/bridge/CrashHandler.h"
#include "engine/bridge/JavaBridge.h"
#include "engine/bridge/ObjectMessages.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(JavaBridge, CallsTheMethodWithTheseVeryTypes)
{
    JavaBridge bridge;
    std::vector<std::string> calls;
    // Three methods share the name show and are told apart by their exact argument types. A float
    // fits none of them and throws below, as it isn't converted to an int.
    bridge.Define("game.Helper")
        .Method("show", [&](int position) { calls.push_back("int " + std::to_string(position)); })
        .Method("show", [&](std::int64_t position) { calls.push_back("long " + std::to_string(position)); })
        .Method("show",
                [&](const std::string& name, const std::vector<int>& color) {
                    calls.push_back(name + ' ' + std::to_string(color.at(2)));
                    return static_cast<int>(calls.size());
                })
        .Method("isShown", [] { return true; });
    const JavaObject helper("game.Helper");
    helper.Call("show", 1);
    helper.Call("show", std::int64_t(1));
    // The entry at index 2 is 7, and the result is 3 because this is the third call recorded.
    EXPECT_EQ(helper.Call<int>("show", "red", std::vector{255, 0, 7}), 3);
    EXPECT_TRUE(helper.Call<bool>("isShown"));
    EXPECT_THAT(calls, ElementsAre("int 1", "long 1", "red 7"));

    EXPECT_THROW(helper.Call("show", 1.f), JavaError);
    EXPECT_THROW(helper.Call("hide"), JavaError);
    EXPECT_THROW(helper.Call<int>("isShown"), JavaError);
    EXPECT_THROW(JavaObject("game.Other"), JavaError);
    EXPECT_THROW(JavaObject().Call("show"), JavaError);
}

TEST(JavaBridge, FieldsMayHoldObjects)
{
    JavaBridge bridge;
    bridge.Define("game.Activity").Method("exists", [](const std::string& path) { return path == "a"; });
    bridge.Define("game.Host").Field("current", JavaObject("game.Activity")).Field("version", 3);
    const JavaObject host("game.Host");
    EXPECT_TRUE(host.GetField<JavaObject>("current").Call<bool>("exists", "a"));
    EXPECT_EQ(host.GetField<int>("version"), 3);
    EXPECT_THROW(host.GetField<float>("version"), JavaError);
    EXPECT_THROW(host.GetField<int>("age"), JavaError);
}

// Global, because the handlers below are member functions that can't reach a test's locals.
std::vector<std::string> heard;

struct Host : Component {
    static void Describe(TypeBuilder<Host>& type) { type.Name("Test.Host").Base<Component>(); }
    void OnBack() { heard.push_back("back"); }
};
struct Shop : Component {
    static void Describe(TypeBuilder<Shop>& type) { type.Name("Test.Shop").Base<Component>(); }
    void OnBought(const std::string& what) { heard.push_back(what); }
    void OnFailed(const std::string&) { throw std::runtime_error("no money"); }
};

TEST(ObjectMessages, ReachTheComponentThatHasTheMethodInOrder)
{
    const QuietLog quiet;
    Player player;
    auto& messages = ObjectMessages::Get();
    // The template argument names both the component class and the method, so onBack finds Host
    // and the other two find Shop on the same object.
    messages.Add<&Host::OnBack>("onBack");
    messages.Add<&Shop::OnBought>("onBought");
    messages.Add<&Shop::OnFailed>("onFailed");
    SceneObject& host = SceneObject::Create("Host");
    host.AddComponent<Host>();
    host.AddComponent<Shop>();
    std::vector<std::string> lines;
    const Log::Observer observer([&](const LogLine& line) { lines.push_back(line.text); });
    Log::AddObserver(observer);

    heard.clear();
    std::thread([] {
        ObjectMessages::Send("Host", "onBought", "fish");
        ObjectMessages::Send("Host", "onFailed");
        ObjectMessages::Send("Host", "onSold");
        ObjectMessages::Send("Nobody", "onBack");
        ObjectMessages::Send("Host", "onBack", "{}");
    }).join();
    // The join guarantees that all five messages were sent, yet none has arrived: they wait for
    // the next frame.
    EXPECT_THAT(heard, ElementsAre());
    player.Frame({});
    // The observer writes into the local lines, so it has to leave the log before the test ends.
    Log::RemoveObserver(observer);
    // A handler that throws and messages without a taker are only logged; "back", sent last, still
    // arrives.
    EXPECT_THAT(heard, ElementsAre("fish", "back"));
    EXPECT_THAT(lines, ElementsAre("Host.onFailed: no money", "nobody takes the message Host.onSold",
                                   "nobody takes the message Nobody.onBack"));
}

/// What a program that ends badly leaves behind.
std::string ReportOf(void (*crash)())
{
    const TemporaryFolder folder;
    // The block runs in a child process, so only the files it leaves can tell the parent what
    // happened. The second EnableCrashReports must change nothing: exactly one report is accepted,
    // and only under "reports".
    EXPECT_DEATH(
        {
            EnableCrashReports(folder / "reports");
            EnableCrashReports(folder / "again");
            crash();
        },
        "");
    const auto reports = Files::ListTree(folder.path);
    return reports.size() == 1 && reports[0].starts_with(folder / "reports/crash-") ? *Files::Read(reports[0]) : "";
}

// Uses up the stack: depth starts at 0 and grows, so the exit at -1 isn't met first. The volatile
// array and the addition after the call keep the recursion from being turned into a loop.
int Sink(int depth)
{
    volatile char room[1000] = {};
    return depth == -1 ? 0 : Sink(depth + 1) + room[depth % 1000];
}

TEST(CrashHandler, EveryCrashLeavesAReport)
{
    EXPECT_THAT(ReportOf([] { *static_cast<volatile int*>(nullptr) = 1; }), HasSubstr("signal: SIGSEGV"));
    // With the stack used up, the report can only come from a handler that runs on another stack.
    EXPECT_THAT(ReportOf([] { Sink(0); }), HasSubstr("signal: SIGSEGV"));
    // An exception that leaves a thread's function ends the program through std::terminate, so the
    // join never returns.
    EXPECT_THAT(ReportOf([] { std::thread([] { throw std::runtime_error("out of cats"); }).join(); }),
                HasSubstr("exception: out of cats"));
}

}  // namespace
}  // namespace engine
