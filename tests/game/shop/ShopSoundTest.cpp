/*
 * Plays a shop and asks what can be heard and seen in it: which audio actions are playing, and
 * which particle systems are running. The tests open the game through ShopStage, cause something
 * or wait for the shop's own work, and step game time until the query answers as expected. Both
 * queries look at the state of the moment, so a short sound has to be asked for soon after its
 * cause.
 */
#include "engine/render/ParticleSystem.h"
#include "engine/scene/World.h"
#include "game/base/GameSound.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/roles/StaffControl.h"
#include "media/audio/AudioManager.h"

namespace game {
namespace {

class ShopSoundTest : public ShopStage {
protected:
    // Returns the actions themselves, not copies, so two results are equal only if the same
    // actions are playing, in the same order.
    static std::vector<const media::AudioActionBase*> Sounding(GameSound sound)
    {
        std::vector<const media::AudioActionBase*> found;
        for (const auto& group : media::AudioManager::Instance().Nodes())
            for (const auto& each : group->Sounds())
                if (each->IsPlaying() && each->Row().id == int(sound)) found.push_back(each.get());
        return found;
    }
};

TEST_F(ShopSoundTest, OnePieceOfMusicPlaysOnFromShopToShop)
{
    GameRun& game = Open();
    const auto music = Sounding(GameSound::Music);
    ASSERT_EQ(music.size(), 1u);
    for (const int level : {2, 1001, 1}) {
        // The position is compared with game time: if the music stands at 3 s before the jump, it
        // must stand at 11 s, give or take 0.1, after 8 s. Music begun anew in the next shop would
        // lag behind.
        const float before = music[0]->GetAudioSource()->Time();
        LevelControl::I().JumpLevel(level);
        game.RunFor(8);
        EXPECT_EQ(LevelControl::I().CurLevelId(), level);
        EXPECT_EQ(Sounding(GameSound::Music), music);
        EXPECT_NEAR(music[0]->GetAudioSource()->Time(), before + 8, 0.1);
    }
}

TEST_F(ShopSoundTest, ADeedIsHeardWithinTwoFrames)
{
    GameRun& game = Open();
    game.RunFor(1);
    PlayerDataControl::I().AddGold(1000);
    LevelUp(101);
    game.RunFor(2.0 / 60);
    EXPECT_EQ(Sounding(GameSound::LevelUp).size(), 1u);
    EXPECT_EQ(Sounding(GameSound::NewMachine).size(), 1u);
    // These two come from guests, whose arrival has no fixed time, so the test waits for them.
    EXPECT_TRUE(game.RunUntil([] { return !Sounding(GameSound::Order).empty(); }));
    EXPECT_TRUE(game.RunUntil([] { return !Sounding(GameSound::Payment).empty(); }));
}

/// Effects that are to be seen on objects of this class or name.
template <class Matches>
int Seen(Matches matches)
{
    const auto all = engine::World::Get().FindComponents<engine::ParticleSystem>();
    return static_cast<int>(std::ranges::count_if(all, [&](const auto* particles) {
        // The look goes two parents up: from the particles to their effect, and from there to the
        // object that the caller's condition is asked about. Particles without such a grandparent
        // don't count.
        const engine::SceneObject* effect = particles->GetObject().Parent();
        return effect && effect->Parent() && matches(*effect->Parent()) && particles->IsPlaying();
    }));
}

TEST_F(ShopSoundTest, StaffDozesUntilThereIsWorkAndThePotSteamsWhileItServes)
{
    const auto dozing = [] { return Seen([](const auto& on) { return on.Name() == "SleepEffectParent"; }); };
    const auto steaming = [] { return Seen([](const auto& on) { return on.template GetComponent<Table>(); }); };
    GameRun& game = Open();
    EXPECT_TRUE(game.RunUntil([&] { return dozing() == 2; }, 5)) << "the cook and the waiter";
    EXPECT_TRUE(game.RunUntil([&] { return dozing() == 0; }, 30)) << "guests want to order";
    const Waiter& waiter = *WaiterControl::I().Waiters().front();
    EXPECT_TRUE(game.RunUntil([&] { return waiter.roleState == RoleState::Idle; }));
    EXPECT_FALSE(waiter.ModelObject()->Find("SleepEffectParent")->ActiveSelf()) << "right after its work";
    LevelUp(101);
    game.RunFor(0.5);
    // The later counts are compared with this one, so the steam of resting stoves doesn't count as
    // serving.
    const int atRest = steaming();  // a pot on its stove always steams a little
    EXPECT_TRUE(game.RunUntil([&] { return steaming() > atRest; }));
    EXPECT_TRUE(game.RunUntil([&] { return steaming() == atRest; }));
}

TEST_F(ShopSoundTest, ThePlatformFindsAFileForEachShortSound)
{
    Open();
    // The ids from Click to Box are taken as one unbroken range, so a sound put between them needs
    // a file too.
    for (int id = int(GameSound::Click); id <= int(GameSound::Box); ++id) {
        const std::string file = media::AudioManager::Instance().GetAndroidAudioID(id);
        EXPECT_TRUE(engine::Files::Exists(engine::Paths::Get().streamingAssets + "/" + file)) << id << " " << file;
    }
}

}  // namespace
}  // namespace game
