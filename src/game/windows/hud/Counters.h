#pragma once

#include "core/messages/MsgDispatcher.h"
#include "engine/base/BigInteger.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"

namespace game {

/// How much gold there is.
class GoldItem : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<GoldItem>& type) { type.Name("Game.UI.GoldItem").Base<BaseItem>(); }
    void Dispose() override;
    glm::vec3 GetIconPos() const;

protected:
    void InitializeComponent() override;
    void Awake() override;

private:
    void OnGoldChange(const engine::BigInteger& gold);
    void OnEnterOrExitActivity(core::MessageArgs arguments);
    engine::Task<> ShowPurse(int levelId);
    engine::Ref<engine::Label> text;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::SceneObject> activityIcon;  ///< covers the other one in an activity
};

/// How many diamonds there are; the number runs to its new value.
class DiamondItem : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<DiamondItem>& type) { type.Name("Game.UI.DiamondItem").Base<BaseItem>(); }
    void Dispose() override;
    glm::vec3 GetIconPos() const;

protected:
    void InitializeComponent() override;
    void Awake() override;

private:
    void OnDiamondChange(int diamonds);
    float Shown() const { return shown; }
    void Show(float diamonds);
    engine::Ref<engine::Label> text;
    engine::Ref<engine::Image> icon;
    float shown = 0;
};

}  // namespace game
