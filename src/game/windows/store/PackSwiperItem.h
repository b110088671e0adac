#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/base/tables/StoreTables.h"
#include "ui/lists/Swiper.h"
#include "ui/view/BaseItem.h"

namespace game {

/// A page of the store's carousel that sells a pack.
class IPackSwiperItem : public ui::SwiperItem {
public:
    static void Describe(engine::TypeBuilder<IPackSwiperItem>& type)
    {
        type.Name("Game.UI.IPackSwiperItem").Base<SwiperItem>();
    }
    virtual ShopPackType PackType() const { return ShopPackType::None; }
    virtual void BePurchased() {}
};

/// What stands on such a page.
class PackPage : public ui::BaseItem {
public:
    void ShowTexts(const ShopSpecialsConfig& row) const;

    ui::Outlet<engine::Button> buyButton{this, "BtnBuy"};
    ui::Outlet<> original{this, "Cell"};  ///< of a reward

private:
    ui::Outlet<engine::Label> title{this, "TxtTitle"}, price{this, "TxtDes"};
    ui::OptionalOutlet<engine::Label> before{this, "TxtBefore"}, discount{this, "TxtDiscount"};
};

/// Shows what the pack holds, and what it costs.
class PackSwiperItem : public IPackSwiperItem {
public:
    static void Describe(engine::TypeBuilder<PackSwiperItem>& type)
    {
        type.Name("Game.UI.PackSwiperItem").Base<IPackSwiperItem>().Field<&PackSwiperItem::packType>("packType");
    }
    ShopPackType PackType() const override { return static_cast<ShopPackType>(packType); }
    void BePurchased() override;  ///< the page goes, but for the pack that one can buy again
    void OnCreated() override;
    void OnDestroyed() override;

    int packType = 0;

protected:
    virtual std::unique_ptr<ui::BaseItem> MakeCell(const engine::SceneObject& original, const std::string& reward);
    virtual void Buy();

private:
    PackPage page;
    std::vector<std::unique_ptr<ui::BaseItem>> cells;
};

/// A pack whose rewards are only to be looked at, and which is bought at once.
class PropPackSwiperItem : public PackSwiperItem {
public:
    static void Describe(engine::TypeBuilder<PropPackSwiperItem>& type)
    {
        type.Name("Game.UI.PropPackSwiperItem").Base<PackSwiperItem>();
    }
    void BePurchased() override;

protected:
    std::unique_ptr<ui::BaseItem> MakeCell(const engine::SceneObject& original, const std::string& reward) override;
};

class ClosetPackSwiperItem final : public PropPackSwiperItem {
public:
    static void Describe(engine::TypeBuilder<ClosetPackSwiperItem>& type)
    {
        type.Name("Game.UI.ClosetPackSwiperItem").Base<PropPackSwiperItem>();
    }
    ShopPackType PackType() const override { return ShopPackType::ClosetPack; }
};

class RemoveAdsSwiperItem final : public PropPackSwiperItem {
public:
    static void Describe(engine::TypeBuilder<RemoveAdsSwiperItem>& type)
    {
        type.Name("Game.UI.RemoveAdsSwiperItem").Base<PropPackSwiperItem>();
    }
    ShopPackType PackType() const override { return ShopPackType::RemoveAdsPack; }
};

}  // namespace game
