/*
 * Keeps the list of what the player owns for good or by subscription, and decides by it what to
 * ask the shop and what to tell the game. `InitIap` fills `commodities` from the file; the
 * requests read it, and grants and subscription results change it and write it back. A delivered
 * product enters at `DeliverProduct` and parts by type: consumables go straight to the game,
 * lasting goods through `GrantForGood`, and subscriptions cause another question whose result
 * arrives in `ReceiveSubscriptionResult`. Consumables are never entered in `commodities`.
 */
#include "sdk/purchases/IapNewProcedureBase.h"

#include "engine/base/Format.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/files/Util.h"
#include "ui/lang/GameFrameWorkLang.h"

namespace sdk {
namespace {

using core::CLog;
using ui::GameFrameWorkLang;

// Written to `Commodity::state`, and so to the file. Not to be mixed up with `Change`, whose 1 and
// 2 mean something else: a product owned for good is stored with 2 but announced to the game with
// 1.
enum Ownership { kSubscribed = 1, kForGood = 2 };
// Travels in `NonConsumableState::state`. The values equal those that `IIap::OnSubscriptionStatus`
// makes of the shop's status, so `ReceiveSubscriptionResult` can compare and pass them on
// unconverted.
enum Change { kOwned = 1, kLost = 2 };

}  // namespace

void IapNewProcedureBase::InitIap(bool useFrameworkLoading)
{
    IIap::InitIap(useFrameworkLoading);
    // Emptied first so that a second initialisation doesn't take its own entries for duplicates.
    commodities.clear();
    // `IsStillOwned` is asked before `Add`, so a lost product is dropped without a warning. Of two
    // entries with one key, the second is refused and logged. The file itself isn't rewritten
    // here; dropped entries are missing from the next `SaveCommodities`.
    for (const Commodity& owned : Util::ReadCommodityInfo())
        if (IsStillOwned(owned.GameKey) && !commodities.Add(owned.GameKey, owned))
            CLog::Warning("IAP:本地非消耗性道具存储异常，重复的商品GameKey：[" + owned.GameKey + "]");
    designMode = !SDKExtension::IsOpen(SDKOpenFunction::DesignMode);
}

void IapNewProcedureBase::InitOver()
{
    IIap::InitOver();
    // Replaces whatever implementation stood there before, so the last one to finish its
    // initialisation is the one in use.
    IapManager::I().IapImp = this;
}

void IapNewProcedureBase::SaveCommodities() const
{
    // Hands over the whole list, not the change, so a removed product disappears by no longer
    // being in it.
    std::vector<Commodity> all;
    for (const auto& [key, owned] : commodities) all.push_back(owned);
    Util::SaveCommodityInfo(all);
}

// --- what the player asks for ----------------------------------------------------------------------------------

void IapNewProcedureBase::RequestBuyProduct(const std::string& gameKey, const std::string& ext)
{
    const ProductData* product = products.rows.Find(gameKey);
    if (!product) return CLog::IAPLog("IAP:请检查商品配置表，商品配置表未包含GameKey=[" + gameKey + "]");
    // Reported before ownership is checked, so a click on something already owned counts as well.
    ReportManager::I().NewReoirtPayClick_WebGL(product->productID);
    // Consumables can be bought again and again; the rest only while they aren't in `commodities`.
    // A subscription found lost is removed there by `ReceiveSubscriptionResult`, and can then be
    // bought anew.
    if (designMode || product->productType == IapDefine::Consumable || !HaveCommodity(gameKey))
        return StartBuyProduct(product->productID, ext);
    SDKToolManager::ShowToast(GameFrameWorkLang::Get(ui::GFLangKey::Iap_AlreadyBuy));
}

void IapNewProcedureBase::RequestRestoreBuy()
{
    // Consumables don't count, since they are never remembered and would look missing forever. In
    // a collection of games, the products of the others are left out as well.
    const auto mayBeMissing = [this](const ProductData& product) {
        return product.productType != IapDefine::Consumable && !HaveCommodity(product.GameKey) &&
               (!core::AppSetting::IsGameColletion || product.GameName == core::AppSetting::MineGameName());
    };
    // One missing product is enough to ask. With two lasting products of which one is owned, the
    // shop is asked; with both owned, or with nothing but consumables in the table, the player
    // just sees the message of success. A subscription that was never bought or has ended counts
    // as missing too.
    if (designMode || std::any_of(products.rows.begin(), products.rows.end(),
                                  [&](const auto& row) { return mayBeMissing(row.second); }))
        return StartRestore();
    SDKToolManager::ShowToast(GameFrameWorkLang::Get(GameFrameWorkLang::GameFrameWorkLangKey::IapRestoreSuc));
}

// Asks about remembered subscriptions only; one bought elsewhere and not yet in `commodities`
// isn't found this way. `CheckSubscription` looks the key up again, so an entry whose row has gone
// from the table ends in the log.
void IapNewProcedureBase::RequestCheckAllSubscription() const
{
    for (const auto& [key, owned] : commodities)
        if (owned.productType == IapDefine::subscription) CheckSubscription(key);
}

// --- what comes ------------------------------------------------------------------------------------------------

bool IapNewProcedureBase::DeliverProduct(const std::string& productId, CommdityChannel channel)
{
    const ProductData* product = products.FindProductById(productId);
    if (!product) {
        CLog::IAPLog(
            engine::Format("IAP:购买失败。请检查内购配置表，productID=[{0}] 未找到相应的Gameky commdityChannel=[{1}]",
                           productId, engine::EnumName(channel)));
        return false;
    }
    CLog::IAPLog("IAP:获得商品,productID=[" + productId + "]");
    CLog::IAPLog("IAP: productType:" + product->productType + " GameKey:" + product->GameKey);
    if (product->productType == IapDefine::Consumable) return ReceiveConsumableCommodity(channel, product->GameKey);
    if (product->productType == IapDefine::NoConsumable) return GrantForGood(*product, channel);
    // A type that is none of the three known ones is refused.
    if (product->productType != IapDefine::subscription) return false;
    IapManager::GetSubscriptionResultStatic(productId, products.productKey);  // its answer brings the goods
    // True means here that the question has been asked, not that the subscription runs. The
    // channel isn't passed on: `ReceiveSubscriptionResult` reports `Buy`.
    return true;
}

bool IapNewProcedureBase::GrantForGood(const ProductData& product, CommdityChannel channel)
{
    const std::string& key = product.GameKey;
    // Entered before the game is told, so that `HaveCommodity` is already true inside
    // `ReshNonConsumableState`. `isNew` is false if the product was there before, as when
    // purchases are restored.
    const bool isNew = commodities.Add(key, {key, product.productType, kForGood, ""});
    // Called for known products too, so the game may hear of the same one several times and has to
    // cope with that.
    if (!ReshNonConsumableState({key, kOwned, channel})) {
        // Undoes just the entry made above. A product that was owned before stays, even if the
        // game refuses it this time.
        if (isNew) commodities.Remove(key);
        return false;
    }
    if (isNew) CLog::IAPLog("IAP:新增非消耗性道具：" + key);
    // Saved only after the game has accepted, so a refused product doesn't reach the file. Without
    // a new entry there is nothing to write.
    if (isNew) SaveCommodities();
    return true;
}

void IapNewProcedureBase::ReceiveSubscriptionResult(const std::string& productId, int state,
                                                    const std::string& expiresDate)
{
    const ProductData* product = products.FindProductById(productId);
    if (!product)
        return CLog::IAPLog("IAP:订阅查询失败。请检查内购配置表，productID=[" + productId + "] 未找到相应的Gameky");
    // Other values, above all the 0 for an unclear status, leave the list, the file and the game
    // as they are. A failed query therefore doesn't take a subscription away.
    if (state != kOwned && state != kLost) return;
    const std::string& key = product->GameKey;
    // The index inserts or overwrites, so a renewal simply replaces the old end date.
    if (state == kOwned)
        commodities[key] = {key, std::string(IapDefine::subscription), kSubscribed, expiresDate};
    else
        commodities.Remove(key);
    // List and file are brought up to date before the game is told, so it finds the new state when
    // it asks `HaveCommodity`. It is told of each valid answer, even if nothing has changed since
    // the last one.
    SaveCommodities();
    ReshNonConsumableState({key, state, CommdityChannel::Buy});
}

}  // namespace sdk
