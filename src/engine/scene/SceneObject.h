#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

enum class Keep { LocalPlace, WorldPlace };

/// A thing in the scene: a place, components, and children that belong to it and go with it.
///
/// The scene owns all objects. Others hold a `Ref<SceneObject>`. An object that is destroyed is gone for everybody at
/// once; its memory is freed at the end of the frame, so code inside it may finish.
class SceneObject final : public Object {
public:
    /// At the top of the scene, or under a parent at position 0 and on the parent's layer.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    /// Destroys it with its children, last to first. The disabled and destroyed hooks run inside the call.
    void Destroy();
    void Destroy(float scaledSeconds);
    ~SceneObject() override;

    Transform transform{*this};

    // --- state
    const std::string& Tag() const { return tag; }
    void SetTag(std::string newTag) { tag = std::move(newTag); }
    int Layer() const { return layer; }
    void SetLayer(int index) { layer = index; }
    void SetLayerOfAll(int index);  ///< with everything below
    bool ActiveSelf() const { return activeSelf; }
    bool ActiveInHierarchy() const { return active; }
    /// An inactive object is neither updated nor drawn, and isn't found by tag; so is everything below it.
    void SetActive(bool on);

    // --- family
    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* newParent, Keep keep = Keep::WorldPlace);
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject& Child(int index) const { return *children.at(index); }
    /// Below this one, by name or by path "a/b"; inactive ones too.
    SceneObject* Find(std::string_view path) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);               ///< the others shift; past the end is last
    bool IsBelow(const SceneObject& other) const;  ///< or the very same
    std::string Path() const;                      ///< "Shop/Table/Chair", for logs

    // --- components
    template <class T>
    T& AddComponent()
    {
        return static_cast<T&>(AddComponent(TypeOf<T>()));
    }
    Component& AddComponent(const Type& type);
    /// By class or interface; none if it has no such component.
    template <class T>
    T* GetComponent() const
    {
        for (const auto& component : components)
            if (T* found = As<T>(*component)) return found;
        return nullptr;
    }
    template <class T>
    T& GetOrAddComponent()
    {
        T* found = GetComponent<T>();
        return found ? *found : AddComponent<T>();
    }
    template <class T>
    T* GetComponentInParents() const  ///< the nearest, on this object or above
    {
        for (const SceneObject* object = this; object; object = object->parent)
            if (T* found = object->GetComponent<T>()) return found;
        return nullptr;
    }
    enum class Search { Active, All };
    /// On this object and below, depth first.
    template <class T>
    std::vector<T*> GetComponentsBelow(Search search = Search::Active) const
    {
        std::vector<T*> found;
        Collect(found, search);
        return found;
    }
    template <class T>
    T* GetComponentBelow(Search search = Search::Active) const
    {
        if (search == Search::Active && !active) return nullptr;
        if (T* own = GetComponent<T>()) return own;
        for (const auto& child : children)
            if (T* found = child->GetComponentBelow<T>(search)) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetComponents() const
    {
        std::vector<T*> found;
        for (const auto& component : components)
            if (T* fits = As<T>(*component)) found.push_back(fits);
        return found;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    // --- copies
    struct Place {
        SceneObject* parent = nullptr;
        std::optional<glm::vec3> position;  ///< in the world
        std::optional<glm::quat> rotation;
        std::optional<bool> active;
    };
    /// A copy of a template or a live object, with children, components and fields; without tasks, tweens and
    /// listeners added at run time. References inside point into the copy. Without a place it has the original's name
    /// and local values, and no parent.
    static SceneObject& Copy(const SceneObject& original, const Place& place);
    static SceneObject& Copy(const SceneObject& original) { return Copy(original, Place{}); }

    /// Copies what hangs below a template's root to the top of the scene: all of it stands before the first hook runs.
    static void CopyChildren(const SceneObject& original);

    /// The root of a template: a tree that belongs to no scene, is never active, and is there to be copied.
    static std::unique_ptr<SceneObject> CreatePrototype(std::string name);

private:
    friend class World;
    friend class Component;
    friend class Transform;
    friend class ObjectCopier;
    SceneObject() { SetType(TypeOf<SceneObject>()); }

    template <class T>
    static T* As(Component& component)
    {
        if constexpr (std::is_base_of_v<Component, T>) {
            if (&component.GetType() == &TypeOf<T>()) return static_cast<T*>(&component);
            if constexpr (std::is_final_v<T>) return nullptr;
        }
        return dynamic_cast<T*>(&component);
    }
    template <class T>
    void Collect(std::vector<T*>& found, Search search) const
    {
        if (search == Search::Active && !active) return;
        for (const auto& component : components)
            if (T* fits = As<T>(*component)) found.push_back(fits);
        for (const auto& child : children) child->Collect(found, search);
    }

    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    std::unique_ptr<SceneObject> Release();
    void Adopt(std::unique_ptr<SceneObject> child);
    void Notify(void (Component::*hook)());
    void NotifyBelow();
    void Refresh();
    void RunHooks();
    void StopHooks();
    void Die();

    std::string tag;
    int layer = 0;
    bool activeSelf = true;
    bool active = false;
    bool dying = false;
    bool prototype = false;
    bool survivesSceneLoads = false;
    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;
};

/// Harmless for none.
void Destroy(SceneObject* object);
void Destroy(Component* component);

}  // namespace engine
