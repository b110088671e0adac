/*
 * Times frames that carry many sounds or effects at once, and the short life of a single sound. A
 * stage brings up the engine's player and a loader that answers from memory, so no file access
 * enters the figures. Each benchmark then gives its module a table with the single id 1, starts
 * things by that id and runs frames without drawing. Runs with 0 and 20 give the cost of one: the
 * difference divided by 20.
 */
#include <benchmark/benchmark.h>

#include "engine/Player.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/render/ParticleSystem.h"
#include "media/MediaTypes.h"
#include "media/audio/AudioManager.h"
#include "media/effects/EffectModule.h"
#include "resources/UILoads.h"
#include "ui/UITypes.h"

// What sounds and effects cost in a frame without loudspeakers or drawing, one by one.

namespace media {
namespace {

/// Answers at once.
class Ready final : public resources::UILoads {
public:
    // The port holds a plain pointer to this object, so the destructor has to clear it.
    Ready() { core::Port<UILoads>::Install(this); }
    ~Ready() override { core::Port<UILoads>::Install(nullptr); }
    Handle LoadAsset(const std::string& path, Loaded loaded) override
    {
        const auto load = std::make_shared<resources::LoadHandle>(std::move(loaded));
        // The load has ended before the caller gets its handle. All requests share two assets:
        // paths ending in .prefab get the effect, all others the clip.
        resources::LoadHandle::End(load, {path.ends_with(".prefab") ? effect : clip});
        return load;
    }

private:
    static std::shared_ptr<engine::Asset> MakeEffect()
    {
        auto root = engine::SceneObject::CreatePrototype("Effect");
        root->AddComponent<engine::ParticleSystem>();
        return std::make_shared<engine::Template>(std::move(root));
    }
    const std::shared_ptr<engine::Asset> clip = std::make_shared<engine::AudioClip>(nullptr, 1000.0f);
    const std::shared_ptr<engine::Asset> effect = MakeEffect();
};

struct Stage {
    Stage()
    {
        engine::Log::SetConsole(false);
        ui::RegisterUITypes();
        RegisterMediaTypes();
    }
    ~Stage()
    {
        // This body runs before the members are destroyed, so the player and the loader still
        // exist while sound and modules shut down.
        core::Port<core::SoundPort>::Get().Destroy();
        core::GameFrameEntry::Shutdown();
        engine::Log::SetConsole(true);
    }
    engine::Player player;
    // Built after the player, since it creates a scene object for its effect.
    Ready loads;
};

void SoundingFrame(benchmark::State& state)
{
    Stage stage;
    AudioManager& manager = AudioManager::Instance();
    manager.InitAudioManager({{.id = 1, .Ptype = AudioActionType::LoopFade, .ResPath = "audio/music"}});
    // The parentheses matter: an argument of 20 makes twenty entries of id 1, and 0 an empty list.
    manager.CreateNode(AudioCompositeType::Parallel)->Play(std::vector<int>(state.range(0), 1));
    for (auto _ : state) stage.player.Frame({.draws = false});
}
BENCHMARK(SoundingFrame)->Arg(0)->Arg(20);

void SteamingFrame(benchmark::State& state)
{
    Stage stage;
    EffectModule& effects = EffectModule::I();
    effects.SetEffectData({{.id = 1, .type = EffectType::Scene, .res = "Steam"}});
    for (int i = 0; i < state.range(0); ++i) effects.Show(1, {});
    for (auto _ : state) {
        stage.player.Frame({.draws = false});
        effects.Update(0, 0);
    }
}
BENCHMARK(SteamingFrame)->Arg(0)->Arg(20);

/// A short sound from its request to its end.
void ShortSound(benchmark::State& state)
{
    Stage stage;
    AudioManager& manager = AudioManager::Instance();
    manager.InitAudioManager({{.id = 1, .ResPath = "audio/once/coin"}});
    AudioCompositeBase& group = *manager.CreateNode(AudioCompositeType::Parallel);
    const int ids[] = {1};
    for (auto _ : state) {
        // Stopped before the frame runs, so sounds don't pile up over the iterations.
        group.StopByGUID(group.Play(ids).front());
        stage.player.Frame({.draws = false});
    }
}
BENCHMARK(ShortSound);

}  // namespace
}  // namespace media
