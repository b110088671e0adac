#pragma once

#include "debug/gallery/GalleryPage.h"

namespace debug {

/// Three windows on one layer and one on each later layer, to be opened in any order: each has to lie where its layer
/// says, and a tap reaches only the uppermost.
class LayersPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<LayersPage>& type) { type.Name("Gallery.LayersPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;
};

}  // namespace debug
