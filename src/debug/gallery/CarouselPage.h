#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/extension/UIExtension.h"
#include "ui/lists/Swiper.h"

namespace debug {

class CarouselCard : public ui::BaseItem {
public:
    void SetData(const char* food, ui::UIExtension::Action removed) const;

private:
    ui::Outlet<engine::Image> picture{this, "Picture"};
    ui::Outlet<engine::Label> nameText{this, "TxtName"};
    ui::Outlet<engine::Button> closeButton{this, "BtnClose"};
};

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

    ui::Outlet<> carousel{this, "Carousel"};
    ui::Outlet<CarouselCard> card{this, "Card"};
    ui::Outlet<engine::Label> placeText{this, "TxtPlace"};
    ui::Outlet<engine::Button> fillButton{this, "BtnFill"}, holdButton{this, "BtnHold"};
    std::vector<std::unique_ptr<CarouselCard>> views;
    engine::Ref<ui::Swiper> swiper;
};

}  // namespace debug
