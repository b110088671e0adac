/*
 * Plays purchases against a simulated shop and checks that what was paid arrives once, whatever
 * goes wrong on the way. TestShop on the phone takes the money and keeps the book of orders,
 * SmallShop is the game's side that hands out goods, and Bag is what the player has, with one copy
 * in memory and one on disk. Buy tells the till how to answer, sends the request and lets half a
 * second pass. StartAgain ends the program, goes back to the saved copy and gives the shop time to
 * offer open orders again.
 */
#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "sdk/IapManager.h"
#include "sdk/SdkStage.h"
#include "sdk/files/Util.h"
#include "sdk/phone/TestShop.h"
#include "sdk/purchases/IapProcedureBase.h"

namespace sdk {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
using Pay = TestShop::PayAnswer;

// Type 1 is used up and can be bought again, type 0 is owned for good, and type 2 is a
// subscription. The game asks by GameKey, while the shop's book knows the productID.
constexpr const char* kProducts = R"(<Products ProductKey="key">
  <Product GameKey="fish" productID="shop.fish" productType="1"/>
  <Product GameKey="cream" productID="shop.cream" productType="1"/>
  <Product GameKey="hat" productID="shop.hat" productType="0"/>
  <Product GameKey="club" productID="shop.club" productType="2"/>
  <Product GameKey="later" productID="shop.later" productType="1"/>
</Products>)";

// The types must match those in kProducts. The price is a text here, and the server test expects
// "$4.99" to arrive as 499.
constexpr const char* kShop = R"({ "isDebugVersion": false, "products": {
  "shop.fish": { "type": 1, "title": "Fish", "price": "$4.99" }, "shop.cream": { "type": 1, "title": "Cream", "price": "$1" },
  "shop.hat": { "type": 0, "title": "Hat", "price": "$2" }, "shop.club": { "type": 2, "title": "Club", "price": "$3" },
  "shop.later": { "type": 1, "title": "?", "price": "$1" } } })";

/// What a player has, in memory and on the disk. A start reads what was saved.
struct Bag : IDeliveredOrders {
    struct Content {
        std::vector<std::string> goods, orders;
    };
    // Orders and goods are saved together, so a start never finds goods without the order that
    // brought them, or the other way round.
    Content now, saved;
    bool isDiskFull = false;

    bool Has(const std::string& order) const override { return std::ranges::count(now.orders, order) > 0; }
    void Add(const std::string& order, const std::string&) override { now.orders.push_back(order); }
    // Takes the order off the list again, so Has no longer counts it as delivered.
    void Owe(const std::string& order) override { std::erase(now.orders, order); }
    std::vector<PlatformOrder> Owed() const override { return {}; }
    bool Save() override
    {
        // A failed save leaves the old copy as it was and keeps what is in memory, so a later Save
        // can still succeed.
        if (!isDiskFull) saved = now;
        return !isDiskFull;
    }
};

// Records what the purchase code asks of a game: waiting windows, orders for the server, and
// states of owned goods. Consumed goods go straight into the Bag. The Bag is only referred to and
// must outlive the shop.
class SmallShop : public IapNewProcedureBase {
public:
    explicit SmallShop(Bag& bag) : bag(bag) {}
    void SendOrderServer(const std::vector<ServerOrderInfo>& orders) override
    {
        // No answer is given from here. A test that switches the server on calls
        // ReceiveServerBuyResult itself.
        for (const ServerOrderInfo& order : orders) checked.push_back(order);
    }
    void ShowWaitLodingUI() override { isWaiting = true; }
    void CloseWaitLodingUI() override { isWaiting = false; }
    std::vector<ServerOrderInfo> checked;
    // Pairs of key and state in the order they came. Each new SmallShop starts with none, so after
    // StartAgain the list holds only what came since then.
    std::vector<std::pair<std::string, int>> owned;
    bool isWaiting = false;

protected:
    bool ReceiveConsumableCommodity(CommdityChannel channel, const std::string& key) override
    {
        // "later" plays goods that the game can't hand out yet, and a restore must not bring back
        // what is used up. False leaves the order undelivered.
        if (key == "later" || channel == CommdityChannel::RestoreOrders) return false;
        bag.now.goods.push_back(key);
        return true;
    }
    bool ReshNonConsumableState(const NonConsumableState& state) override
    {
        owned.emplace_back(state.Gamekey, state.state);
        return true;
    }
    IDeliveredOrders& Delivered() override { return bag; }

private:
    Bag& bag;
};

class PurchaseTest : public SdkStage {
protected:
    PurchaseTest()
    {
        engine::Paths::Set({.data = saves.folder / "program",
                            .persistent = saves.folder.path,
                            .temporary = saves.folder.path,
                            .streamingAssets = saves.folder.path});
        // This replaces the plain file that SdkStage has already started with. It takes effect
        // when StartAgain opens the phone anew.
        engine::Files::Write(saves.folder / "platform.json", kShop);
        engine::Files::Write(saves.folder / ProductTable::kFile, kProducts);
        StartAgain();
    }
    /// What wasn't saved is gone.
    void StartAgain()
    {
        // The old shop goes first, while the services it was started on are still there.
        shop.reset();
        Restart();
        // The bag must be back at its saved state before the new shop starts, because open orders
        // are checked against it.
        bag.now = bag.saved;
        shop = std::make_unique<SmallShop>(bag);
        shop->InitIap(false);
        RunFor(2);
    }
    TestShop& Till() { return *Phone::Find()->GetObject().GetComponent<TestShop>(); }
    void Buy(const char* key, Pay answer, double seconds = 0)
    {
        // The seconds are the delay of the till's answer. With 0 the answer is in when Buy
        // returns. With 3 or more the payment is still open.
        Till().AnswerPayments(answer, seconds);
        shop->RequestBuyProduct(key, "from a window");
        RunFor(0.5);
    }
    /// "shop.fish paid, delivered"
    std::vector<std::string> Orders()
    {
        std::vector<std::string> all;
        for (const std::string& line : Till().Orders()) {
            // A line reads number, product, price, state. From "A1 shop.fish $4.99 paid,
            // delivered" the product starts at 3 and ends before the space at 12, and the state
            // starts at the space after the price. Joined, they give "shop.fish paid, delivered".
            const auto product = line.find(' ') + 1, price = line.find(' ', product);
            all.push_back(line.substr(product, price - product) + line.substr(line.find(' ', price + 1)));
        }
        return all;
    }

    Bag bag;
    std::unique_ptr<SmallShop> shop;
};

TEST_F(PurchaseTest, WhatWasPaidComesOnceWhoeverMissesAnAnswer)
{
    for (const Pay answer : {Pay::yes, Pay::late, Pay::lost, Pay::deaf}) {
        SCOPED_TRACE(engine::EnumName(answer));
        // Only the player's side is emptied. The till's book keeps the orders of earlier rounds,
        // which is why the last one is looked at below.
        bag.saved = {};
        StartAgain();
        Buy("fish", answer, 3);
        RunFor(6);
        // A lost answer brings nothing while the program runs. The order is found at the next
        // start.
        EXPECT_EQ(bag.now.goods.size(), answer == Pay::lost ? 0u : 1u);
        // The first start brings what is still missing, and the second shows that it doesn't come
        // again.
        for (int start = 0; start < 2; ++start) {
            StartAgain();
            RunFor(6);
            EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
            EXPECT_EQ(Orders().back(), "shop.fish paid, delivered");
        }
    }
}

TEST_F(PurchaseTest, WhoCancelsPaysNothingAndMayBuyAgain)
{
    Buy("fish", Pay::no);
    Buy("fish", Pay::fail);
    EXPECT_THAT(bag.now.goods, IsEmpty());
    // Neither the refusal nor the failure may leave an open purchase behind that would block this
    // one.
    Buy("fish", Pay::yes);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
}

TEST_F(PurchaseTest, WhoLeavesTheGameWaitsNoLonger)
{
    Buy("fish", Pay::late, 60);
    EXPECT_TRUE(shop->isWaiting);
    core::GlobalEventType::MineGameExitLogic.Send();
    EXPECT_FALSE(shop->isWaiting);
    shop->InitIap(false);
    // Forty seconds are enough for the question about a long payment, as the test on minutes in
    // the background shows. Leaving the game must have ended that wait, although the payment
    // itself goes on and arrives after sixty.
    RunFor(40);
    EXPECT_THAT(log.TakeErrors(), IsEmpty()) << "a question, which this stage can't show";
    RunFor(25);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
}

TEST_F(PurchaseTest, ALatePaymentWaitsForWhoBought)
{
    // Changes the player without ending the program: the old game is left, and the same shop
    // object is started again for the new login with an empty bag.
    const auto play = [&](const char* player) {
        core::GlobalData::SetLoginUserID(player);
        bag = {};  // everybody has their own
        core::GlobalEventType::MineGameExitLogic.Send();
        shop->InitIap(false);
        RunFor(1);
    };
    play("anna");
    Buy("fish", Pay::late, 10);
    play("ben");
    // Ben cancels the very product that Anna is still paying for. Her payment arrives while he
    // plays and must neither go to him nor be lost.
    Buy("fish", Pay::no);
    RunFor(20);
    EXPECT_THAT(bag.now.goods, IsEmpty());
    play("anna");
    RunFor(6);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));

    // An order made without a login belongs to no account, so whoever plays next on this device
    // gets it.
    play("");
    Buy("cream", Pay::late, 10);
    play("ben");
    RunFor(20);
    EXPECT_THAT(bag.now.goods, ElementsAre("cream")) << "it was the device's";
}

TEST_F(PurchaseTest, WhoBuysFromAShopThatHasLostItsBookGetsWhatWasPaid)
{
    Buy("fish", Pay::yes);
    // The bag still remembers the number of the first order. If the new book gave that number out
    // again, Has would report the cream as delivered and it would never come.
    ASSERT_TRUE(engine::Files::DeleteReplaced(Phone::Find()->Folder() + "/shop.json"));
    StartAgain();
    Buy("cream", Pay::yes);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish", "cream"));
}

TEST_F(PurchaseTest, ABookThatCantBeReadNowIsntWrittenOver)
{
    Buy("fish", Pay::lost);
    const std::string book = Phone::Find()->Folder() + "/shop.json", shelf = saves.folder / "shelf";
    // The book has two files, shop.json and shop.json.last. Both are taken away, so neither can
    // stand in for the other.
    constexpr const char* kCopies[] = {"", ".last"};
    for (const std::string copy : kCopies) {
        ASSERT_TRUE(engine::Files::Move(book + copy, shelf + copy));
        // A link to a folder exists but can't be read as a file. The shop must tell this from a
        // missing book, which it may start anew.
        std::filesystem::create_directory_symlink(saves.folder.path, book + copy);  // as good as locked
    }
    StartAgain();
    Buy("cream", Pay::yes);
    EXPECT_FALSE(shop->isWaiting);
    EXPECT_THAT(bag.now.goods, IsEmpty());
    for (const std::string copy : kCopies) {
        // The links are still links, so nothing was written in their place, and the old book with
        // the paid fish can come back.
        EXPECT_TRUE(std::filesystem::is_symlink(book + copy));
        ASSERT_TRUE(engine::Files::Move(shelf + copy, book + copy));
    }
    StartAgain();
    RunFor(6);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
}

TEST_F(PurchaseTest, TwoPurchasesAtOnceBothBringTheirOwn)
{
    Buy("fish", Pay::late, 5);
    // The first payment has about four and a half seconds left when the second begins, so both are
    // open at once.
    Buy("cream", Pay::late, 5);
    RunFor(12);
    EXPECT_THAT(bag.now.goods, UnorderedElementsAre("fish", "cream"));
    EXPECT_THAT(Orders(), ElementsAre("shop.fish paid, delivered", "shop.cream paid, delivered"));
}

TEST_F(PurchaseTest, WhoAsksAgainForWhatIsBeingPaidPaysOnce)
{
    for (const Pay answer : {Pay::late, Pay::lost}) {
        SCOPED_TRACE(engine::EnumName(answer));
        bag.saved = {};
        StartAgain();
        Buy("fish", answer, 5);
        // A cancelled purchase in between must not make the shop forget that the fish is still
        // being paid.
        Buy("cream", Pay::no);
        // The till would now say yes at once. The shop still waiting shows that no second payment
        // was begun and the first one is awaited.
        Buy("fish", Pay::yes);
        EXPECT_TRUE(shop->isWaiting);
        RunFor(6);
        // A late answer ends the wait. A lost one never comes, so only the next start clears it.
        EXPECT_EQ(shop->isWaiting, answer == Pay::lost);
        StartAgain();
        RunFor(6);
        EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
    }
}

TEST_F(PurchaseTest, AnOrderStaysOpenUntilItsGoodsAreSaved)
{
    bag.isDiskFull = true;
    Buy("fish", Pay::yes);
    // The order is offered again in this time, but its number is already in memory, so no second
    // fish is added. It counts as delivered only once Save succeeds.
    RunFor(12);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
    EXPECT_THAT(Orders(), ElementsAre("shop.fish paid"));
    bag.isDiskFull = false;
    RunFor(6);
    EXPECT_THAT(Orders(), ElementsAre("shop.fish paid, delivered"));
    EXPECT_THAT(bag.saved.goods, ElementsAre("fish"));
}

TEST_F(PurchaseTest, OrdersThatNobodyKnowsWaitForWhoDoes)
{
    Buy("later", Pay::yes);
    EXPECT_EQ(log.TakeErrors().size(), 1u);
    // The running shop has read its table and can still sell the fish. After the next start the
    // product is unknown, and its order must stay open instead of being dropped.
    engine::Files::Delete(saves.folder / ProductTable::kFile);
    Buy("fish", Pay::lost);
    StartAgain();
    RunFor(6);
    EXPECT_THAT(Orders(), ElementsAre("shop.later paid", "shop.fish paid"));
    engine::Files::Write(saves.folder / ProductTable::kFile, kProducts);
    StartAgain();
    RunFor(6);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
    EXPECT_THAT(Orders(), ElementsAre("shop.later paid", "shop.fish paid, delivered"));
}

TEST_F(PurchaseTest, WhatIsOwnedForGoodComesBackOnAnotherPhone)
{
    const std::string account = saves.folder / "account.json";
    // The account's file lies outside the device's folder, so it survives the deletion below and
    // serves the second phone.
    Till().SignIn(account);
    Buy("hat", Pay::yes);
    Buy("hat", Pay::yes);
    Buy("fish", Pay::lost);
    EXPECT_THAT(Orders(), ElementsAre("shop.hat paid, delivered", "shop.fish paid")) << "it is sold once";
    log.TakeErrors();  // the window that says so has no texts here

    // A new phone: the till's book is gone, and so is the game's own note of what is owned. The
    // hat can now come only from the account.
    engine::Files::DeleteTree(saves.folder / "device");
    Util::DeleteCommodityInfo();
    StartAgain();
    Till().SignIn(account);
    RunFor(6);
    EXPECT_THAT(bag.now.goods, IsEmpty()) << "the other phone's order";
    shop->RequestRestoreBuy();
    RunFor(1);
    // The hat comes from the account, but the fish doesn't, since its open order was kept on the
    // old phone.
    EXPECT_THAT(shop->owned, ElementsAre(std::pair("hat", 1)));
    StartAgain();
    EXPECT_TRUE(shop->HaveCommodity("hat"));
}

TEST_F(PurchaseTest, ARestoreBringsWhatOnesOwnMoneyHasPaid)
{
    // Asks for a restore as the given player, with nothing known on the game's side, and tells
    // whether anything came. The toast must appear once if nothing did, and not at all otherwise.
    const auto restore = [&](const char* player) {
        core::GlobalData::SetLoginUserID(player);
        bag = {};
        Util::DeleteCommodityInfo();
        StartAgain();
        log.all.clear();
        shop->RequestRestoreBuy();
        RunFor(1);
        const bool isBack = !shop->owned.empty();
        EXPECT_EQ(std::ranges::count(log.all, "toast: Iap.NothingBought"), isBack ? 0 : 1) << player;
        return isBack;
    };
    // Bought without a login, so it comes back for the empty player but not for Ben.
    Buy("hat", Pay::yes);
    EXPECT_FALSE(restore("ben"));
    EXPECT_TRUE(restore(""));
    // From here the purchases made without an account count as Anna's. She gets the hat, and the
    // empty player no longer does.
    core::GlobalData::IsSynLocalData = 1;  // what was played without an account has gone along
    core::GlobalData::LocalShopOwner = std::string("anna");
    EXPECT_TRUE(restore("anna"));
    EXPECT_FALSE(restore(""));
    EXPECT_FALSE(restore("ben"));
    Buy("hat", Pay::yes);
    EXPECT_TRUE(restore("ben")) << "another player can buy what is sold for good";
}

TEST_F(PurchaseTest, ARestoreDeliversAPaidOrderWhoseGoodsNeverCame)
{
    Buy("hat", Pay::lost);
    shop->RequestRestoreBuy();
    RunFor(1);
    EXPECT_THAT(Orders(), ElementsAre("shop.hat paid, delivered"));
    StartAgain();
    RunFor(6);
    // The list belongs to the new shop object, so it stays empty unless the order is delivered a
    // second time.
    EXPECT_THAT(shop->owned, IsEmpty()) << "it came before, and was saved";
}

TEST_F(PurchaseTest, MinutesInTheBackgroundAreNoLongPayment)
{
    const auto asks = [&] { return !log.TakeErrors().empty(); };  // the question has no window on this stage
    Buy("fish", Pay::late, 1000);
    // One single frame of five minutes, as after a pause. It must not count as five minutes of
    // waiting, or the question would come at once. Forty seconds in short frames do bring it.
    Run(300);
    RunFor(20);
    EXPECT_FALSE(asks());
    RunFor(20);
    EXPECT_TRUE(asks());
}

TEST_F(PurchaseTest, ASubscriptionIsFollowedToItsEnd)
{
    Buy("club", Pay::yes);
    ASSERT_TRUE(shop->TryGetCommodity("club"));
    EXPECT_EQ(shop->TryGetCommodity("club")->dataTime, "2099-12-31");
    // The first word of a line in the book is the order's number, which Refund asks for.
    const std::string order = Till().Orders()[0];
    EXPECT_TRUE(Till().Refund(order.substr(0, order.find(' '))));
    shop->RequestCheckAllSubscription();
    RunFor(1);
    EXPECT_FALSE(shop->HaveCommodity("club"));
    // State 1 came with the purchase, and state 2 when the check found the subscription ended.
    EXPECT_THAT(shop->owned, ElementsAre(std::pair("club", 1), std::pair("club", 2)));
}

TEST_F(PurchaseTest, TheGamesServerMayCheckOrders)
{
    // Paid orders now go to SendOrderServer first, and goods come only with a result of 0.
    shop->IsUserServer = true;
    Buy("fish", Pay::yes);
    ASSERT_FALSE(shop->checked.empty());
    const ServerOrderInfo order = shop->checked[0];
    EXPECT_EQ(order.productPrice, 499);
    // Any result but 0 is a refusal here: no goods, and the order stays open to be offered again.
    shop->ReceiveServerBuyResult(order.orderNo, CommdityChannel::Buy, 7);
    EXPECT_THAT(bag.now.goods, IsEmpty());
    RunFor(6);  // the shop offers it again
    shop->ReceiveServerBuyResult(order.orderNo, CommdityChannel::FailedOrders, 0);
    // The same good result twice, as a server may repeat itself. The order's number is known by
    // then, so there is still one fish.
    shop->ReceiveServerBuyResult(order.orderNo, CommdityChannel::FailedOrders, 0);
    EXPECT_THAT(bag.now.goods, ElementsAre("fish"));
    EXPECT_THAT(Orders(), ElementsAre("shop.fish paid, delivered"));
}

class ShopById : public IapProcedureBase {
public:
    explicit ShopById(Bag& bag) : bag(bag) {}

protected:
    // Receives the shop's own id, not the GameKey, and takes every order whatever its channel. The
    // comma adds the goods and then returns true.
    bool SendProduct(const std::string& id, CommdityChannel) override { return bag.now.goods.push_back(id), true; }
    IDeliveredOrders& Delivered() override { return bag; }

private:
    Bag& bag;
};

TEST_F(PurchaseTest, AGameMaySellByTheShopsOwnIds)
{
    ShopById byId(bag);
    byId.InitIap(false);
    RunFor(1);
    Till().AnswerPayments(Pay::yes);
    byId.RequestBuyProduct("shop.cream");
    RunFor(1);
    EXPECT_THAT(bag.now.goods, ElementsAre("shop.cream"));
    EXPECT_TRUE(byId.CheckProductId("cream", "shop.cream"));
}

}  // namespace
}  // namespace sdk
