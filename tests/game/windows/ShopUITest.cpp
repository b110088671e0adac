#include "core/messages/MessageListeners.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/FlyPropData.h"
#include "game/flow/Census.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/IapControl.h"
#include "game/progression/store/ShopControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/machines/OfflineReward.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/store/OpenBoxUI.h"
#include "game/windows/store/PackSwiperItem.h"
#include "game/windows/store/ShopUI.h"
#include "sdk/ads/UIVideoBtn.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

class ShopUITest : public ShopStage {
protected:
    void CloseStore()
    {
        ui::UIModule::I().Close<ShopUI>();
        run->RunFor(0.2);
    }
    /// From the bottom to the top, in canvas units.
    static std::pair<float, float> Height(const engine::SceneObject& object)
    {
        const auto& rect = *object.GetComponent<engine::RectTransform>();
        const engine::Rect own = rect.OwnRect();
        return {rect.GetTransform().ToWorld({own.min, 0}).y, rect.GetTransform().ToWorld({own.Max(), 0}).y};
    }
    static std::set<int> PacksOnShow(const ShopUI& store)
    {
        std::set<int> packs;
        for (const auto* page : store.gameObject->GetComponentsBelow<IPackSwiperItem>())
            packs.insert(static_cast<int>(page->PackType()));
        return packs;
    }
};

TEST_F(ShopUITest, ItScrollsToWhatWasAskedFor)
{
    for (const glm::ivec2 shape : {glm::ivec2(540, 1200), glm::ivec2(720, 960), glm::ivec2(540, 960)}) {
        SCOPED_TRACE(shape.y);
        Open([] { ConfigMgr::Instance().settingConfig->PiggyBankUnlockLevel = 1; }).screen = shape;
        run->RunFor(0.1);
        ShopUI& store = Show<ShopUI>(int(ShopUI::PiggyBank));
        const auto [low, high] = Height(*store.Get("ScrollView"));
        const auto expectInView = [&, low = low, high = high](const char* part) {
            const auto [bottom, top] = Height(*store.Get(part));
            EXPECT_GE(bottom, low) << part;
            EXPECT_LE(top, high) << part;
        };
        expectInView("PiggyBankItem");
        ShopUI::ShowAt(ShopUI::Diamond);
        run->RunFor(0.1);
        expectInView("GemsItem");
        store.NavigationTo(3);
        run->RunFor(0.1);
        expectInView("GemsItem");
        store.NavigationTo(ShopUI::None);
        run->RunFor(0.1);
        expectInView("SuitCasesItem");
    }
}

TEST_F(ShopUITest, ThePiggyBankIsThereOnceItSavesDiamonds)
{
    Open();
    const auto isShown = [this] { return Show<ShopUI>().Get("PiggyBankItem")->ActiveSelf(); };
    EXPECT_FALSE(isShown());
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return !LevelControl::I().IsChanging(); }));
    EXPECT_TRUE(isShown());
}

TEST_F(ShopUITest, TheFreeBoxOpensAtATapThenWaitsThenWantsAVideo)
{
    Open();
    const ui::UIObject& hud = *ui::UIModule::I().GetUI<GameUI>();
    EXPECT_TRUE(hud.Get("ShopTip")->ActiveSelf());
    auto& button = *Show<ShopUI>().gameObject->GetComponentBelow<sdk::UIVideoBtn>();
    const auto tap = [&] { ui::EventListener::Get(*button.Target()).OnPointerClick({}); };
    EXPECT_FALSE(button.Enabled()) << "no video for the first";
    tap();
    EXPECT_TRUE(run->RunUntil([] { return ui::UIModule::I().GetUI<OpenBoxUI>(); }, 1));
    EXPECT_EQ(PlayerDataControl::I().DecorationDatas().size(), 1u);
    EXPECT_FALSE(button.GetObject().ActiveSelf());
    EXPECT_FALSE(hud.Get("ShopTip")->ActiveSelf());

    run->PassTime(600);
    run->RunFor(1.1);
    EXPECT_TRUE(hud.Get("ShopTip")->ActiveSelf());
    EXPECT_TRUE(button.IsActiveAndEnabled());
    EXPECT_FALSE(ui::EventListener::Get(*button.Target()).Enabled()) << "a plain tap is not enough any more";
    run->PassTime(86400);
    run->RunFor(1.1);
    EXPECT_FALSE(button.Enabled()) << "the first of another day";

    tap();
    run->PassTime(600);
    run->RunFor(1.1);
    EXPECT_TRUE(button.Enabled());
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::RemoveAdsPack), true);
    EXPECT_FALSE(button.Enabled());
}

TEST_F(ShopUITest, ADoubleTapPaysForOneBox)
{
    Open();
    PlayerDataControl::I().AddBoxKey(ShopBoxType::Vintage, 3);
    const auto boxes = Show<ShopUI>().gameObject->GetComponentsBelow<sdk::UIVideoBtn>();
    const auto keys = [] { return PlayerDataControl::I().ShopBoxData().VintageKeyNum; };
    const auto tap = [&] { ui::EventListener::Get(*boxes.at(1)->Target()).OnPointerClick({}); };
    for (int frame = 0; frame < 3; ++frame) {
        tap();
        run->Frame();
    }
    EXPECT_EQ(keys(), 2);
    run->RunFor(1);
    ui::UIModule::I().Close<OpenBoxUI>();
    run->RunFor(0.1);
    tap();
    EXPECT_EQ(keys(), 1);
}

TEST_F(ShopUITest, AVideoPaysForItsBoxThoughAPackHasComeMeanwhile)
{
    Open();
    PlayerDataControl::I().ShopBoxData().OpenNormalBoxTimes = 1;
    Show<ShopUI>().gameObject->GetComponentBelow<sdk::UIVideoBtn>()->OnPointerClick({});
    run->RunFor(2);
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::StartPack), false);
    run->RunFor(5);
    EXPECT_EQ(PlayerDataControl::I().ShopBoxData().OpenNormalBoxTimes, 2);
}

TEST_F(ShopUITest, EarningsForDiamondsAreOfferedAsTheyArePaid)
{
    Open();
    LevelUp(101);
    const auto labels = Show<ShopUI>().Get("BoostersItem")->GetComponentsBelow<engine::Label>();
    const auto offered = std::ranges::find_if(
        labels, [](const auto* label) { return label->Text().find(GameDefine::GoldIcon(false)) != std::string::npos; });
    ASSERT_NE(offered, labels.end());
    PlayerDataControl& player = PlayerDataControl::I();
    const auto buy = [&](const engine::SceneObject& cell, ShopBoosterType booster) {
        player.AddDiamond(ConfigMgr::Instance().dicShopBoosters[int(booster)].DiamondConsumeNum);
        cell.GetComponentBelow<engine::Button>()->onClick();
    };
    const engine::SceneObject& cell = *(*offered)->GetObject().Parent();
    buy(cell.Parent()->Child(cell.Parent()->ChildCount() - 1), ShopBoosterType::Earn5);
    EXPECT_GT(player.ShopEarnData().Earn5Second, 0);
    run->RunFor(1.1);
    const std::string text = (*offered)->Text();
    const engine::BigInteger before = player.Gold();
    buy(cell, ShopBoosterType::EarnRightNow);
    EXPECT_THAT(text, testing::EndsWith(ExtensionMethod::ToGoldString(player.Gold() - before)));
    EXPECT_EQ(player.DiamondNum(), 0);
}

TEST_F(ShopUITest, APackLeavesWithItsPurchaseButForTheWardrobes)
{
    Open();
    const ShopUI& store = Show<ShopUI>();
    EXPECT_EQ(PacksOnShow(store), (std::set{1001, 1002, 1003, 1004, 1005}));
    for (const int pack : {1002, 1004}) IapControl::Instance().PackPurchased(pack, true);
    run->RunFor(0.1);
    EXPECT_EQ(PacksOnShow(store), (std::set{1001, 1003, 1004, 1005}));
    CloseStore();
    EXPECT_EQ(PacksOnShow(Show<ShopUI>()), (std::set{1001, 1003, 1004, 1005}));
}

TEST_F(ShopUITest, OnlyTheBoughtDiamondsFly)
{
    struct Flights : engine::Tracked {
        void OnFlyProp(const FlyPropData& data) { amounts.push_back(data.propNum); }
        std::vector<int> amounts;
    };
    Open();
    Show<ShopUI>();
    Flights flights;
    core::MessageListeners listeners;
    listeners.Add<&Flights::OnFlyProp>(&flights, GlobalEventType::FlyProp);
    IapControl::Instance().DiamondBePurchasedEvent(550, true);
    IapControl::Instance().DiamondBePurchasedEvent(550, false);
    EXPECT_EQ(flights.amounts, std::vector{550});
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), 0) << "who delivers them has credited them";
}

TEST_F(ShopUITest, NothingIsLeftOfAStoreThatWasClosed)
{
    Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });  // who would come and go meanwhile
    const auto openAndClose = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Show<ShopUI>();
            CloseStore();
        }
        return Census::Take();
    };
    const Census before = openAndClose(10), after = openAndClose(40);
    EXPECT_LE(after.objects, before.objects);
    EXPECT_LE(after.listeners, before.listeners);
    EXPECT_LE(after.tasks, before.tasks + 5);
    EXPECT_LE(after.tweens, before.tweens + 2);
}

}  // namespace
}  // namespace game
