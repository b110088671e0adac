/*
 * Looks up the game's own keys in the product table, asks `IapManager` about the shop's ids found
 * there, and turns the answers into types the game can use. Subscription questions go through
 * `FindSubscription`, which refuses rows of another type. A status enters at
 * `OnSubscriptionStatus` as text and leaves as a number for `ReceiveSubscriptionResult`, which the
 * derived class implements. Product details are first requested in bulk with `LoadProductInfo` and
 * then read one by one with `GetProductInfo`. The shared state is `initialised` and `products`;
 * nothing here changes either of them.
 */
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "sdk/files/Util.h"

// What `IIap` asks the shop of its products, and what it tells of them.

namespace sdk {

using core::CLog;

// --- subscriptions ---------------------------------------------------------------------------------------------

const ProductData* IIap::FindSubscription(const std::string& gameKey, const char* task) const
{
    // Silent on purpose of the return value alone: callers get null both here and for a bad key,
    // but only a bad key leaves a line in the log.
    if (!initialised) return nullptr;
    // The result points into the table itself, so it must not be kept beyond a change of
    // `products`.
    const ProductData* product = products.rows.Find(gameKey);
    if (product && product->productType == IapDefine::subscription) return product;
    // `std::string(task)` has to come first: it makes the whole chain a string concatenation,
    // where two bare literals could not be added. The text in the middle tells a row of the wrong
    // type from a key without a row.
    CLog::IAPLog(std::string(task) + (product ? "该商品不是订阅类型" : "未找到对应商品配置") + "：GameKey=[" + gameKey +
                 "]");
    return nullptr;
}

// Returns nothing about the subscription; the outcome has to come in through
// `ReceiveSubscriptionResult`. The table's `productKey` goes along with the shop's id. A key that
// is unknown or no subscription ends in `FindSubscription`'s log line, and the shop isn't asked.
void IIap::CheckSubscription(const std::string& gameKey) const
{
    CLog::IAPLog("IAP:发起订阅商品查询：GameKey=[" + gameKey + "]");
    if (const ProductData* product = FindSubscription(gameKey, "IAP:"))
        IapManager::GetSubscriptionResultStatic(product->productID, products.productKey);
}

void IIap::ManageSubscription(const std::string& gameKey) const
{
    CLog::IAPLog("IAP:管理订阅商品查询：GameKey=[" + gameKey + "]");
    if (const ProductData* product = FindSubscription(gameKey, "管理:"))
        IapManager::ManageSubscriptionStatic(product->productID);
}

void IIap::ManageAllSubscription() const { IapManager::ManageAllSubscriptionStatic(); }

// Compares the status as text, so just the exact strings "1" and "2" count. Anything else, such as
// "" or "01", becomes 0, which `IapNewProcedureBase` takes as no answer: it neither grants nor
// removes the subscription.
void IIap::OnSubscriptionStatus(const std::string& productId, const std::string& status, const std::string& expiresDate)
{
    ReceiveSubscriptionResult(productId, status == "1" ? 1 : status == "2" ? 2 : 0, expiresDate);
}

// --- products --------------------------------------------------------------------------------------------------

void IIap::ReportPayShow(const std::vector<std::string>& gameKeys) const
{
    std::vector<std::shared_ptr<report::pay_show>> shown;
    for (const std::string& key : gameKeys) {
        CLog::IAPLog("IAP:PayShow检查Gamekeys[" + key + "]");
        const ProductData* product = products.rows.Find(key);
        // An unknown key is left out and the others still go. With the keys a, x and b, where x
        // has no row, two records are sent.
        if (!product) {
            CLog::IAPLog("IAP:Payshow上报时,商品配置表未包含GameKey=[" + key + "]");
            continue;
        }
        shown.push_back(ReportManager::I().GetNewReportJsonData<report::pay_show>(true, true));
        // The report carries the shop's id, not the game's key.
        shown.back()->sku = product->productID;
    }
    // Also called with an empty list, when none of the keys had a row.
    ReportManager::I().NewReportPayShow(shown);
}

void IIap::LoadProductInfo(const std::vector<std::string>& gameKeys) const
{
    if (!initialised) return CLog::Error("请先初始化内购");
    // These views look into the table's own strings without copying them. That holds because the
    // table isn't touched before they are joined below.
    std::vector<std::string_view> skus;
    for (const std::string& key : gameKeys) {
        const ProductData* product = products.rows.Find(key);
        if (!product) CLog::Warning("对应的GameKey[" + key + "]未找到商品ID");
        // An unknown key keeps its place as an empty entry, so positions still match `gameKeys`.
        // If a and b have the ids A and B and x has no row, the keys a, x, b give "A::B". An id
        // that contained a colon would shift the places.
        skus.push_back(product ? std::string_view(product->productID) : "");
    }
    IapManager::LoadProductInfoStatic(fmt::format("{}", fmt::join(skus, ":")));
}

IIap::ProductInfo IIap::GetProductInfo(const std::string& gameKey) const
{
    // The comma operator logs first and then yields an empty `ProductInfo`, so that both fit into
    // one return.
    if (!initialised) return CLog::Error("请先初始化内购"), ProductInfo();
    const ProductData* product = products.rows.Find(gameKey);
    if (!product) return CLog::Warning("对应的GameKey[" + gameKey + "]未找到商品ID"), ProductInfo();
    const std::string answer = IapManager::GetProductInfoStatic(product->productID);
    // No answer gives an empty result without a line in the log, unlike an answer that can't be
    // parsed, which is warned about below.
    if (answer.empty()) return {};
    const engine::Payload info = Util::DataParse(answer);
    // Just a warning: the fields are still read, from the empty payload.
    if (info.empty()) CLog::Warning("商品信息解析失败");
    const auto text = [&](const char* key) { return Util::TextOf(info, key); };
    // `priceCountryApiType` wins if it has a text; `priceCountryApiCode` is the fallback.
    const std::string country = text("priceCountryApiType");
    // The fields are filled by position, so this order has to follow that of `ProductInfo`.
    return {text("sku"), text("title"), text("description"), text("price"),
            country.empty() ? text("priceCountryApiCode") : country};
}

}  // namespace sdk
