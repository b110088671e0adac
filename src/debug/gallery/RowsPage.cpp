/*
 * Shows 500 rows in a few cells that are used again for other rows. OnRenderer gives a cell its
 * new row and starts to load the picture. The cell's index says which row it stands for at the
 * moment, and both taps and late pictures go by it. Meanwhile CountCells writes in each frame
 * which rows are shown.
 */
#include "debug/gallery/RowsPage.h"

#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

constexpr int kRows = 500;
// These serve as text and as picture names below Food/. Row 13 takes 13 % 11 = 2, Coconut.
constexpr const char* kFood[] = {"Bread",   "Cake", "Coconut",   "Coffee",     "Dumplings", "HotSpring",
                                 "Noodles", "Milk", "ShavedIce", "SunLounger", "Tea"};

}  // namespace

void RowCell::Awake()
{
    // The index is read at the tap, not here, since the cell's row changes.
    ui::UIExtension::AddClick(gameObject, ui::UIExtension::Action(this, [this] { rows->SetSelect(index); }));
}

void RowCell::OnRenderer(int shown)
{
    index = shown;
    const char* food = kFood[index % std::size(kFood)];
    text->SetText(fmt::format("{}  {}", index, food));
    ShowPicture(std::string("Food/") + food);
    OnDeSelect();
}

/// Nothing is seen of the former row's while it loads.
engine::Task<> RowCell::ShowPicture(std::string name)
{
    const int row = index;
    picture->SetAlpha(0);
    co_await ui::UIExtension::SetTexturesAwait(picture, name);
    // If the cell went from row 3 to row 15 meanwhile, 3 isn't 15, and the picture stays hidden
    // until the later load shows it.
    if (row == index && picture) picture->SetAlpha(1);
}

// --- the page --------------------------------------------------------------------------------------------------

void RowsPage::Awake()
{
    list->InitRendererList<RowCell>(rows);
    rows.datas.resize(kRows);
    rows.UpdateList();
    ui::UIExtension::AddClick(middleButton, {this, [this] { rows.CenteredWithIndex(kRows / 2, 0.6f); }});
    ui::UIExtension::AddClick(topButton, {this, [this] { rows.Centered2Top(0.6f); }});
    ui::UIExtension::AddClick(selectButton, {this, [this] { rows.SetSelect(3); }});
    CountCells();
}

engine::Task<> RowsPage::CountCells()
{
    while (list) {
        const int cells = list->GetObject().ChildCount() - 1;  // beside their template
        cellsText->SetText(fmt::format("{} cells show rows {} to {}", cells, list->ShowMinIdx(), list->ShowMaxIdx()));
        co_await engine::NextFrame();
    }
}

}  // namespace debug
