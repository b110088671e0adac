/*
 * Shows a carousel of food cards that can be refilled, emptied and put through a slow frame. Fill
 * copies the carousel and card templates, binds a CarouselCard to each copy and hands the items to
 * the Swiper. Meanwhile TellPlace runs beside it and writes the current place into a label frame
 * by frame.
 */
#include "debug/gallery/CarouselPage.h"

#include <chrono>
#include <thread>

#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

constexpr const char* kFood[] = {"Cake", "Coffee", "Noodles", "Milk"};

}  // namespace

void CarouselCard::SetData(const char* food, ui::UIExtension::Action removed) const
{
    ui::UIExtension::SetTexturesSprite(picture, std::string("Food/") + food);
    nameText->SetText(food);
    ui::UIExtension::AddClick(closeButton, std::move(removed));
}

void CarouselPage::Awake()
{
    ui::UIExtension::AddClick(fillButton, engine::Callback<void()>::To<&CarouselPage::Fill>(this));
    ui::UIExtension::AddClick(holdButton, engine::Callback<void()>::To<&CarouselPage::HoldFrame>(this));
    // Filled before TellPlace starts, so its first look already finds a carousel.
    Fill();
    TellPlace();
}

/// With a new carousel, since the old one may be empty.
void CarouselPage::Fill()
{
    if (swiper) swiper->GetObject().Destroy();
    swiper =
        engine::SceneObject::Copy(*carousel, {.parent = carousel->Parent(), .active = true}).GetComponent<ui::Swiper>();
    // The old card views go only after the carousel they were bound to has been told to go.
    views.clear();
    std::vector<ui::SwiperItem*> cards;
    for (const char* food : kFood) {
        auto& view = engine::SceneObject::Copy(*card, {.parent = &swiper->GetObject(), .active = true});
        auto* item = cards.emplace_back(view.GetComponent<ui::SwiperItem>());
        views.push_back(std::make_unique<CarouselCard>());
        views.back()->InstantiateNoNewItem(view);
        // The close button speaks to the SwiperItem directly; the page isn't told, and the view
        // stays in the list until the next Fill.
        views.back()->SetData(food, engine::Callback<void()>::To<&ui::SwiperItem::ClickRemove>(item));
    }
    // Handed over together, once all of them are filled.
    swiper->AddAllData(cards);
}

void CarouselPage::HoldFrame() const
{
    // Blocks the thread itself, where a task's wait would let frames go on; the carousel then
    // meets one very long frame.
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    Report("this frame took half a second");
}

engine::Task<> CarouselPage::TellPlace()
{
    // Nobody awaits this task; it ends by itself when the label is gone.
    while (placeText) {
        const bool isShown = swiper && swiper->GetObject().ActiveSelf();
        // The index counts from 0, so the first card reads "Card 1".
        placeText->SetText(isShown ? fmt::format("Card {}", swiper->CurrentIndex() + 1) : "No cards, no carousel");
        co_await engine::NextFrame();
    }
}

}  // namespace debug
