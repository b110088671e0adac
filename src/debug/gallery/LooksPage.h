/*
 * Declares the page that shows pictures in different looks above a stage in the scene. The page
 * holds the outlets and a table that pairs each tab with a resolution; building and removing the
 * stage is up to `Awake` and `Dispose`.
 */
#pragma once

#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

namespace debug {

/// How pictures and texts can look, and a cat mirrored in a polished floor in three qualities.
class LooksPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<LooksPage>& type) { type.Name("Gallery.LooksPage").Base<GalleryPage>(); }
    // Makes the gallery hide its background while this page is open, which would otherwise cover
    // the stage.
    bool ShowsScene() const override { return true; }
    void Dispose() override;

protected:
    void Awake() override;

private:
    // The template that the stage is copied from.
    ui::Outlet<> stageOriginal{this, "Stage"};
    ui::Outlet<engine::Image> grey{this, "Grey"}, marked{this, "Marked"}, lit{this, "Lit"}, flashing{this, "Flashing"};
    // The rectangle of the page that the stage is placed by.
    ui::Outlet<engine::RectTransform> floor{this, "Floor"};
    struct Quality {
        ui::Outlet<engine::Toggle> tab;
        ui::PlanarReflectionsEffect::Resolution resolution;
    };
    const Quality qualities[3] = {{{this, "Full"}, ui::PlanarReflectionsEffect::Resolution::Full},
                                  {{this, "Half"}, ui::PlanarReflectionsEffect::Resolution::Half},
                                  {{this, "Quarter"}, ui::PlanarReflectionsEffect::Resolution::Quarter}};
    // Empty until `Awake` has built the stage; `Dispose` tests it before destroying.
    engine::Ref<CatStage> stage;
};

}  // namespace debug
