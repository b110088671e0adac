#pragma once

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
    int CountIn(std::string_view field) const;
    int Level() const;
    void Choose(int id, DecorationQuality quality);
    void ShowPreview();
    void OnAddDecorationClick();
    void OnRandomDecorationClick();

    DecorationItem preview;
    DecorationData previewData{.ID = 1001, .Quality = DecorationQuality::Normal, .Level = 1};
    std::vector<int> decorationIds;  ///< in the order of the dropdown
};

}  // namespace game
