#pragma once

#include "engine/assets/ContentTypes.h"
#include "ui/view/UIObject.h"

namespace ui {

/// What all outlets have in common; see `Outlet`.
class AnyOutlet {
public:
    using Complain = engine::TemplateRule::Complain;
    AnyOutlet(const AnyOutlet&) = delete;
    AnyOutlet& operator=(const AnyOutlet&) = delete;

    /// For the packer: what the view's class asks for and this object lacks, down into its rows.
    static void CheckAll(const UIObject& view, const engine::SceneObject& object, const Complain& complain);

protected:
    enum class Need { Always, Maybe };
    AnyOutlet(UIObject* view, std::string_view name, Need need) : view(*view), name(name), need(need)
    {
        view->outlets.push_back(this);
    }
    ~AnyOutlet() { std::erase(view.outlets, this); }

private:
    friend class UIObject;
    virtual void Set(engine::SceneObject* part) = 0;
    virtual void Check(const engine::SceneObject& part, const Complain& complain) const = 0;

    UIObject& view;
    const std::string_view name;
    const Need need;
};

/// A part of a view's template, by the name that the template's `UIOutlet` gives it. As a field of the view it is there
/// from `InitializeComponent` to `Dispose`, and the packer refuses a template that lacks it.
///
///     ui::Outlet<engine::Label> title{this, "TxtTitle"};   // a component
///     ui::Outlet<> reward{this, "Reward"};                 // the object itself
///     ui::Outlet<BuffItem> original{this, "BuffItem"};     // the object of a row, with all that `BuffItem` asks for
///     ui::OptionalOutlet<> plus{this, "BtnAdd"};           // not every template has it
template <class T = engine::SceneObject>
class Outlet : public AnyOutlet,
               public engine::Ref<std::conditional_t<std::derived_from<T, UIObject>, engine::SceneObject, T>> {
public:
    Outlet(UIObject* view, std::string_view name, Need need = Need::Always) : AnyOutlet(view, name, need) {}
    void SetActive(bool on) const  ///< its object
    {
        if (!*this) return;
        if constexpr (kIsObject)
            (*this)->SetActive(on);
        else
            (*this)->GetObject().SetActive(on);
    }

protected:
    static constexpr bool kIsRow = std::derived_from<T, UIObject>,
                          kIsObject = kIsRow || std::same_as<T, engine::SceneObject>;
    using Reference = engine::Ref<std::conditional_t<kIsRow, engine::SceneObject, T>>;

    void Set(engine::SceneObject* part) override
    {
        if constexpr (kIsObject)
            Reference::operator=(part);
        else
            Reference::operator=(part ? part->GetComponent<T>() : nullptr);
    }
    void Check(const engine::SceneObject& part, const Complain& complain) const override
    {
        if constexpr (kIsRow)
            CheckAll(T(), part, complain);
        else if constexpr (!kIsObject)
            if (!part.GetComponent<T>()) complain(part, "has no " + std::string(engine::TypeOf<T>().Name()));
    }
};

template <class T = engine::SceneObject>
class OptionalOutlet final : public Outlet<T> {
public:
    OptionalOutlet(UIObject* view, std::string_view name) : Outlet<T>(view, name, AnyOutlet::Need::Maybe) {}
};

}  // namespace ui
