#include "core/pools/SceneObjectPool.h"

#include "core/log/CLog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"

namespace core {

SceneObjectPool& SceneObjectPool::GetInstance()
{
    static SceneObjectPool instance;
    return instance;
}

engine::SceneObject* SceneObjectPool::GetObj(const std::string& name, const glm::vec3& position,
                                             const std::string& pathPrefix)
{
    auto& known = free[name];
    std::erase(known, nullptr);  // a scene may have gone with some of them
    if (!known.empty()) {
        engine::SceneObject& instance = *known.front();
        known.erase(known.begin());
        instance.SetActive(true);
        instance.transform.SetPosition(position);
        return &instance;
    }
    const auto original = engine::Assets::Get().BuiltIn<engine::Template>(pathPrefix + name);
    if (!original) return CLog::Error("SceneObjectPool: there is no template " + pathPrefix + name), nullptr;
    engine::SceneObject& instance = engine::SceneObject::Copy(original->Root(), {.position = position});
    instance.SetName(name);
    return &instance;
}

void SceneObjectPool::RecycleObj(engine::SceneObject* instance)
{
    if (!instance) return;
    instance->SetActive(false);
    free[instance->Name()].push_back(instance);
}

}  // namespace core
