#pragma once

#include "debug/gallery/GalleryPage.h"
#include "ui/lists/Swiper.h"

namespace debug {

/// A carousel that turns by itself, by drags, and however long a frame takes. Its cards can be removed, to the last.
class CarouselPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<CarouselPage>& type)
    {
        type.Name("Gallery.CarouselPage").Base<GalleryPage>();
    }

protected:
    void Awake() override;

private:
    void Fill();
    void HoldFrame() const;
    engine::Task<> TellPlace();

    engine::Ref<ui::Swiper> swiper;
};

}  // namespace debug
