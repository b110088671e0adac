#pragma once

#include "debug/gallery/GalleryPage.h"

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
    void Count(std::string_view tapped, std::string_view label);
    engine::Task<> Wander(engine::Ref<engine::RectTransform> button);
};

}  // namespace debug
