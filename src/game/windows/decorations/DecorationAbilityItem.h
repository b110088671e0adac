#pragma once

#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A special property, locked as long as its piece is of a lower quality.
class DecorationAbilityItem : public ui::BaseItem {
public:
    void SetData(const DecorationAbilityData& ability) const;
    void SetEmptyState(bool on) const
    {
        Get("EmptyState")->SetActive(on);
        Get("ImgBg")->SetActive(!on);
    }

    /// One below the original for each, which is hidden.
    static std::vector<std::unique_ptr<DecorationAbilityItem>> List(
        engine::SceneObject& original, const std::vector<DecorationAbilityData>& abilities);
};

}  // namespace game
