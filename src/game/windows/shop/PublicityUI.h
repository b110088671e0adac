#pragma once

#include "game/windows/widgets/MaskedUI.h"
#include "ui/view/BaseItem.h"

namespace game {

/// Which dish shall be promoted?
class PublicityUI : public MaskedUI {
public:
    static void Describe(engine::TypeBuilder<PublicityUI>& type)
    {
        type.Name("Game.UI.Shop.PublicityUI").Base<MaskedUI>();
    }
    PublicityUI() : MaskedUI(ui::EUINode::UITip) {}

protected:
    void Awake() override;
    void OpenLater() override;

private:
    void AddDish(const engine::SceneObject& original, int foodId);
    void FitPanel() const;
    void Choose(int foodId);
};

}  // namespace game
