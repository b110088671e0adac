/*
 * Fills a list and moves it to row 40 of 100, lets clicks open a sample window and switch the
 * mask, and closes that window together with the page.
 */
#include "debug/gallery/ShapesPage.h"

#include "debug/gallery/SampleUI.h"
#include "engine/ui/Label.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

constexpr int kRows = 100, kFirst = 40;

// Opening and closing both go through here, so they mean the same class.
const engine::Type& Window() { return *SampleWindows().All().front(); }

}  // namespace

void ShapesPage::Awake()
{
    if (list) {
        list->InitRendererList<NumberCell>(rows);
        rows.datas.resize(kRows);
        rows.UpdateList();
        // Starts amid the rows, so that a lost place would be seen; the rows have to be there
        // first.
        rows.CenteredWithIndex(kFirst, 0);
    }
    ui::UIExtension::AddClick(windowButton, [] { ui::UIModule::I().Open(Window()); });
    const auto switchMask = [this] {
        if (mask) mask->SetActive(!mask->ActiveSelf());
    };
    ui::UIExtension::AddClick(maskButton, {this, switchMask});
}

void ShapesPage::Dispose()
{
    ui::UIModule::I().CloseForName(Window().Name());
    GalleryPage::Dispose();
}

}  // namespace debug
