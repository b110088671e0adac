/*
 * Runs the frame loop's passes over the components, searches the hierarchy and frees what was
 * destroyed. Each hook has its own list, sorted by id. Those who join wait aside and those who
 * leave become null until the list is next settled, which keeps indexes steady while hooks add and
 * remove components. `Start` has such a list, too, woven into `Update` and worked off ahead of the
 * fixed and late passes.
 */
#include "engine/scene/World.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Hooks.h"

namespace engine {
namespace {

bool OlderThan(const Component* a, const Component* b) { return a->Id() < b->Id(); }

template <class Visit>
bool VisitAll(const SceneObject& object, Visit visit)  // until it returns true
{
    if (visit(object)) return true;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (VisitAll(object.Child(i), visit)) return true;
    return false;
}

}  // namespace

// --- hook lists ------------------------------------------------------------------------------------------------

void World::HookList::Leave(Component& component)
{
    std::erase(joining, &component);
    // Places that are empty keep no order, so the search goes along the list, which holds only those that have work.
    const auto place = std::find(members.begin(), members.end(), &component);
    if (place == members.end()) return;
    *place = nullptr;
    // `Settle` closes the gap. Doing it here would shift the others under a pass that walks by
    // index, and the next one would be missed.
    holes = true;
}

void World::HookList::Settle()
{
    // Gaps go first, since `OlderThan` reads through each pointer. With members 2, 5, 9 and
    // newcomers 7, 3, the newcomers are sorted to 3, 7 and appended, and the merge gives 2, 3, 5,
    // 7, 9.
    if (holes) std::erase(members, nullptr);
    holes = false;
    if (joining.empty()) return;
    std::sort(joining.begin(), joining.end(), OlderThan);
    const auto middle = members.insert(members.end(), joining.begin(), joining.end());
    std::inplace_merge(members.begin(), middle, members.end(), OlderThan);
    joining.clear();
}

void World::Join(Component& component)
{
    for (int hook = 0; hook < kHooks; ++hook) {
        if (!component.Overrides(static_cast<Component::Hook>(hook))) continue;
        // One that left and joins again isn't started twice.
        if (hook == static_cast<int>(Component::Hook::Start) && component.started) continue;
        lists[hook].Join(component);
    }
}

void World::Leave(Component& component)
{
    for (int hook = 0; hook < kHooks; ++hook)
        if (component.Overrides(static_cast<Component::Hook>(hook))) lists[hook].Leave(component);
}

void World::Start(Component& component)
{
    // Set before the call, so that leaving and joining again within `Start` doesn't queue it anew.
    component.started = true;
    CallHook(component, &Component::Start);
}

template <class... Parameters, class... Arguments>
void World::Pass(Component::Hook hook, void (Component::*call)(Parameters...), const Arguments&... arguments)
{
    HookList& list = List(hook);
    // Takes in those who joined since the last pass. It moves members, so it must not happen while
    // this list is being walked.
    list.Settle();
    // By index: a hook may add components, which join later, and remove others, which leaves an empty place.
    for (std::size_t i = 0; i < list.members.size(); ++i)
        if (Component* component = list.members[i]) CallHook(*component, call, arguments...);
}

void World::FixedUpdate()
{
    StartNewcomers();
    Pass(Component::Hook::FixedUpdate, &Component::FixedUpdate);
}

void World::Focus(bool focused) { Pass(Component::Hook::Focus, &Component::OnFocus, focused); }
void World::Pause(bool paused) { Pass(Component::Hook::Pause, &Component::OnPause, paused); }
void World::Quit() { Pass(Component::Hook::Quit, &Component::OnQuit); }
void World::Input(const InputEvent& event) { Pass(Component::Hook::Input, &Component::OnInput, event); }

/// `Start` and the pass's own hook follow the order of creation together.
void World::Update()
{
    HookList& starting = List(Component::Hook::Start);
    HookList& updating = List(Component::Hook::Update);
    starting.Settle();
    updating.Settle();
    // With 3 and 8 to start and 3 and 5 to update, the order is: start 3, update 3, update 5,
    // start 8. The calls of `startUpTo` share `next`, so each goes on where the last one stopped.
    std::size_t next = 0;
    const auto startUpTo = [&](std::uint32_t id) {
        for (; next < starting.members.size(); ++next) {
            Component* component = starting.members[next];
            if (!component) continue;
            if (component->Id() > id) return;
            starting.Leave(*component);
            Start(*component);
        }
    };
    for (std::size_t i = 0; i < updating.members.size(); ++i) {
        if (!updating.members[i]) continue;
        startUpTo(updating.members[i]->Id());
        // Read again, as a `Start` called just now may have removed it.
        if (Component* component = updating.members[i]) CallHook(*component, &Component::Update);
    }
    startUpTo(UINT32_MAX);
}

/// Before a pass whose newcomers haven't been started yet. Those that a `Start` creates are started too, within reason.
void World::StartNewcomers()
{
    HookList& list = List(Component::Hook::Start);
    // What a `Start` creates gets its turn in the next round. The limit ends a chain in which each
    // `Start` creates another; the rest wait for a later pass.
    for (int generation = 0; generation < 16; ++generation) {
        list.Settle();
        if (list.members.empty()) return;
        for (std::size_t i = 0; i < list.members.size(); ++i) {
            Component* component = list.members[i];
            if (!component) continue;
            list.Leave(*component);
            Start(*component);
        }
    }
}

void World::LateUpdate()
{
    StartNewcomers();
    Pass(Component::Hook::LateUpdate, &Component::LateUpdate);
    // Those that the late hooks created start now instead of waiting for the next pass.
    StartNewcomers();
}

// --- objects ---------------------------------------------------------------------------------------------------

World::World() = default;

World::~World()
{
    while (!roots.empty()) roots.back()->Destroy();
    // Done while all members still exist: `lists` is declared last and would be gone before the
    // vectors freed their objects.
    FreeDestroyed();
}

SceneObject* World::FindWithTag(std::string_view tag) const
{
    const auto all = FindAllWithTag(tag);
    return all.empty() ? nullptr : all.front();
}

std::vector<SceneObject*> World::FindAllWithTag(std::string_view tag) const
{
    std::vector<SceneObject*> found;
    for (const auto& root : roots)
        VisitAll(*root, [&](const SceneObject& object) {
            // Goes on below inactive objects and those without the tag, as the visitor never stops
            // the walk.
            if (object.ActiveInHierarchy() && object.Tag() == tag) found.push_back(const_cast<SceneObject*>(&object));
            return false;
        });
    return found;
}

SceneObject* World::FindByName(std::string_view name) const
{
    SceneObject* found = nullptr;
    const auto fits = [&](const SceneObject& object) {
        if (object.Name() == name) found = const_cast<SceneObject*>(&object);
        return found != nullptr;
    };
    for (const auto& root : roots)
        if (VisitAll(*root, fits)) break;
    return found;
}

int World::ObjectCount() const
{
    int count = 0;
    for (const auto& root : roots) VisitAll(*root, [&](const SceneObject&) { return ++count, false; });
    return count;
}

// `Clear` looks for the mark on roots only; what lies below goes or stays with its root.
void World::KeepAcrossScenes(SceneObject& object) { object.survivesSceneLoads = true; }

void World::Clear()
{
    // Collected first, as destroying takes objects out of `roots`. The last root goes first, as in
    // the destructor.
    std::vector<Ref<SceneObject>> leaving;
    for (const auto& root : roots)
        if (!root->survivesSceneLoads) leaving.emplace_back(root.get());
    for (auto object = leaving.rbegin(); object != leaving.rend(); ++object) engine::Destroy(object->Get());
}

void World::FreeDestroyed()
{
    // By index, so that entries may be added while something is destroyed. An object due at 12.5
    // goes at the first call where the clock shows 12.5 or more.
    for (std::size_t i = 0; i < delayed.size(); ++i) {
        if (delayed[i].time > Clock::Scaled()) continue;
        engine::Destroy(delayed[i].object.Get());
        delayed[i].object = nullptr;
    }
    std::erase_if(delayed, [](const Delayed& each) { return !each.object; });
    // Destructors may destroy more.
    while (!destroyedObjects.empty() || !destroyedComponents.empty()) {
        // Each list is moved out before it is cleared: what destructors add lands in the emptied
        // member, and the loop comes round for it.
        std::exchange(destroyedComponents, {}).clear();
        std::exchange(destroyedObjects, {}).clear();
    }
}

}  // namespace engine
