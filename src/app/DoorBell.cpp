#include "app/DoorBell.h"

#include "app/Start.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "resources/LoadHelper.h"

namespace app {

engine::Task<> DoorBell::Ring()
{
    engine::World::Get().KeepAcrossScenes(GetObject());
    co_await engine::Until(&IsPictureComplete);
    const std::shared_ptr<engine::AudioClip> coin = co_await resources::LoadHelper::LoadSound("audio/once/coin.wav");
    if (!coin) co_return;
    auto& source = GetObject().AddComponent<engine::AudioSource>();
    source.SetClip(coin);
    source.Play();
}

}  // namespace app
