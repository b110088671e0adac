/*
 * Holds the store's rows in the content tables against one another and against files beside them.
 * CheckStoreTables is the way in: it first runs a check for each store table, then those that span
 * several, for product keys and for prices. A finding is reported through a Must, which is made
 * for a table or a row, or straight through tables.complain. The checks only read the tables and
 * hand nothing on to each other, so a new one can stand anywhere in the list. Within
 * CheckProductKeys, though, the order of the steps matters.
 */
#include <map>
#include <ranges>
#include <set>

#include "engine/assets/Sprite.h"
#include "engine/assets/Template.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "game/base/Contains.h"
#include "game/base/tables/Must.h"
#include "game/base/tables/ProgressTables.h"
#include "game/base/tables/SettingTables.h"
#include "game/base/tables/StoreTables.h"
#include "game/base/tables/TableRules.h"
#include "sdk/files/Util.h"
#include "sdk/purchases/ProductTable.h"
#include "sdk/purchases/PurchaseRecords.h"

// What the store sells.

namespace game {
namespace {

using core::ContentTables;

/// The number in a price such as "$4.99".
float AmountOf(const std::string& price)
{
    // "$4.99" has its first digit at 1, so "4.99" is what gets parsed. A text without digits, or
    // one that can't be parsed, gives 0, which CheckDiscount takes for "no price".
    const std::size_t digits = price.find_first_of("0123456789");
    return digits == std::string::npos ? 0 : engine::ParseFloat(price.substr(digits)).value_or(0);
}

/// `shown` is what the player reads of the field: "-50%".
void CheckDiscount(const Must& must, const std::string& field, const std::string& shown, const std::string& before,
                   const std::string& now)
{
    const float high = AmountOf(must.EnglishText(before)), low = AmountOf(must.EnglishText(now));
    // Without two amounts above 0 there is no ratio to compare, and `high` is the divisor below.
    // The discount then goes unchecked.
    if (high <= 0 || low <= 0) return;
    // From $9.99 to $4.99: 4.99 / 9.99 - 1 is about -0.5005, so the text must be "-50%". The sign
    // is always written and the percentage is rounded to a whole number, so the table has to round
    // in the same way.
    const std::string saved = fmt::format("{:+.0f}%", 100 * (low / high - 1));
    must(field, shown == saved, fmt::format("say {}, as the two prices do", saved));
}

/// "kind_decoration_quality", "item_count", or what a pack gives for good and only shows.
void CheckPackContent(const Must& must, const std::vector<std::string>& content)
{
    for (const std::string& entry : content) {
        const std::vector<int> parts = Numbers(entry);
        // Three numbers make a decoration: "1_1005_4" needs row 1005 of the decorations and row 4
        // of the qualities. The first number, the kind, isn't looked up.
        if (IsLike(entry, "#_#_#")) {
            must(content).HaveRow<DecorationConfig>(parts[1]);
            must(content).HaveRow<DecorationQualityConfig>(parts[2]);
            continue;
        }
        // Four kinds of item need a count, while 1003 and 1004 stand without one: "2002_3" and
        // "1003" pass, "2002" and "1003_1" don't.
        const bool isItem = IsLike(entry, "1000_#") || IsLike(entry, "1001_#") || IsLike(entry, "2002_#") ||
                            IsLike(entry, "2003_#") || entry == "1003" || entry == "1004";
        must(content, isItem, fmt::format("hold texts like \"2002_3\" or \"1_1005_4\", not \"{}\"", entry));
        // The item's kind comes first, so "2002_3" needs row 2002 of PropsTypeConfig.
        must(content).HaveRow<PropsTypeConfig>(parts.front());
    }
}

void CheckBoxes(const ContentTables& tables)
{
    Must(tables, "ShopSuitcasesConfig").HaveRows<ShopSuitcasesConfig>(1001, 1003);
    for (const ShopSuitcasesConfig& box : tables.Rows<ShopSuitcasesConfig>()) {
        const Must must(tables, box);
        must(box.LangKey).BeText();
        must(box.DesLangKey).BeText();
        // A box may cost nothing, unlike a booster, whose price must be above 0.
        must(box.DiamondConsumeNum).BeAtLeast(0);
        // The two pictures are found in different ways: the background is a sprite within the
        // ShopUI atlas, the product a texture of its own. The tables hold just the last part of
        // each name.
        must(box.ProductBGResName).LeadTo<engine::Sprite>("UIAtlas/ShopUI:" + box.ProductBGResName);
        must(box.ProductResName).LeadTo<engine::Sprite>("Textures/" + box.ProductResName);
    }
}

void CheckPacks(const ContentTables& tables)
{
    // These are the ids of ShopPackType, from RevenuePack to RemoveISADPack. A new pack needs both
    // an enumerator and a wider range here.
    Must(tables, "ShopSpecialsConfig").HaveRows<ShopSpecialsConfig>(1001, 1005);
    for (const ShopSpecialsConfig& pack : tables.Rows<ShopSpecialsConfig>()) {
        const Must must(tables, pack);
        // The list holds pointers because a braced list of strings would copy each of them.
        for (const std::string* text : {&pack.PackName, &pack.PackPrice, &pack.PackPriceBefore, &pack.Discount})
            must(*text).BeText();
        // Discount is a text key in this table, so its English text is what gets compared.
        // CheckLimitedPacks passes the field as it stands.
        CheckDiscount(must, pack.Discount, must.EnglishText(pack.Discount), pack.PackPriceBefore, pack.PackPrice);
        CheckPackContent(must, pack.PackContent);
        must(pack.ItemResPath).LeadTo<engine::Template>(pack.ItemResPath);
    }
}

void CheckBoosters(const ContentTables& tables)
{
    // The three ids decide what the other fields must be: 1001 has type 1 and rate 1, 1002 has
    // type 2 and rate 2, 1003 has type 2 and rate 5.
    constexpr int kEarnNow = 1001, kEarn2 = 1002, kEarn5 = 1003;
    Must(tables, "ShopBoostersConfig").HaveRows<ShopBoostersConfig>(kEarnNow, kEarn5);
    const auto& settings = tables.Rows<SettingConfig>();
    for (const ShopBoostersConfig& booster : tables.Rows<ShopBoostersConfig>()) {
        const Must must(tables, booster);
        must(booster.ID).BeBetween(kEarnNow, kEarn5);  // nothing comes of others
        must(booster.Type).Be(booster.ID == kEarnNow ? 1 : 2);
        must(booster.LangKey).BeText();
        must(booster.EarnsRate).Be(booster.ID == kEarn5 ? 5 : booster.ID == kEarn2 ? 2 : 1);  // which the shop pays
        must(booster.EarnsTime).BeAbove(0);
        // Booster 1002 must last as long as ShopEarn2Second says, and 1003 as long as
        // ShopEarn5Second. Booster 1001 has no such setting. Without a row in SettingConfig there
        // is nothing to compare with, and settings[0] must not be read.
        if (booster.ID != kEarnNow && !settings.empty())  // shown by the one table, run by the other
            must(booster.EarnsTime)
                .Be(booster.ID == kEarn2 ? settings[0].ShopEarn2Second : settings[0].ShopEarn5Second);
        must(booster.DiamondConsumeNum).BeAbove(0);
        must(booster.ProductResName).LeadTo<engine::Sprite>("UIAtlas/ShopUI:" + booster.ProductResName);
    }
}

void CheckGems(const ContentTables& tables)
{
    // Gathers the first number of each row across the whole table. If two rows begin with 500, the
    // insert fails for the later one, and that is the row reported.
    std::set<int> amounts;
    for (const ShopGemsConfig& gems : tables.Rows<ShopGemsConfig>()) {
        const Must must(tables, gems);
        must(gems.LangKey).BeText();
        must(gems.ProductPrice).BeText();
        must(gems.ProductPriceInfo).HaveEntries(2);
        if (!gems.ProductPriceInfo.empty())  // by it the store knows which of them was bought
            must(gems.ProductPriceInfo, amounts.insert(gems.ProductPriceInfo[0]).second,
                 "begin with an amount of its own");
        must(gems.ProductResName).LeadTo<engine::Sprite>("UIAtlas/ShopUI:" + gems.ProductResName);
    }
}

void CheckLimitedPacks(const ContentTables& tables)
{
    // The date and the time are joined by a slash too, as in "2030/05/01/08:00:00". This pattern
    // and the format given to ParseDateTime below describe the same text and must change together.
    constexpr std::string_view kMoment = "#/#/#/#:#:#";
    Must(tables, "LimitedTimePackConfig").HaveRows<LimitedTimePackConfig>(10001, 10001);
    for (const LimitedTimePackConfig& pack : tables.Rows<LimitedTimePackConfig>()) {
        const Must must(tables, pack);
        for (const core::Lang* text : {&pack.PackName, &pack.BeforePrice, &pack.Price}) must(*text).BeText();
        // The discount is written out in this table, while the prices are Lang values, whose keys
        // lead to the English texts.
        CheckDiscount(must, pack.Discount, pack.Discount, pack.BeforePrice.key, pack.Price.key);
        CheckPackContent(must, pack.PackContent);
        must(pack.StartTime).LookLike({kMoment});
        must(pack.EndTime).LookLike({kMoment});
        const auto moment = [](const std::string& text) { return engine::ParseDateTime(text, "yyyy/MM/dd/HH:mm:ss"); };
        // The comparison is strict, so a pack that ends at the moment it starts is refused as
        // well.
        must(pack.EndTime, moment(pack.StartTime) < moment(pack.EndTime), "lie after StartTime");
    }
}

// --- products --------------------------------------------------------------------------------------------------

constexpr const char* kPiggyBank = "orvex.kittybank";  // the one product without a table of its own

/// What was bought is known by its key alone.
class ProductKeys {
public:
    // Every key starts out free, and each Take crosses off those that its table uses.
    explicit ProductKeys(const ContentTables& tables) : tables(tables)
    {
        for (const ShopGamekeyConfig& product : tables.Rows<ShopGamekeyConfig>()) free.insert(product.GameKey);
    }

    // Row is deduced from the member pointer: &ShopGemsConfig::ProductKey makes this walk the rows
    // of ShopGemsConfig. The key must therefore be declared in the row's own struct, not in a
    // base.
    template <class Row>
    void Take(std::string Row::*key)
    {
        // erase gives 1 for the first row that claims a key and 0 afterwards. One test thus finds
        // both a key that ShopGamekeyConfig lacks and a key claimed twice, even by rows of
        // different tables.
        for (const Row& row : tables.Rows<Row>())
            Must(tables, row)(row.*key, free.erase(row.*key) > 0,
                              "be a key of ShopGamekeyConfig that no other product has");
    }

    /// Those that are left are the store's, which reports them when it is shown.
    void CheckOffers() const
    {
        // Only the product of each offer counts here; its pack is ignored.
        const auto offers = kStoreOffers | std::views::transform(&StoreOffer::product);
        for (const ShopGamekeyConfig& product : tables.Rows<ShopGamekeyConfig>())
            Must(tables, product)(product.id,
                                  !free.contains(product.GameKey) || Contains(offers, GameKeyType(product.id)),
                                  "be one of kStoreOffers in StoreTables.h");
    }

private:
    // Only a reference, so the tables must outlive this object.
    const ContentTables& tables;
    // Keys that no table has claimed so far.
    std::set<std::string> free;
};

// Map passes and limited packs are sold in windows of their own, so their keys go before
// CheckOffers looks at the rest. Specials and gems are taken after it: if they went first, one
// that is absent from kStoreOffers would go unnoticed. The piggy bank's key is never taken and has
// to be among the offers.
void CheckProductKeys(const ContentTables& tables)
{
    // End is one past the last product, so the ids run from 1001 to 1016 and follow the enum when
    // it grows.
    Must(tables, "ShopGamekeyConfig").HaveRows<ShopGamekeyConfig>(int(GameKeyType::Gem1), int(GameKeyType::End) - 1);
    if (const auto* bank = Must::FindRow<ShopGamekeyConfig>(tables, int(GameKeyType::Kittybank)))
        Must(tables, *bank)(bank->GameKey).Be(kPiggyBank);
    ProductKeys keys(tables);
    keys.Take(&MapPassUIConfig::GameKey);
    keys.Take(&LimitedTimePackConfig::GameKey);
    keys.CheckOffers();
    keys.Take(&ShopSpecialsConfig::ProductKey);
    keys.Take(&ShopGemsConfig::ProductKey);
}

constexpr std::string_view kGame = "orvex";

// Takes the value under `key` as text and reads it as a payload again. CheckProducts goes down to
// "products" this way, and CheckPrice from there to a single product.
engine::Payload PartOf(const engine::Payload& whole, std::string_view key)
{
    return engine::ReadPayload(sdk::Util::TextOf(whole, key));
}

/// What the store shows as a product's price, until the shop has told its own.
std::map<std::string, std::string> ShownPrices(const ContentTables& tables)
{
    // The piggy bank is put in by hand since no table below has a row for it. emplace keeps the
    // first price of a key, so a later row with the same key changes nothing. Prices stay as the
    // tables write them, without a look at the English text.
    std::map<std::string, std::string> prices{{kPiggyBank, "ShopUI.PiggyBankPrice"}};
    for (const auto& pack : tables.Rows<ShopSpecialsConfig>()) prices.emplace(pack.ProductKey, pack.PackPrice);
    for (const auto& gems : tables.Rows<ShopGemsConfig>()) prices.emplace(gems.ProductKey, gems.ProductPrice);
    for (const auto& pass : tables.Rows<MapPassUIConfig>()) prices.emplace(pass.GameKey, pass.Price.key);
    for (const auto& pack : tables.Rows<LimitedTimePackConfig>()) prices.emplace(pack.GameKey, pack.Price.key);
    return prices;
}

/// The test shop's own list: it sells nothing that isn't there, and asks for what the store shows.
void CheckPrice(const Must& must, const std::string& gameKey, const sdk::ProductData& product,
                const engine::Payload& list, const std::string& price)
{
    // The test shop lists products by productID, the shop's own name, and not by the game's key.
    const engine::Payload listed = PartOf(list, product.productID);
    const auto says = [&listed](const char* key) { return sdk::Util::TextOf(listed, key); };
    must(gameKey, says("type") == product.productType && must.HasText(says("title")) && says("price") == price,
         fmt::format("have \"{}\" among \"products\" in platform.json, with type {}, a text as title and the price {}",
                     product.productID, product.productType, price));
}

/// The shop knows each product by another name, and sells all of them; what is for good is sold once.
void CheckProducts(const ContentTables& tables)
{
    if (tables.Rows<ShopGamekeyConfig>().empty()) return;
    const auto products = sdk::ProductTable::Read(tables.readBeside(sdk::ProductTable::kFile));
    if (!products) return tables.complain("ShopGamekeyConfig", nullptr, "needs a readable ProductConfigs.xml");
    const engine::Payload list = PartOf(engine::ReadPayload(tables.readBeside("platform.json")), "products");
    const std::map<std::string, std::string> prices = ShownPrices(tables);
    std::set<std::string> forGood;
    // Every special pack but the closet pack is for good, so its product must be of the type that
    // isn't consumed. The closet pack, and all that isn't a special pack, must be consumable.
    for (const ShopSpecialsConfig& pack : tables.Rows<ShopSpecialsConfig>())
        if (pack.ID != static_cast<int>(ShopPackType::ClosetPack)) forGood.insert(pack.ProductKey);
    for (const ShopGamekeyConfig& row : tables.Rows<ShopGamekeyConfig>()) {
        const sdk::ProductData* product = products->rows.Find(row.GameKey);
        const std::string_view type =
            forGood.contains(row.GameKey) ? sdk::IapDefine::NoConsumable : sdk::IapDefine::Consumable;
        // The pointer is tested first because Find may come back without a product. CheckPrice
        // below relies on this: it gets *product only if isSold holds.
        const bool isSold = product && product->productType == type && product->GameName == kGame &&
                            !product->productID.empty() && product->productID != row.GameKey;
        const Must must(tables, row);
        must(row.GameKey, isSold,
             fmt::format("be a product of type {} in ProductConfigs.xml, with an id of its own", type));
        const auto price = prices.find(row.GameKey);
        must(row.GameKey, price != prices.end(), "have a row that says what it brings");
        if (isSold && price != prices.end()) CheckPrice(must, row.GameKey, *product, list, price->second);
    }
    // The loop has asked for a product for each row, so a longer list in the file means products
    // that no row names: 17 products against 16 rows, say.
    if (products->rows.size() > tables.Rows<ShopGamekeyConfig>().size())
        tables.complain("ShopGamekeyConfig", nullptr, "lacks products of ProductConfigs.xml");
}

}  // namespace

void CheckStoreTables(const ContentTables& tables)
{
    CheckBoxes(tables);
    CheckPacks(tables);
    CheckBoosters(tables);
    CheckGems(tables);
    CheckLimitedPacks(tables);
    CheckProductKeys(tables);
    CheckProducts(tables);
    for (const PropsTypeConfig& item : tables.Rows<PropsTypeConfig>())
        Must(tables, item)(item.IconResPath).LeadTo<engine::Sprite>("Textures/" + item.IconResPath);
}

}  // namespace game
