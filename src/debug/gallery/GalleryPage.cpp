#include "debug/gallery/GalleryPage.h"

#include "debug/gallery/LayersPage.h"
#include "ui/extension/UIExtension.h"

namespace debug {

const engine::TypeTable& GalleryPage::All()
{
    static const engine::TypeTable pages = [] {
        engine::TypeTable table;
        table.Add<LayersPage>();
        return table;
    }();
    return pages;
}

void GalleryPage::OnClick(std::string_view button, engine::Callback<void()> clicked) const
{
    ui::UIExtension::AddClick(Get<engine::Button>(button), std::move(clicked));
}

}  // namespace debug
