#pragma once

#include "debug/gallery/GalleryPage.h"
#include "ui/lists/DynamicListProvider.h"

namespace debug {

/// 500 rows in a dozen cells. Each row says what its picture has to show, also when that arrives late.
class RowsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<RowsPage>& type) { type.Name("Gallery.RowsPage").Base<GalleryPage>(); }
    struct Row : ui::ISelectData {};
    using Rows = ui::DynamicListProviderSelection<Row>;

protected:
    void Awake() override;

private:
    engine::Task<> CountCells();
    Rows rows;
};

}  // namespace debug
