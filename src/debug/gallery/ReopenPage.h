#pragma once

#include "debug/gallery/GalleryPage.h"

namespace debug {

/// A window that is closed while it loads and opened again at once: one appears, with all its pictures, and nothing is
/// left of the other. The buttons lie above the cover for loads.
class ReopenPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<ReopenPage>& type) { type.Name("Gallery.ReopenPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void Begin();
    engine::Task<> Repeat();
    bool repeats = false;
};

}  // namespace debug
