#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/base/tables/ProgressTables.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// A chapter in the list of passes: how far the player is there, and what its pass still holds for him.
class MapItem : public ui::BaseItem {
public:
    void SetData(const MapPassUIConfig& chapter);
    void SetUnOpen();  ///< it stands for all that is yet to come

private:
    void ShowProgress(const MapPassUIConfig& chapter);
    bool RefreshRewardArea();

    ui::Outlet<engine::Image> background{this, "imgBG"};
    ui::Outlet<engine::Label> regionText{this, "txtRegion"}, progressText{this, "txtShopProgress"},
        normalNumText{this, "txtNormalNum"}, advancedNumText{this, "txtAdvancedlNum"};
    ui::Outlet<> openMap{this, "objOpenMap"}, comingMap{this, "objUnOpenMap"}, lock{this, "imgLock"},
        region{this, "imgRegion"}, progress{this, "imgShopProgress"}, rewards{this, "objRewardArea"},
        normalReward{this, "imgNormalReward"}, normalTip{this, "imgNormalTip"},
        advancedReward{this, "imgAdvancedReward"}, advancedTip{this, "imgAdvancedTip"};
    int m_chapterId = 0;
    std::string m_progressText;
};

/// The map passes of all chapters.
class MapPassUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<MapPassUI>& type)
    {
        type.Name("Game.UI.Store.MapPassUI").Base<ui::BaseUI>();
    }
    MapPassUI() { UINode = ui::EUINode::UIPopup; }
    void Refresh() override { InitMapItem(); }
    void Dispose() override;

protected:
    void Awake() override;
    void CloseBefore() override;

private:
    void InitMapItem();
    MapItem& AddItem();

    ui::Outlet<engine::Button> closeButton{this, "btnClose"};
    ui::Outlet<> content{this, "Content"};
    ui::Outlet<MapItem> original{this, "MapItem"};
    std::vector<std::unique_ptr<MapItem>> items;
};

}  // namespace game
