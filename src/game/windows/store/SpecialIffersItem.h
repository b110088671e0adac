#pragma once

#include "game/windows/store/ShopSection.h"
#include "resources/UILoads.h"
#include "ui/lists/Swiper.h"

namespace game {

/// The store's packs: a carousel with a page for each that can still be bought.
class SpecialIffersItem : public ShopSection {
public:
    SpecialIffersItem() : ShopSection("ShopUI.SpecialOffers") {}
    void Dispose() override;

protected:
    void Awake() override;

private:
    engine::Task<> ShowPages();
    void OnPackBePurchased(int pack, bool redelivered);

    ui::Outlet<ui::Swiper> swiper{this, "Swiper"};
    std::vector<resources::UILoads::Handle> loads;
    std::vector<engine::Ref<class IPackSwiperItem>> pages;
};

}  // namespace game
