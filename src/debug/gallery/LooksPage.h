#pragma once

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"

namespace debug {

/// How pictures and texts can look, and a cat mirrored in a polished floor in three qualities.
class LooksPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<LooksPage>& type) { type.Name("Gallery.LooksPage").Base<GalleryPage>(); }
    bool ShowsScene() const override { return true; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    engine::Ref<CatStage> stage;
};

}  // namespace debug
