/*
 * Checks box and polygon colliders: which of them a ray finds and in what order, how a box follows
 * its object's turn and scale, and which points a polygon contains. Objects made through
 * SceneObject::Create land in the fixture's own World, so each test begins with an empty one.
 */
#include <gmock/gmock.h>

#include <array>

#include "engine/scene/BoxCollider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/PolygonCollider.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

using testing::ElementsAre;

class ColliderTest : public testing::Test {
protected:
    static BoxCollider& Box(std::string name, glm::vec3 position, std::string_view layer = "SceneObject")
    {
        SceneObject& object = SceneObject::Create(std::move(name));
        object.transform.SetPosition(position);
        object.SetLayer(Layers::Index(layer));
        return object.AddComponent<BoxCollider>();
    }
    std::vector<std::string> NamesAlongZ(float maxDistance = 100)
    {
        // The array's size is the limit: with more boxes in the way, the nearest three are
        // reported.
        std::array<RayHit, 3> hits;
        const int count = CastRay({{0, 0, 0}, {0, 0, 1}}, Layers::Mask({"SceneObject"}), maxDistance, hits);
        std::vector<std::string> names;
        for (int i = 0; i < count; ++i) names.push_back(hits[i].collider->Name());
        return names;
    }
    World world;
};

TEST_F(ColliderTest, ARayFindsTheNearestOnItsLayersNearestFirst)
{
    // Created out of order, so the sorted result must come from distance and not from age.
    for (const int place : {40, 10, 50, 30, 20}) Box(std::to_string(place), {0, 0, place});
    Box("beside", {2, 0, 5});
    Box("behind", {0, 0, -5});
    Box("floor", {0, 0, 7}, "Default");
    EXPECT_THAT(NamesAlongZ(), ElementsAre("10", "20", "30"));
    EXPECT_THAT(NamesAlongZ(15), ElementsAre("10"));

    // Three ways to drop out: a disabled component, an inactive object and a destroyed one. The
    // two farther boxes then move up.
    world.FindByName("10")->GetComponent<BoxCollider>()->SetEnabled(false);
    world.FindByName("20")->SetActive(false);
    world.FindByName("30")->Destroy();
    EXPECT_THAT(NamesAlongZ(), ElementsAre("40", "50"));
}

TEST_F(ColliderTest, ABoxTurnsAndGrowsWithItsObject)
{
    BoxCollider& box = Box("counter", {10, 0, 20});
    box.SetSize({4, 2, 1});
    box.SetCentre({0, 1, 0});
    box.GetTransform().SetEuler({0, 90, 0});
    box.GetTransform().SetLocalScale({2, 1, 1});
    // The size of 4 by 2 by 1 is scaled to 8 by 2 by 1, and the quarter turn lays the 8 along z.
    // Around the centre (10, 1, 20) that gives x from 9.5 to 10.5, y from 0 to 2 and z from 16 to
    // 24.
    const Bounds bounds = box.WorldBounds();
    EXPECT_LT(glm::distance(bounds.min, glm::vec3(9.5, 0, 16)), 1e-4);
    EXPECT_LT(glm::distance(bounds.max, glm::vec3(10.5, 2, 24)), 1e-4);
    EXPECT_NEAR(box.Meets({{10, 1, 0}, {0, 0, 1}}).value_or(-1), 16, 1e-4);
    EXPECT_FALSE(box.Meets({{11, 1, 0}, {0, 0, 1}}));
    EXPECT_FALSE(box.Meets({{10, 1, 20}, {0, 0, 1}})) << "a ray from inside";
}

TEST_F(ColliderTest, APolygonContainsWhatLiesWithinItsOutline)
{
    SceneObject& object = SceneObject::Create("arrow");
    object.transform.SetPosition({100, 100, 3});
    object.transform.SetLocalScale({10, 10, 1});
    auto& polygon = object.AddComponent<PolygonCollider>();
    EXPECT_FALSE(polygon.Contains({100, 100})) << "without points";
    // An arrowhead with a notch at its foot. Scaled by 10 and moved to (100, 100), the notch's tip
    // (0, 0) lies at (100, 100) and the point (0, 2) at (100, 120).
    polygon.SetPoints({{-1, -1}, {0, 0}, {1, -1}, {0, 2}});
    EXPECT_TRUE(polygon.Contains({100, 110}));
    EXPECT_FALSE(polygon.Contains({100, 95})) << "in the notch";
    // Is (0.9, 1.5) in the polygon's own space: within its bounding box but outside the slanted
    // edge.
    EXPECT_FALSE(polygon.Contains({109, 115}));
}

}  // namespace
}  // namespace engine
