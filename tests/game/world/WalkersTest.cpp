#include "engine/scene/World.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"

namespace game {
namespace {

using WalkersTest = ShopStage;

std::vector<const engine::SceneObject*> Walkers()
{
    const engine::SceneObject* pool = engine::World::Get().FindByName("NpcObjPool");
    std::vector<const engine::SceneObject*> walkers;
    for (int i = 0; pool && i < pool->ChildCount(); ++i) walkers.push_back(&pool->Child(i));
    return walkers;
}

TEST_F(WalkersTest, WalkersRidePastAheadAndUprightAndStayWithTheirStreet)
{
    GameRun& game = Open();
    game.RunFor(20);
    int onTheirWay = 0;
    for (const engine::SceneObject* walker : Walkers()) {
        if (!walker->ActiveSelf()) continue;
        const glm::vec3 before = walker->transform.Position(), ahead = walker->transform.Forward();
        EXPECT_NEAR(walker->transform.Up().y, 1, 0.001);
        game.Frame();
        if (!walker->ActiveSelf()) continue;
        EXPECT_NEAR(glm::dot(glm::normalize(walker->transform.Position() - before), ahead), 1, 0.001);
        ++onTheirWay;
    }
    EXPECT_GT(onTheirWay, 0);
    EXPECT_LE(Walkers().size(), 5u) << "those that have arrived come again";

    LevelControl::I().JumpLevel(1001);
    ASSERT_TRUE(
        game.RunUntil([] { return LevelControl::I().CurLevelId() == 1001 && !LevelControl::I().IsChanging(); }));
    game.RunFor(5);
    EXPECT_TRUE(Walkers().empty());
}

}  // namespace
}  // namespace game
