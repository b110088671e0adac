#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace debug {

/// A tab for each language. Texts and pictures that are bound to a key follow at once, in open windows too.
class LanguagesPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<LanguagesPage>& type)
    {
        type.Name("Gallery.LanguagesPage").Base<GalleryPage>();
    }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void AddTabs();
    engine::Task<> Follow();

    ui::Outlet<> tab{this, "Tab"}, grid{this, "Tabs"};
    ui::Outlet<engine::Label> numberText{this, "TxtNumber"};
    ui::Outlet<engine::Button> windowsButton{this, "BtnWindows"};
    std::vector<engine::Ref<engine::Toggle>> tabs;
};

}  // namespace debug
