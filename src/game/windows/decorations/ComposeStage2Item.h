#pragma once

#include <array>

#include "game/windows/decorations/DecorationAbilityItem.h"
#include "game/windows/decorations/DecorationItem.h"

namespace game {

/// The pieces that are picked for a merge, and what will come of it.
class ComposeStage2Item : public ui::BaseItem {
public:
    void SetData(const std::vector<int>& picked);  ///< without any it hides
    void Dispose() override;

protected:
    void Awake() override;

private:
    void ShowComposeSlots(const std::vector<int>& picked);
    void ShowComposeResult(DecorationData result);

    std::array<DecorationItem, 3> slots;
    DecorationItem product;
    DecorationAbilityItem ability;
    std::size_t shownCount = 0;
};

}  // namespace game
