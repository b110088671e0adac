#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A special property, locked as long as its piece is of a lower quality.
class DecorationAbilityItem : public ui::BaseItem {
public:
    void SetData(const DecorationAbilityData& ability) const;
    void SetEmptyState(bool on) const
    {
        emptyState.SetActive(on);
        frame.SetActive(!on);
    }

    /// One below the original for each, which is hidden.
    static std::vector<std::unique_ptr<DecorationAbilityItem>> List(
        engine::SceneObject& original, const std::vector<DecorationAbilityData>& abilities);

private:
    ui::Outlet<engine::Image> frame{this, "ImgBg"};
    ui::Outlet<engine::Label> desText{this, "TxtDes"};
    ui::Outlet<> mask{this, "ImgMask"}, emptyState{this, "EmptyState"};
};

}  // namespace game
