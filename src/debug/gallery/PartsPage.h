#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"

namespace debug {

/// The shared parts that no other page has: buttons that can be switched off, a slider that fills a bar, and a cat that
/// says what is typed and chosen.
class PartsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<PartsPage>& type) { type.Name("Gallery.PartsPage").Base<GalleryPage>(); }

protected:
    void Awake() override;

private:
    void SwitchButtons(bool on, engine::Toggle&);
    void FillBar(float part);
    void Say(std::string text);
    void SayOption(int place);

    ui::Outlet<engine::Toggle> power{this, "On"};
    ui::Outlet<engine::Slider> slider{this, "Slider"}, progress{this, "Progress"};
    ui::Outlet<engine::InputField> field{this, "Field"};
    ui::Outlet<engine::Dropdown> dropdown{this, "Dropdown"};
    ui::Outlet<engine::Label> text{this, "Text"};
    ui::Outlet<engine::Button> mainButton{this, "BtnMain"}, plainButton{this, "BtnPlain"},
        warningButton{this, "BtnWarning"};
};

}  // namespace debug
