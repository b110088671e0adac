#include "resources/bundles/SceneLoading.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "resources/BundleNames.h"
#include "resources/bundles/AssetBundleManager.h"

namespace resources {

engine::Task<bool> LoadSceneFromBundle(engine::TaskOwner& owner, std::string path, bool isAdditive,
                                       LoadProgressHandler progress)
{
    const double start = engine::Clock::Real();
    const std::string level = LastPart(path);
    const auto operation = AssetBundleManager::LoadLevelAsync(SceneBundleName(path), level, isAdditive);
    while (!operation->IsDone()) {
        co_await engine::EndOfFrame();
        if (!operation->IsDone()) progress(operation->Progress());
    }
    progress(1);
    const std::string error = operation->Error();
    if (error.empty())
        engine::Log::Info("Finished loading scene {} in {} seconds", level,
                          static_cast<float>(engine::Clock::Real() - start));
    else
        engine::Log::Error("can't load scene {}: {}", level, error);
    engine::Log::Info("当前场景 {}", engine::Scenes::Get().Active());
    co_return error.empty();
}

}  // namespace resources
