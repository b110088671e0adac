#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"

namespace game {

/// The cell of one reward: its picture, and how many where it can be counted.
class PropItem : public ui::BaseItem {
public:
    /// "kind_decoration_quality", "item_count" or "item".
    void SetData(const std::string& reward) const;
    void Dispose() override;

    engine::Callback<void(PropItem&)> onClick;

protected:
    void Awake() override;

private:
    ui::Outlet<engine::Image> frame{this, "ImgBg"}, icon{this, "ImgIcon"};
    ui::Outlet<engine::Label> desText{this, "TxtDes"};
};

}  // namespace game
