#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "game/windows/decorations/DecorationItem.h"

namespace game {

/// The panel's part for decorations: gives chosen pieces, or any.
class DecorationGMItem : public ui::BaseItem {
public:
    void Dispose() override;

protected:
    void Awake() override;

private:
    void OfferQualities();
    void OfferDecorations();
    /// How many pieces a field asks for; 1 if it has no number.
    static int CountIn(const engine::Ref<engine::InputField>& field);
    int Level() const;
    void Choose(int id, DecorationQuality quality);
    void ShowPreview();
    void OnAddDecorationClick();
    void OnRandomDecorationClick();

    ui::Outlet<engine::Button> addButton{this, "BtnDecoration"}, randomButton{this, "BtnRandomDecoration"};
    ui::Outlet<engine::Dropdown> qualities{this, "DropdownQuality"}, decorations{this, "DropdownDecoration"};
    ui::Outlet<engine::InputField> level{this, "InputDecorationLevel"}, count{this, "InputDecorationNum"},
        randomCount{this, "InputRandomDecorationNum"};
    ui::PlacedItem<DecorationItem> preview{this, "DecorationItem"};
    DecorationData previewData{.ID = 1001, .Quality = DecorationQuality::Normal, .Level = 1};
    std::vector<int> decorationIds;  ///< in the order of the dropdown
};

}  // namespace game
