/*
 * Lets a cat walk over a grid of 10 by 10 nodes with the whole player running, so that searching,
 * following and moving happen in real frames. GoTo sets a destination and asks for a path, the
 * answer arrives in OnPathComplete, and RunUntil passes frames until a condition holds. Crates are
 * put in the way and take effect once the grids scan them.
 */
#include "engine/nav/Follower.h"

#include <gtest/gtest.h>

#include "engine/Player.h"
#include "engine/nav/PathGrids.h"
#include "engine/nav/Seeker.h"
#include "engine/scene/Layers.h"

namespace engine {
namespace {

// Counts the answers before handing them to Follower, which needs them to walk. An answer without
// points means that no path was found.
struct Walker : Follower {
    void OnPathComplete(const Path& found) override
    {
        ++searches;
        foundNothing = found.points.empty();
        Follower::OnPathComplete(found);
    }
    int searches = 0;
    bool foundNothing = false;
};

class FollowerTest : public testing::Test {
protected:
    FollowerTest()
    {
        grids.layouts = {{.width = 10, .depth = 10}};
        walker.SetSpeed(3);
        cat.transform.SetPosition({-4.5f, 0, 0.5f});
        player.Frame({});
    }
    void GoTo(glm::vec3 place)
    {
        walker.SetDestination(place);
        walker.SearchPath();
    }
    // Checks before each frame, so a condition that already holds costs none, and once more at the
    // end. A condition must therefore bear being called again after it was true. One that is never
    // true simply passes the given number of frames.
    bool RunUntil(auto condition, int frames = 600)
    {
        for (; frames > 0 && !condition(); --frames) player.Frame({});
        return condition();
    }
    bool Arrives()
    {
        return RunUntil([&] { return walker.Reached(); });
    }
    BoxCollider& Put(glm::vec3 place, glm::vec3 size)
    {
        SceneObject& object = SceneObject::Create("Crate");
        object.SetLayer(Layers::Index("Obstacle"));
        object.transform.SetPosition(place);
        BoxCollider& crate = object.AddComponent<BoxCollider>();
        crate.SetSize(size);
        return crate;
    }

    // Members are initialised in this order: the player exists before the first object is created,
    // and the cat before its components are added.
    Player player;
    PathGrids& grids = SceneObject::Create("Grids").AddComponent<PathGrids>();
    SceneObject& cat = SceneObject::Create("Cat");
    Seeker& seeker = cat.AddComponent<Seeker>();
    Walker& walker = cat.AddComponent<Walker>();
};

TEST_F(FollowerTest, WalksToTheExactPlaceAtItsSpeedFacingItsWay)
{
    GoTo({4.2f, 0, 0.5f});
    EXPECT_FALSE(walker.Reached());
    // Sixty frames are one second, and at speed 3 that leads from -4.5 to -1.5.
    RunUntil([] { return false; }, 60);
    EXPECT_NEAR(cat.transform.Position().x, -1.5f, 0.1f);
    EXPECT_GT(cat.transform.Forward().x, 0.99f);
    ASSERT_TRUE(Arrives());
    EXPECT_NEAR(cat.transform.Position().x, 4.2f, 1e-3f);
    EXPECT_EQ(walker.searches, 1);

    walker.SetDestination({0, 0, 0});
    EXPECT_FALSE(walker.Reached()) << "nothing was searched for this destination";
}

TEST_F(FollowerTest, ReachesSeatsThatLieInObstacles)
{
    // The crate spans x from 1.5 to 4.5 and so blocks the destination and the nodes around it. The
    // nearest free node has its centre at x = 0.5. Standing there counts as having arrived.
    Put({3, 0, 0.5f}, {3, 1, 7});
    grids.Scan();
    GoTo({2.9f, 0, 0.5f});
    ASSERT_TRUE(Arrives());
    EXPECT_NEAR(cat.transform.Position().x, 0.5f, 1e-3f);
    GoTo({-4.5f, 0, 0.5f});
    EXPECT_TRUE(Arrives());
}

TEST_F(FollowerTest, GoesRoundWhatComesInItsWayAndThroughOnceItIsGone)
{
    GoTo({4.5f, 0, 0.5f});
    RunUntil([] { return false; }, 30);
    // Covers z from -4.95 to 2.95, which leaves only the nodes beyond z = 3 to pass through. The
    // second search comes from the rescan, as no test code asks for it.
    BoxCollider& crate = Put({1, 0, -1}, {1, 1, 7.9f});
    grids.Rescan(crate.WorldBounds());
    float highest = 0;
    ASSERT_TRUE(RunUntil([&] {
        highest = std::max(highest, cat.transform.Position().z);
        return walker.Reached();
    }));
    EXPECT_GT(highest, 3);
    EXPECT_EQ(walker.searches, 2);

    // By the time its bounds are passed on, the crate has no size left. The ground it used to
    // block must be free all the same, which the straight way back shows.
    crate.SetEnabled(false);
    crate.SetSize({0, 0, 0});
    grids.Rescan(crate.WorldBounds());
    GoTo({-4.5f, 0, 0.5f});
    ASSERT_TRUE(RunUntil([&] {
        EXPECT_LT(cat.transform.Position().z, 1);
        return walker.Reached();
    }));
}

TEST_F(FollowerTest, StandsWhileItMayNotMove)
{
    GoTo({4.5f, 0, 0.5f});
    RunUntil([] { return false; }, 30);
    // Compares positions exactly across ten frames. The first use expects movement, which proves
    // that the check can fail. The walk survives all three kinds of halt, as Arrives needs no new
    // GoTo.
    const auto stands = [&] {
        const glm::vec3 place = cat.transform.Position();
        RunUntil([] { return false; }, 10);
        return cat.transform.Position() == place;
    };
    EXPECT_FALSE(stands());
    walker.SetStopped(true);
    EXPECT_TRUE(stands());
    walker.SetStopped(false);
    walker.SetMayMove(false);
    EXPECT_TRUE(stands());
    walker.SetMayMove(true);
    cat.SetActive(false);
    EXPECT_TRUE(stands());
    cat.SetActive(true);
    EXPECT_TRUE(Arrives());
}

TEST_F(FollowerTest, TellsWhenThereIsNoPath)
{
    // With no grid left the search must still answer, within three frames and with an empty path,
    // or whoever waits for it would wait forever.
    grids.GetObject().Destroy();
    GoTo({4.5f, 0, 0.5f});
    EXPECT_TRUE(RunUntil([&] { return walker.searches == 1; }, 3));
    EXPECT_TRUE(walker.foundNothing);
    EXPECT_FALSE(walker.Reached());
}

}  // namespace
}  // namespace engine
