#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/lists/DynamicList.h"
#include "ui/lists/DynamicListProvider.h"

namespace debug {

/// A row with a picture that loads. A tap selects it.
class RowCell : public ui::DynamicBaseItem, public ui::IDynamicRenderSelect {
public:
    struct Row : ui::ISelectData {};
    using Rows = ui::DynamicListProviderSelection<Row>;
    void OnCreate(ui::IDynamicListProvider& provider) override { rows = static_cast<Rows&>(provider); }
    void OnRenderer(int shown) override;
    void OnSelect() override { selected.SetActive(true); }
    void OnDeSelect() override { selected.SetActive(false); }

protected:
    void Awake() override;

private:
    engine::Task<> ShowPicture(std::string name);

    ui::Outlet<engine::Label> text{this, "TxtRow"};
    ui::Outlet<engine::RawImage> picture{this, "Picture"};
    ui::Outlet<> selected{this, "Selected"};
    engine::Ref<Rows> rows;
    int index = 0;
};

/// 500 rows in a dozen cells. Each row says what its picture has to show, also when that arrives late.
class RowsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<RowsPage>& type) { type.Name("Gallery.RowsPage").Base<GalleryPage>(); }

protected:
    void Awake() override;

private:
    engine::Task<> CountCells();

    ui::Outlet<engine::Label> cellsText{this, "TxtCells"};
    ui::ListOutlet<RowCell> list{this, "Content"};
    ui::Outlet<engine::Button> middleButton{this, "BtnMiddle"}, topButton{this, "BtnTop"},
        selectButton{this, "BtnSelect"};
    RowCell::Rows rows;
};

}  // namespace debug
