#pragma once

#include <map>
#include <memory>
#include <span>

#include "core/messages/MessageListeners.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "ui/view/UIOutlet.h"

namespace resources {
class LoadHandle;
}

namespace ui {

class AnyOutlet;

/// A view: code for one scene object that was made from a template. Windows and the cells of lists derive from it. The
/// parts that it works with are fields: see `Outlet`.
///
/// Binding finds the outlets and runs `InitializeComponent`, `Initialize`, the first showing or hiding,
/// `InitializeSkin` and `Awake` (wire the controls).
class UIObject : public engine::TaskOwner {
public:
    static void Describe(engine::TypeBuilder<UIObject>& type) { type.Name("GameFrame.UI.UIObject"); }
    ~UIObject() override;

    engine::Ref<engine::SceneObject> gameObject;  ///< none until it is bound and once it is disposed of
    engine::Ref<engine::RectTransform> rectTransform;
    int useSkinId = 0;  ///< for derived classes

    /// Before there is a view this is noted, and holds when it comes.
    void SetVisible(bool visible);
    bool IsVisible() const { return isVisible; }
    virtual void VisibleImp(bool visible);

    /// An outlet; none, with an error line, if the template has none of that name.
    engine::SceneObject* Get(std::string_view name) const;
    template <class T>
    T* Get(std::string_view name) const  ///< its component; none if it has no such component
    {
        const engine::SceneObject* object = Get(name);
        return object ? object->GetComponent<T>() : nullptr;
    }
    /// The component of whatever lies at a path below the parent, or else below the view.
    template <class T>
    T* GetComponen(std::string_view path, const engine::SceneObject* parent = nullptr) const
    {
        const engine::SceneObject* object = FindBelow(path, parent, engine::TypeOf<T>());
        return object ? object->GetComponent<T>() : nullptr;
    }

    /// On the package road only. The view keeps the picture's load until the next one for the same target.
    void SetSprite(engine::Image& target, const std::string& sprite, const std::string& atlas, bool autoSize);
    void SetSprite(engine::SpriteRenderer& target, const std::string& sprite, const std::string& atlas);
    void ReleaseDynamicResLoad();

    /// Forgets its scene object, which belongs to somebody else.
    virtual void Dispose();

protected:
    UIObject() = default;
    void initGameObject(engine::SceneObject& view);
    bool IsDisposed() const { return isDisposed; }

    virtual void InitializeComponent() {}
    virtual void Normalize();
    virtual void VisibleBefore(bool visible) {}
    virtual void InitializeSkin() {}
    virtual void Initialize() {}
    virtual void Awake() {}

    static void ShowObject(std::span<engine::SceneObject* const> objects);
    void HideAllObject() const;  ///< all outlets

    core::MessageListeners listeners;  ///< until it is disposed of
    OutletMap objectList;
    bool isInstance = false;
    bool isDisposed = false;

private:
    friend class AnyOutlet;
    void SetOutlets();
    const engine::SceneObject* FindBelow(std::string_view path, const engine::SceneObject* parent,
                                         const engine::Type& wanted) const;
    void Keep(const engine::Component& target, std::shared_ptr<resources::LoadHandle> handle);

    std::vector<AnyOutlet*> outlets;  ///< fields of derived classes
    bool isVisible = true;
    std::map<std::uint32_t, std::shared_ptr<resources::LoadHandle>> dynamicResHandles;  ///< by the target's id
};

}  // namespace ui
