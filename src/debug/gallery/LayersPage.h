#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"

namespace debug {

/// Three windows on one layer and one on each later layer, to be opened in any order: each has to lie where its layer
/// says, and a tap reaches only the uppermost.
class LayersPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<LayersPage>& type) { type.Name("Gallery.LayersPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;

private:
    const ui::Outlet<engine::Button> buttons[8] = {{this, "Sample1UI"}, {this, "Sample2UI"}, {this, "Sample3UI"},
                                                   {this, "Sample4UI"}, {this, "Sample5UI"}, {this, "Sample6UI"},
                                                   {this, "Sample7UI"}, {this, "Sample8UI"}};
};

}  // namespace debug
