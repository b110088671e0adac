/*
 * Finds scenes by name and copies their objects into the world, either at once or when a SceneLoad
 * finishes. Both ways end in Scenes::Open, which also keeps track of the active scene.
 */
#include "engine/assets/Scenes.h"

#include "engine/assets/Assets.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

std::shared_ptr<SceneTemplate> FindScene(std::string_view name)
{
    for (const auto& bundle : Assets::Get().Bundles())
        if (auto scene = bundle->LoadAsset<SceneTemplate>(name)) return scene;
    // Asked last, so a bundle's scene hides a built-in one of the same name.
    return Assets::Get().BuiltIn<SceneTemplate>(name);
}

}  // namespace

bool Scenes::Load(std::string_view name, SceneMode mode)
{
    const auto scene = FindScene(name);
    if (scene)
        Open(*scene, mode);
    else
        Log::Error("no open bundle has the scene {}", name);
    return scene != nullptr;
}

std::shared_ptr<SceneLoad> Scenes::LoadAsync(Bundle& bundle, std::string name, SceneMode mode)
{
    return Assets::Get().Begin(std::make_shared<SceneLoad>(bundle, std::move(name), mode));
}

void Scenes::Open(const SceneTemplate& scene, SceneMode mode)
{
    // A scene opened beside others becomes the active one only if there was none.
    if (mode == SceneMode::Replace || active.empty()) {
        active = scene.Name();
        activeSince = Clock::Scaled();
    }
    // Has to come before the copying, or the new objects would be cleared too.
    if (mode == SceneMode::Replace) World::Get().Clear();
    SceneObject::CopyChildren(scene.Root());
}

void SceneLoad::Finish()
{
    const auto scene = bundle ? bundle->LoadAsset<SceneTemplate>(name) : nullptr;
    failed = !scene;
    if (scene) Scenes::Get().Open(*scene, mode);
}

}  // namespace engine
