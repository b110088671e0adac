/*
 * Buys through the running game and the test shop, and compares what the store's events announce
 * with what the player then owns. Start opens a game with a chosen way of answering payments, Buy
 * and Restore send a request and let half a second pass for the answer, and Close ends the game
 * but leaves its saves. Calling Start again is therefore a restart of the same player, in which
 * unfinished orders can still arrive. Each announcement becomes a line in told, with "late" behind
 * it when it was redelivered.
 */
#include "core/saves/DataManagerPool.h"
#include "game/player/saves/SaveManagers.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/ShopStage.h"
#include "game/windows/hud/SettingUI.h"
#include "game/windows/store/MapPassPopUI.h"
#include "game/windows/store/PackUI.h"
#include "game/windows/store/ShopUI.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestShop.h"
#include "ui/lang/LangModule.h"

namespace game {
namespace {

using sdk::TestShop;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// Buys in the test shop, and writes down what the windows would hear.
class PurchasesTest : public ShopStage {
protected:
    ~PurchasesTest() override { Close(); }

    void Close()
    {
        // The game ends first, then the lists are cleared. IapControl outlives the run, so
        // listeners left in it would write each purchase twice after the next Start and would
        // point to a dead fixture after the test.
        run.reset();
        Till().PiggyBankBePurchasedEvent.Clear();
        for (auto* event : Events()) event->Clear();
    }
    void Start(TestShop::PayAnswer answer = TestShop::PayAnswer::yes)
    {
        Close();
        told.clear();
        // The listeners are in place before Open, so that an order redelivered while the game
        // starts is written down too. The shop's answer can only be set after Open, as Shop finds
        // it on the phone's object.
        Till().PiggyBankBePurchasedEvent.Add([this](bool redelivered) { told.push_back(Line("bank", redelivered)); });
        for (auto* event : Events())
            event->Add([this](int id, bool redelivered) { told.push_back(Line(std::to_string(id), redelivered)); });
        Open();
        Shop().AnswerPayments(answer);
    }
    void Buy(const std::string& key)
    {
        Till().RequestBuyProduct(key);
        run->RunFor(0.5);
    }
    void Restore()
    {
        Show<SettingUI>().Get<engine::Button>("btnRestoreBuy")->onClick();
        run->RunFor(0.5);
        // The restore has to be over by now; a flag left on would still mark the game as
        // restoring.
        EXPECT_FALSE(ShopControl::I().IsRestorBuy);
        ui::UIModule::I().Close<SettingUI>();
    }

    static IapControl& Till() { return IapControl::Instance(); }
    static TestShop& Shop() { return *sdk::Phone::Find()->GetObject().GetComponent<TestShop>(); }
    static int Diamonds() { return PlayerDataControl::I().DiamondNum(); }
    /// How many diamonds one buys as "orvex.gem1" and so on.
    static int Gems(int pack)
    {
        // Pack 1 is Gem1 itself, hence the minus one. The keys of the gem packs have to follow one
        // another in the enum.
        return ConfigMgr::Instance().dicShopGems[static_cast<int>(GameKeyType::Gem1) + pack - 1].ProductPriceInfo[0];
    }

    std::vector<std::string> told;

private:
    // Start and Close both walk this list, so an event added here is listened to and cleared
    // alike. The piggy bank's event carries no id and is handled apart.
    static std::array<engine::CallbackList<void(int, bool)>*, 4> Events()
    {
        return {&Till().MapPassPurchaseEvent, &Till().DiamondBePurchasedEvent, &Till().PackBePurchasedEvent,
                &Till().LimitedPackPurchaseEvent};
    }
    static std::string Line(const std::string& what, bool redelivered) { return what + (redelivered ? " late" : ""); }
};

TEST_F(PurchasesTest, BoughtDiamondsAreThereAtOnceAndComeOnce)
{
    Start(TestShop::PayAnswer::deaf);
    Buy("orvex.gem1");
    EXPECT_EQ(Diamonds(), Gems(1));
    // Each restart gives the order a chance to come again, with six seconds for it. The diamonds
    // must stay at one pack's worth, and the shop's book must hold a single order.
    for (int start = 0; start < 2; ++start) {
        Start();
        run->RunFor(6);
        EXPECT_EQ(Diamonds(), Gems(1));
    }
    EXPECT_THAT(Shop().Orders(), ElementsAre(HasSubstr("paid, delivered")));
}

TEST_F(PurchasesTest, EachWindowSellsItsOwnGoods)
{
    Start();
    // The bank is sold only when it's full, so it's opened and filled before its button is
    // pressed.
    PiggyBankControl::I().OpenLevel = 1;
    PiggyBankControl::I().GMPiggyBankFull();
    const auto press = [this](const engine::Button* button) {
        button->onClick();
        run->RunFor(0.5);
    };
    press(Show<StarterPackUI>().Get<engine::Button>("BtnBuy"));
    press(Show<RemoveADPackUI>().Get<engine::Button>("BtnBuy"));
    press(Show<RemoveISADPackUI>(false).Get<engine::Button>("BtnBuy"));
    press(Show<SummerPackUI>().Get<engine::Button>("BtnBuy"));
    press(Show<MapPassPopUI>(2, std::string("Pass"), std::string("2/3")).Get<engine::Button>("btnPurchase"));
    const ShopUI& store = Show<ShopUI>();
    press(store.Get("PiggyBankItem")->GetComponentBelow<engine::Button>());
    press(store.Get("GemsItem")->GetComponentBelow<engine::Button>());
    // In the order of the presses. The map pass reports its chapter, and the gems report how many
    // diamonds they brought, not the number of the pack.
    EXPECT_THAT(told, ElementsAre("1002", "1003", "1005", "10001", "2", "bank", std::to_string(Gems(1))));
}

TEST_F(PurchasesTest, TheShopStandsStillUnderThePaymentSheetOnly)
{
    Start(TestShop::PayAnswer::ask);
    Buy("orvex.gem1");
    const double before = engine::Clock::Scaled();
    // A minute of frames passes while the sheet is open, but scaled time doesn't move at all, so
    // exact equality holds.
    run->RunFor(60);
    EXPECT_EQ(engine::Clock::Scaled(), before);
    Shop().AnswerPayments(TestShop::PayAnswer::yes);
    run->RunFor(1);
    EXPECT_EQ(Diamonds(), Gems(1));
    // Only more than half of the second is asked for, because part of it may pass before the sheet
    // is gone.
    EXPECT_GT(engine::Clock::Scaled(), before + 0.5);
}

TEST_F(PurchasesTest, PricesAreTheShopsOwnOnceItHasToldThem)
{
    const std::string text = "Common.DiamondNotEnough";
    Start();
    sdk::Phone::Find()->Answer("products", R"({"cats.pack.starter": {"title": "Pack", "price": "$2.19"},
                                               "cats.gems.handful": {"title": "Gems", "price": "$1.19"}})");
    ui::LangModule::I().SetLangType(core::ELangType::Ge);
    // Until prices arrive, both calls fall back on the text behind the given key: the first in the
    // language that was set, the second in English.
    EXPECT_EQ(Till().GetDynamicPrice(ShopPackType::StartPack, text), "Nicht genug Diamanten");
    EXPECT_EQ(Till().GetDynamicPriceDefaultUSPrice("orvex.gem1", text), "Not enough diamonds");
    run->RunFor(2);
    EXPECT_EQ(Till().GetDynamicPrice(ShopPackType::StartPack, text), "$2.19");
    EXPECT_EQ(Till().GetDynamicPriceDefaultUSPrice("orvex.gem1", text), "$1.19");
}

TEST_F(PurchasesTest, EveryProductIsGivenWhetherItsBuyerWaitsOrNot)
{
    using Products = std::vector<std::pair<const char*, std::string>>;
    Start();
    const std::string gems = std::to_string(Gems(2));
    // Goods for good are bought once and stay. Those in the second list can be bought again, and
    // this decides what comes late further down.
    const Products forGood{{"orvex.starterpack", "1002"}, {"orvex.doubleearnings", "1001"}};
    const Products usedUp{{"orvex.kittybank", "bank"},
                          {"orvex.mappass2", "2"},
                          {"orvex.gem2", gems},
                          {"orvex.wardrobepack", "1004"},
                          {"orvex.summergift", "10001"}};
    const auto buy = [&](const Products& products) {
        const int before = Diamonds();
        for (const auto& [key, line] : products) {
            // Cleared before each purchase, so every product must bring exactly one line, and
            // without "late".
            told.clear();
            Buy(key);
            EXPECT_THAT(told, ElementsAre(line));
        }
        return Diamonds() - before;
    };
    // The gain of the packs for good is left out, because they don't come a second time; only that
    // of the second list is compared later.
    buy(forGood);
    const int diamonds = buy(usedUp);
    EXPECT_GT(diamonds, Gems(2));
    // From here the game hears nothing of its payments, so the diamonds stay as they are until the
    // restart.
    Shop().AnswerPayments(TestShop::PayAnswer::lost);
    const int before = Diamonds();
    for (const Products& products : {forGood, usedUp})
        for (const auto& [key, line] : products) Buy(key);
    EXPECT_EQ(Diamonds(), before);
    Start();
    run->RunFor(6);
    // The second list arrives in the order of buying. The two packs for good, which the player
    // already has, bring no line.
    EXPECT_THAT(told, ElementsAre("bank late", "2 late", gems + " late", "1004 late", "10001 late"));
    EXPECT_EQ(Diamonds(), before + diamonds);
}

TEST_F(PurchasesTest, AMapPassOutlivesItsRecord)
{
    Start();
    Buy("orvex.mappass2");
    // Closed before the deletion, so that no running game writes the record back. The ".last" file
    // goes too, as the pass could otherwise return from there.
    Close();
    for (const char* ending : {".txt", ".txt.last"})
        engine::Files::Delete(saves / "LocalFile/orvex/MapPassMgr" + ending);
    Start();
    run->RunFor(1);
    EXPECT_THAT(MapPassCtrl::I().UserMapPassPhraseList(), ElementsAre(2));
}

TEST_F(PurchasesTest, APackForGoodThatWasPaidForOnTwoDevicesComesTwice)
{
    Start();
    Buy("orvex.starterpack");
    const int once = Diamonds();
    EXPECT_GT(once, 0);
    // The second order is written into the player's data by hand, under its own order number and
    // with the shop's name for the same starter pack, and is then marked as owed.
    auto& orders = *core::DataManagerPool::Instance().GetModel<PlayerDataManager>();
    orders.Add("the other device's", "cats.pack.starter");  // as a login leaves it whose shop has given way
    orders.Owe("the other device's");
    run->RunFor(6);
    // Both orders were paid, so the second isn't dropped as a duplicate although the pack is
    // already owned.
    EXPECT_EQ(Diamonds(), 2 * once);
    EXPECT_THAT(told, ElementsAre("1002", "1002 late"));
}

TEST_F(PurchasesTest, PacksForGoodComeOnceToEachSaveOfTheirOwner)
{
    // Holds the shop's book outside the saves, so the account survives a deleted save and a change
    // of device.
    const TemporaryFolder account;
    int all = 0;
    // Restores twice after a fresh start; the second time must add nothing. It reads all by
    // reference, which is set below from the first purchases, and returns a copy of told for the
    // caller to compare.
    const auto restore = [&] {
        Start();
        Shop().SignIn(account / "book.json");
        for (int times = 0; times < 2; ++times) {
            Restore();
            EXPECT_EQ(Diamonds(), all);
        }
        EXPECT_THAT(PlayerDataControl::I().PurchasedPackIDList(), ElementsAre(1002, 1003, 1005));
        return told;
    };
    Start();
    Shop().SignIn(account / "book.json");
    for (const char* key : {"orvex.starterpack", "orvex.noads", "orvex.noadbreaks"}) Buy(key);
    all = Diamonds();
    EXPECT_GT(all, 0);
    EXPECT_THAT(restore(), IsEmpty()) << "all is there";

    Close();
    std::filesystem::remove_all(saves / "LocalFile/orvex");
    EXPECT_THAT(restore(), ElementsAre("1002", "1003", "1005")) << "after a lost save";

    Close();
    TemporaryFolder other;
    // With the paths exchanged the fixture saves into an empty folder, which is what another
    // device looks like to the game.
    std::swap(saves.path, other.path);
    EXPECT_THAT(restore(), ElementsAre("1002", "1003", "1005")) << "on another device";
    Close();
    // Exchanged back once the game is closed, so that each folder object ends with the path it was
    // made with.
    std::swap(saves.path, other.path);
}

}  // namespace
}  // namespace game
