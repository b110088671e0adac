#pragma once

#include <string>
#include <vector>

#include "core/data/BaseConfig.h"
#include "core/data/Lang.h"

namespace game {

// What the store sells. Fields are named as in the tables.

/// What the store sells for money; ids of "ShopGamekeyConfig".
enum class GameKeyType {
    Gem1 = 1001,
    Gem2,
    Gem3,
    Gem4,
    Gem5,
    Gem6,
    Bonuspack,
    X2allrevenue,
    Noadspack,
    Starterpack,
    Kittybank,
    Usmappass,
    Japanmappass,
    Chinamappass,
    Specialsummergift,
    Nointer,
    End
};

/// Ids of "ShopSpecialsConfig".
enum class ShopPackType { None, RevenuePack = 1001, StartPack, RemoveAdsPack, ClosetPack, RemoveISADPack };
std::span<const engine::EnumEntry> EnumNames(ShopPackType);

/// What the store shows at once, in its order; a pack is sold only once. The rest has windows of its own.
struct StoreOffer {
    GameKeyType product;
    ShopPackType pack = ShopPackType::None;
};
constexpr StoreOffer kStoreOffers[] = {{GameKeyType::Starterpack, ShopPackType::StartPack},
                                       {GameKeyType::Noadspack, ShopPackType::RemoveAdsPack},
                                       {GameKeyType::X2allrevenue, ShopPackType::RevenuePack},
                                       {GameKeyType::Nointer, ShopPackType::RemoveISADPack},
                                       {GameKeyType::Kittybank},
                                       {GameKeyType::Bonuspack},
                                       {GameKeyType::Gem1},
                                       {GameKeyType::Gem2},
                                       {GameKeyType::Gem3},
                                       {GameKeyType::Gem4},
                                       {GameKeyType::Gem5},
                                       {GameKeyType::Gem6}};

struct ShopSuitcasesConfig : core::BaseConfig {
    int ID = 0;
    std::string ProductBGResName;
    std::string ProductResName;
    std::string TitleColor;
    std::string LangKey;
    std::string DesLangKey;
    int DiamondConsumeNum = 0;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopSuitcasesConfig>& type);
};

struct ShopSpecialsConfig : core::BaseConfig {
    int ID = 0;
    std::string ItemResPath;
    std::string ProductKey;
    std::vector<std::string> PackContent;  ///< "item_count" or "kind_decoration_quality"; an item alone is only shown
    std::string PackName;
    std::string PackPrice;
    std::string PackPriceBefore;
    std::string Discount;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopSpecialsConfig>& type);
};

struct ShopBoostersConfig : core::BaseConfig {
    int ID = 0;
    std::string ProductResName;
    std::string LangKey;
    int Type = 0;
    float EarnsRate = 0;
    int EarnsTime = 0;
    int DiamondConsumeNum = 0;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopBoostersConfig>& type);
};

struct ShopGemsConfig : core::BaseConfig {
    int ID = 0;
    std::string ProductResName;
    std::string LangKey;
    std::string ProductKey;
    std::vector<int> ProductPriceInfo;  ///< the diamonds, and how many there were before the offer
    std::string ProductPrice;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopGemsConfig>& type);
};

struct LimitedTimePackConfig : core::BaseConfig {
    int id = 0;
    std::string GameKey;                   ///< store product key
    std::vector<std::string> PackContent;  ///< as above
    core::Lang PackName;
    core::Lang BeforePrice;  ///< price before the discount
    core::Lang Price;
    std::string Discount;  ///< discount shown
    int Level = 0;
    std::string StartTime;  ///< start date and time
    std::string EndTime;    ///< end date and time

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<LimitedTimePackConfig>& type);
};

struct ShopGamekeyConfig : core::BaseConfig {
    int id = 0;
    std::string GameKey;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<ShopGamekeyConfig>& type);
};

struct PropsTypeConfig : core::BaseConfig {
    int ID = 0;
    std::string IconResPath;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<PropsTypeConfig>& type);
};

}  // namespace game
