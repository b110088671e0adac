#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PictureAnimator.h"
#include "game/windows/decorations/DecorationItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// What the player has just been given. Its arguments are a `DecorationData` and the `ShopBoxType` that opens to show
/// it, or the `ShopPackType` or `LimitedPackType` whose content it lists.
class OpenBoxUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<OpenBoxUI>& type)
    {
        type.Name("Game.UI.Store.OpenBoxUI").Base<ui::BaseUI>();
    }
    OpenBoxUI() { UINode = ui::EUINode::UIPopup; }
    void Dispose() override;
    void ShowDiamonds(int amount);

protected:
    void Awake() override;

private:
    void ShowPiece(const DecorationData& piece);
    void ShowPack(const std::vector<std::string>* content);
    engine::Task<> OpenBox(ShopBoxType box, DecorationQuality quality);
    DecorationItem& AddCell();
    void FitCells();

    ui::Outlet<engine::Button> claimButton{this, "BtnClaim"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"}, qualityText{this, "TxtQuality"};
    ui::Outlet<engine::Image> light{this, "ImgLight"}, beam{this, "Beam"};
    ui::Outlet<engine::PictureAnimator> lid{this, "Box"};
    ui::Outlet<engine::Animator> content{this, "Content"};
    ui::Outlet<> boxView{this, "BoxContent"}, row{this, "Items"};
    ui::Outlet<DecorationItem> original{this, "DecorationItem"};
    std::vector<std::unique_ptr<DecorationItem>> cells;
};

}  // namespace game
