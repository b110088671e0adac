#include "debug/gallery/LooksPage.h"

#include "ui/extension/UIExtension.h"

namespace debug {

void LooksPage::Awake()
{
    using ui::UIExtension;
    UIExtension::SetGray(Get<engine::Image>("Grey"), true);
    UIExtension::SetGrayByUIMark(Get<engine::Image>("Marked"), true);
    UIExtension::SetLight(Get<engine::Image>("Lit"), true);
    UIExtension::Setflash(Get<engine::Image>("Flashing"), true);

    stage = CatStage::Build(*Get("Stage"), *Get<engine::RectTransform>("Floor"));
    for (const engine::EnumEntry& quality : EnumNames(ui::PlanarReflectionsEffect::Resolution())) {
        const auto chosen = ui::PlanarReflectionsEffect::Resolution(quality.value);
        const auto choose = [this, chosen](bool on, engine::Toggle&) {
            if (on && stage) stage->SetQuality(chosen);
        };
        UIExtension::AddChange(Get<engine::Toggle>(quality.name), {this, choose});
    }
}

void LooksPage::Dispose()
{
    if (stage) stage->GetObject().Destroy();
    GalleryPage::Dispose();
}

}  // namespace debug
