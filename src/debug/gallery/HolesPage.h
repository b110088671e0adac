#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace debug {

/// A button wanders under a mask that takes every tap but those in its hole. Beside it a triangle that takes taps only
/// inside its shape, and a picture that shows only outside its mask.
class HolesPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<HolesPage>& type) { type.Name("Gallery.HolesPage").Base<GalleryPage>(); }

protected:
    void Awake() override;

private:
    /// Counts the taps on something in the text of a label.
    void Count(engine::SceneObject& tapped, engine::Ref<engine::Label> text);
    engine::Task<> Wander(engine::Ref<engine::RectTransform> button);

    ui::Outlet<engine::Button> hiddenButton{this, "BtnHidden"};
    ui::Outlet<engine::Button> wanderer{this, "BtnWanders"};
    ui::Outlet<> triangle{this, "Triangle"}, ground{this, "Ground"};
    ui::Outlet<engine::Label> wandererText{this, "TxtWanders"}, triangleText{this, "TxtTriangle"},
        groundText{this, "TxtGround"};
};

}  // namespace debug
