/*
 * Walks a pool of scene objects through its life: copies are made from a template, given back,
 * handed out again, and removed with their template. The steps build on each other, so their order
 * matters.
 */
#include "game/base/PrefabPoolControl.h"

#include <gtest/gtest.h>

#include "engine/Player.h"
#include "engine/QuietLog.h"

namespace game {
namespace {

using engine::SceneObject;

TEST(PrefabPool, GivesBackTheCopiesOfATemplateInTheirOrderWhileItIsThere)
{
    const QuietLog quiet;
    engine::Player player;
    PrefabPoolControl& pool = PrefabPoolControl::I();
    pool.OnInit();
    SceneObject& cell = SceneObject::Create("cell");
    SceneObject& list = SceneObject::Create("list");
    pool.CreatePool(cell);
    SceneObject &a = pool.Spawn(cell, list), &b = pool.Spawn(cell, list), &c = pool.Spawn(cell, list);
    for (SceneObject* copy : {&c, &a, &b}) pool.Recycle(*copy);
    EXPECT_FALSE(a.ActiveInHierarchy());
    c.Destroy();  // somebody else's doing
    // Copies come back in the order they were recycled: c, a, b. As c has been destroyed since,
    // the pool must skip it and give a.
    EXPECT_EQ(&pool.Spawn(cell, list), &a);
    EXPECT_TRUE(a.ActiveInHierarchy());
    EXPECT_EQ(a.Parent(), &list);

    pool.CreatePool(list, 1);
    const engine::Ref<SceneObject> ahead = pool.Spawn(list, nullptr, {1, 2, 3}, glm::vec3(2));
    EXPECT_EQ(ahead->transform.LocalPosition(), glm::vec3(1, 2, 3));
    EXPECT_EQ(ahead->transform.LocalScale(), glm::vec3(2));
    EXPECT_TRUE(ahead->ActiveInHierarchy());

    // The copy b is still spare when its template goes, so the pool must let go of it too; the
    // reference turns empty once it has.
    const engine::Ref<SceneObject> free = b;
    cell.Destroy();
    pool.CreatePool(*ahead);
    EXPECT_FALSE(free);

    const engine::Ref<SceneObject> stranger = SceneObject::Create("stranger");
    // An object that came from no pool is destroyed rather than kept.
    pool.Recycle(*stranger);
    EXPECT_FALSE(stranger);
    pool.OnDispose();
}

}  // namespace
}  // namespace game
