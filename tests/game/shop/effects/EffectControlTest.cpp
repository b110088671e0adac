#include "game/shop/effects/EffectControl.h"

#include "engine/render/ParticleSystem.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"

namespace game {
namespace {

using Type = EffectControl::EffectType;

class EffectControlTest : public ShopStage {
protected:
    static engine::SceneObject& Pool() { return *engine::World::Get().FindByName("EffectPool"); }
    /// The names of the effects that play right now.
    static std::vector<std::string> Playing()
    {
        std::vector<std::string> names;
        for (int i = 0; i < Pool().ChildCount(); ++i)
            if (Pool().Child(i).GetComponentBelow<engine::ParticleSystem>()->IsPlaying())
                names.push_back(Pool().Child(i).Name());
        return names;
    }
    static void Play(Type type) { EffectControl::I().PlayEffect(type, glm::vec3(0)); }
};

TEST_F(EffectControlTest, AsManyInstancesAreMadeAsPlayAtOnce)
{
    GameRun& game = Open();
    ASSERT_EQ(Pool().ChildCount(), 5);
    for (int round = 0; round < 2; ++round) {
        for (int i = 0; i < 3; ++i) Play(Type::GoldTip);
        game.Frame();
        EXPECT_EQ(Playing().size(), 3u);
        game.RunFor(1.1);
        EXPECT_EQ(Pool().ChildCount(), 8);
        EXPECT_TRUE(Playing().empty());
    }
}

TEST_F(EffectControlTest, ActivitiesHaveTheirOwnCoins)
{
    GameRun& game = Open();
    LevelControl::I().JumpLevel(1001);
    ASSERT_TRUE(game.RunUntil([] { return LevelControl::I().IsInActivity(); }));
    for (const Type type : {Type::GoldTip, Type::Fog}) Play(type);
    game.Frame();
    EXPECT_THAT(Playing(), testing::UnorderedElementsAre("Orvex_Effect_jinbisabihd", "Orvex_Effect_baozhayan"));
}

}  // namespace
}  // namespace game
