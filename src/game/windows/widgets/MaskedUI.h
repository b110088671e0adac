#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// A window that darkens everything behind it as it opens. Its template has the outlet "Mask" for that.
class MaskedUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<MaskedUI>& type) { type.Name("Game.UI.MaskedUI").Base<ui::BaseUI>(); }

protected:
    explicit MaskedUI(ui::EUINode node);
    void Awake() override;  ///< "BtnClose" closes it, and notices make way
    engine::Task<> OpenAnimCustomize() override;

private:
    ui::Outlet<engine::Graphic> mask{this, "Mask"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
};

}  // namespace game
