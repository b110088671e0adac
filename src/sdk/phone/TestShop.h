#pragma once

#include <set>

#include "engine/tasks/Task.h"
#include "sdk/phone/TestWindow.h"

namespace sdk {

class Phone;

/// The phone's shop. It sells everything for nothing, and says so. Its book of orders outlives the game's own files,
/// and every entry is on the disk before the game hears of it.
class TestShop : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TestShop>& type) { type.Name("Phone.TestShop").Base<engine::Component>(); }

    enum class PayAnswer {
        ask,   ///< the player decides
        yes,   ///< paid at once
        no,    ///< cancelled
        fail,  ///< the shop refuses the payment
        late,  ///< paid after some seconds
        lost,  ///< paid, but this run of the game hears nothing of it
        deaf,  ///< paid, but the shop misses that the goods were delivered
    };
    /// From now on, and for payments that are asked for.
    void AnswerPayments(PayAnswer now, double seconds = 0);
    /// Another account: its book may be shared with other phones.
    void SignIn(const std::string& bookFile);
    bool Refund(const std::string& orderId);
    std::vector<std::string> Orders() const;  ///< a line for each

    struct Order {
        std::string id, product, price;
        std::string device;
        std::string ext;  ///< what the game has said with it
        std::string time;
        bool pending = false;  ///< will be paid
        bool paid = false, delivered = false, refunded = false;
        static void Describe(engine::TypeBuilder<Order>& type);
    };
    struct Book {
        int orders = 0;  ///< ever made
        std::vector<Order> open;
        static void Describe(engine::TypeBuilder<Book>& type);
    };

    void OnCreated() override;
    void Update() override;

private:
    struct Product {
        std::string title, price, currency;
        bool isForGood = false, isSubscription = false;
    };
    struct Sheet {
        std::string order;
        engine::Ref<TestWindow> window;
    };

    void DefineOrders(Phone& phone);
    void DefineProducts(Phone& phone);
    Product Find(const std::string& product) const;
    std::string Describe(const std::string& product) const;
    Order* FindOrder(const std::string& id);
    bool IsOfThisPhone(const Order& order) const;
    engine::Task<> TellThatBookIsLost();
    /// With `ext`, only what was ordered with the same: several players may use the phone, and each can buy.
    bool Owns(const std::string& product, const std::string* ext = nullptr) const;

    void Sell(const std::string& product, const std::string& ext);
    void Ask(const Order& order);
    void Answer(const std::string& order, PayAnswer answer);
    engine::Task<> PayLater(std::string order);
    engine::Task<> CloseSheet(engine::Ref<TestWindow> window);
    void Pay(const std::string& order);
    void Confirm(const std::string& order);
    void TellOrders(const char* callback, const std::function<bool(const Order&)>& isListed) const;
    void TellSubscription(const std::string& product) const;
    bool Save();

    const Phone* phone = nullptr;  // of the same object
    std::string path;
    Book book;
    bool isBookRead = false;  ///< else a new order would take the place of all that stand in it
    PayAnswer answer = PayAnswer::ask;
    double lateSeconds = 0;
    std::set<std::string> silent;  ///< orders that this run doesn't hear of
    std::vector<Sheet> sheets;
    double pricesFrom = 0;
};
std::span<const engine::EnumEntry> EnumNames(TestShop::PayAnswer);

}  // namespace sdk
