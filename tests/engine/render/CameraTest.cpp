/*
 * Checks how a camera maps between world, viewport, screen and rays, mostly by going one way and
 * back. The z of a screen point is its distance in front of the camera, and ScreenToWorld needs it
 * to find the point again. The expected numbers rest on the player's default screen of 1080 by
 * 1920.
 */
#include "engine/render/Camera.h"

#include <gmock/gmock.h>

#include <glm/gtx/string_cast.hpp>

#include "engine/Player.h"

namespace engine {
namespace {

class CameraTest : public testing::Test {
protected:
    static void ExpectNear(const glm::vec3& a, const glm::vec3& b)
    {
        EXPECT_LT(glm::distance(a, b), 1e-3f) << glm::to_string(a);
    }

    Player player;
    SceneObject& object = SceneObject::Create("Eye");
    Camera& camera = object.AddComponent<Camera>();
};

TEST_F(CameraTest, OrthographicPointsGoBothWays)
{
    // The size is half the visible height. Seen from y = 10, a point at 24 therefore lies on the
    // upper edge, at 1920. Half the width is 14 * 1080 / 1920 = 7.875.
    camera.SetOrthographicSize(14);
    object.transform.SetPosition({0, 10, -20});
    ExpectNear(camera.WorldToViewport({0, 10, 0}), {0.5f, 0.5f, 20});
    ExpectNear(camera.WorldToScreen({0, 24, 0}), {540, 1920, 20});
    ExpectNear(camera.WorldToScreen({14.0f * 1080 / 1920, 10, 0}), {1080, 960, 20});

    object.transform.LookAlong({0, -1.05f, 1});
    for (const glm::vec3 point : {glm::vec3(1, 2, 3), {-4, 0, 7}})
        ExpectNear(camera.ScreenToWorld(camera.WorldToScreen(point)), point);
    const glm::vec3 seen = camera.WorldToScreen({2, 0, 1});
    const Ray ray = camera.ScreenToRay(seen);
    // Follows the ray down to the ground at y = 0, which works because the camera looks downwards.
    ExpectNear(ray.origin + ray.direction * (ray.origin.y / -ray.direction.y), {2, 0, 1});
}

TEST_F(CameraTest, PerspectiveRaysSpread)
{
    ReadRecord(camera.GetType(), &camera, R"({"orthographic": false})");
    // At 90 degrees the view reaches as far up as it is deep. At depth 10 a height of 5 is half of
    // that, so 960 + 480 = 1440. A ray through the upper edge rises at 45 degrees.
    camera.SetFieldOfView(90);
    ExpectNear(camera.WorldToScreen({0, 5, 10}), {540, 1440, 10});
    ExpectNear(camera.ScreenToWorld({540, 1440, 10}), {0, 5, 10});
    EXPECT_NEAR(camera.ScreenToRay({540, 1920}).direction.y, std::sqrt(0.5f), 1e-4f);
    EXPECT_LT(camera.WorldToViewport({0, 0, -3}).z, 0) << "behind the camera";
}

/// It remembers what it saw. A copy has seen nothing yet.
TEST_F(CameraTest, SeesEachChangeAtOnce)
{
    SceneObject& stand = SceneObject::Create("Stand");
    object.SetParent(&stand);
    const auto set = [this](std::string_view json) { ReadRecord(camera.GetType(), &camera, json); };
    // The changes add up, and their order matters. Both sizes come while the camera is
    // orthographic and the angle only once it is not, since otherwise they would not alter the
    // view.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"its place",
         [&] {
             object.transform.SetPosition({3, 2, 1});
         }},
        {"its stand's place",
         [&] {
             stand.transform.SetEuler({10, 20, 0});
         }},
        {"the screen",
         [&] {
             player.Frame({.screen = {500, 700}});
         }},
        {"its size", [&] { camera.SetOrthographicSize(7); }},
        {"a field that a template sets", [&] { set(R"({"orthographicSize": 8})"); }},
        {"its kind", [&] { set(R"({"orthographic": false})"); }},
        {"its angle", [&] { camera.SetFieldOfView(30); }},
        {"its picture", [&] { camera.SetTarget(std::make_shared<RenderTexture>(64, 32)); }},
    };
    // The shift by ten is essential: without it the way there and back would return the same point
    // for any camera, and no change would show.
    const auto look = [](const Camera& by) { return by.ScreenToWorld(by.WorldToScreen({1, 2, 9}) + 10.0f); };
    for (const auto& [what, change] : changes) {
        const glm::vec3 before = look(camera);
        change();
        EXPECT_NE(look(camera), before) << what;
        // The copy has to work out its view afresh. If the camera still used a remembered one, the
        // two would differ.
        const SceneObject& copy = SceneObject::Copy(object, {.parent = &stand});
        EXPECT_EQ(look(camera), look(*copy.GetComponent<Camera>())) << what;
    }
    camera.SetMatrices(glm::mat4(1), glm::mat4(1));
    EXPECT_EQ(camera.GetView().projection, glm::mat4(1));
}

TEST_F(CameraTest, TheMainOneIsFoundByItsTagWhileItIsActive)
{
    // Without the tag there is no main camera, and a disabled one does not count even with it.
    EXPECT_EQ(Camera::Main(), nullptr);
    object.SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), &camera);
    camera.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
}  // namespace engine
