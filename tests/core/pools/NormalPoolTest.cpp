/*
 * Checks a pool of scene objects that are made from templates loaded with a delay. SlowResources
 * stands behind the resources port and answers each load through TimeHelper::Delay, so a figure
 * reaches its callback only when the fixture lets frames pass. Two counts tell about leaks:
 * Figures derives the living figures from the world's object count, and SlowResources::loads
 * counts templates requested and not yet released.
 */
#include "core/pools/NormalPool.h"

#include <gmock/gmock.h>

#include "core/CoreFixture.h"
#include "core/pools/ObjectPoolManager.h"
#include "core/utils/Utils.h"

namespace core {
namespace {

// A loaded template. It shares the counter of SlowResources by reference, so its release takes
// back what LoadAsset has added.
struct Figure : IResCallBackInfo {
    explicit Figure(int& loads) : loads(loads) {}
    engine::SceneObject* Instantiate(bool active) override { return &engine::SceneObject::Create("figure"); }
    void Release() override { --loads; }
    int& loads;
};

/// Knows the templates "Cat" and "Dog" and takes its time.
class SlowResources : public ResourcesPort {
public:
    void LoadAsset(const std::string& path, Loaded loaded) override
    {
        const bool known = path == "Cat" || path == "Dog";
        const auto answer = known ? std::make_shared<Figure>(loads) : std::make_shared<IResCallBackInfo>();
        // Copies of the callback and the answer travel with the delayed call, as both parameters
        // are gone when it runs. The count rises at the request, not at the arrival.
        TimeHelper::Delay(seconds, [=] { loaded(answer); });
        ++loads;
    }
    float seconds = 0;
    int loads = 0;
};

class NormalPoolTest : public CoreFixture<ObjectPoolManager> {
protected:
    NormalPoolTest() { Port<ResourcesPort>::Install(&resources); }
    ~NormalPoolTest() override { Port<ResourcesPort>::Install(nullptr); }

    void CreatePool(int capacity, bool cache = false)
    {
        root = engine::SceneObject::Create("root");
        pool.CreateObjectPool("Roles", capacity, ObjectPoolOptions::kNever, root.Get(), cache);
    }
    /// What the pool answers once its load is over.
    engine::SceneObject* Spawn(const std::string& name)
    {
        // Only for loads that end within this one frame, since the callback writes to a local
        // variable. A longer load would leave the result null.
        engine::SceneObject* spawned = nullptr;
        pool.Spawn(name, [&](engine::SceneObject* instance) { spawned = instance; });
        Run(0.1);
        return spawned;
    }
    int Figures() const { return engine::World::Get().ObjectCount() - others; }

    SlowResources resources;
    // Counted before either of the two exists, hence the 2. When a test has destroyed the root but
    // no figure is left, Figures is therefore -1.
    int others = engine::World::Get().ObjectCount() + 2;  // the root and the home of delayed calls
    engine::Ref<engine::SceneObject> root;
    NormalPool pool;
};

// The wanted number swings between 0 and 500 and changes by at most 2.5 a frame, so five spawns or
// returns per frame can follow it. The pool may hold more than 100 figures only while that many
// are in use.
TEST_F(NormalPoolTest, ACrowdStaysWithinItsCapacityOrWhatIsInUse)
{
    constexpr int kCapacity = 100;
    CreatePool(kCapacity);
    std::vector<engine::SceneObject*> inUse;
    const auto spawn = [&] {
        pool.Spawn(Utils::Random(0, 2) == 0 ? "Cat" : "Dog", [&](engine::SceneObject* figure) {
            ASSERT_TRUE(figure && figure->ActiveInHierarchy());
            ASSERT_EQ(std::count(inUse.begin(), inUse.end(), figure), 0) << "it would serve two owners";
            inUse.push_back(figure);
        });
    };
    std::size_t most = 0;
    for (int frame = 0; frame < 6000; ++frame) {  // ten minutes
        const auto wanted = static_cast<std::size_t>(250 + 250 * std::sin(frame * 0.01));
        for (int i = 0; i < 5 && inUse.size() < wanted; ++i) spawn();
        for (int i = 0; i < 5 && inUse.size() > wanted; ++i) {
            // A random figure is swapped to the end, so that returns come in no order and pop_back
            // removes the right one.
            std::swap(inUse[static_cast<std::size_t>(Utils::Random(0, static_cast<int>(inUse.size())))], inUse.back());
            pool.UnSpawn(inUse.back());
            inUse.pop_back();
        }
        Run(0.1);
        most = std::max(most, inUse.size());
        ASSERT_LE(Figures(), std::max(kCapacity, static_cast<int>(inUse.size())));
    }
    // Proves that the crowd really outgrew the capacity, as the peak is 500.
    EXPECT_GT(most, 490u);
    // In the last frame about 176 figures are wanted, so the pool is destroyed while many are in
    // use, and these must go too.
    pool.DestroyObjectPool();
    EXPECT_EQ(Figures(), -1) << "all figures and the root are gone";
}

TEST_F(NormalPoolTest, AReturnedFigureWaitsBelowTheRootAndComesBackToItsPlace)
{
    CreatePool(4);
    engine::SceneObject& shop = engine::SceneObject::Create("shop");
    engine::SceneObject* cat = Spawn("Cat");
    ASSERT_TRUE(cat);
    cat->SetParent(&shop);
    pool.UnSpawn(cat);
    EXPECT_EQ(cat->Parent(), root.Get());
    EXPECT_FALSE(cat->ActiveSelf());
    EXPECT_EQ(Spawn("Cat"), cat);
    // The pool remembers the parent that the figure had when it was returned, not the root below
    // which it waited.
    EXPECT_EQ(cat->Parent(), &shop);
    EXPECT_EQ(resources.loads, 1);
}

TEST_F(NormalPoolTest, AMissingTemplateCostsOneLineAndGivesNone)
{
    CreatePool(4);
    const int errors = engine::Log::ErrorCount();
    bool told = false;
    // Starts as false and turns true only if the callback runs and gets null, so a callback that
    // never comes fails too.
    pool.Spawn("Unicorn", [&](engine::SceneObject* instance) { told = instance == nullptr; });
    RunFrames(2, 0.1);
    EXPECT_TRUE(told);
    EXPECT_EQ(engine::Log::ErrorCount(), errors + 1);
}

// The first request is under way when the pool ends after one second, the other comes after the
// end. Both must still be answered, with null, and the template that arrives at five seconds must
// be released.
TEST_F(NormalPoolTest, WhatArrivesAfterTheEndIsNotThere)
{
    resources.seconds = 5;
    CreatePool(4, true);
    int answers = 0;
    const auto none = [&](engine::SceneObject* instance) {
        EXPECT_EQ(instance, nullptr);
        ++answers;
    };
    pool.Spawn("Cat", none);
    Run(1);
    pool.DestroyObjectPool();
    pool.Spawn("Cat", none);
    RunFrames(10, 1);
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(Figures(), -1);
    EXPECT_EQ(resources.loads, 0) << "nobody needs the template any more";
}

TEST_F(NormalPoolTest, ATaskCanAwaitAFigureAndWhatItDoesNotKeepGoesBack)
{
    CreatePool(4, true);
    auto first = pool.Spawn("Cat");
    Run(0.1);
    auto second = pool.Spawn("Cat");
    EXPECT_TRUE(second.Done()) << "the template is at hand";
    // Keep takes the figure out of its holder for good. Get only looks at it, so the temporary
    // holder returns the figure at the end of this statement, and the next Spawn finds it.
    const engine::SceneObject *kept = first.Take().Keep(), *dropped = second.Take().Get();
    EXPECT_NE(kept, dropped);
    EXPECT_EQ(pool.Spawn("Cat").Take().Get(), dropped);
}

}  // namespace
}  // namespace core
