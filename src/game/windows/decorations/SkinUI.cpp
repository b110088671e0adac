/*
 * Runs a window with three tabs, one of them marked as chosen, and six skin cells that get no
 * data. Tabs and cells are copied from two originals in the view. A press on a tab goes through
 * its callback to the window, which tells each tab its own number and the chosen one; the tab then
 * picks its sprite.
 */
#include "game/windows/decorations/SkinUI.h"

#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr int kPages = 3, kSkins = 6;

/// Copies beside the original, which is hidden.
template <class Item>
std::vector<std::unique_ptr<Item>> MakeItems(engine::SceneObject& original, int count)
{
    std::vector<std::unique_ptr<Item>> items;
    for (int i = 0; i < count; ++i) AddCopy(items, original);
    original.SetActive(false);
    return items;
}

}  // namespace

// --- a tab -----------------------------------------------------------------------------------------------------

void PageItem::Awake()
{
    // onClick is read at the press, not here, so the window can set it after the tab has been
    // made.
    ui::UIExtension::AddClick(gameObject, ui::UIExtension::Action(this, [this] { onClick(*this); }));
}

void PageItem::SetData(int itsType, int chosen)
{
    type = itsType;
    chooseType = chosen;
    Refresh();
}

void PageItem::Refresh()
{
    const char* sprite = type == chooseType ? "shiguan_xuanzhong" : "shiguan";
    ui::UIExtension::SetSprite(icon, sprite, "SkinUI");
}

void PageItem::Dispose()
{
    onClick = {};
    BaseItem::Dispose();
}

// --- the window ------------------------------------------------------------------------------------------------

void SkinUI::Awake()
{
    ui::UIExtension::AddClick(backButton, ui::UIExtension::Action::To<&SkinUI::CloseSelf>(this));
    pages = MakeItems<PageItem>(*pageOriginal, kPages);
    skins = MakeItems<SkinItem>(*skinOriginal, kSkins);
    for (const auto& page : pages) page->onClick = engine::Callback<void(PageItem&)>::To<&SkinUI::OnPageClick>(this);
    // Takes the same way as a press, so the first tab starts as chosen. The tabs have to exist by
    // now.
    OnPageClick(*pages[0]);
}

void SkinUI::Dispose()
{
    ui::UIExtension::Dispose(pages);
    ui::UIExtension::Dispose(skins);
    BaseUI::Dispose();
}

void SkinUI::OnPageClick(PageItem& page)
{
    // The place in the list is the page's number: after a press on the third tab it is 2, so tabs
    // 0 and 1 get the plain sprite and tab 2 the other.
    const auto chosen = std::find_if(pages.begin(), pages.end(), [&](const auto& each) { return each.get() == &page; });
    for (int i = 0; i < kPages; ++i) pages[i]->SetData(i, static_cast<int>(chosen - pages.begin()));
}

}  // namespace game
