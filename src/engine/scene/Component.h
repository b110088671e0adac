#pragma once

#include "engine/scene/Object.h"

namespace engine {

class SceneObject;
class Transform;
struct InputEvent;

/// One behaviour of a scene object.
///
/// Derived classes override the hooks they need, in public: only those are ever called. A hook that throws costs that
/// one call and a line in the log. Order: constructor, fields from the template, `OnCreated` (once, when the object is
/// first active, with the whole tree in place, parents first), `OnEnabled`, `Start` (once, before the first of the
/// following), `FixedUpdate`, `Update`, `LateUpdate`, `OnDisabled`, `OnDestroyed`.
class Component : public Object {
public:
    static void Describe(TypeBuilder<Component>& type)
    {
        type.Name("Engine.Component").Field<&Component::enabled>("enabled");
    }

    SceneObject& GetObject() const { return *object; }
    Transform& GetTransform() const;
    const std::string& Name() const override;  ///< the object's

    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsActiveAndEnabled() const { return running; }

    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void Start() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    virtual void OnFocus(bool focused) {}
    virtual void OnPause(bool paused) {}
    virtual void OnQuit() {}
    virtual void OnInput(const InputEvent& event) {}  ///< each key and pointer event of the frame

    virtual void OnParentChanged() {}    ///< the object's own parent or one further up
    virtual void OnChildrenChanged() {}  ///< a child came, went or moved to another place in the order

    enum class Hook { Start, FixedUpdate, Update, LateUpdate, Focus, Pause, Quit, Input, Count };

    /// Which hooks a class overrides, so that an idle component costs nothing per frame.
    template <class T>
    static constexpr std::uint32_t TraitsOf()
    {
        std::uint32_t traits = 0;
        const auto add = [&]<class Own, class Base>(Hook hook, Own, Base) {
            if (!std::is_same_v<Own, Base>) traits |= 1u << static_cast<int>(hook);
        };
        add(Hook::Start, &T::Start, &Component::Start);
        add(Hook::FixedUpdate, &T::FixedUpdate, &Component::FixedUpdate);
        add(Hook::Update, &T::Update, &Component::Update);
        add(Hook::LateUpdate, &T::LateUpdate, &Component::LateUpdate);
        add(Hook::Focus, &T::OnFocus, &Component::OnFocus);
        add(Hook::Pause, &T::OnPause, &Component::OnPause);
        add(Hook::Quit, &T::OnQuit, &Component::OnQuit);
        add(Hook::Input, &T::OnInput, &Component::OnInput);
        return traits;
    }

private:
    friend class SceneObject;
    friend class World;
    friend class ObjectCopier;
    friend void Destroy(Component* component);
    bool Overrides(Hook hook) const { return GetType().Traits() >> static_cast<int>(hook) & 1; }
    void Create();
    void Run();
    void Stop();
    void DestroySelf();

    SceneObject* object = nullptr;
    bool enabled = true;
    bool created = false;
    bool running = false;  ///< enabled on an active object, with `OnEnabled` called
    bool started = false;
};

}  // namespace engine
