/*
 * Lends out copies of templates and takes them back, so that lists can reuse their cells. Spawn
 * moves a copy into the used list of its template's pool, and Recycle parks it in the free list
 * under an inactive root. OnInit installs the object as the CellPool port, and OnDispose withdraws
 * it before the root goes.
 */
#include "game/flow/PrefabPoolControl.h"

#include <algorithm>

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "engine/scene/World.h"

namespace game {

void PrefabPoolControl::OnInit()
{
    root = engine::SceneObject::Create("Pool");
    engine::World::Get().KeepAcrossScenes(*root);
    root->SetActive(false);
    core::Port<ui::CellPool>::Install(this);
}

void PrefabPoolControl::OnDispose()
{
    // Withdrawn first, so nobody reaches the pool through the port while its root is being
    // destroyed.
    core::Port<ui::CellPool>::Install(nullptr);
    engine::Destroy(root.Get());
    ControlBase::OnDispose();
}

PrefabPoolControl::Pool* PrefabPoolControl::Find(const engine::SceneObject& original)
{
    const auto isIts = [&](const Pool& pool) { return pool.original.Get() == &original; };
    const auto place = std::find_if(pools.begin(), pools.end(), isIts);
    return place == pools.end() ? nullptr : &*place;
}

void PrefabPoolControl::CreatePool(const engine::SceneObject& original)
{
    ForgetPoolsOfClosedWindows();
    // Asking twice for the same template keeps the first pool with its copies.
    if (!Find(original)) pools.push_back({original, {}, {}});
}

/// Nobody can ask for their copies any more.
void PrefabPoolControl::ForgetPoolsOfClosedWindows()
{
    std::erase_if(pools, [](const Pool& pool) {
        if (pool.original) return false;
        // Only free copies are destroyed. Those in use stay with their holders, and Recycle
        // destroys them later because it no longer finds their pool.
        for (const auto& copy : pool.free) engine::Destroy(copy.Get());
        return true;
    });
}

engine::SceneObject& PrefabPoolControl::Spawn(const engine::SceneObject& original, engine::SceneObject& parent)
{
    Pool* pool = Find(original);
    if (!pool) return CellPool::Spawn(original, parent);
    std::erase_if(pool->free, [](const auto& copy) { return !copy; });  // destroyed by somebody else
    const bool isNew = pool->free.empty();
    engine::SceneObject& copy = isNew ? CellPool::Spawn(original, parent) : *pool->free.front();
    if (!isNew) pool->free.erase(pool->free.begin());
    copy.SetParent(&parent, engine::Keep::LocalPlace);
    // A reused copy still has the place, turn and size of its last use, so all three are reset.
    copy.transform.SetLocal(glm::vec3(0), glm::quat(1, 0, 0, 0), glm::vec3(1));
    copy.SetActive(true);
    pool->used.emplace_back(copy);
    return copy;
}

void PrefabPoolControl::Recycle(engine::SceneObject& copy)
{
    if (!root) return;
    for (Pool& pool : pools) {
        // Nothing erased means that the copy isn't lent out by this pool, so the next one is
        // tried.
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
