/*
 * Steps a clock and a TweenLoop by hand, a sixtieth of a second per frame, and reads the results
 * from one object's transform. No test keeps the handle of a tween it starts, so Run on the
 * fixture's TweenLoop is what carries them on.
 */
#include "engine/motion/ObjectTweens.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class ObjectTweensTest : public testing::Test {
protected:
    void Run(int frames)
    {
        for (; frames > 0; --frames) {
            clock.Advance(1.0 / 60, 0);
            tweens.Run();
        }
    }

    Clock clock;
    World world;
    TweenLoop tweens;
    SceneObject& lamp = SceneObject::Create("Lamp");
};

TEST_F(ObjectTweensTest, OneAxisLeavesTheOthersAlone)
{
    TweenLocalPosition(lamp, Along::X, 3, 1);
    TweenPosition(lamp, Along::Y, 2, 0.5f).Relative();
    Run(60);
    EXPECT_EQ(lamp.transform.LocalPosition(), glm::vec3(3, 2, 0));
}

TEST_F(ObjectTweensTest, KeepsFullTurns)
{
    // One second covers a quarter of -360, so the angle reads 270. After six seconds it has turned
    // by -540, which reads as 180. Taking the shorter way round would not move at all, as -360 is
    // the pose it starts from.
    TweenLocalRotation(lamp, {0, 0, -360}, 4).Eased(Ease::Linear).Looped(Loops::GoOn);
    Run(60);
    EXPECT_NEAR(lamp.transform.LocalEuler().z, 270, 0.1);
    Run(240 + 60);
    EXPECT_NEAR(lamp.transform.LocalEuler().z, 180, 0.1);
}

TEST_F(ObjectTweensTest, SwingsEverLessAndEndsAsBefore)
{
    SwingLocalRotation(lamp, {0, 0, 30}, 1, 5);
    float left = 0, right = 0;
    for (int frame = 0; frame < 60; ++frame) {
        Run(1);
        const float angle = std::remainder(lamp.transform.LocalEuler().z, 360.0f);
        left = std::max(left, angle);
        right = std::min(right, angle);
    }
    EXPECT_NEAR(left, 30, 0.5);
    EXPECT_NEAR(right, -23, 1);
    EXPECT_NEAR(std::remainder(lamp.transform.LocalEuler().z, 360.0f), 0, 1e-3);
}

}  // namespace
}  // namespace engine
