#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/DynamicList.h"
#include "ui/lists/DynamicListProvider.h"

namespace debug {

/// A row that knows its number.
class NumberCell final : public ui::DynamicBaseItem {
public:
    void OnCreate(ui::IDynamicListProvider&) override {}
    void OnRenderer(int index) override { text->SetText(fmt::format("Row {}", index)); }

private:
    ui::Outlet<engine::Label> text{this, "TxtRow"};
};

/// What has to follow while the program's window is drawn to another shape: a window, a list that keeps its place, and
/// a mask whose hole stays on its button.
class ShapesPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<ShapesPage>& type) { type.Name("Gallery.ShapesPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;

private:
    ui::Outlet<> mask{this, "Mask"};
    ui::ListOutlet<NumberCell> list{this, "Content"};
    ui::Outlet<engine::Button> windowButton{this, "BtnWindow"}, maskButton{this, "BtnMask"};
    ui::DynamicListProvider<int> rows;
};

}  // namespace debug
