#include "debug/gallery/CarouselPage.h"

#include <chrono>
#include <thread>

#include "ui/extension/UIExtension.h"

namespace debug {
namespace {

constexpr const char* kFood[] = {"Cake", "Coffee", "Noodles", "Milk"};

}  // namespace

void CarouselPage::Awake()
{
    OnClick("BtnFill", engine::Callback<void()>::To<&CarouselPage::Fill>(this));
    OnClick("BtnHold", engine::Callback<void()>::To<&CarouselPage::HoldFrame>(this));
    Fill();
    TellPlace();
}

/// With a new carousel, since the old one may be empty.
void CarouselPage::Fill()
{
    const engine::SceneObject* original = Get("Carousel");
    if (!original) return;
    if (swiper) swiper->GetObject().Destroy();
    swiper =
        engine::SceneObject::Copy(*original, {.parent = original->Parent(), .active = true}).GetComponent<ui::Swiper>();
    std::vector<ui::SwiperItem*> cards;
    for (const char* food : kFood) {
        auto& card = engine::SceneObject::Copy(*Get("Card"), {.parent = &swiper->GetObject(), .active = true});
        auto* item = cards.emplace_back(card.GetComponent<ui::SwiperItem>());
        ui::UIExtension::SetTexturesSprite(card.Find("Picture")->GetComponent<engine::Image>(),
                                           std::string("Food/") + food);
        card.Find("TxtName")->GetComponent<engine::Label>()->SetText(food);
        ui::UIExtension::AddClick(card.Find("BtnClose")->GetComponent<engine::Button>(),
                                  engine::Callback<void()>::To<&ui::SwiperItem::ClickRemove>(item));
    }
    swiper->AddAllData(cards);
}

void CarouselPage::HoldFrame() const
{
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    Report("this frame took half a second");
}

engine::Task<> CarouselPage::TellPlace()
{
    while (const engine::Ref<engine::Label> text = Get<engine::Label>("TxtPlace")) {
        const bool isShown = swiper && swiper->GetObject().ActiveSelf();
        text->SetText(isShown ? fmt::format("Card {}", swiper->CurrentIndex() + 1) : "No cards, no carousel");
        co_await engine::NextFrame();
    }
}

}  // namespace debug
