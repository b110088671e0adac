#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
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

    ui::Outlet<> counter{this, "Counter"}, window{this, "Window"};
    ui::Outlet<engine::Dropdown> orderChoice{this, "Order"};
    struct Sample {
        ui::Outlet<engine::Button> button;
        int id;
    };
    const Sample samples[5] = {{{this, "BtnScene"}, 3},
                               {{this, "BtnGlint"}, 11},
                               {{this, "BtnGleam"}, 14},
                               {{this, "BtnFly"}, 21},
                               {{this, "BtnLine"}, 22}};
    int order = media::EffectPlace::kAutomatic;
};

}  // namespace debug
