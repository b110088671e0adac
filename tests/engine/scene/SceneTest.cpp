/*
 * Checks the life of scene objects: when hooks run, what Destroy leaves, how copies, parents and
 * siblings behave, and how long an Object stays listed. Recorder components write their hooks into
 * one global list, which SetUp clears and TakeEvents empties, so an expectation sees what happened
 * since the last one. The fixture owns a clock, a task loop and a world, and its Frame runs the
 * phases of a frame by hand.
 */
#include <gmock/gmock.h>

#include "engine/assets/TextAsset.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"

namespace engine {
namespace {

using testing::ElementsAre;

std::vector<std::string> events;

struct Recorder : Component {
    static void Describe(TypeBuilder<Recorder>& type) { type.Name("Test.Recorder").Base<Component>(); }
    void Note(const char* what) { events.push_back(Name() + " " + what); }
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void Start() override { Note("start"); }
    void Update() override { Note("update"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
};

struct Collar : Component {
    int bells = 1;
    Ref<SceneObject> tag;
    std::vector<Ref<Recorder>> friends;
    static void Describe(TypeBuilder<Collar>& type)
    {
        // Describes the fields that the test of copies expects to find again in a copy, with
        // references to objects and to components among them.
        type.Name("Test.Collar").Base<Component>().Field<&Collar::bells>("bells").Field<&Collar::tag>("tag");
        type.Field<&Collar::friends>("friends");
    }
};

class SceneTest : public testing::Test {
protected:
    void SetUp() override { events.clear(); }
    std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }
    // The clock goes first, so hooks and tasks see the new time. Destroyed objects are freed last,
    // because a hook may destroy its own object and still be running.
    void Frame()
    {
        clock.Advance(1.0 / 60, 0);
        world.Update();
        loop.Run(WaitPhase::Update);
        world.LateUpdate();
        world.FreeDestroyed();
    }

    Clock clock;
    TaskLoop loop;
    World world;
};

TEST_F(SceneTest, HooksFollowTheActiveStateParentsFirst)
{
    SceneObject& shop = SceneObject::Create("shop");
    // Under an inactive parent neither object is active, so adding components runs no hook yet.
    shop.SetActive(false);
    SceneObject& cat = SceneObject::Create("cat", &shop);
    cat.AddComponent<Recorder>();
    shop.AddComponent<Recorder>();
    EXPECT_TRUE(events.empty());

    shop.SetActive(true);
    // The hooks go through the tree in two rounds, created for both and then enabled for both,
    // with the parent ahead even though the cat got its component first.
    EXPECT_THAT(TakeEvents(), ElementsAre("shop created", "cat created", "shop enabled", "cat enabled"));
    Frame();
    // Updates do not follow the tree: the cat's component was added first and goes first. Start
    // comes right before a component's own first update.
    EXPECT_THAT(TakeEvents(), ElementsAre("cat start", "cat update", "shop start", "shop update"));
    shop.SetActive(false);
    Frame();
    shop.SetActive(true);
    Frame();
    // Being switched on again repeats enabled but neither created nor start, and the frame in
    // between leaves no update.
    EXPECT_THAT(TakeEvents(), ElementsAre("shop disabled", "cat disabled", "shop enabled", "cat enabled", "cat update",
                                          "shop update"));
}

TEST_F(SceneTest, ADestroyedObjectIsGoneForEverybodyAtOnce)
{
    SceneObject& shop = SceneObject::Create("shop");
    shop.SetTag("Shop");
    SceneObject& cat = SceneObject::Create("cat", &shop);
    const Ref<Recorder> recorder = cat.AddComponent<Recorder>();
    const Ref<SceneObject> ref = cat;
    TakeEvents();
    shop.Destroy();
    // Destroying the parent takes the child along, and its hooks run within the call, without
    // waiting for a frame.
    EXPECT_THAT(TakeEvents(), ElementsAre("cat disabled", "cat destroyed"));
    EXPECT_FALSE(ref);
    EXPECT_FALSE(recorder);
    EXPECT_EQ(world.FindWithTag("Shop"), nullptr);
    EXPECT_EQ(world.ObjectCount(), 0);
    // Going through an empty Ref throws instead of touching the destroyed object.
    EXPECT_THROW(ref->SetActive(true), NoneError);
    Frame();
}

// Destroys its parent and so itself in the middle of its own update.
struct Bomb : Component {
    void Update() override { GetObject().Parent()->Destroy(); }
};
struct Broken : Component {
    void Update() override { throw std::runtime_error("broken"); }
};

TEST_F(SceneTest, AHookMayDestroyWhatItBelongsToAndAThrowingOneCostsOnlyItself)
{
    SceneObject& shop = SceneObject::Create("shop");
    SceneObject::Create("bomb", &shop).AddComponent<Bomb>();
    SceneObject::Create("victim", &shop).AddComponent<Recorder>();
    SceneObject::Create("broken").AddComponent<Broken>();
    SceneObject::Create("bystander").AddComponent<Recorder>();
    TakeEvents();
    Frame();
    // The victim is destroyed before its turn and so gets neither start nor update. The exception
    // from Broken ends its own update alone, and the bystander after it runs as usual.
    EXPECT_THAT(TakeEvents(),
                ElementsAre("victim disabled", "victim destroyed", "bystander start", "bystander update"));
}

// Creates an object while the world is in the middle of its update pass.
struct Mother : Component {
    void Start() override { SceneObject::Create("kitten").AddComponent<Recorder>(); }
};

TEST_F(SceneTest, WhatJoinsDuringAPassIsStartedBeforeDrawingAndUpdatedInTheNextFrame)
{
    SceneObject::Create("mother").AddComponent<Mother>();
    Frame();
    // The newcomer is started within the same frame, but its first update waits for the next.
    EXPECT_THAT(TakeEvents(), ElementsAre("kitten created", "kitten enabled", "kitten start"));
    Frame();
    EXPECT_THAT(TakeEvents(), ElementsAre("kitten update"));
}

TEST_F(SceneTest, ReferencesInsideACopyPointIntoTheCopy)
{
    SceneObject& outside = SceneObject::Create("outside");
    const auto original = SceneObject::CreatePrototype("cat");
    SceneObject& bell = SceneObject::Create("bell", original.get());
    bell.transform.SetLocalPosition({1, 2, 3});
    Collar& collar = original->AddComponent<Collar>();
    collar.bells = 3;
    collar.tag = bell;
    collar.friends = {bell.AddComponent<Recorder>()};
    Collar& other = bell.AddComponent<Collar>();
    other.tag = outside;
    // Nothing in a prototype runs its hooks, not even the Recorder on the bell.
    EXPECT_TRUE(events.empty());

    SceneObject& copy = SceneObject::Copy(*original, {.parent = &outside, .position = glm::vec3(5, 0, 0)});
    EXPECT_THAT(TakeEvents(), ElementsAre("bell created", "bell enabled"));
    SceneObject* copiedBell = copy.Find("bell");
    ASSERT_NE(copiedBell, nullptr);
    EXPECT_EQ(copy.GetComponent<Collar>()->bells, 3);
    // A reference to something within the copied tree is redirected to its counterpart in the
    // copy, for objects and components alike. One that leads out of the tree, like the bell's tag,
    // keeps its target.
    EXPECT_EQ(copy.GetComponent<Collar>()->tag, copiedBell);
    EXPECT_EQ(copy.GetComponent<Collar>()->friends.front(), copiedBell->GetComponent<Recorder>());
    EXPECT_EQ(copiedBell->GetComponent<Collar>()->tag, &outside);
    // The copy stands at (5, 0, 0) and the bell keeps its local (1, 2, 3), which adds up to (6, 2,
    // 3).
    EXPECT_EQ(copiedBell->transform.Position(), glm::vec3(6, 2, 3));
}

TEST_F(SceneTest, AChangeOfParentKeepsThePlaceThatIsAskedFor)
{
    SceneObject& shop = SceneObject::Create("shop");
    shop.transform.SetPosition({10, 0, 0});
    shop.transform.SetEuler({0, 90, 0});
    SceneObject& cat = SceneObject::Create("cat");
    cat.transform.SetPosition({1, 0, 0});
    cat.SetParent(&shop, Keep::WorldPlace);
    EXPECT_NEAR(glm::distance(cat.transform.Position(), glm::vec3(1, 0, 0)), 0, 1e-5);
    cat.SetParent(nullptr, Keep::LocalPlace);
    cat.SetParent(&shop, Keep::LocalPlace);
    // Seen from the shop at x 10, the cat at x 1 is 9 behind along world x. The shop's yaw of 90
    // degrees turns its own z onto world x, so that becomes z -9. The two moves with LocalPlace
    // carry this value along unchanged.
    EXPECT_NEAR(glm::distance(cat.transform.LocalPosition(), glm::vec3(0, 0, -9)), 0, 1e-5);
    // The cat is already a child of the shop, so this would close a circle.
    EXPECT_THROW(shop.SetParent(&cat), std::invalid_argument);
}

TEST_F(SceneTest, PositiveYawTurnsForwardTowardsRight)
{
    SceneObject& cat = SceneObject::Create("cat");
    cat.transform.SetEuler({0, 90, 0});
    EXPECT_NEAR(glm::distance(cat.transform.Forward(), glm::vec3(1, 0, 0)), 0, 1e-6);
    // Angles come back between 0 and 360, so 330 must not return as -30.
    for (const glm::vec3 euler : {glm::vec3(30, 200, 10), glm::vec3(330, 10, 350), glm::vec3(0, 180, 0)}) {
        cat.transform.SetEuler(euler);
        EXPECT_NEAR(glm::distance(cat.transform.Euler(), euler), 0, 1e-2);
    }
    // LookAt takes a point and not a direction, hence the object's own position is added.
    cat.transform.LookAt(cat.transform.Position() + glm::vec3(0, 0, -1));
    EXPECT_NEAR(glm::distance(cat.transform.Forward(), glm::vec3(0, 0, -1)), 0, 1e-6);
}

TEST_F(SceneTest, SiblingsShift)
{
    SceneObject& shop = SceneObject::Create("shop");
    for (const char* name : {"a", "b", "c", "d"}) SceneObject::Create(name, &shop);
    const auto order = [&] {
        std::string names;
        for (int i = 0; i < shop.ChildCount(); ++i) names += shop.Child(i).Name();
        return names;
    };
    // The index is the place after the move: a taken out leaves "bcd", and put in at 2 it gives
    // "bcad".
    shop.Find("a")->SetSiblingIndex(2);
    EXPECT_EQ(order(), "bcad");
    // An index beyond the end means the last place.
    shop.Find("b")->SetSiblingIndex(99);
    EXPECT_EQ(order(), "cadb");
    shop.Find("d")->SetSiblingIndex(0);
    EXPECT_EQ(order(), "dcab");
}

TEST(Object, IsListedWhoeverHoldsItUntilItsMemoryIsFree)
{
    const auto count = [] { return Object::All().size(); };
    const std::size_t before = count();
    auto text = MakeAsset<TextAsset>("note", "four");
    EXPECT_EQ(Object::All().back(), text.get());
    {
        // A copy is an object of its own, with a new Id and its own entry in the list until the
        // scope ends.
        const TextAsset copy = *text;
        EXPECT_NE(copy.Id(), text->Id());
        EXPECT_EQ(count(), before + 2);
    }
    text->Unload();
    EXPECT_EQ(count(), before + 1) << "somebody still holds it";
    // Unload takes nothing away while a shared pointer holds the asset: the 4 bytes of "four" are
    // still there, and letting go of the pointer is what removes it from the list.
    EXPECT_EQ(text->HeldBytes(), 4u);
    text.reset();
    EXPECT_EQ(count(), before);
}

}  // namespace
}  // namespace engine
