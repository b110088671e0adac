#pragma once

#include <memory>
#include <vector>

#include "engine/base/Single.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Everything that stands in the scene, and the passes of the frame loop over its components.
class World : public Single<World> {
public:
    World();
    ~World();

    /// Active objects only, in the order of the hierarchy.
    SceneObject* FindWithTag(std::string_view tag) const;
    std::vector<SceneObject*> FindAllWithTag(std::string_view tag) const;
    /// By exact name among all, inactive ones too.
    SceneObject* FindByName(std::string_view name) const;
    const std::vector<std::unique_ptr<SceneObject>>& Roots() const { return roots; }
    int ObjectCount() const;

    template <class T>
    std::vector<T*> FindComponents(SceneObject::Search search = SceneObject::Search::Active) const
    {
        std::vector<T*> found;
        for (const auto& root : roots)
            for (T* component : root->GetComponentsBelow<T>(search)) found.push_back(component);
        return found;
    }

    /// It stays, with everything below, when a scene replaces the others.
    void KeepAcrossScenes(SceneObject& object);
    /// Destroys all that isn't kept.
    void Clear();

    // The frame loop's passes. Components are called in the order of their creation; who joins during a pass is called
    // from the next one on.
    void FixedUpdate();
    void Update();
    void LateUpdate();
    void Focus(bool focused);
    void Pause(bool paused);
    void Quit();
    void Input(const InputEvent& event);
    void FreeDestroyed();

private:
    friend class SceneObject;
    friend class Component;
    friend class ObjectCopier;

    /// Components that want one hook, in the order of their creation.
    class HookList {
    public:
        void Join(Component& component) { joining.push_back(&component); }
        void Leave(Component& component);
        void Settle();
        std::vector<Component*> members;  ///< null where one has left

    private:
        std::vector<Component*> joining;
        bool holes = false;
    };
    static constexpr int kHooks = static_cast<int>(Component::Hook::Count);

    HookList& List(Component::Hook hook) { return lists[static_cast<int>(hook)]; }
    void Join(Component& component);
    void Leave(Component& component);
    template <class... Parameters, class... Arguments>
    void Pass(Component::Hook hook, void (Component::*call)(Parameters...), const Arguments&... arguments);
    void StartNewcomers();
    static void Start(Component& component);

    std::vector<std::unique_ptr<SceneObject>> roots;
    std::vector<std::unique_ptr<SceneObject>> destroyedObjects;
    std::vector<std::unique_ptr<Component>> destroyedComponents;
    struct Delayed {
        Ref<SceneObject> object;
        double time;
    };
    std::vector<Delayed> delayed;
    HookList lists[kHooks];
};

}  // namespace engine
