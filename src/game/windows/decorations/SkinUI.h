#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/view/BaseItem.h"
#include "ui/windows/BaseUI.h"

namespace game {

/// The tab of a page. It shows whether its page is the chosen one.
class PageItem : public ui::BaseItem {
public:
    void SetData(int type, int chooseType);
    void Refresh() override;
    void Dispose() override;

    engine::Callback<void(PageItem&)> onClick;
    int type = 0;        ///< the page that it stands for
    int chooseType = 0;  ///< the page that is chosen

protected:
    void Awake() override;

private:
    ui::Outlet<engine::Image> icon{this, "pageIcon"};
};

class SkinItem : public ui::BaseItem {};

/// Pages of skins. There are none to choose yet.
class SkinUI : public ui::BaseUI {
public:
    static void Describe(engine::TypeBuilder<SkinUI>& type) { type.Name("Game.UI.Skin.SkinUI").Base<ui::BaseUI>(); }
    SkinUI() { UINode = ui::EUINode::UIPopup; }  // over the head-up display
    void Dispose() override;

protected:
    void Awake() override;

private:
    void OnPageClick(PageItem& page);

    ui::Outlet<engine::Button> backButton{this, "btnBack"};
    ui::Outlet<PageItem> pageOriginal{this, "PageItem"};
    ui::Outlet<SkinItem> skinOriginal{this, "SkinItem"};
    std::vector<std::unique_ptr<PageItem>> pages;
    std::vector<std::unique_ptr<SkinItem>> skins;
};

}  // namespace game
