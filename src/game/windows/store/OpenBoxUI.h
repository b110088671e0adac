#pragma once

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

    std::vector<std::unique_ptr<DecorationItem>> cells;
};

}  // namespace game
