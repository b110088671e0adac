/*
 * Carries out the life of scene objects and components: creation, waking, stopping, moving in the
 * tree and destruction. A change of state or parent ends in Refresh, which compares the wanted
 * active state with the present one and calls RunHooks or StopHooks for the whole branch. These
 * gather the components first and then call Create, Run or Stop on each, whose flags keep a hook
 * from running twice or out of order. Ownership moves by unique_ptr between a parent's children,
 * the roots and the lists of destroyed things in World.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/World.h"

namespace engine {

// --- life ------------------------------------------------------------------------------------------------------

SceneObject& SceneObject::Create(std::string name, SceneObject* parent)
{
    std::unique_ptr<SceneObject> created(new SceneObject);
    SceneObject& object = *created;
    object.SetName(std::move(name));
    if (parent) {
        object.layer = parent->layer;
        parent->Adopt(std::move(created));
    } else {
        // The root list owns the object from here on; the reference taken above stays valid, as
        // only the pointer moves.
        World::Get().roots.push_back(std::move(created));
    }
    object.Refresh();
    if (parent) parent->Notify(&Component::OnChildrenChanged);
    return object;
}

std::unique_ptr<SceneObject> SceneObject::CreatePrototype(std::string name)
{
    std::unique_ptr<SceneObject> root(new SceneObject);
    root->SetName(std::move(name));
    root->prototype = true;
    return root;
}

SceneObject::~SceneObject()
{
    // Last to first, as they are destroyed.
    while (!children.empty()) children.pop_back();
    while (!components.empty()) components.pop_back();
}

void SceneObject::Destroy()
{
    // Hooks below may call Destroy on this object again; that second call ends here.
    if (dying || prototype) return;
    transform.Matrix();  // code inside may go on, and still ask where it stood
    dying = true;
    // A Ref, because the hooks may destroy the parent as well, and then there is nobody left to
    // notify.
    const Ref<SceneObject> formerParent = parent;
    StopHooks();
    Die();
    World::Get().destroyedObjects.push_back(Release());
    if (formerParent) formerParent->Notify(&Component::OnChildrenChanged);
}

void SceneObject::Destroy(float scaledSeconds)
{
    World::Get().delayed.push_back({this, Clock::Scaled() + scaledSeconds});
}

/// Runs the destroyed hooks below, last to first, and makes everything read as none.
void SceneObject::Die()
{
    dying = true;
    active = false;
    // Counts down and checks the index again, since a hook may have shortened the list in the
    // meantime.
    for (std::size_t i = children.size(); i-- > 0;)
        if (i < children.size()) children[i]->Die();
    for (std::size_t i = components.size(); i-- > 0;) {
        if (i >= components.size()) continue;
        Component& component = *components[i];
        // A component whose object was never active had no OnCreated, so it gets no OnDestroyed
        // either.
        if (component.created) CallHook(component, &Component::OnDestroyed);
        component.StopTasks();
        component.Expire();
    }
    StopTasks();
    Expire();
}

void Destroy(SceneObject* object)
{
    if (object && object->Exists()) object->Destroy();
}

void Destroy(Component* component)
{
    if (component && component->Exists()) component->DestroySelf();
}

void Component::DestroySelf()
{
    // Die already deals with the components of a dying object.
    if (object->dying) return;
    Stop();
    if (created) CallHook(*this, &Component::OnDestroyed);
    StopTasks();
    Expire();
    auto& all = object->components;
    // Looked up only now, because the hooks above may have changed the list and moved this
    // component.
    const auto place = std::find_if(all.begin(), all.end(), [&](const auto& each) { return each.get() == this; });
    if (place == all.end()) return;
    // The list in World takes over ownership, so a component that destroys itself doesn't lose its
    // memory while its own code still runs.
    World::Get().destroyedComponents.push_back(std::move(*place));
    all.erase(place);
}

// --- hooks -----------------------------------------------------------------------------------------------------

/// Brings the active state of this object and everything below up to date and calls the hooks that follow from it.
void SceneObject::Refresh()
{
    // Under an inactive parent this is false even if activeSelf is true. Such an object wakes
    // later, when RunHooks of the parent comes down to it.
    const bool now = activeSelf && !dying && !prototype && (!parent || parent->active);
    // A move from one active parent to another changes nothing here, so no component is disabled
    // and enabled again.
    if (now == active) return;
    if (!now) return StopHooks();
    RunHooks();
}

void SceneObject::RunHooks()
{
    // A Ref reads as none once its component is destroyed, so the loops below skip what an earlier
    // hook has removed.
    std::vector<Ref<Component>> waking;  // hooks may change the tree
    const auto gather = [&](auto& self, SceneObject& object) -> void {
        if (!object.activeSelf || object.dying) return;
        object.active = true;
        for (const auto& component : object.components) waking.emplace_back(component.get());
        for (const auto& child : object.children) self(self, *child);
    };
    gather(gather, *this);
    // Create goes through the whole branch before the first Run, so an OnEnabled finds the
    // gathered components of the others already created.
    for (const auto& component : waking)
        if (Component* each = component.Get()) each->Create();
    for (const auto& component : waking)
        if (Component* each = component.Get()) each->Run();
}

void SceneObject::StopHooks()
{
    std::vector<Ref<Component>> stopping;
    const auto gather = [&](auto& self, SceneObject& object) -> void {
        // The whole branch reads as inactive before the first OnDisabled runs. Children that were
        // inactive already are left out with all below them.
        object.active = false;
        for (const auto& component : object.components) stopping.emplace_back(component.get());
        for (const auto& child : object.children)
            if (child->active) self(self, *child);
    };
    gather(gather, *this);
    for (const auto& component : stopping)
        if (Component* each = component.Get()) each->Stop();
}

void Component::Create()
{
    // An earlier hook may have switched the object off again; then created stays false and
    // OnCreated waits for the next waking.
    if (created || !object->active) return;
    created = true;
    CallHook(*this, &Component::OnCreated);
}

void Component::Run()
{
    // All four conditions have to hold, so callers may try at any time. Enabling a component on an
    // inactive object only sets its flag, and RunHooks starts it later.
    if (running || !enabled || !created || !object->active) return;
    // Set before the hook, so that an OnEnabled which disables its own component gets through Stop
    // and is taken out of World again.
    running = true;
    World::Get().Join(*this);
    CallHook(*this, &Component::OnEnabled);
}

void Component::Stop()
{
    // Keeps OnDisabled paired with OnEnabled: what never ran isn't told that it stops.
    if (!running) return;
    running = false;
    World::Get().Leave(*this);
    CallHook(*this, &Component::OnDisabled);
}

void Component::SetEnabled(bool on)
{
    if (enabled == on) return;
    enabled = on;
    if (on)
        Run();
    else
        Stop();
}

Transform& Component::GetTransform() const { return object->transform; }
const std::string& Component::Name() const { return object ? object->Name() : Object::Name(); }

void SceneObject::Notify(void (Component::*hook)())
{
    // Goes by index, as a hook may add components and so move the vector's storage, which would
    // break iterators.
    for (std::size_t i = 0; i < components.size(); ++i)
        if (components[i]->created) CallHook(*components[i], hook);
}

void SceneObject::NotifyBelow()
{
    Notify(&Component::OnParentChanged);
    for (std::size_t i = 0; i < children.size(); ++i) children[i]->NotifyBelow();
}

Component& SceneObject::AddComponent(const Type& type)
{
    std::unique_ptr<Component> made = type.Create<Component>();
    if (!made) throw std::invalid_argument(std::string(type.FullName()) + " is no component that can be made");
    Component& component = *made;
    component.SetType(type);
    component.object = this;
    // In the list before its hooks run, so that they can find it on the object. On an inactive
    // object both calls below do nothing, and the hooks wait for RunHooks.
    components.push_back(std::move(made));
    component.Create();
    component.Run();
    return component;
}

// --- state and family ------------------------------------------------------------------------------------------

void SceneObject::SetLayerOfAll(int index)
{
    layer = index;
    for (const auto& child : children) child->SetLayerOfAll(index);
}

void SceneObject::SetActive(bool on)
{
    activeSelf = on;
    Refresh();
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const
{
    return parent ? parent->children : World::Get().roots;
}

std::unique_ptr<SceneObject> SceneObject::Release()
{
    auto& siblings = Siblings();
    // The object must stand in the list. A prototype's root stands in none, so Destroy and
    // SetParent turn it away before they come here.
    const auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<SceneObject> released = std::move(*place);
    siblings.erase(place);
    parent = nullptr;
    return released;
}

void SceneObject::Adopt(std::unique_ptr<SceneObject> child)
{
    // Only links the child and marks its transform as changed. Refresh and the notifications are
    // left to the caller, once the tree is complete.
    child->parent = this;
    child->transform.Changed();
    children.push_back(std::move(child));
}

void SceneObject::SetParent(SceneObject* newParent, Keep keep)
{
    if (newParent == parent || prototype || dying) return;
    // IsBelow also holds for the object itself, so it can't become its own parent either.
    if (newParent && newParent->IsBelow(*this)) throw std::invalid_argument(Path() + " can't move below itself");
    // Read before Release, while the old parent still counts. Only position and rotation are kept;
    // the local scale stays as it is.
    const glm::vec3 position = transform.Position();
    const glm::quat rotation = transform.Rotation();
    const Ref<SceneObject> formerParent = parent;

    std::unique_ptr<SceneObject> self = Release();
    if (newParent)
        newParent->Adopt(std::move(self));
    else
        World::Get().roots.push_back(std::move(self));
    transform.Changed();
    if (keep == Keep::WorldPlace) {
        transform.SetPosition(position);
        transform.SetRotation(rotation);
    }
    Refresh();
    NotifyBelow();
    if (formerParent) formerParent->Notify(&Component::OnChildrenChanged);
    if (parent) parent->Notify(&Component::OnChildrenChanged);
}

SceneObject* SceneObject::Find(std::string_view path) const
{
    const auto slash = path.find('/');
    const auto first = path.substr(0, slash);
    for (const auto& child : children) {
        if (child->Name() != first) continue;
        if (slash == std::string_view::npos) return child.get();
        // With two children named "a", of which only the second has a "b", "a/b" is still found: a
        // branch that fails doesn't end the search.
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

int SceneObject::SiblingIndex() const
{
    const auto& siblings = Siblings();
    const auto place =
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& each) { return each.get() == this; });
    return static_cast<int>(place - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index)
{
    auto& siblings = Siblings();
    const int from = SiblingIndex();
    // Among four siblings an index of 9 becomes 3, and a negative one becomes 0.
    const int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to) return;
    // In A B C D, moving B from 1 to 3 gives A C D B; moving D from 3 to 1 gives A D B C. The
    // others keep their order.
    if (from < to)
        std::rotate(siblings.begin() + from, siblings.begin() + from + 1, siblings.begin() + to + 1);
    else
        std::rotate(siblings.begin() + to, siblings.begin() + from, siblings.begin() + from + 1);
    if (parent) parent->Notify(&Component::OnChildrenChanged);
}

bool SceneObject::IsBelow(const SceneObject& other) const
{
    for (const SceneObject* object = this; object; object = object->parent)
        if (object == &other) return true;
    return false;
}

std::string SceneObject::Path() const { return parent ? parent->Path() + "/" + Name() : Name(); }

}  // namespace engine
