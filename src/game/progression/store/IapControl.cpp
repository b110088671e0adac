/*
 * Links the products of the platform's shop with what the player gets for them. Requests look up a
 * product key in the config tables and pass it on; the answers come back through
 * ReceiveConsumableCommodity and ReshNonConsumableState, which search the tables for the key, have
 * the goods credited and then send an event. The redelivered flag goes along, so listeners can
 * tell a purchase that the player waits for from one made up for later. InitOver also delivers map
 * passes that are missing although their order is recorded.
 */
#include "game/progression/store/IapControl.h"

#include <algorithm>
#include <cmath>

#include "core/data/Lang.h"
#include "core/log/CLog.h"
#include "core/saves/DataManagerPool.h"
#include "core/settings/Languages.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/player/PlayerDataControl.h"
#include "game/player/ReportControl.h"
#include "game/player/saves/SaveManagers.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/progression/store/ShopControl.h"
#include "sdk/IapManager.h"

namespace game {

namespace {

using core::CLog;
using engine::Format;
using sdk::CommdityChannel;

// The tables are keyed by id, so a product key needs a search through the rows. Gives the first
// match or null; the pointer leads into the table.
template <class Row>
const Row* FindProduct(const core::ConfigTable<Row>& rows, std::string Row::*key, const std::string& gameKey)
{
    const auto found = std::ranges::find_if(rows, [&](const auto& row) { return row.second.*key == gameKey; });
    return found == rows.end() ? nullptr : &found->second;
}

const ShopSpecialsConfig* FindPack(const std::string& gameKey)
{
    return FindProduct(ConfigMgr::Instance().dicShopSpecials, &ShopSpecialsConfig::ProductKey, gameKey);
}

const MapPassUIConfig* FindPass(const std::string& gameKey)
{
    return FindProduct(ConfigMgr::Instance().dicMapPassUI, &MapPassUIConfig::GameKey, gameKey);
}

/// Empty for a pack that isn't sold.
template <class Row, class Pack>
std::string KeyOf(const core::ConfigTable<Row>& rows, std::string Row::*key, Pack pack)
{
    const Row* row = rows.Find(static_cast<int>(pack));
    if (!row) CLog::Error(Format("未找到{0}对应的GameKey", engine::EnumName(pack)));
    return row ? row->*key : "";
}

std::string KeyOf(ShopPackType pack)
{
    return KeyOf(ConfigMgr::Instance().dicShopSpecials, &ShopSpecialsConfig::ProductKey, pack);
}

// Empty only if currency and number both are; the callers then fall back to a text.
std::string PriceOf(const sdk::IIap::ProductInfo& product) { return product.priceCountry + product.price; }

}  // namespace

IapControl& IapControl::Instance()
{
    static IapControl instance;
    return instance;
}

// --- what the player asks for ----------------------------------------------------------------------------------

void IapControl::RequestPack(ShopPackType pack)
{
    CLog::Log(Format("请求购买{0}礼包", engine::EnumName(pack)));
    const std::string key = KeyOf(pack);
    // A pack without a row was logged in KeyOf and ends here. What was bought arrives later
    // through the delivery methods.
    if (!key.empty()) RequestBuyProduct(key);
}

void IapControl::RequestLimitedPack(LimitedPackType pack)
{
    CLog::Log(Format("请求购买{0}限时礼包", engine::EnumName(pack)));
    const std::string key = KeyOf(ConfigMgr::Instance().dicLimitedTimePack, &LimitedTimePackConfig::GameKey, pack);
    if (!key.empty()) RequestBuyProduct(key);
}

void IapControl::RestoreBuy()
{
    CLog::Log("开始恢复购买");
    ReportControl::Report_resume_request();
    RequestRestoreBuy();
}

// --- prices ----------------------------------------------------------------------------------------------------

std::string IapControl::GetDynamicPrice(ShopPackType pack, const std::string& langKey) const
{
    return GetDynamicPrice(KeyOf(pack), langKey);
}

std::string IapControl::GetDynamicPrice(const std::string& gameKey, const std::string& langKey) const
{
    const std::string price = PriceOf(GetProductInfo(gameKey));
    return price.empty() ? core::Lang{langKey}.Value() : price;
}

std::string IapControl::GetDynamicPriceDefaultUSPrice(const std::string& gameKey, const std::string& langKey) const
{
    const std::string price = PriceOf(GetProductInfo(gameKey));
    // The fallback is English whatever the language, unlike in GetDynamicPrice.
    return price.empty() ? core::Lang{langKey}.GetValue(core::ELangType::EN) : price;
}

void IapControl::LoadMissingPrices() const
{
    std::vector<std::string> missing;
    // Asks again just for products without a price, and sends no request if there are none.
    for (const auto& [gameKey, product] : products.rows)
        if (GetProductInfo(gameKey).price.empty()) missing.push_back(gameKey);
    if (!missing.empty()) sdk::IapManager::I().LoadProductInfo_Override(missing);
}

// --- what is used up -------------------------------------------------------------------------------------------

bool IapControl::ReceiveConsumableCommodity(CommdityChannel channel, const std::string& gameKey)
{
    CLog::Log(Format("消耗性道具购买回调 {0}", engine::EnumName(channel)));
    // Goods that are used up don't come back with a restore; false says that nothing was
    // delivered.
    if (channel == CommdityChannel::RestoreOrders) return false;
    const bool redelivered = channel != CommdityChannel::Buy;
    if (redelivered) CLog::Log("复送回调");
    // The piggy bank has a fixed key and is settled before the tables are searched.
    if (gameKey == PiggyBankGameKey) {
        PiggyBankControl::I().PayOut();
        PiggyBankBePurchasedEvent(redelivered);
        CLog::Log("存钱罐购买成功");
        return true;
    }
    // Kept out of the chain below, which stops at its first success: a key may stand for a pass
    // and for diamonds or a pack as well, and both have to be delivered.
    const bool isMapPass = DeliverMapPass(gameKey, redelivered);  // which may bring more
    return DeliverDiamonds(gameKey, redelivered) || DeliverPack(gameKey, redelivered) ||
           DeliverLimitedPack(gameKey, redelivered) || isMapPass;
}

bool IapControl::DeliverMapPass(const std::string& gameKey, bool redelivered)
{
    const MapPassUIConfig* pass = FindPass(gameKey);
    // A pass that MapPassCtrl turns down sends no event and counts as not delivered.
    if (!pass || !MapPassCtrl::I().ProcessingMapPassIAP(pass->ChapterId, redelivered)) return false;
    CLog::Log(Format("地图通行证购买成功:{0}---{1}", gameKey, pass->ChapterId));
    MapPassPurchaseEvent(pass->ChapterId, redelivered);
    return true;
}

bool IapControl::DeliverDiamonds(const std::string& gameKey, bool redelivered)
{
    const auto* gems = FindProduct(ConfigMgr::Instance().dicShopGems, &ShopGemsConfig::ProductKey, gameKey);
    // The first number is the count of diamonds, so an empty list delivers nothing.
    if (!gems || gems->ProductPriceInfo.empty()) return false;
    const int count = gems->ProductPriceInfo[0];
    CLog::Log(Format("钻石购买成功:{0}---{1}", gameKey, count));
    ShopControl::I().AddDiamond(count);
    DiamondBePurchasedEvent(count, redelivered);
    return true;
}

bool IapControl::DeliverPack(const std::string& gameKey, bool redelivered)
{
    const ShopSpecialsConfig* pack = FindPack(gameKey);
    if (!pack) return false;
    PackPurchased(pack->ID, redelivered);
    CLog::Log(Format("礼包购买成功:{0}---{1}---是否补单:{2}", gameKey, pack->ID, redelivered));
    return true;
}

bool IapControl::DeliverLimitedPack(const std::string& gameKey, bool redelivered)
{
    const auto* pack = FindProduct(ConfigMgr::Instance().dicLimitedTimePack, &LimitedTimePackConfig::GameKey, gameKey);
    if (!pack || !LimitedTimePackCtrl::I().Deliver(pack->id)) return false;
    LimitedPackPurchaseEvent(pack->id, redelivered);
    CLog::Log(Format("限时礼包购买成功:{0}---{1}---是否补单:{2}", gameKey, pack->id, redelivered));
    return true;
}

// --- what is for good ------------------------------------------------------------------------------------------

/// The shop tells of a pack again with each restore. Only who pays for it, or has lost it, gets what it holds.
bool IapControl::ReshNonConsumableState(const sdk::NonConsumableState& state)
{
    CLog::Log("非消耗性道具购买回调");
    const ShopSpecialsConfig* pack = FindPack(state.Gamekey);
    if (!pack) return false;
    // The player waits for it after a purchase or during a restore that they asked for. Then a new
    // pack isn't marked as redelivered, and GiftControl may show it; a restore on its own credits
    // a lost pack without a window.
    const bool isWaitedFor = state.channel == CommdityChannel::Buy ||
                             (state.channel == CommdityChannel::RestoreOrders && ShopControl::I().IsRestorBuy);
    if (ShopControl::I().IsRestorBuy) ReportRestored();
    // A restored pack that the player still has is just switched on again. PackPurchased would
    // record it and send its event once more.
    if (state.channel == CommdityChannel::RestoreOrders && HasPack(pack->ID))
        ShopControl::SwitchOn(static_cast<ShopPackType>(pack->ID));
    else
        PackPurchased(pack->ID, !isWaitedFor);
    CLog::Log(Format("礼包购买成功:{0}---{1}", state.Gamekey, pack->ID));
    return true;
}

// Records the pack before the event, so that listeners find it among the player's packs.
void IapControl::PackPurchased(int pack, bool redelivered)
{
    PlayerDataControl::I().AddPurchasedPack2Data(pack);
    PackBePurchasedEvent(pack, redelivered);
}

bool IapControl::HasPack(int pack) { return Contains(PlayerDataControl::I().PurchasedPackIDList(), pack); }

/// The file of owned products outlives a lost save. Without its packs the player has to be able to restore them.
bool IapControl::IsStillOwned(const std::string& gameKey) const
{
    const ShopSpecialsConfig* pack = FindPack(gameKey);
    // A key that belongs to no pack can't be checked here and passes as owned.
    return !pack || HasPack(pack->ID);
}

/// Passes lie in a record of their own, which may be lost while the purse is there.
void IapControl::InitOver()
{
    IapNewProcedureBase::InitOver();
    for (const PaidOrder& order : core::DataManagerPool::Instance().GetModel<PlayerDataManager>()->Orders()) {
        // An owed order is given no product and so is passed over, as is one whose product isn't
        // known.
        const sdk::ProductData* product = order.isOwed ? nullptr : products.FindProductById(order.product);
        const MapPassUIConfig* pass = product ? FindPass(product->GameKey) : nullptr;
        // HasPass keeps a pass from being delivered again each time this runs.
        if (pass && !MapPassCtrl::I().HasPass(pass->ChapterId)) DeliverMapPass(product->GameKey, true);
    }
}

// From here on a restored order counts as redelivered again.
void IapControl::RestoreOver() { ShopControl::I().IsRestorBuy = false; }

/// Once for all that a restore brings.
void IapControl::ReportRestored()
{
    constexpr double kPause = 5;
    const double now = engine::Clock::Unscaled();
    // Packs that arrive at 10.0 and 10.4 seconds give one report, and one at 15.5 gives another.
    // The distance counts from the last report made, as a skipped call leaves the time alone.
    if (std::abs(now - lastRestoreReport) < kPause) return;
    lastRestoreReport = now;
    ReportControl::Report_resume_success();
}

sdk::IDeliveredOrders& IapControl::Delivered()
{
    // The same save model whose orders InitOver goes through.
    return *core::DataManagerPool::Instance().GetModel<PlayerDataManager>();
}

}  // namespace game
