#pragma once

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
    void Show(const char* part, bool on) const { Get(part)->SetActive(on); }
    void ShowProgress(const MapPassUIConfig& chapter);
    bool RefreshRewardArea();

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

    std::vector<std::unique_ptr<MapItem>> items;
};

}  // namespace game
