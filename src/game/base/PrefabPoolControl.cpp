/*
 * Lends out copies of templates and parks returned ones, inactive, under a hidden root object. A
 * copy moves between its pool's free and used lists: Spawn takes it out, Recycle brings it back.
 * Lists reach this control through the CellPool port, which is set between OnInit and OnDispose.
 */
#include "game/base/PrefabPoolControl.h"

#include <algorithm>

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "engine/scene/World.h"

namespace game {

void PrefabPoolControl::OnInit()
{
    root = engine::SceneObject::Create("Pool");
    // Parked copies are children of the root and so outlive a change of scene with it.
    engine::World::Get().KeepAcrossScenes(*root);
    root->SetActive(false);
    core::Port<ui::CellPool>::Install(this);
}

void PrefabPoolControl::OnDispose()
{
    // The port is emptied first, so that nobody gets this pool through it once the root is gone.
    core::Port<ui::CellPool>::Install(nullptr);
    engine::Destroy(root.Get());
    ControlBase::OnDispose();
}

// The pointer leads into the vector and holds only until a pool is added or removed.
PrefabPoolControl::Pool* PrefabPoolControl::Find(const engine::SceneObject& original)
{
    const auto isIts = [&](const Pool& pool) { return pool.original.Get() == &original; };
    const auto place = std::find_if(pools.begin(), pools.end(), isIts);
    return place == pools.end() ? nullptr : &*place;
}

void PrefabPoolControl::CreatePool(const engine::SceneObject& original, int count)
{
    ForgetPoolsOfClosedWindows();
    if (Find(original)) return;
    Pool& pool = pools.emplace_back(Pool{original, {}, {}});
    for (int i = 0; i < count; ++i) {
        pool.free.emplace_back(engine::SceneObject::Copy(original, {.parent = root.Get(), .active = false}));
    }
}

/// Nobody can ask for their copies any more.
void PrefabPoolControl::ForgetPoolsOfClosedWindows()
{
    // A pool goes when its template is gone. Its parked copies are destroyed; those in use stay
    // with their holders.
    std::erase_if(pools, [](const Pool& pool) {
        if (pool.original) return false;
        for (const auto& copy : pool.free) engine::Destroy(copy.Get());
        return true;
    });
}

engine::SceneObject& PrefabPoolControl::Spawn(const engine::SceneObject& original, engine::SceneObject* parent,
                                              const glm::vec3& position, const glm::vec3& scale,
                                              const glm::quat& rotation)
{
    Pool* pool = Find(original);
    engine::SceneObject& copy = pool ? Take(*pool, parent) : engine::SceneObject::Copy(original, {.parent = parent});
    // A reused copy still hangs under the root, so the parent is set here for both cases. It is
    // switched on last, when it already stands in its place.
    copy.SetParent(parent, engine::Keep::LocalPlace);
    copy.transform.SetLocal(position, rotation, scale);
    copy.SetActive(true);
    return copy;
}

engine::SceneObject& PrefabPoolControl::Take(Pool& pool, engine::SceneObject* parent)
{
    std::erase_if(pool.free, [](const auto& copy) { return !copy; });  // destroyed by somebody else
    if (pool.free.empty())
        return *pool.used.emplace_back(engine::SceneObject::Copy(*pool.original, {.parent = parent}));
    // Free copies leave at the front and come back at the end, so the one parked longest is used
    // next.
    pool.used.push_back(pool.free.front());
    pool.free.erase(pool.free.begin());
    return *pool.used.back();
}

void PrefabPoolControl::Recycle(engine::SceneObject& copy)
{
    // After OnDispose there is no root to park anything under.
    if (!root) return;
    for (Pool& pool : pools) {
        // A copy doesn't know its template, so the used list that held it decides the pool. If
        // none did, it is destroyed below with a warning.
        if (std::erase_if(pool.used, [&](const auto& used) { return used.Get() == &copy; }) == 0) continue;
        copy.SetParent(root.Get(), engine::Keep::LocalPlace);
        copy.SetActive(false);
        pool.free.emplace_back(copy);
        return;
    }
    core::CLog::Warning("没回收物体，请检查代码" + copy.Name());
    copy.Destroy();
}

}  // namespace game
