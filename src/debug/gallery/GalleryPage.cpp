/*
 * Gathers the classes of the pages into one table, built on the first call and shared by later
 * ones. The gallery window turns through it by index and creates the page it finds there.
 */
#include "debug/gallery/GalleryPage.h"

#include "debug/gallery/AdsPage.h"
#include "debug/gallery/CarouselPage.h"
#include "debug/gallery/EffectsPage.h"
#include "debug/gallery/HolesPage.h"
#include "debug/gallery/LanguagesPage.h"
#include "debug/gallery/LayersPage.h"
#include "debug/gallery/LooksPage.h"
#include "debug/gallery/MissingPage.h"
#include "debug/gallery/PartsPage.h"
#include "debug/gallery/PiecesPage.h"
#include "debug/gallery/PlatformPage.h"
#include "debug/gallery/QuestionsPage.h"
#include "debug/gallery/ReopenPage.h"
#include "debug/gallery/RowsPage.h"
#include "debug/gallery/ShapesPage.h"
#include "debug/gallery/SoundsPage.h"
#include "debug/gallery/TouchPage.h"
#include "ui/extension/UIExtension.h"

namespace debug {

const engine::TypeTable& GalleryPage::All()
{
    static const engine::TypeTable pages = [] {
        engine::TypeTable table;
        // The sequence of these calls is that of the pages: `LayersPage` comes first, where the
        // gallery also begins if no page was asked for by name.
        table.Add<LayersPage, ReopenPage, MissingPage, ShapesPage, LanguagesPage>();
        table.Add<RowsPage, HolesPage, CarouselPage, QuestionsPage, TouchPage, LooksPage, PartsPage>();
        table.Add<SoundsPage, EffectsPage, PlatformPage, AdsPage, PiecesPage>();
        return table;
    }();
    return pages;
}

}  // namespace debug
