#include "core/data/Lang.h"
#include "engine/scene/World.h"
#include "engine/ui/EventSystem.h"
#include "game/flow/Census.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/LimitedTimePackCtrl.h"
#include "game/progression/store/MapPassCtrl.h"
#include "game/progression/store/PiggyBankControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/windows/helpers/InviteUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/shop/FortuneCatUI.h"
#include "game/windows/shop/OfflineRewardUI.h"
#include "game/windows/shop/ShopFacilityUI.h"
#include "game/windows/store/BoxDetailUI.h"
#include "game/windows/store/MapPassPopUI.h"
#include "game/windows/store/MapPassUI.h"
#include "game/windows/store/OpenBoxUI.h"
#include "game/windows/store/PackUI.h"
#include "game/windows/store/ShopUI.h"
#include "sdk/IapManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/ads/UIVideoBtn.h"
#include "sdk/phone/Phone.h"
#include "ui/events/EventListener.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

class StoreWindowsTest : public ShopStage {
protected:
    void OpenLevel(int level)
    {
        Open();
        LevelControl::I().JumpLevel(level);
        ASSERT_TRUE(
            run->RunUntil([&] { return LevelControl::I().CurLevelId() == level && !LevelControl::I().IsChanging(); }));
        run->RunFor(2);
        ui::UIModule::I().Close<StarterPackUI>();
        run->RunFor(0.5);
    }
    static bool IsOnHud(const char* entry) { return ui::UIModule::I().GetUI<GameUI>()->Get(entry)->ActiveSelf(); }
    template <class Window>
    static bool IsOpen()
    {
        return ui::UIModule::I().GetUI<Window>();
    }
};

TEST_F(StoreWindowsTest, APacksOfferGoesOnceItIsBought)
{
    OpenLevel(2);
    EXPECT_TRUE(IsOnHud("BtnStarterPack"));
    EXPECT_TRUE(IsOnHud("BtnRemoveADPack"));
    Show<StarterPackUI>();
    Show<RemoveADPackUI>();
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::ClosetPack), true);
    EXPECT_TRUE(IsOpen<StarterPackUI>() && IsOpen<RemoveADPackUI>());
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::StartPack), true);
    EXPECT_FALSE(IsOpen<StarterPackUI>() || IsOnHud("BtnStarterPack"));
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::RemoveAdsPack), true);
    EXPECT_FALSE(IsOpen<RemoveADPackUI>() || IsOnHud("BtnRemoveADPack"));
    Show<SummerPackUI>();
    GlobalEventType::SummerPackEnd.Send();
    EXPECT_FALSE(IsOpen<SummerPackUI>());
}

TEST_F(StoreWindowsTest, WhoPaysIsNotAskedToLeaveTheGame)
{
    Open();
    const auto questionAfterBack = [&] {
        sdk::SDKToolManager::ShowExitDialog();
        return ui::ConfirmTips::Asked();
    };
    const auto payment = [] { return engine::World::Get().FindByName("TestWindow"); };
    IapControl::Instance().RequestPack(ShopPackType::StartPack);
    ASSERT_TRUE(run->RunUntil(payment, 2));
    EXPECT_EQ(questionAfterBack(), "");
    payment()->GetComponentBelow<engine::Button>()->onClick();
    ASSERT_TRUE(run->RunUntil([&] { return !payment(); }, 2));
    EXPECT_NE(questionAfterBack(), "");
    ui::ConfirmTips::CloseConfirm();
}

TEST_F(StoreWindowsTest, AQuickSecondTapOnFreeOpensNothingOverTheBox)
{
    OpenLevel(3);
    Show<ShopUI>();
    const engine::SceneObject& card = engine::World::Get().FindByName("ShopBoxItem")->Parent()->Child(1);
    const glm::vec2 place(ui::UIModule::I().UICamera->WorldToScreen(card.Find("BtnBuy")->transform.Position()));
    for (int tap = 0; tap < 2; ++tap) run->Click(place);
    EXPECT_TRUE(run->RunUntil(&IsOpen<OpenBoxUI>, 2));
    EXPECT_FALSE(IsOpen<BoxDetailUI>());
}

TEST_F(StoreWindowsTest, WhoBuysNoAdsIsAskedForNoVideoByWindowsThatStandOpen)
{
    OpenLevel(2);
    PlayerDataControl::I().ShopBoxData().OpenNormalBoxTimes = 1;
    InviteControl::I().ForceChangeInviteState(InviteState::InviteLengThen);
    Show<InviteUI>();
    Show<FortuneCatUI>(FortuneCatReward{.isDiamond = true, .diamonds = 5});
    Show<ShopUI>();
    Show<BoxDetailUI>(BoxDetailData{.iconResPath = "Shop/BoxNormal"});
    Show<OfflineRewardUI>();
    const auto videos = [] {
        return std::ranges::count_if(engine::World::Get().FindComponents<sdk::UIVideoBtn>(),
                                     &sdk::UIVideoBtn::IsActiveAndEnabled);
    };
    EXPECT_EQ(videos(), 6) << "one in each, and that of the HUD";
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::RemoveAdsPack), true);
    EXPECT_EQ(videos(), 0);
}

TEST_F(StoreWindowsTest, TheOfferWithoutAdBreaksIsFollowedByOneIfItsOpenerWantsThat)
{
    Open();
    std::vector<std::string> shown;
    sdk::Phone::Find()->Add("showInterstitialResult", [&](sdk::Phone::Arguments asked) {
        shown.emplace_back(asked.back().Get<std::string>());
        return engine::Value(true);
    });
    const auto offer = [&](bool isFollowed) { Show<RemoveISADPackUI>(isFollowed).CloseSelf(); };
    offer(false);
    EXPECT_THAT(shown, testing::IsEmpty());
    offer(true);
    EXPECT_THAT(shown, testing::ElementsAre("1")) << "a timed one";
    run->RunFor(1);
    EXPECT_TRUE(engine::EventSystem::Current()) << "taps count again";

    Show<RemoveISADPackUI>(true);
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::RemoveISADPack), true);
    EXPECT_FALSE(IsOpen<RemoveISADPackUI>());
    EXPECT_EQ(shown.size(), 1u) << "who has bought it sees none";
}

TEST_F(StoreWindowsTest, TheStarterPackOffersItselfOnceAfterEachStart)
{
    OpenLevel(2);
    ShopControl::I().OnDispose();
    ShopControl::I().OnInit();
    for (const bool offered : {true, false}) {
        ShopControl::I().CheckStartPackState();
        EXPECT_EQ(IsOpen<StarterPackUI>(), offered);
        ui::UIModule::I().Close<StarterPackUI>();
    }
}

TEST_F(StoreWindowsTest, AnOpenOfferTakesOverThePriceThatTheShopTellsLater)
{
    Open();
    sdk::Phone::Find()->Answer("products", R"({"cats.pack.starter": {"title": "Pack", "price": "2,19 €"}})");
    sdk::IapManager::LoadProductInfoStatic("cats.pack.starter");  // the answer takes a second
    const auto& price = *Show<StarterPackUI>().Get<engine::Label>("TxtDes");
    EXPECT_NE(price.Text(), "2,19 €");
    run->RunFor(2);
    EXPECT_EQ(price.Text(), "2,19 €");
}

TEST_F(StoreWindowsTest, TheStoreAsksOnceMoreForPricesThatItWasntTold)
{
    Open();
    run->RunFor(2);
    sdk::Phone& phone = *sdk::Phone::Find();
    int requests = 0;
    phone.Add("loadProductInfoStatic", [&](sdk::Phone::Arguments) { return ++requests, engine::Value(); });
    for (const int asked : {0, 1}) {
        Show<ShopUI>();
        EXPECT_EQ(requests, asked);
        ui::UIModule::I().Close<ShopUI>();
        run->RunFor(0.5);
        phone.Answer("products", "{}");
    }
}

TEST_F(StoreWindowsTest, APassPaysEachRewardOnceAndTheBetterOnesToItsOwner)
{
    OpenLevel(2);
    EXPECT_FALSE(IsOnHud("BtnMapPass"));
    PlayerDataControl& player = PlayerDataControl::I();
    const int before = player.DiamondNum();
    Show<MapPassUI>();
    const auto& pass = Show<MapPassPopUI>(1, std::string("Pass"), std::string("2/3"));
    const auto tap = [&](int shop, const char* area) {
        const engine::SceneObject& row = pass.Get("Content")->Child(1 + shop);  // behind the one that is copied
        row.Find(area)->GetComponent<ui::EventListener>()->onClick({});
        run->RunFor(0.1);
    };
    for (const char* area : {"objNormalReward", "objAdvancedReward"})
        for (const int shop : {0, 0, 2}) tap(shop, area);
    const auto& rewards = ConfigMgr::Instance().dicMapPass;
    const int first = rewards.Find(1)->NormalReward;
    EXPECT_EQ(player.DiamondNum(), before + first) << "the third shop is still to come";
    IapControl::Instance().RequestMapPass("orvex.mappass1");
    MapPassCtrl::I().ProcessingMapPassIAP(1, false);
    IapControl::Instance().MapPassPurchaseEvent(1, false);
    run->RunFor(0.1);
    for (const int shop : {0, 0, 1, 2}) tap(shop, "objAdvancedReward");
    EXPECT_EQ(player.DiamondNum(), before + first + rewards.Find(1)->AdvancedReward + rewards.Find(2)->AdvancedReward);
}

TEST_F(StoreWindowsTest, WithoutAMachineATapOnAnImprovementSaysWhatIsMissing)
{
    Open();
    PlayerDataControl::I().AddGold(1'000'000);
    engine::Button& buy = *Show<ShopFacilityUI>().FirstButton()->GetObject().GetComponent<engine::Button>();
    EXPECT_TRUE(buy.Interactable());
    std::string notice;
    core::MessageListeners listeners;
    listeners.Add(GlobalEventType::AddTip, [&](const std::string& text) { notice = text; });
    buy.onClick();
    EXPECT_EQ(notice, core::Lang{GameDefine::NoEarnsKey}.Value());
    EXPECT_THAT(PlayerDataControl::I().ShopFacilitySaveDatas(), testing::IsEmpty());
}

TEST_F(StoreWindowsTest, ABoughtImprovementGivesItsPlaceToTheNext)
{
    Open();
    LevelUp(101);
    PlayerDataControl::I().AddGold(1'000'000);
    const engine::SceneObject& buy = Show<ShopFacilityUI>().FirstButton()->GetObject();
    const auto& price = *buy.GetComponentBelow<engine::Label>();
    const std::string first = price.Text();
    buy.GetComponent<engine::Button>()->onClick();
    run->Frame();
    EXPECT_NE(price.Text(), first);
}

TEST_F(StoreWindowsTest, FacilitiesFillThePiggyBankBeforeThePlayersEyes)
{
    OpenLevel(2);
    const auto& facilities = Show<ShopFacilityUI>();
    const auto text = [&](const char* path) { return facilities.GetComponen<engine::Label>(path)->Text(); };
    EXPECT_TRUE(text("Panel/PiggyContent/TxtDiamondNum").ends_with("\n0"));
    PiggyBankControl::I().GMPiggyBankFull();
    PiggyBankControl::I().GMResetPiggyBank(86400);
    GlobalEventType::PiggyBankReset.Send();
    run->RunFor(2);
    EXPECT_TRUE(facilities.Get("PiggyContent")->Find("PiggyFullState")->ActiveSelf());
    EXPECT_THAT(text("Panel/PiggyContent/TxtPiggyDes"), testing::HasSubstr("23h59m"));
    facilities.Get("PiggyContent")->GetComponent<ui::EventListener>()->onClick({});
    EXPECT_TRUE(run->RunUntil([] { return !IsOpen<ShopFacilityUI>() && IsOpen<ShopUI>(); }, 5));
    run->RunFor(2);
}

TEST_F(StoreWindowsTest, NothingIsLeftOfWindowsThatWereClosed)
{
    OpenLevel(2);
    run->RunFor(30);  // until the shop is full
    const auto openAndClose = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Show<OpenBoxUI>(DecorationData{.ID = 2001, .Quality = DecorationQuality::Rare, .Level = 1},
                            ShopBoxType::Vintage);
            Show<StarterPackUI>();
            Show<SummerPackUI>();
            Show<MapPassUI>();
            Show<MapPassPopUI>(1, std::string("Pass"), std::string("2/3"));
            Show<ShopFacilityUI>();
            for (const char* name :
                 {"OpenBoxUI", "StarterPackUI", "SummerPackUI", "MapPassUI", "MapPassPopUI", "ShopFacilityUI"})
                ui::UIModule::I().CloseForName(name);
            run->RunFor(0.5);
        }
        return Census::Take();
    };
    const Census before = openAndClose(2), after = openAndClose(6);
    EXPECT_LE(after.objects, before.objects + 40) << "guests come and go meanwhile";
    EXPECT_LE(after.listeners, before.listeners + 2);
    EXPECT_LE(after.tweens, before.tweens + 2);
}

}  // namespace
}  // namespace game
