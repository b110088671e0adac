/*
 * Keeps the data of a list apart from the cells that draw it, and passes wishes such as redrawing
 * or centring on to the attached list. Changing `datas` shows nothing by itself: the owner changes
 * it and then asks for an update. The selecting version keeps its mark in the items, so the mark
 * outlasts the cells: a change is passed at once to a cell that exists, and a cell drawn later
 * reads the mark as it renders.
 */
#pragma once

#include "ui/lists/DynamicList.h"

namespace ui {

/// The items of one list, in their order. The window owns and fills it.
template <class T>
class DynamicListProvider : public IDynamicListProvider {
public:
    std::vector<T> datas;

    int GetListCount() const override { return int(datas.size()); }
    // Throws `std::out_of_range` outside the list; the -1 of IndexOf turns into a huge number here
    // and throws too.
    T& GetData(int index) { return datas.at(std::size_t(index)); }
    int IndexOf(const T& data) const  ///< -1 if it isn't there
    {
        const auto found = std::find(datas.begin(), datas.end(), data);
        return found == datas.end() ? -1 : int(found - datas.begin());
    }
    std::unique_ptr<DynamicRenderItem> CreateRenderItem() override { return std::make_unique<DynamicRenderItem>(); }

    void UpdateList() { _dynamicList->UpdateList(*this); }  ///< after the items have changed
    void UpdateItemData(int index) const { _dynamicList->UpdateItemData(index); }
    void RefreshSoft() const { _dynamicList->RefreshSoft(); }
    std::vector<BaseItem*> GetVisibleItems() const { return _dynamicList->GetVisibleItems(); }
    void CenteredWithIndex(int index, float duration) const { _dynamicList->CenteredWithIndex(index, duration); }
    void Centered2Top(float duration) const { CenteredWithIndex(0, duration); }
    void Centered2Bottom(float duration) const
    {
        // In an empty list the last index would be -1.
        if (!datas.empty()) CenteredWithIndex(GetListCount() - 1, duration);
    }
};

/// Base of items that can be selected.
struct ISelectData {
    bool Selected = false;
};

/// Items of which one is selected at a time, whether a cell shows it or not. `T` is such an item or points to one.
template <class T>
class DynamicListProviderSelection : public DynamicListProvider<T> {
public:
    void SetSelect(int index, bool centre = false, float duration = 0)
    {
        if (index < 0) return;
        // An index past the end throws here, before any mark has changed.
        const ISelectData& chosen = Item(index);
        Select(index, true);
        // Items are told apart by address, as a list of pointers may hold one object twice: in {a,
        // b, a} with index 0 chosen, the second a must not clear the mark just set.
        for (int other = 0; other < this->GetListCount(); ++other)
            if (&Item(other) != &chosen) Select(other, false);
        if (centre) this->CenteredWithIndex(index, duration);
    }
    void KillSelect()
    {
        for (int index = 0; index < this->GetListCount(); ++index) Select(index, false);
    }

    class DynamicRenderItemSeletion : public DynamicRenderItem {
    public:
        explicit DynamicRenderItemSeletion(DynamicListProviderSelection& provider) : provider(provider) {}
        void Render() override
        {
            DynamicRenderItem::Render();
            if (!itemRect || !provider->Item(itemRect->Index).Selected) return;
            if (auto* view = dynamic_cast<IDynamicRenderSelect*>(baseItem.get())) view->OnSelect();
        }

    private:
        engine::Ref<DynamicListProviderSelection> provider;
    };
    std::unique_ptr<DynamicRenderItem> CreateRenderItem() override
    {
        return std::make_unique<DynamicRenderItemSeletion>(*this);
    }

private:
    ISelectData& Item(int index)
    {
        T& item = this->GetData(index);
        // An item that isn't an ISelectData itself is taken for a pointer to one, which mustn't be
        // null.
        if constexpr (std::is_base_of_v<ISelectData, T>)
            return item;
        else
            return *item;
    }
    void Select(int index, bool selected)
    {
        // The mark is set even without a list or a cell. The view hears only of real changes, so
        // choosing the same item again doesn't call it twice.
        if (std::exchange(Item(index).Selected, selected) == selected) return;
        DynamicRenderItem* renderer = this->_dynamicList ? this->_dynamicList->GetItem(index) : nullptr;
        auto* view = renderer ? dynamic_cast<IDynamicRenderSelect*>(renderer->baseItem.get()) : nullptr;
        if (view) selected ? view->OnSelect() : view->OnDeSelect();
    }
};

}  // namespace ui
