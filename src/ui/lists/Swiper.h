#pragma once

#include <span>

#include "engine/base/Callback.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/ScrollView.h"

namespace ui {

/// On each page of a carousel.
class SwiperItem : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<SwiperItem>& type)
    {
        type.Name("GameFrame.UI.SwiperItem").Base<engine::Component>();
    }
    engine::CallbackList<void(SwiperItem&)> ClickRemoveEvent;

    virtual void ClickRemove() { ClickRemoveEvent(*this); }  ///< the player wants it gone
    void Dispose() { GetObject().Destroy(); }
};

/// A ring of pages, side by side, with a dot for each. It turns by itself unless a finger or the mouse rests on it. A
/// drag up or down scrolls the view in which it lies. Its object carries "Viewport/Content" for the pages, whose x = 0
/// is the centre, and "Viewport/Dots" with the template of a dot, whose second child marks the page on show.
class Swiper final : public engine::Component, public engine::DragHandler {
public:
    static void Describe(engine::TypeBuilder<Swiper>& type);

    float sliderSpeed = 800;  ///< pages turn by themselves at ten times as many units per second
    float padding = 0;        ///< between the pages
    float pageWidth = 0;      ///< 0: that of the first page

    void AddAllData(std::span<SwiperItem* const> added);
    int CurrentIndex() const { return currentIndex; }  ///< of the page nearest to the centre

    void OnCreated() override;
    void OnDragPossible(const engine::PointerEvent& event) override;
    void OnBeginDrag(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;

private:
    void Add(SwiperItem& page);
    void Remove(SwiperItem& page);
    float Pitch() const { return pageWidth + padding; }
    void ShowAt(float distance);
    void SelectDot(int index);
    engine::Task<> Play(float pause);
    engine::Task<> Rest(float seconds);
    bool IsPointedAt() const;

    engine::Ref<engine::SceneObject> content, dotsRoot;
    std::vector<engine::Ref<SwiperItem>> pages;
    std::vector<engine::Ref<engine::SceneObject>> dots;
    float turned = 0;  ///< how far the first page is to the left of the centre, less than the ring's length
    int currentIndex = 0;
    engine::Ref<engine::ScrollView> scrolled;  ///< takes the present drag
};

}  // namespace ui
