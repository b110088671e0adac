/*
 * Checks the two ways to pass messages: by name through the static MsgDispatcher, and typed
 * through Message and CallbackList with MessageListeners keeping track of what was joined.
 * Listeners record what they hear, so the tests can compare the order and number of calls. Much of
 * it concerns changes made while a message is running: listeners that join, leave, clear the lot
 * or throw. The dispatcher's state is shared by the whole program, so the fixture clears it after
 * each test.
 */
#include <gmock/gmock.h>

#include "core/frame/IControl.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Listener : engine::Tracked {
    std::vector<std::string> heard;
    void Hear(MessageArgs args)
    {
        // Each argument is followed by a semicolon: 5, "cat" and null give "5;cat;null;", and a
        // message without arguments gives an empty line.
        std::string line;
        for (const engine::Value& arg : args) line += arg.ToText() + ";";
        heard.push_back(line);
    }
    // Builds a new handler on each call. Removal works all the same, because handlers for the same
    // method and object count as equal.
    MsgDispatcher::EventHandler Handler() { return MsgDispatcher::EventHandler::To<&Listener::Hear>(this); }
};

class MessageTest : public testing::Test {
protected:
    ~MessageTest() override { MsgDispatcher::ClearEvent(); }
};

TEST_F(MessageTest, EachAdditionCountsAndEachRemovalTakesOne)
{
    Listener listener;
    MsgDispatcher::AddEventListener("Gold", listener.Handler());
    MsgDispatcher::AddEventListener("Gold", listener.Handler());
    MsgDispatcher::SendMessage("Gold", 5, "cat", nullptr);
    EXPECT_THAT(listener.heard, ElementsAre("5;cat;null;", "5;cat;null;"));

    MsgDispatcher::RemoveEventListener("Gold", listener.Handler());
    MsgDispatcher::SendMessage("Gold");
    // One of the two additions is left, so this message adds one line to the two from before.
    EXPECT_EQ(listener.heard.size(), 3u);
    MsgDispatcher::RemoveEventListener("Gold", listener.Handler());
    EXPECT_FALSE(MsgDispatcher::HasEventListener("Gold"));
    MsgDispatcher::SendMessage("Gold", 1);
    EXPECT_EQ(listener.heard.size(), 3u);
}

TEST_F(MessageTest, ChangesDuringAMessageCountFromTheNextOneOn)
{
    Listener first, second;
    // Runs ahead of first, which still hears the current message though it has just been removed.
    // The second message adds second once more, but that addition again comes too late, so second
    // hears one message, not two.
    MsgDispatcher::AddEventListener("Go", [&](MessageArgs) {
        MsgDispatcher::RemoveEventListener("Go", first.Handler());
        MsgDispatcher::AddEventListener("Go", second.Handler());
    });
    MsgDispatcher::AddEventListener("Go", first.Handler());
    MsgDispatcher::SendMessage("Go");
    EXPECT_THAT(first.heard, ElementsAre(""));
    EXPECT_THAT(second.heard, IsEmpty());
    MsgDispatcher::SendMessage("Go");
    EXPECT_EQ(first.heard.size(), 1u);
    EXPECT_EQ(second.heard.size(), 1u);
}

TEST_F(MessageTest, ClearingLetsTheRunningMessageFinish)
{
    Listener listener;
    MsgDispatcher::AddEventListener("End", [](MessageArgs) { MsgDispatcher::ClearEvent(); });
    MsgDispatcher::AddEventListener("End", listener.Handler());
    MsgDispatcher::SendMessage("End");
    MsgDispatcher::SendMessage("End");
    // The first message still reaches the listener after the clearing; the second finds nobody.
    EXPECT_EQ(listener.heard.size(), 1u);
}

TEST_F(MessageTest, AThrowingListenerEndsTheMessage)
{
    Listener listener;
    MsgDispatcher::AddEventListener("Bad", [](MessageArgs) { throw std::runtime_error("no"); });
    MsgDispatcher::AddEventListener("Bad", listener.Handler());
    EXPECT_THROW(MsgDispatcher::SendMessage("Bad"), std::runtime_error);
    EXPECT_THAT(listener.heard, IsEmpty());
}

TEST_F(MessageTest, TheNameCanTravelBehindTheArguments)
{
    Listener listener;
    MsgDispatcher::AddEventListener("Focus", listener.Handler());
    const engine::Value args[] = {1, "x"};
    MsgDispatcher::SendMessageGetKey("Focus", args);
    EXPECT_THAT(listener.heard, ElementsAre("1;x;Focus;"));
}

enum class Kind { Chef, Waiter };
// True if Send accepts arguments of the given types, so the rules below are checked at compile
// time.
template <class Message, class... Given>
concept Takes = requires(const Message& message, Given... given) { message.Send(given...); };
static_assert(Takes<Message<int, std::string>, int, const char*>);
static_assert(!Takes<Message<int, std::string>, int>, "one is missing");
static_assert(!Takes<Message<int, float>, int, int>, "a number that may lose digits");
static_assert(!Takes<Message<Kind>, int>, "a number isn't a choice");

TEST_F(MessageTest, TypedListenersHearTheFormThatTheyAskedForUntilTheyTakeLeave)
{
    // Both share a name and differ only in their arguments, so a listener must be picked by its
    // form as well.
    static constexpr Message<int, float> Faster{"Speed"};
    static constexpr Message<std::string> Everybody{"Speed"};
    struct Staff : engine::Tracked {
        std::vector<std::string> heard;
        void OnFaster(int role, float increase) { heard.push_back(std::to_string(role + increase).substr(0, 3)); }
        void OnEverybody(const std::string& who) { heard.push_back(who); }
        void OnAny() { heard.push_back("any"); }
        MessageListeners listeners;
    } staff;
    staff.listeners.Add<&Staff::OnFaster>(&staff, Faster);
    staff.listeners.Add<&Staff::OnEverybody>(&staff, Everybody);
    // A method without parameters may join a message that has some; the arguments are left out for
    // it.
    staff.listeners.Add<&Staff::OnAny>(&staff, Faster);
    Faster.Send(3, 0.5f);
    Everybody.Send("all");
    EXPECT_THAT(staff.heard, ElementsAre("3.5", "any", "all"));
    staff.listeners.Clear();
    EXPECT_EQ(MessageListeners::Count(), 0u);
}

TEST_F(MessageTest, WhoIsToldAValueOnJoiningMayChangeItOrLeaveAgain)
{
    int gold = 5;
    // The function given here runs for whoever joins and tells them the present value.
    engine::CallbackList<void(int)> goldChange{[&](auto& tell) { tell(gold); }};
    std::vector<int> heard;
    MessageListeners shop, passerBy;
    shop.Add(goldChange, {[&](int now) {
                 heard.push_back(now);
                 // Sends 6 while the listener is still being told 5. It must already be in the
                 // list by then, or it would miss the 6.
                 if (now == 5) goldChange(gold = 6);
             }});
    EXPECT_THAT(heard, ElementsAre(5, 6));
    // Leaves from inside its own first call, so only shop remains in the list.
    passerBy.Add(goldChange, {[&](int) { passerBy.Clear(); }});
    EXPECT_EQ(goldChange.Count(), 1u);
}

TEST_F(MessageTest, LeavesListsAlsoThoseOfAControlThatIsGone)
{
    struct Clock : ControlBase<Clock> {
        static void Describe(engine::TypeBuilder<Clock>& type) { type.Name("Clock"); }
        engine::CallbackList<void(int)> everySecond;
    };
    struct Watcher : engine::Tracked {
        int seconds = 0;
        void OnSecond(int second) { seconds = second; }
        MessageListeners listeners;
    } watcher;
    // Names the list by its member and not by an object; it's the one in Clock::I().
    watcher.listeners.Add<&Watcher::OnSecond>(&watcher, &Clock::everySecond);
    Clock::I().everySecond(5);
    EXPECT_EQ(watcher.seconds, 5);
    watcher.listeners.Clear();
    EXPECT_TRUE(Clock::I().everySecond.Empty());

    engine::CallbackList<void(int)> ownedByNobody;
    watcher.listeners.Add<&Watcher::OnSecond>(&watcher, ownedByNobody);
    watcher.listeners.Add<&Watcher::OnSecond>(&watcher, &Clock::everySecond);
    ownedByNobody(6);
    EXPECT_EQ(watcher.seconds, 6);
    Clock::I().OnDispose();
    // The control's list went with it, so clearing must pass over that one, still leave the other
    // list, and not bring Clock back to life.
    watcher.listeners.Clear();
    EXPECT_TRUE(ownedByNobody.Empty());
    EXPECT_FALSE(Clock::Exists());
}

}  // namespace
}  // namespace core
