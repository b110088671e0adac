#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/RectTransform.h"
#include "ui/pictures/UIHollowOutImage.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// Darkens everything but what a beginner has to press next, where a paw beckons. Only there the pointer gets through.
class GuideUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<GuideUI>& type) { type.Name("Game.UI.Guide.GuideUI").Base<ui::BaseUI>(); }
    GuideUI() { UINode = ui::EUINode::UIAlert; }

    /// A new target is approached; one that has moved is followed. None: the window steps aside.
    void PointAt(const engine::RectTransform* target);
    const engine::RectTransform* Target() const { return shown.Get(); }

protected:
    void InitializeComponent() override;
    void Awake() override { gameObject->SetActive(false); }  // until it knows where to point

private:
    static void Beckon(engine::SceneObject& paw);
    void MoveTo();
    void PlaceHand();

    ui::Outlet<engine::RectTransform> inner{this, "Inner"}, hand{this, "Hand"};
    ui::Outlet<ui::UIHollowOutImage> dark{this, "ImgHollowOut"};
    engine::Ref<const engine::RectTransform> shown;
    engine::Rect place;  ///< of the target, on this window
    engine::Tween closingIn;
};

}  // namespace game
