/*
 * Checks the module framework: the order in which modules run and stop, which types may be
 * fetched, who may end a pause, and how update handles come and go. Test modules, listeners and
 * lambdas write into one list of events, which the tests compare as a sequence. Modules live in
 * the static GameFrameEntry, so each test registers its types at the start and shuts everything
 * down at the end.
 */
#include <gmock/gmock.h>

#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/frame/UpdateManager.h"
#include "core/messages/GlobalEventType.h"
#include "core/messages/MessageListeners.h"
#include "engine/Player.h"

namespace core {
namespace {

using testing::ElementsAre;

std::vector<std::string> events;

// The priority doubles as the module's name and as its mark in the event list, so the order can be
// read off directly.
template <int kPriority>
struct Module : GameFrameModule {
    static void Describe(engine::TypeBuilder<Module>& type)
    {
        static const std::string name = "GameFrame.Test.Module" + std::to_string(kPriority);
        type.Name(name);
    }
    int Priority() const override { return kPriority; }
    // Reports ready at once, which is what triggers the callback passed to Initialize.
    void Init(Arguments) override { Ready(); }
    void Update(float, float) override { events.push_back(std::to_string(kPriority)); }
    void Shutdown() override { events.push_back("shutdown " + std::to_string(kPriority)); }
};

class FrameTest : public testing::Test {
protected:
    FrameTest()
    {
        events.clear();
        // Runs before each test, so adding the same types repeatedly has to be harmless.
        GameFrameEntry::ModuleTypes().Add<Module<60>, Module<130>, Module<30>>();
    }
    ~FrameTest() override
    {
        GameFrameEntry::Shutdown();
        MsgDispatcher::ClearEvent();
    }
    engine::Player player;
};

TEST_F(FrameTest, ModulesRunInTheOrderOfTheirPriorityAndStopInReverse)
{
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<Module<60>>());
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<Module<130>>(), [] { events.push_back("ready"); });
    GameFrameEntry::GetModule<Module<30>>();  // never initialised
    EXPECT_EQ(&GameFrameEntry::GetModule<Module<60>>(), GameFrameEntry::HaveModule<Module<60>>());
    GameFrameEntry::Start();
    GameFrameEntry::Update(0, 0);
    GameFrameEntry::Shutdown();
    // Higher priorities update first. Module 30 was fetched but not initialised, so it is updated
    // yet gets no shutdown.
    EXPECT_THAT(events, ElementsAre("ready", "130", "60", "30", "shutdown 60", "shutdown 130"));
}

TEST_F(FrameTest, OnlyFrameworkModulesCanBeFetched)
{
    struct Stranger : Module<1> {};
    EXPECT_THROW(GameFrameEntry::GetModule<Stranger>(), std::invalid_argument);
    EXPECT_THROW(GameFrameEntry::GetModule<Module<7>>(), std::invalid_argument) << "known to no layer";
}

TEST_F(FrameTest, OnlyASourceAtLeastAsHighEndsAPause)
{
    MessageListeners listeners;
    listeners.Add(GlobalEventType::NewGamePause, [](bool paused, PauseSource source) {
        events.push_back((paused ? "paused by " : "continued by ") + engine::EnumName(source));
    });
    GameFrameWorkMono::Init();
    const auto notify = [&](engine::Notice notice) { player.Frame({.notices = {notice}}); };

    // Two pauses arrive, but only the first is announced, since the game is already paused by
    // then.
    notify(engine::Notice::Minimised);  // focus, then the application
    // Raises the pause to the game's own level without another message, so Restored is too weak to
    // end it.
    GameFrameEntry::PauseGame(true, false);
    notify(engine::Notice::Restored);
    EXPECT_TRUE(GameFrameEntry::IsPauseGame()) << "the game itself still wants it";
    GameFrameEntry::PauseGame(false, false);
    EXPECT_FALSE(GameFrameEntry::IsPauseGame());
    EXPECT_THAT(events, ElementsAre("paused by AppFocus", "continued by ActiveTriggerPause"));
}

struct Ticker : engine::Tracked {
    void Tick() { ++ticks; }
    int ticks = 0;
};

TEST_F(FrameTest, AHandleIsCalledEachFrameUntilItsRemovalTakesEffect)
{
    Ticker ticker;
    // Bound to a member and an object, so RemoveHandle can find it again by comparison.
    const auto tick = UpdateManager::UpdateHandle::To<&Ticker::Tick>(&ticker);
    EXPECT_EQ(UpdateManager::AddHandle(tick), 1);
    // Asks for the removal during the frame. The tick still runs in that frame and is gone in the
    // next, which leaves ticks at 1.
    EXPECT_EQ(UpdateManager::AddForceHandle([&] { UpdateManager::RemoveHandle(tick); }), 2);
    player.Frame({});
    player.Frame({});
    EXPECT_EQ(ticker.ticks, 1);
    UpdateManager::RemoveHandleById(2);
    player.Frame({});
    EXPECT_EQ(UpdateManager::AddHandle(tick), 3) << "numbers aren't given twice";
}

}  // namespace
}  // namespace core
