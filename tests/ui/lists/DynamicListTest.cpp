/*
 * Drives a scrolling list that shows many items with few cells. Show ties the provider to the
 * list, fills it with rows and lets a frame pass; the tests then scroll, select or resize, and
 * look at which indices are shown and where the cells stand. Cells write what they are told into
 * the provider's notes, so the notes tell which cells were drawn anew and in what order. Positions
 * are in content units, with y going down from 0 at the top.
 */
#include "ui/lists/DynamicListProvider.h"

#include "engine/base/FrameworkException.h"
#include "ui/UIStage.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Adds nothing of its own; the tests look only at the Selected flag it inherits.
struct Row : ISelectData {};

/// Notes what the cells are told.
class Rows : public DynamicListProviderSelection<Row> {
public:
    // Lies with the provider and not in the cells, since one cell shows different items in turn
    // and may be destroyed before the notes are read.
    std::vector<std::string> notes;
};

class RowCell : public DynamicBaseItem, public IDynamicRenderSelect, public IDynamicHidden {
public:
    // The cast holds because Show ties RowCell to a Rows and to no other provider.
    void OnCreate(IDynamicListProvider& provider) override { rows = static_cast<Rows*>(&provider); }
    void OnRenderer(int index) override
    {
        // Has to come before the note, which prints this index. Later notes of the cell carry it
        // too, until the cell is drawn for another item.
        shown = index;
        Note("show");
    }
    void OnSelect() override { Note("select"); }
    void OnDeSelect() override { Note("deselect"); }
    void OnHidden() override { Note("hidden"); }
    int shown = -1;

private:
    void Note(const char* what)
    {
        // There is no provider before OnCreate, and nothing to write to.
        if (rows) rows->notes.push_back(fmt::format("{} {}", what, shown));
    }
    engine::Ref<Rows> rows;
};

/// Cells of 100 × 100 units with gaps of 10 in a viewport of 300 × 500 in the middle of the screen.
class DynamicListTest : public UIStage {
protected:
    DynamicListTest()
    {
        viewport.SetSize({300, 500});
        viewport.GetObject().AddComponent<engine::Image>();
        auto& scroll = viewport.GetObject().AddComponent<engine::ScrollView>();
        // Anchored and pivoted at the top left, the content has y = 0 at its start and a larger y
        // the further down it is scrolled.
        content.SetAnchors({0, 1}, {0, 1});
        content.SetPivot({0, 1});
        content.SetSize({300, 500});
        content.SetAnchoredPosition({0, 0});
        scroll.SetContent(&content);
        AddRect(content.GetObject(), "Cell").SetSize({100, 100});
        // The list is added and set up while its object is switched off, so it comes alive only
        // once it has its scroll view, template and gaps.
        content.GetObject().SetActive(false);
        list = content.GetObject().AddComponent<DynamicList>();
        list->mScrollRect = scroll;
        list->prefabItem = content.GetObject().Child(0);
        list->SpacingSize = {10, 10};
        content.GetObject().SetActive(true);
    }
    void Show(int count)
    {
        list->InitRendererList<RowCell>(rows);
        // Replaces the old rows, so a selection does not outlive a second call.
        rows.datas.assign(count, Row());
        rows.UpdateList();
        Frames();
    }
    int CellObjects() const { return content.GetObject().ChildCount() - 1; }  // the template is the first child
    // The item must have a cell at the moment; the result of GetItem is not checked.
    glm::vec2 PlaceOf(int index) const
    {
        return list->GetItem(index)->gameObject->GetComponent<engine::RectTransform>()->AnchoredPosition();
    }
    static constexpr glm::vec2 kMiddle{540, 960};

    Rows rows;
    // Has to be declared before content, which is created inside it.
    engine::RectTransform& viewport = AddRect(UIModule::I()._GetUINode("UIWindow"), "Viewport");
    engine::RectTransform& content = AddRect(viewport.GetObject(), "Content");
    engine::Ref<DynamicList> list;
};

TEST_F(DynamicListTest, AFewCellsShowManyItems)
{
    Show(500);
    EXPECT_EQ(CellObjects(), 14);  // two in a line, five lines that fit and two more
    EXPECT_EQ(list->ShowMaxIdx(), 9);
    // Item 3 is the second in the second line: x = 100 + 10, and y = -100 - 110, the first line
    // standing at -100.
    EXPECT_EQ(PlaceOf(3), glm::vec2(110, -210));

    rows.notes.clear();
    Frames(1, {{.kind = Kind::MouseMove, .position = kMiddle}});
    Frames(2, {{.kind = Kind::Wheel, .position = kMiddle, .wheel = {0, -1}}});
    EXPECT_EQ(content.AnchoredPosition().y, 100);  // the first line just shows no more than its gap
    // The view now reaches from 100 to 600 and the sixth line begins at 5 × 110 = 550. Only its
    // two items are drawn; the cells still in sight are left alone.
    EXPECT_THAT(rows.notes, ElementsAre("show 10", "show 11"));

    for (const int middle : {250, 499, 30, 0}) {
        list->CenteredWithIndex(middle, 0);
        Frames();
        for (int index = list->ShowMinIdx(); index <= list->ShowMaxIdx(); ++index) {
            const DynamicRenderItem* cell = list->GetItem(index);
            ASSERT_TRUE(cell && cell->gameObject->ActiveInHierarchy());
            EXPECT_EQ(static_cast<RowCell&>(*cell->baseItem).shown, index);
            EXPECT_EQ(PlaceOf(index).y, -100.0f - float(index / 2) * 110);
        }
        EXPECT_TRUE(list->GetItem(middle));
    }
    EXPECT_EQ(CellObjects(), 14);
}

TEST_F(DynamicListTest, LinesStandWhereTheSettingsSay)
{
    using List = DynamicList;
    struct Case {
        List::Direction direction;
        List::ColumnAlignment alignment;
        int perLine;
        // Extra room before the lines: 20 moves the first from -100 to -120, and a further 5 moves
        // the fourth from -450 to -455.
        std::vector<float> spaces;
        glm::vec2 first, fourth;
    };
    const auto vertical = List::Direction::Vertical, horizontal = List::Direction::Horizontal;
    const auto left = List::ColumnAlignment::Left, middle = List::ColumnAlignment::Middle;
    const Case cases[] = {
        {vertical, left, 1, {20}, {0, -120}, {0, -450}},    {vertical, left, 1, {20, 5}, {0, -120}, {0, -455}},
        {vertical, middle, 2, {}, {45, -100}, {155, -210}}, {vertical, middle, 1, {}, {100, -100}, {100, -430}},
        {horizontal, left, 2, {}, {100, 0}, {210, -110}},
    };
    // Otherwise the number in a line follows the viewport and RowOrColumnCount would have no say.
    list->AutoAdapt = false;
    for (const Case& each : cases) {
        list->m_direction = each.direction;
        list->m_ColumnAlignment = each.alignment;
        list->RowOrColumnCount = each.perLine;
        list->SetSpaceList(each.spaces);
        Show(4);
        EXPECT_EQ(PlaceOf(0), each.first);
        EXPECT_EQ(PlaceOf(3), each.fourth);
    }
}

TEST_F(DynamicListTest, AHorizontalListScrollsToTheLeft)
{
    list->m_direction = DynamicList::Direction::Horizontal;
    Show(100);  // four in a column
    list->CenteredWithIndex(99, 0);
    Frames();
    // The content is 2750 long and stops 300 short of its end, at 2450. That lies in column 22,
    // whose first item is 22 × 4 = 88.
    EXPECT_EQ(content.AnchoredPosition(), glm::vec2(-25 * 110 + 300, 0));
    EXPECT_EQ(list->ShowMinIdx(), 88);
    EXPECT_EQ(list->ShowMaxIdx(), 99);
}

TEST_F(DynamicListTest, CentresAnItemAsFarAsTheContentGoes)
{
    list->AutoAdapt = false;
    Show(10);
    list->CenteredWithIndex(1000, 0);
    EXPECT_THAT(log.all, testing::Contains("Locate Index Error 1000"));
    // Ten lines of 110 less the viewport of 500. An index out of range is logged and leads to the
    // end, while the call with two indices throws.
    EXPECT_EQ(content.AnchoredPosition().y, 600);
    list->CenteredWithTwoIndex(4, 5, 0);
    EXPECT_EQ(content.AnchoredPosition().y, 300);
    EXPECT_THROW(list->CenteredWithTwoIndex(4, 10, 0), engine::FrameworkException);

    list->Centered2Bottom(1);
    RunFor(0.5f);
    // Half of the way from 300 to 600; the tolerance leaves room for the length of a frame.
    EXPECT_NEAR(content.AnchoredPosition().y, 450, 10);
    list->Centered2Top(0.5f);  // takes over
    RunFor(1);
    EXPECT_EQ(content.AnchoredPosition().y, 0);
    EXPECT_EQ(list->ShowMinIdx(), 0);
}

TEST_F(DynamicListTest, KeepsItsPlaceInANewViewport)
{
    Show(500);
    list->CenteredWithIndex(250, 0);
    Frames();
    const int first = list->ShowMinIdx();
    viewport.SetSize({540, 1500});  // four in a line
    Frames(2);
    // The new first line must still hold the item that was first before: with four in a line it
    // begins at most three items earlier. That is also why the way back allows a difference of 3.
    EXPECT_LE(list->ShowMinIdx(), first);
    EXPECT_GT(list->ShowMinIdx() + 4, first);
    EXPECT_GE(list->ShowMaxIdx(), first + 4 * 13);
    viewport.SetSize({300, 500});
    Frames(2);
    EXPECT_NEAR(list->ShowMinIdx(), first, 3);
}

TEST_F(DynamicListTest, AShorterListIsSeenFromItsStart)
{
    Show(500);
    list->Centered2Bottom(0);
    Frames();
    Show(3);
    EXPECT_EQ(list->ShowMinIdx(), 0);
    EXPECT_EQ(list->ShowMaxIdx(), 2);
    EXPECT_FALSE(list->mScrollRect->Scrolls(engine::Axis::Vertical));
    Show(0);
    EXPECT_EQ(list->ShowMaxIdx(), -1);
    EXPECT_THAT(list->GetVisibleItems(), IsEmpty());
}

TEST_F(DynamicListTest, ASelectedItemStaysSoOutOfSight)
{
    Show(500);
    rows.notes.clear();
    rows.SetSelect(3);
    rows.SetSelect(3);
    // -1 is ignored and does not clear the selection: item 3 is still selected further down.
    rows.SetSelect(-1);
    EXPECT_THAT(rows.notes, ElementsAre("select 3"));
    rows.CenteredWithIndex(250, 0);
    Frames();
    rows.Centered2Top(0);
    // Cleared after the jump and before the frame that draws, so the notes come from cells drawn
    // on the way back.
    rows.notes.clear();
    Frames();
    EXPECT_THAT(rows.notes, testing::IsSupersetOf({"show 3", "select 3"}));

    rows.notes.clear();
    rows.SetSelect(400);
    // Item 400 has no cell to tell, so only its flag changes; item 3 is in sight and its cell
    // hears of it.
    EXPECT_THAT(rows.notes, ElementsAre("deselect 3"));
    EXPECT_TRUE(rows.datas[400].Selected);
    rows.KillSelect();
    EXPECT_FALSE(rows.datas[400].Selected);
}

TEST_F(DynamicListTest, ANormalListHasACellForEachItem)
{
    list->IsNormalList = true;
    Show(20);
    Show(50);
    // The second call ends with 50 cells and not 70: those of the first 20 items do not pile up.
    EXPECT_EQ(CellObjects(), 50);
    EXPECT_EQ(list->GetVisibleItems().size(), 50u);
    list->UpdateList();
    EXPECT_THAT(log.TakeErrors(), ElementsAre(HasSubstr("普通列表模式只能使用UpdateList<>泛型方法")));
}

TEST_F(DynamicListTest, ACellMayCloseTheWindowOfItsList)
{
    Show(3);
    rows.notes.clear();
    // Destroys the viewport, and the list with it, while the list is still drawing its cells. The
    // rows belong to the fixture and can be read afterwards.
    list->OnNewItemRender = [this] { viewport.GetObject().Destroy(); };
    rows.datas.resize(4);
    rows.UpdateList();
    Frames(2);
    EXPECT_FALSE(list);
    EXPECT_EQ(rows.notes.at(0), "show 0");
    EXPECT_EQ(rows.notes.at(1), "hidden 0");
}

}  // namespace
}  // namespace ui
