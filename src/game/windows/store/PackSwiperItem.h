#pragma once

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

/// Shows what the pack holds, and what it costs. Below its object lie "TxtTitle", "PackContent" with the cell of a
/// reward, "BtnBuy" with "TxtDes", and perhaps "BtnBuy/TxtBefore" and "ImgDiscount/TxtDiscount".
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
    void ShowTexts(const ShopSpecialsConfig& row) const;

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
