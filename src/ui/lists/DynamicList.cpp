#include "ui/lists/DynamicList.h"

#include <numeric>
#include <ranges>

#include "core/Ports.h"
#include "core/log/CLog.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Log.h"
#include "ui/lists/CellPool.h"

namespace ui {

void DynamicList::Describe(engine::TypeBuilder<DynamicList>& type)
{
    type.Name("GameFrame.UI.DynamicList")
        .Base<engine::Component>()
        .Field<&DynamicList::mScrollRect>("mScrollRect")
        .Field<&DynamicList::keepScroll>("keepScroll")
        .Field<&DynamicList::Recycle>("Recycle")
        .Field<&DynamicList::m_direction>("m_direction")
        .Field<&DynamicList::m_ColumnAlignment>("m_ColumnAlignment")
        .Field<&DynamicList::prefabItem>("prefabItem")
        .Field<&DynamicList::SpacingSize>("SpacingSize")
        .Field<&DynamicList::AutoAdapt>("AutoAdapt")
        .Field<&DynamicList::RowOrColumnCount>("RowOrColumnCount")
        .Field<&DynamicList::SpaceList>("SpaceList")
        .Field<&DynamicList::IsNormalList>("IsNormalList");
}

void DynamicList::OnCreated()
{
    if (!prefabItem) return core::CLog::Error("DynamicList组件prefabItem为空");
    for (int i = 0; i < GetObject().ChildCount(); ++i)  // they help whoever edits the window
        if (GetObject().Child(i).Name() == prefabItem->Name()) GetObject().Child(i).SetActive(false);
}

void DynamicList::LateUpdate()
{
    if (itemCount > 0 && contentRect->Parent()->Size() != viewportSize) FollowViewport();
    if (contentRect && Scrolled() != shownAt) needRefresh = true;
    if (std::exchange(needRefresh, false)) Refresh();
}

void DynamicList::Dispose()
{
    // The views stay until the list itself is freed: one of them may have closed the window just now.
    for (const auto& renderer : renderers) {
        auto* hidden = renderer->itemRect ? dynamic_cast<IDynamicHidden*>(renderer->baseItem.get()) : nullptr;
        if (hidden) hidden->OnHidden();
    }
    for (const auto& renderer : renderers | std::views::reverse) {
        renderer->itemRect.reset();
        renderer->baseItem->Dispose();
        engine::SceneObject* cell = std::exchange(renderer->gameObject, nullptr).Get();
        if (Recycle && cell) core::Port<CellPool>::Get().Recycle(*cell);
    }
    provider = nullptr;
    itemCount = 0;
}

// --- items -----------------------------------------------------------------------------------------------------

void DynamicList::Bind(IDynamicListProvider& itsProvider, MakeView itsViews)
{
    provider = itsProvider;
    itsProvider._dynamicList = this;
    if (makeView || !prefabItem) return;
    makeView = itsViews;
    contentRect = GetObject().GetComponent<engine::RectTransform>();
    // A template without a size would have room for endless cells.
    cellSize = glm::max(prefabItem->GetComponent<engine::RectTransform>()->Size(), glm::vec2(1));
    core::Port<CellPool>::Get().CreatePool(*prefabItem);
}

void DynamicList::UpdateList()
{
    if (IsNormalList) return core::CLog::Error("普通列表模式只能使用UpdateList<>泛型方法");
    Layout();
}

void DynamicList::UpdateList(IDynamicListProvider& itsProvider)
{
    provider = itsProvider;
    Layout();
}

void DynamicList::ForceRefreshDataProvider()
{
    if (DataCount() > 0) Layout();
}

void DynamicList::RefreshSoft()
{
    for (const auto& renderer : renderers) renderer->Render();
}

void DynamicList::UpdateItemData(int index)
{
    if (DynamicRenderItem* renderer = GetItem(index)) renderer->Render();
}

DynamicRenderItem* DynamicList::GetItem(int index) const
{
    for (const auto& renderer : renderers)
        if (renderer->itemRect && renderer->itemRect->Index == index) return renderer.get();
    return nullptr;
}

std::vector<BaseItem*> DynamicList::GetVisibleItems() const
{
    std::vector<BaseItem*> visible;
    for (const auto& renderer : renderers)
        if (renderer->itemRect) visible.push_back(renderer->baseItem.get());
    return visible;
}

// --- layout ----------------------------------------------------------------------------------------------------

void DynamicList::Layout()
{
    if (!makeView) return;
    viewportSize = contentRect->Parent()->Size();
    perLineCount = CellsPerLine();
    spaceSums.resize(SpaceList.size());
    std::partial_sum(SpaceList.begin(), SpaceList.end(), spaceSums.begin());
    itemCount = DataCount();
    SizeContent();

    const int fitting = perLineCount * (int(LinesInView()) + ExtraLines);
    MakeCells(IsNormalList ? itemCount : std::min(itemCount, fitting));
    for (const auto& renderer : renderers) renderer->itemRect.reset();
    needRefresh = true;
}

void DynamicList::FollowViewport()
{
    const int first = showMaxIdx < 0 ? 0 : showMinIdx;
    const float passed = Scrolled() - LineStart(first / perLineCount);
    Layout();
    SetScrolled(WithinReach(LineStart(first / perLineCount) + passed));
}

int DynamicList::CellsPerLine() const
{
    if (!AutoAdapt) return std::max(1, RowOrColumnCount);
    const int across = 1 - int(Along());
    const float room = viewportSize[across], cell = cellSize[across], gap = SpacingSize[across];
    int count = 1;
    while (float(count) < room / cell && float(count + 1) * cell + float(count) * gap <= room) ++count;
    return count;
}

float DynamicList::LineStart(int line) const
{
    const float space = spaceSums.empty() ? 0 : spaceSums[std::min(std::size_t(line), spaceSums.size() - 1)];
    return space + float(line) * Step();
}

float DynamicList::RowStart() const
{
    const float step = cellSize.x + SpacingSize.x;
    switch (m_ColumnAlignment) {
        case ColumnAlignment::Left:
            return 0;
        case ColumnAlignment::Right:
            return viewportSize.x - step * float(perLineCount) - SpacingSize.x;
        case ColumnAlignment::Middle: {
            const float half = perLineCount % 2 ? -cellSize.x * 0.5f : SpacingSize.x * 0.5f;
            return viewportSize.x * 0.5f - step * float(perLineCount / 2) + half;
        }
    }
    throw engine::FrameworkException("错误");
}

DynamicItemRect DynamicList::RectOf(int index) const
{
    const float start = LineStart(index / perLineCount);
    const glm::vec2 across = float(index % perLineCount) * (cellSize + SpacingSize);
    const glm::vec2 corner = m_direction == Direction::Vertical ? glm::vec2(RowStart() + across.x, -start - cellSize.y)
                                                                : glm::vec2(start + cellSize.x, across.y);
    return {{corner, cellSize}, index};
}

void DynamicList::SizeContent()
{
    const float length = LineStart((itemCount + perLineCount - 1) / perLineCount);
    contentRect->SetSize(Along(), length);
    if (mScrollRect) {
        mScrollRect->SetScrolls(engine::Axis(1 - int(Along())), false);
        mScrollRect->SetScrolls(Along(), keepScroll || length > LengthOf(viewportSize));
    }
    SetScrolled(WithinReach(Scrolled()));  // fewer items may have left the viewport behind the end
}

void DynamicList::MakeCells(int count)
{
    while (int(renderers.size()) < count) {
        auto renderer = provider->CreateRenderItem();
        renderer->baseItem = makeView();
        renderer->baseItem->OnCreate(*provider);
        renderers.push_back(std::move(renderer));
    }
    for (int i = 0; i < count; ++i)
        if (!renderers[i]->gameObject) MakeObject(*renderers[i]);
}

void DynamicList::MakeObject(DynamicRenderItem& renderer)
{
    engine::SceneObject& cell = core::Port<CellPool>::Get().Spawn(*prefabItem, GetObject());
    auto& rect = cell.GetOrAddComponent<engine::RectTransform>();
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot(m_direction == Direction::Vertical ? glm::vec2(0, 0) : glm::vec2(1, 1));
    rect.SetSize(cellSize);
    renderer.gameObject = cell;
    renderer.baseItem->InstantiateNoNewItem(cell);
    cell.SetActive(false);
}

// --- what shows ------------------------------------------------------------------------------------------------

DynamicList::Range DynamicList::VisibleItems() const
{
    const int count = std::min(itemCount, DataCount());
    if (IsNormalList || count == 0) return {0, count};
    const float start = Scrolled(), end = start + LengthOf(viewportSize), cell = LengthOf(cellSize);
    const auto lines = std::views::iota(0, (count + perLineCount - 1) / perLineCount);
    const auto first = std::ranges::partition_point(lines, [&](int line) { return LineStart(line) + cell <= start; });
    const auto last = std::ranges::partition_point(lines, [&](int line) { return LineStart(line) < end; });
    return {int(first - lines.begin()) * perLineCount, std::min(int(last - lines.begin()) * perLineCount, count)};
}

void DynamicList::Refresh()
{
    const Range visible = VisibleItems();
    showMinIdx = visible.first < visible.end ? visible.first : -1;
    showMaxIdx = visible.first < visible.end ? visible.end - 1 : -1;
    shownAt = Scrolled();
    MakeCells(visible.end - visible.first);  // lines that a negative space has drawn together

    std::vector<DynamicRenderItem*> free;
    std::vector<bool> shown(std::max(0, visible.end - visible.first));
    for (const auto& renderer : renderers) {
        if (renderer->itemRect && visible.Has(renderer->itemRect->Index)) {
            shown[renderer->itemRect->Index - visible.first] = true;
        } else {
            renderer->itemRect.reset();
            free.push_back(renderer.get());
        }
    }

    auto next = free.begin();
    for (int index = visible.first; index < visible.end; ++index)
        if (!shown[index - visible.first]) (*next++)->itemRect = RectOf(index);
    for (auto left = next; left != free.end(); ++left)
        if ((*left)->gameObject) (*left)->gameObject->SetActive(false);
    for (auto taken = free.begin(); taken != next; ++taken) Show(**taken);
}

void DynamicList::Show(DynamicRenderItem& renderer) const
{
    if (!renderer.itemRect) return;  // a cell before it has asked for another layout
    const glm::vec2 corner = renderer.itemRect->rect.min;
    renderer.gameObject->SetActive(true);
    renderer.gameObject->GetComponent<engine::RectTransform>()->SetAnchoredPosition(
        m_direction == Direction::Vertical ? corner : glm::vec2(corner.x, -corner.y));
    renderer.Render();
    OnNewItemRender();
}

// --- scrolling -------------------------------------------------------------------------------------------------

float DynamicList::Scrolled() const
{
    const glm::vec2 position = contentRect->AnchoredPosition();
    return m_direction == Direction::Vertical ? position.y : -position.x;
}

float DynamicList::WithinReach(float distance) const
{
    return std::clamp(distance, 0.0f, std::max(0.0f, LengthOf(contentRect->Size() - viewportSize)));
}

void DynamicList::SetScrolled(float distance)
{
    glm::vec2 position = contentRect->AnchoredPosition();
    position[int(Along())] = m_direction == Direction::Vertical ? distance : -distance;
    contentRect->SetAnchoredPosition(position);
}

void DynamicList::CenteredWithIndex(int index, float duration)
{
    const int count = DataCount();
    if (index < 0 || index >= count) engine::Log::Warning("Locate Index Error {}", index);
    const int line = std::max(0, std::min(index, count - 1)) / perLineCount;
    ScrollTo(LineStart(line) + (Step() - LengthOf(viewportSize)) * 0.5f, duration);
}

void DynamicList::CenteredWithTwoIndex(int first, int second, float duration)
{
    const int count = DataCount();
    for (const int index : {first, second})
        if (index < 0 || index >= count) throw engine::FrameworkException(fmt::format("Locate Index Error {}", index));

    const float half = LinesInView() * 0.5f;
    const float middle = (float(first / perLineCount) + float(second / perLineCount) + 1) * 0.5f;
    float distance = middle * Step() - LengthOf(viewportSize) * 0.5f;
    if (float(std::max(first, second)) < half)
        distance = 0;
    else if (float(std::min(first, second)) > float(count) - half)
        distance = LengthOf(contentRect->Size());  // the end
    ScrollTo(distance, duration);
}

void DynamicList::ScrollTo(float distance, float duration)
{
    if (!contentRect) return;
    if (centreAnimation) centreAnimation->Stop();
    if (mScrollRect) mScrollRect->Stop();
    if (duration > 0)
        centreAnimation = Glide(WithinReach(distance), duration);
    else
        SetScrolled(WithinReach(distance));
}

engine::Task<> DynamicList::Glide(float distance, float duration)
{
    const float start = Scrolled();
    for (float elapsed = 0; elapsed < duration;) {
        co_await engine::EndOfFrame();
        elapsed += engine::Clock::Delta();
        SetScrolled(glm::mix(start, distance, std::min(elapsed / duration, 1.0f)));
    }
}

}  // namespace ui
