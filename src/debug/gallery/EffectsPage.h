#pragma once

#include "debug/gallery/GalleryPage.h"
#include "media/effects/BaseEffect.h"

namespace debug {

/// An effect of each type: in the scene, on a window, in flight to a counter and stretched between two points. How they
/// are sorted can be chosen; the paw lies above order 5. Those that stay end with the page.
class EffectsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<EffectsPage>& type)
    {
        type.Name("Gallery.EffectsPage").Base<GalleryPage>();
    }
    bool ShowsScene() const override { return true; }

protected:
    void Awake() override;

private:
    void ShowEffect(int id);
    void ChooseOrder(int place);
    int order = media::EffectPlace::kAutomatic;
};

}  // namespace debug
