#pragma once

#include "debug/gallery/GalleryPage.h"
#include "ui/lists/DynamicListProvider.h"

namespace debug {

/// What has to follow while the program's window is drawn to another shape: a window, a list that keeps its place, and
/// a mask whose hole stays on its button.
class ShapesPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<ShapesPage>& type) { type.Name("Gallery.ShapesPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;

private:
    ui::DynamicListProvider<int> rows;
};

}  // namespace debug
