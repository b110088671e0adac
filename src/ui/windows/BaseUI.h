#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "engine/base/Value.h"
#include "ui/view/Outlet.h"

namespace ui {

/// The layers of the interface, the last one on top. Each is a child of "UI/UIRoot" of the same name.
enum class EUINode { UIMain, UIWindow, UIPopup, UITip, UIAlert, UIStory, UIMessage };
std::span<const engine::EnumEntry> EnumNames(EUINode);

/// How a window comes and goes. `Customize`: by its own `OpenAnimCustomize` and `CloseAnimCustomize`.
enum class EUIAnim { None, FadeIn, FadeOut, ScaleIn, ScaleOut, Customize };

using UIArgs = std::vector<engine::Value>;

/// A window. `UIModule` makes, opens and closes it; its template lies at "UI/" + `UIPath`.
///
///     class RewardUI : public ui::BaseUI {
///     public:
///         static void Describe(engine::TypeBuilder<RewardUI>& type)
///         {
///             type.Name("Game.UI.Reward.RewardUI").Base<ui::BaseUI>();
///         }
///         RewardUI() { UINode = ui::EUINode::UIPopup; }              // layer and animations
///     protected:
///         void Awake() override { ui::UIExtension::AddClick(close, …); }
///         void Refresh() override { … }                              // shows its data
///
///     private:
///         ui::Outlet<engine::Button> close{this, "BtnClose"};        // parts of the template
///     };
///
/// A window that is closed lives on, out of everybody's reach, until it has vanished. Opened again it is a new object.
class BaseUI : public UIObject {
public:
    static void Describe(engine::TypeBuilder<BaseUI>& type) { type.Name("GameFrame.UI.BaseUI").Base<UIObject>(); }

    static constexpr core::Message<BaseUI*> OpenUI{"OpenUI"};    ///< it has opened
    static constexpr core::Message<BaseUI*> CloseUI{"CloseUI"};  ///< it has vanished

    EUINode UINode = EUINode::UIWindow;
    EUIAnim OpenAnim = EUIAnim::None;
    EUIAnim CloseAnim = EUIAnim::None;
    bool EnableLoading = false;            ///< covers the screen while its template loads
    engine::Callback<void()> CloseAction;  ///< before `CloseSelf` closes it

    virtual std::string UIPath() const;
    /// Ends once it has its view, or was closed without.
    engine::Task<> Await();
    /// Closes the window that is open under its class's name.
    virtual void CloseSelf();
    virtual void Refresh() {}  ///< once it has its view, and whenever `UIModule::Refresh` names its class

    void Dispose() override;

    /// The first argument of this type that it was opened with; without one, the type's empty value.
    template <class T>
    T GetArg() const
    {
        for (const engine::Value& argument : args)
            if (argument.Is<T>()) return argument.Get<T>();
        return T();
    }
    /// By its place. One of another type throws.
    template <class T>
    T GetArg(std::size_t index) const
    {
        return index < args.size() && args[index].HasValue() ? T(args[index].Get<T>()) : T();
    }

protected:
    BaseUI() = default;
    virtual engine::Task<> OpenAnimCustomize() { co_return; }
    virtual engine::Task<> CloseAnimCustomize() { co_return; }
    virtual void OpenLater() {}    ///< after the opening animation
    virtual void CloseBefore() {}  ///< first thing of every close; its view may not have come yet

private:
    friend class UIModule;
    void OnViewLoaded(engine::SceneObject& view);
    void ApplyWindowCanvas();
    engine::Task<> PlayOpenSequence();
    engine::Task<> StartClose();
    void CloseNow();
    engine::Task<> Play(EUIAnim animation, engine::Task<> (BaseUI::*customized)());
    template <class Step>
    void Guard(Step step) const noexcept;  ///< what a hook throws costs that hook alone

    const engine::Type* type = nullptr;
    UIArgs args;
    std::shared_ptr<resources::LoadHandle> load;  ///< of its template
    int windowOrder = 0;                          ///< among those on `UIWindow`
    bool loading = false;
    bool closing = false;
    std::optional<engine::Task<>> opening;  ///< the animation
};

}  // namespace ui
