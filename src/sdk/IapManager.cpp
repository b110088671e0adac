/*
 * Stands between the shop and the procedure that runs purchases. Requests from the game go to the
 * procedure if there is one; answers from the platform arrive as text, are parsed here and become
 * calls on that same procedure. IapProcedure may be null at any time, so each use tests it, and
 * without it an answer ends in the log. Update also drives the procedure's polling of pending
 * orders.
 */
#include "sdk/IapManager.h"

#include "core/settings/AppSetting.h"
#include "engine/base/Log.h"
#include "sdk/AppInfoManager.h"
#include "sdk/files/Util.h"
#include "sdk/operations/Operation.h"

namespace sdk {
namespace {

using engine::Log;

// Text that can't be parsed gives an empty list and a line in the log. The callbacks pass that
// list on all the same, so the procedure gets its call even when there is nothing in it.
std::vector<PlatformOrder> DataParesOrders(const std::string& data)
{
    const auto list = Util::DataParses(data);
    if (!list) return Log::Info("解析订单信息错误====={}", data), std::vector<PlatformOrder>();
    std::vector<PlatformOrder> orders;
    for (const engine::Payload& each : *list) {
        const auto text = [&](const char* key) { return Util::TextOf(each, key); };
        // Filled by position, so the order here must follow the order of the fields in
        // PlatformOrder. All of them are texts, and a swapped pair would compile.
        orders.push_back({text("orderNo"), text("prodId"), text("platStatus"), text("clientStatus"), text("orderSign"),
                          text("platOrderNo"), text("productId"), text("productPrice"), text("platCreateTime"),
                          text("ext")});
    }
    return orders;
}

}  // namespace

bool IapManager::IsSupportPayStatic()
{
    // The order of the tests matters: ignoring the SDK beats everything, then a mini-game with its
    // own SDK is answered without asking Java, and only the rest reach the platform call.
    if (core::AppSetting::IsIgnoreSDK) return false;
    if (core::AppSetting::IsXYXNativeMode() && VorqSDKManager::OtherPlatformSdk()) return true;
    return CallJava<bool>({"IsSupportPayStatic", "", Game, kTag});
}

void IapManager::Start()
{
    // Purchases are offered by default and the online setting "1" takes them away; any other
    // value, or none, leaves them on. The setting is read once, at the start.
    if (AppInfoManager::GetOnlineConfigParams("iOSpay") == "1") m_activeIapProduct = false;
}

void IapManager::Update()
{
    if (IapProcedure) IapProcedure->PollPendingOrders();
}

IIap::ProductInfo IapManager::GetProductInfo_Override(const std::string& gameKey) const
{
    // The caller gets a default ProductInfo, not an error, so it must cope with blank fields.
    if (!IapProcedure) return core::CLog::Warning("请先初始化内购"), IIap::ProductInfo();
    return IapProcedure->GetProductInfo(gameKey);
}

void IapManager::LoadProductInfo_Override(const std::vector<std::string>& gameKeys) const
{
    if (!IapProcedure) return core::CLog::Warning("请先初始化内购");
    IapProcedure->LoadProductInfo(gameKeys);
}

// --- the platform's answers ------------------------------------------------------------------------------------

void IapManager::startNewOrderCallback(const std::string& data)
{
    const std::string orderId = Util::TextOf(Util::DataParse(data), "orderId");
    Log::Info("SDK回调startNewOrderCallback orderId[{}]", orderId);
    // Merely noted. The empty id still goes to the procedure, which has to tell it from a real
    // order.
    if (orderId.empty()) Log::Info("订单为空");
    if (IapProcedure) IapProcedure->StartNewOrder(orderId);
}

void IapManager::platSucceedCallback(const std::string& data)
{
    const engine::Payload answer = Util::DataParse(data);
    const std::string orderId = Util::TextOf(answer, "orderId");
    Log::Info("解析SDK回调信息[{}]", answer.size());
    Log::Info("SDK回调platSucceedCallback orderId[{}]", orderId);
    // The "json" part is passed on as the raw text it came in, without being parsed here.
    if (IapProcedure) IapProcedure->OnPurchaseSuccess(orderId, Util::TextOf(answer, "json"));
}

void IapManager::payFailedCallback(const std::string& data)
{
    const engine::Payload answer = Util::DataParse(data);
    Log::Info("SDK回调payFailedCallback orderId[{}] errorMsg[{}]", Util::TextOf(answer, "orderId"),
              Util::TextOf(answer, "errorMsg"));
    // Order and message end in the log; the procedure learns only that the purchase failed, not
    // which one.
    if (IapProcedure) IapProcedure->OnPurchaseFailed();
}

void IapManager::getFailedOrdersByPlatCallback(const std::string& data)
{
    Log::Info("SDK回调getFailedOrdersByPlatCallback[{}]", data);
    // Shares its handler with getFixOrdersByPlatCallback. The flag alone tells them apart: false
    // for failed orders, true for orders to fix.
    if (IapProcedure) IapProcedure->RepairPendingOrders(false, DataParesOrders(data));
}

void IapManager::getFixOrdersByPlatCallback(const std::string& data)
{
    Log::Info("SDK回调getFixOrdersByPlatCallback[{}]", data);
    if (IapProcedure) IapProcedure->RepairPendingOrders(true, DataParesOrders(data));
}

void IapManager::startRestoreStaticCallback(const std::string& data)
{
    Log::Info("IAP: 恢复购买的回调:data=[{}]", data);
    if (IapProcedure) IapProcedure->OnRestoreResult(DataParesOrders(data));
}

void IapManager::getSubscriptionResultCallBack(const std::string& data)
{
    Log::Info("IAP: getSubscriptionResultCallBack:data=[{}]", data);
    const engine::Payload answer = Util::DataParse(data);
    const auto text = [&](const char* key) { return Util::TextOf(answer, key); };
    const std::string product = text("pProductID"), state = text("iStatue"), end = text("expiresDate");
    Log::Info("SDK回调getSubscriptionResultCallBack pProductID[{}] iStatue[{}]  expiresDate[{}]", product, state, end);
    // State and expiry date stay texts; reading them is left to the procedure.
    if (IapProcedure) IapProcedure->OnSubscriptionStatus(product, state, end);
}

}  // namespace sdk
