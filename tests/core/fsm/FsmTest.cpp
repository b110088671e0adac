/*
 * Checks the state machine with a cat that is either awake or asleep, and the messages given on
 * misuse. Events fired at the machine reach the handlers that the current state subscribed in
 * OnInit, while passing time reaches it through GameFrameEntry::Update. The states note what
 * happens to them in a shared list, which the fixture empties before each test.
 */
#include <gmock/gmock.h>

#include "core/CoreTypes.h"
#include "core/frame/GameFrameEntry.h"
#include "core/fsm/ProcedureManager.h"
#include "engine/Player.h"

namespace core {
namespace {

using testing::ElementsAre;

std::vector<std::string> events;

struct Cat {
    static void Describe(engine::TypeBuilder<Cat>& type) { type.Name("Test.Cat"); }
};

struct Awake : FsmState<Cat> {
    void OnInit(Fsm<Cat>&) override;
    // The flag tells a change of state from the end of the machine, and so "tired" from "gone".
    void OnLeave(Fsm<Cat>&, bool isShutdown) override { events.push_back(isShutdown ? "gone" : "tired"); }
};
struct Asleep : FsmState<Cat> {
    void OnUpdate(Fsm<Cat>& fsm, float, float) override
    {
        // The time already includes the current update, so with steps of 1 the second update after
        // falling asleep wakes the cat.
        if (fsm.CurrentStateTime() >= 2) ChangeState<Awake>(fsm);
    }
    void OnDestroy(Fsm<Cat>& fsm) override { events.push_back("destroyed"); }
};

// Defined after Asleep, because both states refer to each other.
void Awake::OnInit(Fsm<Cat>&)
{
    SubscribeEvent(1, [](auto&, auto&, const engine::Value& food) { events.push_back("eats " + food.ToText()); });
    // Both handlers answer event 1 in the order of subscription, so the food is noted before the
    // cat leaves the state.
    SubscribeEvent(1, [](auto& fsm, auto&, auto&) { ChangeState<Asleep>(fsm); });
}

class FsmTest : public testing::Test {
protected:
    FsmTest()
    {
        events.clear();
        GameFrameEntry::Initialize(manager);
        GameFrameEntry::Start();
    }
    // Called while the members are initialised, before the constructor's body. The core types have
    // to be registered first, or the manager could not be fetched.
    static FsmManager& Manager()
    {
        RegisterCoreTypes();
        return GameFrameEntry::GetModule<FsmManager>();
    }
    ~FsmTest() override { GameFrameEntry::Shutdown(); }

    engine::Player player;
    // Outlives the machines that point to it, since the destructor's body shuts them down before
    // members are destroyed.
    Cat cat;
    FsmManager& manager = Manager();
};

TEST_F(FsmTest, AMachineMovesThroughItsStates)
{
    Fsm<Cat>& fsm = manager.CreateFsm(&cat, MakeStates<Cat, Awake, Asleep>());
    GameFrameEntry::Update(1, 1);
    EXPECT_EQ(fsm.CurrentStateTime(), 0) << "not started";
    fsm.Start<Awake>();
    fsm.FireEvent({}, 1, "fish");
    // Without this check the next comparison would also pass if both sides were null.
    EXPECT_NE(fsm.GetState<Asleep>(), nullptr);
    EXPECT_EQ(fsm.CurrentState(), fsm.GetState<Asleep>());
    GameFrameEntry::Update(1, 1);
    GameFrameEntry::Update(1, 1);
    EXPECT_EQ(fsm.CurrentState(), fsm.GetState<Awake>());
    // The machine is found by its owner's type. The reference fsm must not be used from here on.
    EXPECT_TRUE(manager.DestroyFsm<Cat>());
    EXPECT_FALSE(manager.DestroyFsm<Cat>());
    // The last "gone" comes from Awake being left by the shutdown; "destroyed" follows from
    // Asleep, although it was not the current state.
    EXPECT_THAT(events, ElementsAre("eats fish", "tired", "gone", "destroyed"));
}

TEST_F(FsmTest, MisuseSaysWhatIsWrong)
{
    // Turns the exception into its text, so that the wording itself can be compared.
    const auto message = [](auto call) -> std::string {
        try {
            call();
        } catch (const engine::FrameworkException& error) {
            return error.what();
        }
        return "nothing thrown";
    };
    Fsm<Cat>& fsm = manager.CreateFsm(&cat, MakeStates<Cat, Awake>());
    EXPECT_EQ(message([&] { manager.CreateFsm(&cat, MakeStates<Cat, Awake>()); }), "Already exist FSM 'Test.Cat'.");
    // The same owner may have a second machine as long as it is given a name of its own.
    EXPECT_EQ(message([&] { manager.CreateFsm("b", &cat, MakeStates<Cat, Awake>()); }), "nothing thrown");
    EXPECT_EQ(message([&] { fsm.FireEvent({}, 1); }), "Current state is invalid.");
    // This machine was built with Awake alone, so Asleep is unknown to it.
    EXPECT_THAT(message([&] { fsm.Start<Asleep>(); }), testing::HasSubstr("can not start state"));
    EXPECT_EQ(message([&] { fsm.GetData(""); }), "Data name is invalid.");
    EXPECT_EQ(message([&] { GameFrameEntry::GetModule<ProcedureManager>().CurrentProcedure(); }),
              "You must initialize procedure first.");
}

}  // namespace
}  // namespace core
