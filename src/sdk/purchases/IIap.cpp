#include "sdk/purchases/IIap.h"

#include <cmath>

#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/tasks/Wait.h"
#include "engine/web/WebRequest.h"
#include "sdk/IapManager.h"
#include "sdk/ReportManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/files/Util.h"
#include "ui/windows/ConfirmTips.h"

namespace sdk {
namespace {

using core::AppSetting;
using core::CLog;
using engine::Clock;
using engine::Log;
using ui::ConfirmTips;
using ui::GameFrameWorkLang;
using TextKey = GameFrameWorkLang::GameFrameWorkLangKey;

constexpr double kFixPolls = 30, kFailedPolls = 5;  // seconds of the game
constexpr double kPatience = 30;                    // seconds

int Hundredths(const std::string& price)
{
    return static_cast<int>(std::lround(engine::ParseNumber(price).value_or(0) * 100));
}

PlatformOrder OrderOf(const std::string& orderId, const engine::Payload& details)
{
    const auto text = [&](const char* key) { return Util::TextOf(details, key); };
    PlatformOrder order;
    order.orderId = orderId;
    order.orderSign = text("orderSign");
    order.platOrderNo = text("pltOrderNum");
    order.productID = order.productId = text("productId");
    order.productPrice = text("productPrice");
    order.platCreateTime = text("createTime");
    order.ext = text("ext");
    return order;
}

/// What was bought without an account belongs to whom the shop of then belongs.
std::string OwnerOf(const PlatformOrder& order)
{
    const std::string player = order.Player();
    return player.empty() ? core::GlobalData::OwnerOfLocalShop() : player;
}

/// What somebody bought who played here before waits for them. What is nobody's comes to whoever plays.
bool IsOfAnotherPlayer(const PlatformOrder& order)
{
    const std::string owner = OwnerOf(order);
    return !owner.empty() && owner != core::GlobalData::LoginUserID();
}

bool WaitsForGoods(const PlatformOrder& order) { return order.orderStats == "1" && order.clientStatus == "0"; }

/// Of an order that the shop lists as failed. Who has the goods already tells the shop once more.
bool NothingIsDue(const PlatformOrder& order)
{
    if (WaitsForGoods(order)) return false;
    if (order.orderStats == "1") IapManager::BuySuccessCallBackFormUserStatic(order.orderId);
    return true;
}

}  // namespace

ServerOrderInfo::ServerOrderInfo(const PlatformOrder& order, CommdityChannel channel)
    : orderNo(order.orderId),
      orderSign(order.orderSign),
      gameId(std::to_string(AppSetting::GameId)),
      gameChannel(IapManager::GetMarketType_Override()),
      platOrderNo(order.platOrderNo),
      platCreateTime(order.platCreateTime),
      productId(order.productId),
      productPrice(Hundredths(order.productPrice)),
      commdityChannel(channel)
{
    Log::Info("GameId={}", gameId);
}

// --- the product table -----------------------------------------------------------------------------------------

void IIap::InitIap(bool frameworkLoading)
{
    listeners.Clear();
    listeners.Add<&IIap::ResetOnExit>(this, core::GlobalEventType::MineGameExitLogic);
    payEnabled = IapManager::IsSupportPayStatic();
    useFrameworkLoading = frameworkLoading;
    LoadProductTable();
}

engine::Task<> IIap::LoadProductTable()
{
    const std::string path = engine::Paths::Get().streamingAssets + "/" + ProductTable::kFile;
    CLog::IAPLog("加载商品配置表=" + path);
    engine::WebRequest request(path);
    request.Send();
    co_await engine::Done(&request);
    if (!request.Error().empty()) {
        CLog::Warning("加载商品配置表发生错误=" + request.Error());
        SDKToolManager::ShowToast("商品表读取错误，请添加正确的商品表");
    }
    OnProductTableLoaded(request.Error().empty() ? request.Body() : "");
}

void IIap::OnProductTableLoaded(const std::string& xml)
{
    products = {};
    if (xml.empty())
        CLog::Warning("本地不存在内购配置文件");
    else if (auto table = ProductTable::Read(xml))
        products = *std::move(table);
    else
        SDKToolManager::ShowToast("警告：内购配置文件错误");
    lastFixPoll = Clock::Scaled() - kFixPolls;
    lastFailedPoll = Clock::Scaled() - kFailedPolls;
    initialised = true;
    IapManager::I().IapProcedure = this;
    CLog::IAPLog("IAP:内购初始化完成");
    InitOver();
}

void IIap::InitOver()
{
    std::vector<std::string_view> skus;
    for (const auto& [key, product] : products.rows) skus.push_back(product.productID);
    IapManager::LoadProductInfoStatic(fmt::format("{}", fmt::join(skus, ":")));
}

/// Nobody waits for a payment any more. Its goods come all the same, in the next game.
void IIap::ResetOnExit()
{
    CloseWaiting();
    initialised = false;
    products = {};
    ordersAtServer.clear();
}

// --- a purchase ------------------------------------------------------------------------------------------------

void IIap::StartBuyProduct(const std::string& productId, const std::string& ext)
{
    CLog::IAPLog("IAP:RequestBuyProduct：productID=[" + productId + "]");
    if (!payEnabled || !initialised) return;
    CLog::IAPLog("IAP:StartBuyProduct:productID[" + productId + "]");
    currentProductId = productId;
    IapManager::HasUnFinishOrderStatic(productId);
    CLog::IAPLog("IAP:BugProduct:productID[" + productId + "]");
    if (productId.empty()) return;
    ShowWaitingAndWatch();
    IapManager::NewOrderInfoByGameStatic(productId, PlatformOrder::ExtOf(core::GlobalData::LoginUserID(), ext));
}

void IIap::StartNewOrder(const std::string& orderId)
{
    if (!orderId.empty()) return void(currentOrderId = orderId);
    CloseWaiting();
    ForgetPurchase();
}

/// Of two purchases at once the shop answers for one that is no longer current: its goods come with the next poll.
void IIap::OnPurchaseSuccess(const std::string& orderId, const std::string& json)
{
    if (orderId.empty() || orderId != currentOrderId)
        return Log::Info("订单号异常:orderId=[{}]  currOrderId=[{}]", orderId, currentOrderId);
    PlatformOrder order = OrderOf(orderId, json.empty() ? engine::Payload() : Util::DataParse(json));
    if (order.productID.empty()) order.productID = currentProductId;
    if (order.productID != currentProductId)
        Log::Warning("商品ID不一致 SDKproductId[{}] currProductID[{}]", order.productID, currentProductId);
    if (IsOfAnotherPlayer(order) || Delivered().Has(orderId)) return CloseWaiting(), ForgetPurchase();
    if (IsUserServer) {
        ordersAtServer[orderId] = order.productID;
        return SendOrderServer({ServerOrderInfo(order, CommdityChannel::Buy)});
    }
    CloseWaiting();
    if (!Deliver(orderId, order.productID, CommdityChannel::Buy)) return CLog::Error("发送道具失败:" + order.productID);
    FinishPurchaseSuccess();
}

void IIap::ReceiveServerBuyResult(const std::string& orderId, CommdityChannel channel, int code)
{
    const auto order = ordersAtServer.extract(orderId);
    const bool isCurrent = orderId == currentOrderId;
    if (isCurrent) CloseWaiting();
    if (code != 0) return CLog::IAPLog("服务器验单失败，道具未发送");
    if (order && Deliver(orderId, order.mapped(), channel) && isCurrent) FinishPurchaseSuccess();
}

/// The id is kept first: goods that make somebody stumble are still given once only.
bool IIap::Deliver(const std::string& orderId, const std::string& productId, CommdityChannel channel)
{
    IDeliveredOrders& delivered = Delivered();
    if (!delivered.Has(orderId)) {
        delivered.Add(orderId, productId);
        if (!DeliverProduct(productId, channel)) {
            delivered.Owe(orderId);
            if (strangeOrders.insert(orderId).second)
                CLog::IAPLog("IAP: the order stays open: " + orderId + " [" + productId + "]");
            return false;
        }
    }
    if (!delivered.Save()) {
        CLog::Warning("IAP: the goods aren't saved yet, so the order stays open: " + orderId);
    } else if (channel == CommdityChannel::FixOrders) {
        IapManager::FixOrderResultByPlatStatic(orderId, "1", "");
    } else {
        IapManager::BuySuccessCallBackFormUserStatic(orderId);
    }
    return true;
}

void IIap::FinishPurchaseSuccess()
{
    SDKToolManager::ShowToast(GameFrameWorkLang::Get(TextKey::IapBuySuc));
    ForgetPurchase();
    ProductBuyOver(true);
}

void IIap::OnPurchaseFailed()
{
    CloseWaiting();
    ForgetPurchase();
    ProductBuyOver(false);
}

// --- waiting ---------------------------------------------------------------------------------------------------

void IIap::ShowWaitingAndWatch()
{
    useFrameworkLoading ? ConfirmTips::ShowLoadingUI() : ShowWaitLodingUI();
    StartTimeoutWatch();
}

void IIap::CloseWaiting()
{
    useFrameworkLoading ? ConfirmTips::CloseLoadingUI() : CloseWaitLodingUI();
    watchingTimeout = false;
    ConfirmTips::CloseConfirm();
}

void IIap::StartTimeoutWatch()
{
    watchingTimeout = true;
    watchStart = Clock::Awake();
    Log::Info("开始检测超时：{}", watchingTimeout);
    Log::Info("weekTime：{}", watchStart);
}

void IIap::CheckPurchaseTimeout()
{
    using Action = engine::Callback<void()>;
    if (!watchingTimeout || Clock::Awake() - watchStart < kPatience) return;
    watchingTimeout = false;
    ConfirmTips::ShowConfirm(GameFrameWorkLang::Get(TextKey::TimeOutTipes), Action::To<&IIap::StartTimeoutWatch>(this),
                             GameFrameWorkLang::Get("Iap.Wait"), GameFrameWorkLang::Get("GF.Close"),
                             Action::To<&IIap::CloseWaiting>(this));
}

// --- open orders -----------------------------------------------------------------------------------------------

void IIap::PollPendingOrders()
{
    if (!payEnabled || !initialised || products.rows.empty()) return;
    const double now = Clock::Scaled();
    if (now - lastFixPoll > kFixPolls) {
        lastFixPoll = now;
        IapManager::GetFixOrdersByPlatStatic();
    }
    if (now - lastFailedPoll > kFailedPolls) {
        lastFailedPoll = now;
        IapManager::GetFailedOrdersByPlatStatic();
        for (const PlatformOrder& order : Delivered().Owed())
            Deliver(order.orderId, order.productID, CommdityChannel::FailedOrders);
    }
    CheckPurchaseTimeout();
}

void IIap::RepairPendingOrders(bool isFixOrders, std::vector<PlatformOrder> orders)
{
    if (!initialised) return;
    std::erase_if(orders, &IsOfAnotherPlayer);
    std::erase_if(orders, [this](const PlatformOrder& order) {
        const bool isOthers = AppSetting::IsGameColletion && !products.FindProductById(order.productID);
        if (isOthers) CLog::IAPLog("IAP:移除非本玩法处理的订单：productID=" + order.productID + " ");
        return isOthers;
    });
    if (orders.empty()) return CLog::IAPLog("IAP:没有需要处理的订单");
    CLog::IAPLog(engine::Format("IAP:异常订单处理：isFixOrders={0} 订单个数={1}", isFixOrders, orders.size()));
    if (!isFixOrders) std::erase_if(orders, &NothingIsDue);
    if (orders.empty()) return CLog::IAPLog("IAP:没有需要处理的正确状态订单");
    const auto channel = isFixOrders ? CommdityChannel::FixOrders : CommdityChannel::FailedOrders;
    if (!IsUserServer) {
        for (const PlatformOrder& order : orders) Deliver(order.orderId, order.productID, channel);
    } else if (isFixOrders) {
        CLog::IAPLog("内购服务器流程发送完成");
    } else {
        std::vector<ServerOrderInfo> checked;
        for (const PlatformOrder& order : orders) {
            ordersAtServer[order.orderId] = order.productID;
            checked.emplace_back(order, channel);
        }
        SendOrderServer(checked);
    }
}

// --- restoring -------------------------------------------------------------------------------------------------

void IIap::StartRestore()
{
    if (!payEnabled || !initialised) return;
    const auto report = ReportManager::I().GetNewReportJsonData<report::resume_request>();
    report->sku = "全部非消息型商品";
    ReportManager::I().NewReport(*report);
    IapManager::StartRestoreStatic();
    ShowWaitingAndWatch();
}

/// The shop lists what was bought by its own customer, whoever of them played.
void IIap::OnRestoreResult(std::vector<PlatformOrder> orders)
{
    CloseWaiting();
    std::erase_if(orders, [this](const PlatformOrder& order) {
        return OwnerOf(order) != core::GlobalData::LoginUserID() && !Delivered().Has(order.orderId);
    });
    const bool isBack = !orders.empty() && BringBack(orders);
    SDKToolManager::ShowToast(isBack ? GameFrameWorkLang::Get(TextKey::IapRestoreSuc)
                                     : GameFrameWorkLang::Get("Iap.NothingBought"));
    RestoreOver();
}

bool IIap::BringBack(const std::vector<PlatformOrder>& orders)
{
    std::vector<std::string_view> ids;
    for (const PlatformOrder& order : orders) {
        CLog::IAPLog("IAP: 恢复商品:data=[" + order.productID + "]");
        ids.push_back(order.productID);
    }
    const auto report = ReportManager::I().GetNewReportJsonData<report::resume_success>();
    report->sku = fmt::format("{}", fmt::join(ids, "~"));
    ReportManager::I().NewReport(*report);
    bool isBack = false;
    for (const PlatformOrder& order : orders) {
        if (WaitsForGoods(order) && !Delivered().Has(order.orderId)) {  // all that it holds is due, once
            isBack |= Deliver(order.orderId, order.productID, CommdityChannel::FailedOrders);
            continue;
        }
        if (!DeliverProduct(order.productID, CommdityChannel::RestoreOrders)) continue;
        Delivered().Add(order.orderId, order.productID);
        isBack = true;
    }
    if (isBack) Delivered().Save();
    return isBack;
}

}  // namespace sdk
