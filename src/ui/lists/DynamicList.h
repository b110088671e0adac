#pragma once

#include "engine/tasks/Wait.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/DynamicItem.h"

namespace ui {

/// Shows any number of items in a scroll view with a few cells: those that leave the viewport go on to the items that
/// enter it. It sits on the content, whose pivot and anchors are at the top left; the parent is the viewport.
///
///     provider.datas = …;                             // a `DynamicListProvider` of the window
///     list.InitRendererList<FacilityCell>(provider);  // once
///     provider.UpdateList();                          // whenever the items have changed
class DynamicList final : public engine::Component {
public:
    enum class Direction { Vertical = 0, Horizontal = 1 };
    enum class ColumnAlignment { Left = 0, Middle = 1, Right = 2 };
    static void Describe(engine::TypeBuilder<DynamicList>& type);

    // --- settings
    engine::Ref<engine::ScrollView> mScrollRect;
    bool keepScroll = false;  ///< can be dragged even if all items fit
    bool Recycle = true;      ///< gives the cells back to the pool
    Direction m_direction = Direction::Vertical;
    ColumnAlignment m_ColumnAlignment = ColumnAlignment::Left;  ///< of the rows of a vertical list
    engine::Ref<engine::SceneObject> prefabItem;                ///< the cells are copies of it
    glm::vec2 SpacingSize{0};
    bool AutoAdapt = true;                     ///< as many cells in a line as fit
    int RowOrColumnCount = 1;                  ///< otherwise this many
    bool IsNormalList = false;                 ///< a cell for each item, all shown
    engine::Callback<void()> OnNewItemRender;  ///< after each cell that has come to show another item

    /// Extra room in front of each line; it counts from the next `UpdateList` on.
    void SetSpaceList(std::vector<float> spaces) { SpaceList = std::move(spaces); }
    int GetSpaceListLength() const { return int(SpaceList.size()); }

    // --- items
    template <class CellView>
    void InitRendererList(IDynamicListProvider& itsProvider)
    {
        Bind(itsProvider, []() -> std::unique_ptr<DynamicBaseItem> { return std::make_unique<CellView>(); });
    }
    void UpdateList();  ///< refused by normal lists, which ask for the provider
    void UpdateList(IDynamicListProvider& itsProvider);
    void ForceRefreshDataProvider();  ///< the same unless there are no items
    void RefreshSoft();               ///< the cells show their items anew, in place
    void UpdateItemData(int index);

    DynamicRenderItem* GetItem(int index) const;  ///< none unless a cell shows it
    std::vector<BaseItem*> GetVisibleItems() const;
    int ShowMinIdx() const { return showMinIdx; }  ///< -1 without items
    int ShowMaxIdx() const { return showMaxIdx; }

    // --- scrolling. A duration of 0 does it at once; a new call replaces one that still moves.
    void CenteredWithIndex(int index, float duration);
    void Centered2Top(float duration) { CenteredWithIndex(0, duration); }
    void Centered2Bottom(float duration) { CenteredWithIndex(DataCount() - 1, duration); }
    void CenteredWithTwoIndex(int first, int second, float duration);

    void Dispose();

    void OnCreated() override;
    void LateUpdate() override;
    void OnDestroyed() override { Dispose(); }

private:
    static constexpr int ExtraLines = 2;
    using MakeView = std::unique_ptr<DynamicBaseItem> (*)();

    void Bind(IDynamicListProvider& itsProvider, MakeView itsViews);
    int DataCount() const { return provider ? provider->GetListCount() : 0; }

    // Lengths along the direction in which the list scrolls.
    engine::Axis Along() const { return engine::Axis(m_direction == Direction::Vertical); }
    float LengthOf(glm::vec2 size) const { return size[int(Along())]; }
    float Step() const { return LengthOf(cellSize + SpacingSize); }
    float LineStart(int line) const;
    float LinesInView() const { return std::ceil(LengthOf(viewportSize) / Step()); }
    float Scrolled() const;
    void SetScrolled(float distance);
    float WithinReach(float distance) const;  ///< no further than the content goes

    void Layout();
    void FollowViewport();
    int CellsPerLine() const;
    float RowStart() const;
    DynamicItemRect RectOf(int index) const;
    void SizeContent();
    void MakeCells(int count);
    void MakeObject(DynamicRenderItem& renderer);

    struct Range {
        int first, end;
        bool Has(int index) const { return index >= first && index < end; }
    };
    Range VisibleItems() const;
    void Refresh();
    void Show(DynamicRenderItem& renderer) const;

    void ScrollTo(float distance, float duration);
    engine::Task<> Glide(float distance, float duration);

    std::vector<float> SpaceList;
    engine::Ref<IDynamicListProvider> provider;
    MakeView makeView = nullptr;
    std::vector<std::unique_ptr<DynamicRenderItem>> renderers;

    // As of the last layout.
    engine::Ref<engine::RectTransform> contentRect;
    glm::vec2 cellSize{0}, viewportSize{0};
    int perLineCount = 1;
    int itemCount = 0;
    std::vector<float> spaceSums;

    bool needRefresh = false;
    float shownAt = 0;
    int showMinIdx = -1, showMaxIdx = -1;
    std::optional<engine::Task<>> centreAnimation;
};

/// The list of a window, whose cells have all that `Cell` asks for.
template <class Cell>
class ListOutlet final : public Outlet<DynamicList> {
public:
    using Outlet<DynamicList>::Outlet;

private:
    void Check(const engine::SceneObject& part, const Complain& complain) const override
    {
        Outlet::Check(part, complain);
        const auto* list = part.GetComponent<DynamicList>();
        if (list && list->prefabItem) CheckAll(Cell(), *list->prefabItem, complain);
    }
};

inline std::span<const engine::EnumEntry> EnumNames(DynamicList::Direction)
{
    static constexpr engine::EnumEntry names[] = {{"Vertical", 0}, {"Horizontal", 1}};
    return names;
}
inline std::span<const engine::EnumEntry> EnumNames(DynamicList::ColumnAlignment)
{
    static constexpr engine::EnumEntry names[] = {{"Left", 0}, {"Middle", 1}, {"Right", 2}};
    return names;
}

}  // namespace ui
