/*
 * Ties a view to its scene object, fills its outlet fields and looks after its visibility and its
 * loaded pictures. initGameObject does the binding and calls the hooks of derived classes in a
 * fixed order; Dispose empties the references again. The outlet fields have registered themselves
 * in `outlets` on construction, so both can go through them without knowing the derived class.
 */
#include "ui/view/UIObject.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/ExtensionMethods.h"
#include "ui/view/Outlet.h"

namespace ui {

// Stops the tasks while the members of this class still exist; the base class's destructor runs
// only after they are gone.
UIObject::~UIObject() { StopTasks(); }

void UIObject::initGameObject(engine::SceneObject& view)
{
    gameObject = view;
    // Has to come before SetVisible below, as hiding works by a scale of 0 that this would undo.
    Normalize();
    rectTransform = view.GetComponent<engine::RectTransform>();
    if (const auto* outlets = view.GetComponent<IUIoutlet>()) objectList = outlets->ToMap();
    view.SetActive(true);
    isInstance = true;
    // Needs objectList filled, and must precede InitializeComponent, from which on the fields may
    // be used.
    SetOutlets();
    InitializeComponent();
    Initialize();
    SetVisible(isVisible);
    InitializeSkin();
    Awake();
}

void UIObject::SetOutlets()
{
    // An optional outlet that the template lacks is passed over, so that Get doesn't log an error.
    // A required one is looked up regardless and ends up empty, with that error.
    for (AnyOutlet* outlet : outlets)
        if (outlet->need == AnyOutlet::Need::Always || objectList.contains(outlet->name))
            outlet->Set(Get(outlet->name));
}

void UIObject::Normalize() { gameObject->transform.SetLocalScale(glm::vec3(1)); }

void UIObject::SetVisible(bool visible)
{
    // Runs while isVisible still has the old value, so an override can compare the two.
    VisibleBefore(visible);
    VisibleImp(visible);
    isVisible = visible;
}

// Before binding there is no object and this does nothing; SetVisible still notes the wish, and
// initGameObject applies it.
void UIObject::VisibleImp(bool visible) { ExtensionMethods::SetVisible(gameObject.Get(), visible); }

engine::SceneObject* UIObject::Get(std::string_view name) const
{
    const auto outlet = objectList.find(name);
    if (outlet != objectList.end()) return outlet->second.Get();
    core::CLog::Error("未找到GameObject对象,请在UIOutlet中设置:" + std::string(name));
    return nullptr;
}

const engine::SceneObject* UIObject::FindBelow(std::string_view path, const engine::SceneObject* parent,
                                               const engine::Type& wanted) const
{
    const engine::SceneObject& from = parent ? *parent : *gameObject;
    const engine::SceneObject* found = from.Find(path);
    if (!found)
        core::CLog::Error(fmt::format("父对象[{}],子路径[{}]下未找到[{}]类型的对象", from.Name(), path, wanted.Name()));
    return found;
}

void UIObject::ShowObject(std::span<engine::SceneObject* const> objects)
{
    for (engine::SceneObject* object : objects) ExtensionMethods::SetVisible(object, true);
}

void UIObject::HideAllObject() const
{
    for (const auto& [name, object] : objectList) ExtensionMethods::SetVisible(object.Get(), false);
}

void UIObject::SetSprite(engine::Image& target, const std::string& sprite, const std::string& atlas, bool autoSize)
{
    if (!core::AppSetting::UseNewRes) return core::CLog::Error("仅支持新资源加载");
    Keep(target, UIExtension::SetSpriteForNewRes(&target, sprite, atlas, autoSize, false));
}

void UIObject::SetSprite(engine::SpriteRenderer& target, const std::string& sprite, const std::string& atlas)
{
    if (!core::AppSetting::UseNewRes) return core::CLog::Error("仅支持新资源加载");
    Keep(target, UIExtension::SetSpriteImageForNewRes(&target, sprite, atlas, false));
}

// After the swap the map holds the new load and `handle` the one before it. For a target's first
// picture the map makes an empty entry, so there is nothing to release. The new load has been
// asked for by then, so the old one is let go only afterwards.
void UIObject::Keep(const engine::Component& target, std::shared_ptr<resources::LoadHandle> handle)
{
    std::swap(dynamicResHandles[target.Id()], handle);
    if (handle) handle->Release();
}

void UIObject::ReleaseDynamicResLoad()
{
    // With no loads kept, this also spares the call of UnloadUnused. Otherwise the handles are
    // released before it, so that it can find their content unused.
    if (dynamicResHandles.empty()) return;
    for (const auto& [target, handle] : dynamicResHandles)
        if (handle) handle->Release();
    dynamicResHandles.clear();
    resources::UILoads::Get().UnloadUnused();
}

void UIObject::Dispose()
{
    // Goes first, so that no message reaches a view that is already half emptied.
    listeners.Clear();
    gameObject = nullptr;
    rectTransform = nullptr;
    objectList.clear();
    // The fields stay registered and are only emptied. Picture loads are not touched here;
    // ReleaseDynamicResLoad lets them go.
    for (AnyOutlet* outlet : outlets) outlet->Set(nullptr);
    isDisposed = true;
}

}  // namespace ui
