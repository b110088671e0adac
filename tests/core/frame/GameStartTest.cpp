/*
 * Plays whole games through the real start-up, with small controls, a saved model and procedures,
 * and checks order, saving, error handling and clean restarts. StartGame builds a scene object
 * with TestGame and GameStartEntry; TestGame's hooks then register the procedures and the Earning
 * control. From there Play advances frames of a tenth of a second, and Earning adds one to Gold in
 * each. Modules, controls and listeners are static, so the fixture shuts them down and clears the
 * events after each test.
 */
#include <gmock/gmock.h>
#include <malloc.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

#include "core/CoreTypes.h"
#include "core/SaveFolder.h"
#include "core/frame/GameFrameEntry.h"
#include "core/frame/GameFrameWorkMono.h"
#include "core/frame/GameStartEntry.h"
#include "core/frame/MineGameLogicModule.h"
#include "core/frame/UpdateManager.h"
#include "core/fsm/ProcedureManager.h"
#include "core/messages/GlobalEventType.h"
#include "core/messages/MessageListeners.h"
#include "core/time/TimeModule.h"
#include "engine/QuietLog.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> events;

template <int kIndex>
struct Control : ControlBase<Control<kIndex>> {
    void OnInit() override { Tell("init"); }
    void Updata(float, float) override { Tell("step"); }
    void OnDispose() override
    {
        Tell("dispose");
        // The base call lets go of the static instance, so the next I() makes a new one.
        ControlBase<Control>::OnDispose();
    }
    static void Tell(const std::string& what) { events.push_back(what + " " + std::to_string(kIndex)); }
};

/// Registers another control during its own step.
struct Inviting : ControlBase<Inviting> {
    void Updata(float, float) override;
};
MineGameLogicModule& Logic() { return GameFrameEntry::GetModule<MineGameLogicModule>(); }
// Defined outside the class because it needs Logic. It registers the same control in every step,
// and repeats after the first change nothing.
void Inviting::Updata(float, float) { Logic().RegisterLogicCtr(Control<9>::I(), false); }

// Keeps its amount as plain text in the record "StartGold". It is registered under "kittens", the
// AppName that StartGame sets.
struct Gold : DataManagerBase {
    static constexpr ModelRegister kRegister{"kittens", true};
    static void Describe(engine::TypeBuilder<Gold>& type) { type.Name("Test.StartGold"); }
    void OnInit() override { UpdataData(); }
    void OnSave() override { SaveLocalData(std::to_string(amount)); }
    bool UpdateDataCallBack(const std::string& text) override
    {
        // No saved record arrives as empty text and means a fresh start at 0.
        amount = text.empty() ? 0 : std::stoi(text);
        return true;
    }
    int amount = 0;
};

/// Earns with every frame, and hears each message once for every listener that is still there.
struct Earning : ControlBase<Earning> {
    // Hooks into messages, updates and timers at once, so anything a shutdown leaves behind would
    // count twice in the next game. The counters are static because the lambdas capture nothing.
    void OnInit() override
    {
        MsgDispatcher::AddEventListener("Ping", MsgDispatcher::EventHandler([](MessageArgs) { ++pings; }));
        UpdateManager::AddHandle([] { ++ticks; });
        GameFrameEntry::GetModule<TimeModule>().AddLoopTimer(
            1, [](int) { ++seconds; }, true, true);
    }
    void Updata(float, float) override { ++DataManagerPool::Instance().GetModel<Gold>()->amount; }
    static inline int pings = 0, ticks = 0, seconds = 0;
};

struct Broken : ControlBase<Broken> {
    void Updata(float, float) override { throw std::runtime_error("a broken control"); }
};

struct Playing : ProcedureBase {
    static void Describe(engine::TypeBuilder<Playing>& type) { type.Name("Test.Playing"); }
};
struct Preparing : ProcedureBase {
    static void Describe(engine::TypeBuilder<Preparing>& type) { type.Name("Test.Preparing"); }
    // Moves on in its first update, so a running game soon stands in Playing.
    void OnUpdate(Fsm<ProcedureManager>& fsm, float, float) override { ChangeState<Playing>(fsm); }
};
ProcedureManager& Procedures() { return GameFrameEntry::GetModule<ProcedureManager>(); }

// Replaces the loading steps with immediate answers: LoadingUIShow and InitConfigOver are called
// directly, with nothing downloaded or read.
struct TestGame : IGameStart {
    static void Describe(engine::TypeBuilder<TestGame>& type) { type.Name("Test.Game").Base<IGameStart>(); }
    void InitPatchManager() override { LoadingUIShow(); }
    void InitConfig(const std::shared_ptr<IResCallBackInfo>&) override { InitConfigOver(); }
    // The procedures have to be registered before StartGame can start Preparing.
    void RegisterProcedure() override { Procedures().Register(MakeStates<ProcedureManager, Preparing, Playing>()); }
    void RegisterLogicCtr() override { Logic().RegisterLogicCtr(Earning::I(), false); }
    void StartGame() override
    {
        Procedures().StartProcedure<Preparing>();
        GameStartEntry::EnterGame = true;
    }
};

struct GameStartTest : testing::Test {
    GameStartTest()
    {
        events.clear();
        RegisterCoreTypes();
        DataManagerPool::AddModelTypes<Gold>();
    }
    ~GameStartTest() override
    {
        // The destructor body runs while saves still exists, so modules can write during their
        // shutdown.
        GameFrameEntry::Shutdown();
        MsgDispatcher::ClearEvent();
    }
    static void StartGame()
    {
        engine::SceneObject& start = engine::SceneObject::Create("start");
        // The object stays inactive until both components and the name are in place, so the start
        // does not run half set up.
        start.SetActive(false);
        start.AddComponent<TestGame>();
        start.AddComponent<GameStartEntry>().AppName = "kittens";
        start.SetActive(true);
    }
    void Play(int frames)
    {
        for (int i = 0; i < frames; ++i) saves.player.Frame({.passed = 0.1});
    }

    QuietLog quiet;
    SaveFolder saves;
};

TEST_F(GameStartTest, ControlsRunInTheOrderOfTheirRegistration)
{
    GameFrameEntry::Initialize(Logic());
    Logic().RegisterLogicCtr(Control<1>::I(), false);
    Logic().RegisterLogicCtr(Inviting::I(), false);
    Logic().RegisterLogicCtr(Control<2>::I(), false);
    Logic().RegisterLogicCtr(Control<1>::I(), true);  // only warns
    Logic().InitCtrl(true);
    // Taking the events with exchange empties the list, so each comparison covers only the latest
    // call.
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("init 1", "init 2"));
    Logic().Update(0, 0);
    // Control 9 was added in the middle of the pass. It joins the next one, behind the controls
    // registered earlier.
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("step 1", "step 2")) << "a new control waits a frame";
    Logic().Update(0, 0);
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("step 1", "step 2", "step 9"));
    Control<1>* first = &Control<1>::I();
    GameFrameEntry::Shutdown();
    EXPECT_THAT(events, ElementsAre("dispose 1", "dispose 2", "dispose 9"));
    EXPECT_NE(&Control<1>::I(), first);
    // The check above created a fresh instance that no module knows, so it has to be disposed of
    // by hand.
    Control<1>::I().OnDispose();
}

TEST_F(GameStartTest, ALostFocusSavesEvenIfAListenerThrows)
{
    StartGame();
    Play(3);
    MessageListeners listeners;
    listeners.Add(GlobalEventType::GamePause, [] { throw std::runtime_error("a broken listener"); });
    UserDataPrefs::SetInt("number", 7);
    // The saved 3 comes from the three frames played before; the listener's exception must not
    // stop the save.
    saves.player.Frame({.notices = {engine::Notice::FocusLost}});
    EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("StartGold", true), "3");
    // After the restart the 7 has to come from the disk and not from memory.
    SaveFolder::Restart();
    EXPECT_EQ(UserDataPrefs::GetInt("number"), 7);
}

TEST_F(GameStartTest, AControlThatThrowsCostsItsPassAndALineEachFrame)
{
    StartGame();
    Logic().RegisterLogicCtr(Broken::I(), false);
    const int errors = engine::Log::ErrorCount();
    Earning::ticks = 0;
    Play(10);
    // One error per frame shows that the control is tried again each time and not removed.
    EXPECT_EQ(engine::Log::ErrorCount(), errors + 10);
    EXPECT_EQ(Earning::ticks, 10) << "the rest of the program lives on";
}

std::size_t MemoryInUse()
{
#if __has_feature(address_sanitizer)
    // The sanitizer brings its own allocator, whose use the C library's figures would not include.
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

TEST_F(GameStartTest, AGameCanBeLeftAndStartedAgain)
{
    std::size_t after10 = 0;
    for (int round = 1; round <= 100; ++round) {
        Earning::pings = Earning::ticks = Earning::seconds = 0;
        StartGame();
        Play(100);
        MsgDispatcher::SendMessage("Ping");
        EXPECT_EQ(Earning::pings, 1);
        EXPECT_LE(Earning::ticks, 100);
        // 100 frames of 0.1 make ten seconds, but 0.1 is not exact in binary, so the tenth tick
        // may fall just outside.
        EXPECT_LE(Earning::seconds, 10);
        EXPECT_GE(Earning::seconds, 9);
        EXPECT_EQ(Procedures().CurrentProcedure(), Procedures().GetProcedure<Playing>());
        GlobalEventType::ExitGame.Send();
        GameFrameEntry::Shutdown();
        // One frame after the shutdown must not step the game or revive its listener.
        Play(1);
        MsgDispatcher::SendMessage("Ping");
        EXPECT_EQ(Earning::pings, 1);
        // Ten rounds let caches and one-time allocations settle before the measurement.
        if (round == 10) after10 = MemoryInUse();
    }
    // The remaining 90 rounds may add less than 1024 bytes together, about 11 per round, so even a
    // small leak in each round shows.
    EXPECT_LT(MemoryInUse(), after10 + 1024);
    // 100 rounds of 100 frames. The total is right only if each round loads what the one before it
    // saved.
    EXPECT_EQ(EncryptFileHelper::ReadUserDataFile("StartGold", true), "10000");
}

}  // namespace
}  // namespace core
