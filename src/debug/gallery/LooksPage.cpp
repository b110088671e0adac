/*
 * Switches on one look for each picture, and builds a stage whose reflections follow the chosen
 * tab.
 */
#include "debug/gallery/LooksPage.h"

#include "ui/extension/UIExtension.h"

namespace debug {

void LooksPage::Awake()
{
    using ui::UIExtension;
    UIExtension::SetGray(grey, true);
    UIExtension::SetGrayByUIMark(marked, true);
    UIExtension::SetLight(lit, true);
    UIExtension::Setflash(flashing, true);

    stage = CatStage::Build(*stageOriginal, *floor);
    for (const auto& [tab, quality] : qualities) {
        const auto choose = [this, chosen = quality](bool on, engine::Toggle&) {
            // The tab going off is ignored, and so is a choice after the stage is gone.
            if (on && stage) stage->SetQuality(chosen);
        };
        UIExtension::AddChange(tab, {this, choose});
    }
}

void LooksPage::Dispose()
{
    // The stage is an object of its own that this page has to destroy.
    if (stage) stage->GetObject().Destroy();
    GalleryPage::Dispose();
}

}  // namespace debug
