/*
 * Builds live copies of an object tree, either one tree at a given place or the children of a
 * template at the top of the scene. CopyTree makes the objects and components and notes each in a
 * map from original to copy. RedirectAll then walks the described fields of the copied components
 * and swaps references by that map, so it has to wait until the map is full. Refresh comes after
 * both, as it starts the hooks. Each call uses a copier of its own, so a map never mixes two
 * copies.
 */
#include <unordered_map>

#include "engine/scene/World.h"

namespace engine {

/// Copies a tree in three steps: the objects with their fields, then the references that point into the original, then
/// the hooks. So a hook finds the whole copy in place.
class ObjectCopier {
public:
    SceneObject& Copy(const SceneObject& original, const SceneObject::Place& place)
    {
        std::unique_ptr<SceneObject> copied = CopyTree(original);
        RedirectAll();
        SceneObject& copy = *copied;
        // Set directly and not through SetActive, which would run hooks before the copy has its
        // parent and position.
        if (place.active) copy.activeSelf = *place.active;
        if (place.parent)
            place.parent->Adopt(std::move(copied));
        else
            World::Get().roots.push_back(std::move(copied));
        // World values depend on the parent, so they can be set only once the copy hangs in its
        // final place.
        if (place.position) copy.transform.SetPosition(*place.position);
        if (place.rotation) copy.transform.SetRotation(*place.rotation);
        copy.Refresh();
        if (place.parent) place.parent->Notify(&Component::OnChildrenChanged);
        return copy;
    }

    void CopyChildren(const SceneObject& original)
    {
        // Held apart from the root list, which hooks may change while the last loop runs.
        std::vector<Ref<SceneObject>> placed;
        auto& roots = World::Get().roots;
        // One map covers all the children, so a reference from one to its sibling is redirected
        // too. The template's root isn't copied, and references to it stay as they are.
        for (const auto& child : original.children) placed.emplace_back(roots.emplace_back(CopyTree(*child)).get());
        RedirectAll();
        for (const auto& root : placed)
            if (root) root->Refresh();
    }

private:
    std::unique_ptr<SceneObject> CopyTree(const SceneObject& original)
    {
        std::unique_ptr<SceneObject> copy(new SceneObject);
        copies[&original] = copy.get();
        copy->SetName(original.Name());
        copy->tag = original.tag;
        copy->layer = original.layer;
        copy->activeSelf = original.activeSelf;
        const Transform& place = original.transform;
        copy->transform.SetLocal(place.LocalPosition(), place.LocalRotation(), place.LocalScale());
        for (const auto& component : original.components) {
            const Type& type = component->GetType();
            std::unique_ptr<Component> made = type.Create<Component>();
            made->SetType(type);
            made->object = copy.get();
            // The cast to void gives the address of the most derived object, whichever base the
            // pointer had.
            type.CopyFields(dynamic_cast<void*>(made.get()), dynamic_cast<const void*>(component.get()));
            copies[component.get()] = made.get();
            copy->components.push_back(std::move(made));
        }
        for (const auto& child : original.children) copy->Adopt(CopyTree(*child));
        return copy;
    }

    void RedirectAll()
    {
        for (const auto& [from, to] : copies)
            if (auto* component = dynamic_cast<Component*>(to)) Redirect(component->GetType(), component);
    }
    void Redirect(const Type& type, Component* component) { Redirect(type, dynamic_cast<void*>(component)); }
    void Redirect(const Type& type, void* record)
    {
        for (const Field& field : type.Fields()) Redirect(*field.type, field.In(record));
    }
    void Redirect(const ValueType& type, void* value)
    {
        switch (type.kind) {
            case ValueKind::Reference: {
                // If A has a child B, a field of A that refers to B gets B's copy. What isn't in
                // the map, such as an object outside the tree, stays shared with the original.
                const auto inside = copies.find(type.getReference(value));
                if (inside != copies.end()) type.setReference(value, inside->second);
                break;
            }
            case ValueKind::Record:
                Redirect(*type.type(), value);
                break;
            case ValueKind::List:
            case ValueKind::Optional:
                for (std::size_t i = 0; i < type.count(value); ++i) Redirect(*type.element(), type.item(value, i));
                break;
            default:
                break;
        }
    }

    std::unordered_map<const Tracked*, Tracked*> copies;
};

SceneObject& SceneObject::Copy(const SceneObject& original, const Place& place)
{
    return ObjectCopier().Copy(original, place);
}

void SceneObject::CopyChildren(const SceneObject& original) { ObjectCopier().CopyChildren(original); }

}  // namespace engine
