/*
 * Gives each sample window a button that opens it, and closes them all when the page goes.
 */
#include "debug/gallery/LayersPage.h"

#include "debug/gallery/SampleUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace debug {

void LayersPage::Awake()
{
    // Buttons and windows are paired by place, so there may be no more than eight windows.
    auto button = std::begin(buttons);
    for (const engine::Type* window : SampleWindows().All())
        ui::UIExtension::AddClick(*button++, {this, [window] { ui::UIModule::I().Open(*window); }});
}

void LayersPage::Dispose()
{
    for (const engine::Type* window : SampleWindows().All()) ui::UIModule::I().CloseForName(window->Name());
    GalleryPage::Dispose();
}

}  // namespace debug
