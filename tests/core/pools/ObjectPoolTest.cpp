/*
 * Checks the pools that lend things out and take them back: named object pools, the static list
 * pool and the reference pool. In the object pool tests each Cup wraps one of four engine objects
 * named "0" to "3", and its Release writes that name to a global list, so the order in which
 * entries leave a pool can be compared with plain text. Time matters for what is released, and it
 * moves only with Run and RunFrames.
 */
#include <gmock/gmock.h>

#include "core/CoreFixture.h"
#include "core/messages/FrameworkEventArgs.h"
#include "core/pools/ObjectPoolManager.h"
#include "core/pools/ReferencePool.h"
#include "core/pools/StackObjectPool.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Shared by all tests of ObjectPoolTest, whose constructor empties it.
std::vector<std::string> released;

struct Cup : ObjectBase {
    Cup(std::string name, engine::Object& cup, int priority = 0) : ObjectBase(std::move(name), &cup, priority) {}
    // The target can be destroyed before its entry. Target() is then null, and "gone" is noted
    // instead of a name.
    void Release() override { released.push_back(Target() ? Target()->Name() : "gone"); }
};

class ObjectPoolTest : public CoreFixture<ObjectPoolManager> {
protected:
    ObjectPoolTest()
    {
        released.clear();
        for (int i = 0; i < 4; ++i) cups[i].SetName(std::to_string(i));
    }
    // All four entries get the same name, so Spawn("cup") may choose among them. With spawned set
    // they count as in use from the start.
    void Fill(ManagedObjectPool<Cup>& pool, bool spawned)
    {
        for (engine::Object& cup : cups) pool.Register(std::make_unique<Cup>("cup", cup), spawned);
    }
    std::array<engine::Object, 4> cups;
};

// Returned in the order 2, 0, 3, 1, a second apart. With room for two, 2 and 0 have to go, and 3
// and 1 stay. Cup 1 is then lent first although 3 was returned earlier, since it was registered
// before it. Returning cup 0, which the pool no longer knows, throws.
TEST_F(ObjectPoolTest, KeepsWhatIsInUseAndLetsTheLongestUnusedGo)
{
    auto& pool = module.CreateSingleSpawnObjectPool<Cup>({.name = "shelf", .capacity = 2});
    Fill(pool, true);
    EXPECT_EQ(pool.Count(), 4) << "all are in use";
    EXPECT_EQ(pool.Spawn("cup"), nullptr);
    for (const int i : {2, 0, 3, 1}) {
        Run(1);
        pool.Unspawn(&cups[i]);
    }
    EXPECT_THAT(released, ElementsAre("2", "0"));
    EXPECT_EQ(pool.Spawn("cup")->Target(), &cups[1]) << "in the order of their registration";
    EXPECT_EQ(pool.Spawn("plate"), nullptr);
    EXPECT_THROW(pool.Unspawn(&cups[0]), engine::FrameworkException);
}

// Only cup 0 is free after the two returns, so one Spawn succeeds and the next gets null. If the
// second return counted, the cup could be lent twice.
TEST_F(ObjectPoolTest, ASecondReturnChangesNothing)
{
    auto& pool = module.CreateSingleSpawnObjectPool<Cup>();
    Fill(pool, true);
    pool.Unspawn(&cups[0]);
    pool.Unspawn(&cups[0]);
    EXPECT_NE(pool.Spawn("cup"), nullptr);
    EXPECT_EQ(pool.Spawn("cup"), nullptr) << "it would have two owners";
}

TEST_F(ObjectPoolTest, UnusedOnesExpireUnlessTheyAreLocked)
{
    auto& pool = module.CreateSingleSpawnObjectPool<Cup>({.expireTime = 10});
    Fill(pool, false);
    pool.SetLocked(&cups[3], true);
    RunFrames(8, 1);
    // Lends and returns cup 0, the first registered, which renews its time of last use at second
    // 8.
    pool.Unspawn(pool.Spawn("cup"));
    RunFrames(9, 1);
    EXPECT_THAT(released, IsEmpty()) << "the pool looks every ten seconds";
    // At second 17 cups 1 and 2 have been unused for 17 seconds, longer than the 10 allowed. Cup 0
    // is at 9, and cup 3 is locked.
    pool.Release();
    EXPECT_THAT(released, ElementsAre("1", "2")) << "the first was in use nine seconds ago";
    RunFrames(10, 1);
    EXPECT_EQ(pool.GetAllObjectInfos().size(), 1u);
    // Destroying the pool releases the locked cup as well, which expiry had left alone.
    EXPECT_TRUE(module.DestroyObjectPool<Cup>());
    EXPECT_THAT(released, ElementsAre("1", "2", "0", "3"));
}

// The cups start with the priorities 10, 9, 8 and 7, and cup 3 is then raised to 100. Releasing
// two takes the lowest, 2 with 8 and 1 with 9. A filter of the caller's own replaces this rule: it
// picks the last candidate, cup 3, despite its priority.
TEST_F(ObjectPoolTest, PriorityDecidesWhoGoes)
{
    auto& pool = module.CreateSingleSpawnObjectPool<Cup>();
    for (int i = 0; i < 4; ++i) pool.Register(std::make_unique<Cup>("cup", cups[i], 10 - i), false);
    pool.SetPriority(&cups[3], 100);
    pool.Release(2);
    EXPECT_THAT(released, ElementsAre("2", "1"));
    pool.Release(
        1, [](std::vector<Cup*> candidates, int, engine::DateTime) { return std::vector<Cup*>{candidates.back()}; });
    EXPECT_THAT(released, ElementsAre("2", "1", "3"));
}

TEST_F(ObjectPoolTest, AnEntryWhoseTargetIsGoneIsNeverHandedOut)
{
    auto& pool = module.CreateSingleSpawnObjectPool<Cup>({.capacity = 1});
    {
        // Destroyed at the end of the block while its entry still counts as in use. The next
        // Register must drop that entry, which also makes room within the capacity of one.
        engine::Object broken;
        pool.Register(std::make_unique<Cup>("cup", broken), true);
    }
    pool.Register(std::make_unique<Cup>("cup", cups[0]), false);
    EXPECT_THAT(released, ElementsAre("gone"));
    EXPECT_EQ(pool.Spawn("cup")->Target(), &cups[0]);
}

TEST_F(ObjectPoolTest, PoolsAreKnownByTypeAndName)
{
    auto& shared = module.CreateMultiSpawnObjectPool<Cup>({.name = "shared", .priority = 1});
    Fill(shared, false);
    EXPECT_EQ(shared.Spawn("cup"), shared.Spawn("cup"));
    auto& other = module.CreateSingleSpawnObjectPool<Cup>({.name = "z"});
    // The pool without a given priority comes before the one with priority 1. By name the order
    // would be the reverse, as "shared" sorts before "z".
    EXPECT_THAT(module.GetAllObjectPools(true), ElementsAre(&other, &shared));
    EXPECT_EQ(module.GetObjectPool<Cup>("shared"), &shared);
    // Only pools with names exist, and asking without a name doesn't find them.
    EXPECT_FALSE(module.HasObjectPool<Cup>());
    EXPECT_THROW(module.CreateSingleSpawnObjectPool<Cup>({.name = "z"}), engine::FrameworkException);
    EXPECT_THROW(other.SetCapacity(-1), engine::FrameworkException);
}

// The list is returned twice but stored once: the first Get yields it again, emptied, and the next
// Get has to yield another.
TEST(StaticListPool, ABorrowedListComesBackEmptyAndOnce)
{
    const QuietLog quiet;
    std::vector<int>* list = StaticListPool<int>::Get();
    list->assign(100, 1);
    StaticListPool<int>::Release(list);
    StaticListPool<int>::Release(list);
    EXPECT_EQ(StaticListPool<int>::Get(), list);
    EXPECT_THAT(*list, IsEmpty());
    EXPECT_NE(StaticListPool<int>::Get(), list);
}

struct Note : FrameworkEventArgs {
    std::string text;
    void Clear() override { text.clear(); }
};

// The first Note is lent, returned and lent again, and a second one has to be made. That gives
// three acquisitions, two additions and two in use. The refused return isn't counted, so one
// release remains. The strict check is a static switch and is turned off again at the end.
TEST(ReferencePool, CountsWhatItLendsAndRefusesASecondReturn)
{
    ReferencePool::EnableStrictCheck = true;
    Note* note = ReferencePool::Acquire<Note>().release();
    note->text = "5 gold";
    ReferencePool::Release(note);
    EXPECT_THROW(ReferencePool::Release(note), engine::FrameworkException);
    const auto first = ReferencePool::Acquire<Note>(), second = ReferencePool::Acquire<Note>();
    EXPECT_EQ(first.get(), note);
    EXPECT_EQ(first->text, "");

    const auto infos = ReferencePool::GetAllReferencePoolInfos();
    // The report covers the pools of all types, so the one for Note is searched by its type.
    const auto info =
        std::find_if(infos.begin(), infos.end(), [](auto& each) { return each.Type == &engine::TypeOf<Note>(); });
    ASSERT_NE(info, infos.end());
    EXPECT_EQ(info->Type->Module(), "core");
    EXPECT_EQ(info->UsingReferenceCount, 2);
    EXPECT_EQ(info->AcquireReferenceCount, 3);
    EXPECT_EQ(info->AddReferenceCount, 2);
    EXPECT_EQ(info->ReleaseReferenceCount, 1);
    ReferencePool::EnableStrictCheck = false;
}

}  // namespace
}  // namespace core
