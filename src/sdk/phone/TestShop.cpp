#include "sdk/phone/TestShop.h"

#include "core/Ports.h"
#include "core/frame/GameFrameEntry.h"
#include "core/log/CLog.h"
#include "core/time/TimeHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "engine/tasks/Wait.h"
#include "sdk/SDKToolManager.h"
#include "sdk/files/Util.h"
#include "sdk/phone/Phone.h"
#include "sdk/purchases/PurchaseRecords.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/lang/LangModule.h"

namespace sdk {
namespace {

using engine::Value;
using ui::GameFrameWorkLang;
using Arguments = Phone::Arguments;

constexpr const char* kOwnBook = "/shop.json";
constexpr double kPricesCome = 1;  // seconds after they were asked for

std::string Json(std::initializer_list<std::pair<const char*, std::string>> entries)
{
    engine::Payload payload;
    for (const auto& [key, text] : entries) payload[key] = text;
    return engine::ToText(payload);
}

/// In the game's words, as soon as it has any.
std::string GameText(const std::string& key)
{
    auto* texts = core::GameFrameEntry::HaveModule<ui::LangModule>();
    return texts && texts->Initialized ? texts->Get(key) : key;
}

}  // namespace

std::span<const engine::EnumEntry> EnumNames(TestShop::PayAnswer)
{
    using Answer = TestShop::PayAnswer;
    static constexpr engine::EnumEntry names[] = {{"ask", int(Answer::ask)},   {"yes", int(Answer::yes)},
                                                  {"no", int(Answer::no)},     {"fail", int(Answer::fail)},
                                                  {"late", int(Answer::late)}, {"lost", int(Answer::lost)},
                                                  {"deaf", int(Answer::deaf)}};
    return names;
}

void TestShop::Order::Describe(engine::TypeBuilder<Order>& type)
{
    type.Name("Phone.Order").Field<&Order::id>("id").Field<&Order::product>("product").Field<&Order::price>("price");
    type.Field<&Order::device>("device").Field<&Order::ext>("ext").Field<&Order::time>("time");
    type.Field<&Order::pending>("pending");
    type.Field<&Order::paid>("paid").Field<&Order::delivered>("delivered").Field<&Order::refunded>("refunded");
}

void TestShop::Book::Describe(engine::TypeBuilder<Book>& type)
{
    type.Name("Phone.Book").Field<&Book::orders>("orders").Field<&Book::open>("open");
}

void TestShop::OnCreated()
{
    Phone& own = *GetObject().GetComponent<Phone>();
    phone = &own;
    SignIn(own.Folder() + kOwnBook);
    DefineOrders(own);
    DefineProducts(own);
}

// --- the book --------------------------------------------------------------------------------------------------

void TestShop::SignIn(const std::string& bookFile)
{
    path = bookFile;
    book = {};
    const auto read = [this](std::string_view text) {
        auto stored = engine::ReadRecord<Book>(text, {.mustBeOwn = true});
        if (stored) book = *std::move(stored);
        return stored.has_value();
    };
    std::string text;
    const auto result = engine::Files::ReadReplaced(path, read, text);
    isBookRead = result != engine::Files::ReadResult::Failed;
    if (!isBookRead) core::CLog::Warning(path + " can't be read, and nothing is sold");
    if (result == engine::Files::ReadResult::Damaged) TellThatBookIsLost();
    for (Order& order : book.open)  // meanwhile the money has come
        if (std::exchange(order.pending, false)) order.paid = true;
}

engine::Task<> TestShop::TellThatBookIsLost()
{
    co_await engine::Until([] { return core::GameFrameEntry::IsStarted(); });  // before, there are no windows
    core::Port<core::WindowsPort>::Get().ShowUnreadable(path);
}

/// The last copy, too, has to know what was paid for.
bool TestShop::Save()
{
    const auto save = [this, text = engine::WriteRecord(book)] {
        return engine::Files::Replace(path, text, engine::Files::Keep::LastCopy);
    };
    const bool saved = save();
    if (saved)
        save();
    else
        core::CLog::Warning("can't write " + path);
    return saved;
}

/// In a book of its own all are, even if the phone has forgotten its name.
bool TestShop::IsOfThisPhone(const Order& order) const
{
    return order.device == phone->DeviceId() || path == phone->Folder() + kOwnBook;
}

TestShop::Order* TestShop::FindOrder(const std::string& id)
{
    const auto found = std::ranges::find(book.open, id, &Order::id);
    return found == book.open.end() ? nullptr : &*found;
}

bool TestShop::Refund(const std::string& orderId)
{
    Order* order = FindOrder(orderId);
    if (!order || !order->paid) return false;
    order->refunded = true;
    return Save();
}

std::vector<std::string> TestShop::Orders() const
{
    std::vector<std::string> lines;
    for (const Order& order : book.open)
        lines.push_back(fmt::format("{} {} {} {}{}{}", order.id, order.product, order.price,
                                    order.pending ? "pending"
                                    : order.paid  ? "paid"
                                                  : "not paid",
                                    order.delivered ? ", delivered" : "", order.refunded ? ", refunded" : ""));
    return lines;
}

// --- products --------------------------------------------------------------------------------------------------

/// "platform.json" lists them under "products". A price has its currency's sign in front.
TestShop::Product TestShop::Find(const std::string& product) const
{
    const Value listed(product);
    const Value found = phone->GetAnswers().Find("products", {&listed, 1});
    if (!found.Is<engine::Payload>()) return {};
    const auto& entry = found.Get<engine::Payload>();
    const std::string type = Util::TextOf(entry, "type"), price = GameText(Util::TextOf(entry, "price"));
    const std::size_t sign = std::min(price.find_first_of("0123456789"), price.size());
    return {GameText(Util::TextOf(entry, "title")), price.substr(sign), price.substr(0, sign),
            type == IapDefine::NoConsumable, type == IapDefine::subscription};
}

std::string TestShop::Describe(const std::string& product) const
{
    const Product found = Find(product);
    if (found.title.empty() || engine::Clock::Unscaled() < pricesFrom) return "";
    return Json({{"sku", product},
                 {"title", found.title},
                 {"description", GameFrameWorkLang::Get("Test.PayText")},
                 {"price", found.price},
                 {"priceCountryApiType", found.currency}});
}

void TestShop::DefineProducts(Phone& own)
{
    own.Add("isSupportPayStatic", [](Arguments) { return true; });
    own.Add("isNeedResotreStatic", [](Arguments) { return true; });
    own.Add("getProductInfoStatic", [this](Arguments skus) { return Describe(skus[0].ToText()); });
    own.Add("loadProductInfoStatic", [this](Arguments) {
        pricesFrom = engine::Clock::Unscaled() + kPricesCome;
        return Value();
    });
}

bool TestShop::Owns(const std::string& product, const std::string* ext) const
{
    return std::ranges::any_of(book.open, [&](const Order& order) {
        return order.product == product && order.paid && !order.refunded && (!ext || order.ext == *ext);
    });
}

// --- a sale ----------------------------------------------------------------------------------------------------

void TestShop::Sell(const std::string& product, const std::string& ext)
{
    const auto refuse = [] { Phone::Tell("startNewOrderCallback", R"({"orderId":""})"); };
    if (!isBookRead) return SDKToolManager::ShowToast(GameFrameWorkLang::Get("GF.SaveDataError")), refuse();
    const Product found = Find(product);
    const bool isOwned = (found.isForGood || found.isSubscription) && Owns(product, &ext);
    if (found.title.empty() || isOwned) {
        if (isOwned)
            if (auto* window = TestWindow::Open(found.title, GameFrameWorkLang::Get("Test.Owned"), {}))
                window->Offer(
                    {{GameFrameWorkLang::Get("GF.Close"), engine::Callback<void()>::To<&TestWindow::Close>(window)}});
        return refuse();
    }
    // Who has lost patience and asks again goes on with the same order, instead of paying twice.
    const auto isUnderWay = [&](const Order& order) {
        return order.product == product && order.ext == ext && !order.refunded &&
               (order.pending || silent.contains(order.id));
    };
    if (const auto order = std::ranges::find_if(book.open, isUnderWay); order != book.open.end())
        return Phone::Tell("startNewOrderCallback", Json({{"orderId", order->id}}));
    Order& order = book.open.emplace_back();
    // With the time: a lost book counts from 1 again, but the player's records still know its orders as delivered.
    order.id =
        fmt::format("{}-{}-{}", phone->DeviceId().substr(0, 8), engine::Clock::UtcMilliseconds() / 1000, ++book.orders);
    order.product = product;
    order.price = found.currency + found.price;
    order.device = phone->DeviceId();
    order.ext = ext;
    order.time = engine::ToText(core::TimeHelper::Now(), "yyyy-MM-dd HH:mm:ss");
    Save();
    Phone::Tell("startNewOrderCallback", Json({{"orderId", order.id}}));
    answer == PayAnswer::ask ? Ask(order) : Answer(order.id, answer);
}

void TestShop::Ask(const Order& order)
{
    const auto choose = [&](PayAnswer chosen) {
        return TestWindow::Action(this, [this, id = order.id, chosen] { Answer(id, chosen); });
    };
    const std::string text =
        fmt::format("{}\n{}\n\n{}", Find(order.product).title, order.price, GameFrameWorkLang::Get("Test.PayText"));
    sheets.push_back({order.id, TestWindow::Open(GameFrameWorkLang::Get("Test.Pay"), text,
                                                 {{GameFrameWorkLang::Get("Test.TakeIt"), choose(PayAnswer::yes)},
                                                  {GameFrameWorkLang::Get("Test.Cancel"), choose(PayAnswer::no)}})});
}

void TestShop::AnswerPayments(PayAnswer now, double seconds)
{
    answer = now;
    lateSeconds = seconds;
    if (now == PayAnswer::ask) return;
    for (const Sheet& sheet : std::vector(sheets)) Answer(sheet.order, now);
}

/// Who can't be asked, or whose game has gone away under the sheet, doesn't buy.
void TestShop::Update()
{
    for (const Sheet& sheet : std::vector(sheets))
        if (!sheet.window) Answer(sheet.order, PayAnswer::no);
}

void TestShop::Answer(const std::string& id, PayAnswer chosen)
{
    const auto sheet = std::ranges::find(sheets, id, &Sheet::order);
    if (sheet != sheets.end()) {
        if (sheet->window) CloseSheet(sheet->window);
        sheets.erase(sheet);
    }
    Order* order = FindOrder(id);
    if (!order || order->paid || order->pending) return;
    switch (chosen) {
        case PayAnswer::late:
            order->pending = true;
            Save();
            PayLater(id);
            return;
        case PayAnswer::lost:
            silent.insert(id);
            return Pay(id);
        case PayAnswer::no:
            return Phone::Tell("payFailedCallback", Json({{"orderId", id}, {"errorMsg", "cancelled"}}));
        case PayAnswer::fail:
            return Phone::Tell("payFailedCallback", Json({{"orderId", id}, {"errorMsg", "the payment was refused"}}));
        default:
            return Pay(id);
    }
}

/// The game hears the answer first: what it has asked meanwhile lies below the sheet.
engine::Task<> TestShop::CloseSheet(engine::Ref<TestWindow> window)
{
    co_await engine::Frames(2);
    if (window) window->Close();
}

engine::Task<> TestShop::PayLater(std::string order)
{
    co_await engine::UnscaledSeconds(lateSeconds);
    Pay(order);
}

void TestShop::Pay(const std::string& id)
{
    Order* order = FindOrder(id);
    if (!order) return;
    order->pending = false;
    order->paid = true;
    if (!Save()) {
        order->paid = false;
        return Phone::Tell("payFailedCallback", Json({{"orderId", id}, {"errorMsg", "the shop's book is full"}}));
    }
    if (silent.contains(id)) return;
    const std::string details = Json({{"productId", order->product},
                                      {"productPrice", order->price.substr(order->price.find_first_of("0123456789"))},
                                      {"pltOrderNum", id},
                                      {"createTime", order->time},
                                      {"ext", order->ext},
                                      {"orderSign", "test"}});
    Phone::Tell("platSucceedCallback", Json({{"orderId", id}, {"json", details}}));
}

// --- open orders, what is owned, subscriptions -----------------------------------------------------------------

void TestShop::DefineOrders(Phone& own)
{
    const auto isOpen = [this](const Order& order) {
        return IsOfThisPhone(order) && order.paid && !order.delivered && !order.refunded && !silent.contains(order.id);
    };
    own.Add("hasUnFinishOrderStatic", [=, this](Arguments product) {
        return std::ranges::any_of(
            book.open, [&](const Order& order) { return isOpen(order) && order.product == product[0].ToText(); });
    });
    own.Add("newOrderInfoByGameStatic",
            [this](Arguments sale) { return Sell(sale[0].ToText(), sale[1].ToText()), Value(); });
    own.Add("buySuccessCallBackFormUserStatic", [this](Arguments id) { return Confirm(id[0].ToText()), Value(); });
    own.Add("fixOrderResultByPlatStatic", [this](Arguments id) { return Confirm(id[0].ToText()), Value(); });
    own.Add("getFailedOrdersByPlatStatic",
            [=, this](Arguments) { return TellOrders("getFailedOrdersByPlatCallback", isOpen), Value(); });
    own.Add("getFixOrdersByPlatStatic",
            [](Arguments) { return Phone::Tell("getFixOrdersByPlatCallback", "[]"), Value(); });
    own.Add("startRestoreStatic", [this](Arguments) {
        std::set<std::pair<std::string, std::string>> listed;
        TellOrders("startRestoreStaticCallback", [&](const Order& order) {
            const bool isOwned = order.paid && !order.refunded && Find(order.product).isForGood;
            return isOwned && listed.emplace(order.product, order.ext).second;
        });
        return Value();
    });
    own.Add("getSubscriptionResultStatic",
            [this](Arguments product) { return TellSubscription(product[0].ToText()), Value(); });
}

void TestShop::Confirm(const std::string& id)
{
    Order* order = FindOrder(id);
    if (!order || order->delivered || answer == PayAnswer::deaf) return;
    order->delivered = true;
    order->delivered = Save();
}

void TestShop::TellOrders(const char* callback, const std::function<bool(const Order&)>& isListed) const
{
    std::vector<std::string> all;
    for (const Order& order : book.open)
        if (isListed(order))
            all.push_back(Json({{"orderNo", order.id},
                                {"prodId", order.product},
                                {"productId", order.product},
                                {"platStatus", "1"},
                                {"clientStatus", order.delivered ? "1" : "0"},
                                {"platOrderNo", order.id},
                                {"productPrice", order.price},
                                {"platCreateTime", order.time},
                                {"ext", order.ext}}));
    Phone::Tell(callback, fmt::format("[{}]", fmt::join(all, ",")));
}

void TestShop::TellSubscription(const std::string& product) const
{
    constexpr const char *kRuns = "1", *kEnded = "2";
    Phone::Tell(
        "getSubscriptionResultCallBack",
        Json({{"pProductID", product}, {"iStatue", Owns(product) ? kRuns : kEnded}, {"expiresDate", "2099-12-31"}}));
}

}  // namespace sdk
