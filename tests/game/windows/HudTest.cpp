#include "game/base/FlyPropData.h"
#include "game/player/LevelControl.h"
#include "game/progression/boosts/ShopPublicityControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/shop/machines/ShopExpansion.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/hud/CommonTipUI.h"
#include "game/windows/hud/FlyPropUI.h"
#include "game/windows/hud/GameUI.h"
#include "game/windows/hud/OperationUI.h"
#include "game/windows/shop/PublicityUI.h"
#include "game/windows/shop/ShopExpandUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using testing::ElementsAre;

class HudTest : public ShopStage {
protected:
    template <class Window>
    static Window& Find()
    {
        return *ui::UIModule::I().GetUI<Window>();
    }
    static void Fly(const FlyPropData& data) { GlobalEventType::FlyProp.Send(data); }
    static FlyPropData Gold(int amount)
    {
        FlyPropData data{.flyPropType = FlyPropType::Gold, .isBigProp = true};
        data.propNumBigInteger = amount;
        return data;
    }

    void Tap(glm::vec2 place, double seconds = 0.1)
    {
        run->Press(place);
        run->RunFor(seconds);
        run->Release(place);
    }
    static glm::vec2 PlaceOf(const Kitchenware& machine)
    {
        return glm::vec2(ElementManager::Get().MainCamera()->WorldToScreen(machine.GetTransform().Position()));
    }
    /// How far the map goes with the finger.
    float DragMap(double frame)
    {
        const engine::Transform& camera = ElementManager::Get().MainCamera()->GetTransform();
        const float before = camera.Position().z;
        run->Press({270, 480});
        for (float y = 460; y >= 380; y -= 20) run->MoveTo({270, y}, frame);
        const float moved = camera.Position().z - before;
        run->Release({270, 380});
        return moved;
    }
};

TEST_F(HudTest, ARewardIsPaidOutInPartsThatAddUp)
{
    GameRun& game = Open();
    const std::pair<int, std::vector<int>> kSmall[] = {{5, {5}}, {35, {11, 11, 13}}, {250, std::vector<int>(10, 25)}};
    for (const auto& [amount, parts] : kSmall) {
        std::vector<int> paid;
        FlyPropData data{.flyPropType = FlyPropType::ActivityGold, .propNum = amount};
        data.callBack = [&paid](int part) { paid.push_back(part); };
        Fly(data);
        EXPECT_TRUE(paid.empty());
        game.RunFor(2);
        EXPECT_EQ(paid, parts);
    }
}

TEST_F(HudTest, GoldOnItsWayIsNeverLost)
{
    GameRun& game = Open();
    PlayerDataControl& player = PlayerDataControl::I();
    const engine::BigInteger before = player.Gold();
    Fly(Gold(1001));
    game.RunFor(0.3);
    EXPECT_EQ(player.Gold(), before);
    GlobalEventType::SaveGameData.Send();
    const TemporaryFolder saved;
    std::filesystem::copy(saves.path, saved.path, std::filesystem::copy_options::recursive);
    game.RunFor(2);
    EXPECT_EQ(player.Gold(), before + 1001);

    Fly(Gold(99));
    Find<FlyPropUI>().Clear();
    EXPECT_EQ(player.Gold(), before + 1100);
    game.RunFor(2);
    EXPECT_EQ(player.Gold(), before + 1100);

    run.reset();
    run.emplace(saved.path);  // it was killed while the gold flew
    ASSERT_TRUE(run->RunUntil(&app::IsPictureComplete));
    EXPECT_EQ(PlayerDataControl::I().Gold(), before + 1001);
    run.reset();
}

TEST_F(HudTest, ANoticeTakesThePlaceOfTheLastOneAndClosesOnce)
{
    GameRun& game = Open();
    CommonTipUI& tips = Find<CommonTipUI>();
    const engine::SceneObject& window = *tips.Get("CommonTipWindow");
    int closed = 0;
    tips.ShowWindowTip("first", [&closed] { ++closed; });
    game.RunFor(0.3);
    tips.Close();
    game.RunFor(2);
    EXPECT_EQ(closed, 1);

    tips.ShowWindowTip("first");
    game.RunFor(0.3);
    GlobalEventType::AddTip.Send("second");
    game.RunFor(1.4);
    EXPECT_TRUE(window.ActiveInHierarchy());
    EXPECT_EQ(tips.Get<engine::Label>("TxtContent")->Text(), "second");
    game.RunFor(0.2);
    EXPECT_FALSE(window.ActiveInHierarchy());
    EXPECT_EQ(closed, 1);
}

TEST_F(HudTest, AQuickTapClosesThePanelAndALongOneLeavesIt)
{
    GameRun& game = Open();
    LevelUp(101);
    const OperationUI& layer = Find<OperationUI>();
    PlayerDataControl::I().AddGold(1000);
    const glm::vec2 machine = PlaceOf(Machine(101)), floor{540, 900};
    const auto isOpen = [&] { return layer.OpenButton() != nullptr; };
    Tap(machine);
    game.Frame();
    EXPECT_TRUE(isOpen());
    Tap(floor);
    EXPECT_TRUE(isOpen()) << "too soon after it has opened";
    game.RunFor(0.4);
    Tap(floor, 0.2);
    EXPECT_TRUE(isOpen()) << "that was a drag";
    Tap(floor);
    EXPECT_FALSE(isOpen());
}

TEST_F(HudTest, WhereverAMachineIsDraggedItsPanelCanBePressed)
{
    GameRun& game = Open();
    LevelUp(101);
    PlayerDataControl::I().AddGold(1000);
    Tap(PlaceOf(Machine(101)));
    game.Frame();
    engine::Transform& camera = ElementManager::Get().MainCamera()->GetTransform();
    const glm::vec3 start = camera.Position();
    for (const float slide : {-9.0f, 0.0f, 9.0f, 18.0f}) {
        camera.SetPosition(start + glm::vec3(0, 0, slide));
        game.Frame();
        game.Frame();
        const engine::Button* button = Find<OperationUI>().OpenButton();
        ASSERT_TRUE(button);
        const auto* rect = button->GetObject().GetComponent<engine::RectTransform>();
        for (const glm::vec2 corner : {rect->OwnRect().min + 1.0f, rect->OwnRect().Max() - 1.0f}) {
            const glm::vec3 place = button->GetTransform().ToWorld({corner, 0});
            const auto hit = engine::Canvases::Get().HitTest(ui::UIModule::I().UICamera->WorldToScreen(place));
            ASSERT_FALSE(hit.empty()) << slide;
            EXPECT_EQ(&hit.front()->GetObject(), &button->GetObject()) << slide;
        }
    }
}

TEST_F(HudTest, AHeldButtonRaisesItsMachineUntilItIsReleased)
{
    GameRun& game = Open();
    LevelUp(101);
    PlayerDataControl::I().AddGold(1'000'000);
    Tap(PlaceOf(Machine(101)));
    game.Frame();
    const OperationUI& layer = Find<OperationUI>();
    Tap(glm::vec2(ui::UIModule::I().UICamera->WorldToScreen(layer.OpenButton()->GetTransform().Position())), 1);
    const int level = Machine(101).Level();
    EXPECT_GT(level, 3);
    game.RunFor(1);
    EXPECT_EQ(Machine(101).Level(), level);
    EXPECT_THAT(layer.GetComponen<engine::Label>("KitchenwareInfoItem/ContentFit/TxtLevel")->Text(),
                testing::EndsWith(std::to_string(level)));
}

TEST_F(HudTest, AButtonThatGoesWhenPressedLetsNoTapThrough)
{
    GameRun& game = Open();
    PlayerDataControl::I().AddGold(1000);
    Tap(PlaceOf(Machine(101)));
    engine::Transform& camera = ElementManager::Get().MainCamera()->GetTransform();
    const engine::Button* button = nullptr;
    const auto isOverMachine = [&] {
        game.RunFor(0.1);
        button = Find<OperationUI>().OpenButton();
        if (!button) return true;
        const auto hit = engine::Canvases::Get().HitTest(PlaceOf(Machine(101)));
        return !hit.empty() && &hit.front()->GetObject() == &button->GetObject();
    };
    for (int slide = 0; slide < 60 && !isOverMachine(); ++slide)
        camera.SetPosition(camera.Position() + glm::vec3(0, 0, -0.5f));
    ASSERT_TRUE(button && isOverMachine());
    Tap(PlaceOf(Machine(101)));
    game.RunFor(0.1);
    EXPECT_EQ(Machine(101).Level(), 1);
    EXPECT_EQ(Find<OperationUI>().OpenButton(), nullptr);
}

TEST_F(HudTest, ADragThatEndsOnAMachineOpensNothing)
{
    GameRun& game = Open();
    game.Press({540, 900});
    game.RunFor(0.1);
    game.Release(PlaceOf(Machine(101)));
    game.Frame();
    EXPECT_EQ(Find<OperationUI>().OpenButton(), nullptr);
}

TEST_F(HudTest, TheMapFollowsTheFingerOnAnyScreenHoweverLongAFrameIs)
{
    GameRun& game = Open();
    const float moved = DragMap(1.0 / 60);
    EXPECT_NE(moved, 0);
    EXPECT_FLOAT_EQ(DragMap(1.0 / 15), moved);
    game.screen /= 2;
    EXPECT_NEAR(DragMap(1.0 / 60), 2 * moved, 0.0001);
}

TEST_F(HudTest, TheMapCantBeDraggedOutOfSight)
{
    Open();
    const auto dragFar = [&] {
        for (int drag = 0; drag < 60; ++drag) DragMap(1.0 / 60);
        return ElementManager::Get().MainCamera()->GetTransform().Position().z;
    };
    const float end = dragFar();
    EXPECT_NEAR(dragFar(), end, 5) << "it only springs back a little";
}

TEST_F(HudTest, AWindowOfAnyShapeShowsTheWholeWidthOfTheShop)
{
    GameRun& game = Open();
    const auto width = [&] {
        return ElementManager::Get().MainCamera()->OrthographicSize() * float(game.screen.x) / float(game.screen.y);
    };
    const float whole = width();
    for (const glm::ivec2 shape : {glm::ivec2(1080, 1080), {1080, 2520}}) {
        game.screen = shape;
        game.RunFor(0.1);
        EXPECT_NEAR(width(), whole, 0.001) << shape.y;
    }
}

TEST_F(HudTest, EachButtonOpensItsWindow)
{
    Open();
    InviteControl::I().ForceChangeInviteState(InviteState::InviteAble);
    for (const auto& [button, window] : {std::pair("BtnSetting", "SettingUI"),
                                         {"BtnShop", "ShopUI"},
                                         {"BtnExpand", "ShopExpandUI"},
                                         {"BtnShopFacility", "ShopFacilityUI"},
                                         {"BtnShopBuff", "ShopBuffUI"},
                                         {"BtnDecoration", "DecorationUI"},
                                         {"BtnInvite", "InviteUI"},
                                         {"BtnActivityTask", "ActivityTaskUI"},
                                         {"BtnMapPass", "MapPassUI"},
                                         {"BtnStarterPack", "StarterPackUI"},
                                         {"BtnSummerPack", "SummerPackUI"},
                                         {"BtnRemoveADPack", "RemoveADPackUI"}}) {
        Find<GameUI>().Get<engine::Button>(button)->onClick();
        EXPECT_TRUE(ui::UIModule::I().GetUI(window)) << button;
        run->RunFor(0.5);
        ui::UIModule::I().CloseForName(window);
        run->RunFor(0.5);
    }
}

TEST_F(HudTest, ThePriceAndTheArrowOfALockedMachineFollowThePurse)
{
    GameRun& game = Open();
    PlayerDataControl& player = PlayerDataControl::I();
    player.ReduceGold(player.Gold());
    Tap(PlaceOf(Machine(101)));
    game.Frame();
    EXPECT_EQ(Find<OperationUI>().OpenButton(), nullptr);
    const auto beckons = [] { return Machine(101).Marker()->GetTransform().LocalScale().x > 0; };
    EXPECT_FALSE(beckons());
    player.AddGold(1000);
    EXPECT_TRUE(beckons());
    EXPECT_NE(Find<OperationUI>().OpenButton(), nullptr);
    player.ReduceGold(1000);
    EXPECT_EQ(Find<OperationUI>().OpenButton(), nullptr);
}

TEST_F(HudTest, TheCounterShowsTheShopsOwnCoinWhenAnActivityCannotOpen)
{
    static constexpr int kWithoutMap = 1099;
    GameRun& game = Open([] {
        auto& levels = ConfigMgr::Instance().dicLevel;
        LevelConfig level = levels[1001];
        level.ID = kWithoutMap;
        levels[kWithoutMap] = level;
    });
    const engine::SceneObject& coin = *Find<GameUI>().Get("GoldItem")->Find("ImgActivityIcon");
    GlobalEventType::EnterOrExitActivity.Send(kWithoutMap);
    EXPECT_TRUE(game.RunUntil([&] { return coin.ActiveSelf(); }));
    EXPECT_TRUE(game.RunUntil([&] { return !coin.ActiveSelf(); }));
    EXPECT_FALSE(log.TakeErrors().empty());
}

TEST_F(HudTest, TheCounterFollowsJumpsBetweenTheShops)
{
    GameRun& game = Open();
    const engine::SceneObject& coin = *Find<GameUI>().Get("GoldItem")->Find("ImgActivityIcon");
    for (const int level : {1001, 2}) {
        LevelControl::I().JumpLevel(level);
        ASSERT_TRUE(
            game.RunUntil([=] { return LevelControl::I().CurLevelId() == level && !LevelControl::I().IsChanging(); }));
        EXPECT_EQ(coin.ActiveSelf(), level == 1001);
    }
}

TEST_F(HudTest, ADishCanBePromotedOnceThereIsOne)
{
    Open();
    const auto tap = [] {
        Find<GameUI>().Get<engine::Button>("BtnPublicity")->onClick();
        return ui::UIModule::I().GetUI("PublicityUI") != nullptr;
    };
    EXPECT_FALSE(tap());
    LevelUp(101);
    ASSERT_TRUE(tap());
    const auto dishes = Show<PublicityUI>().Get("Content")->GetComponentsBelow<ui::EventListener>();
    ASSERT_EQ(dishes.size(), 1u);
    dishes[0]->onClick({});
    EXPECT_EQ(ShopPublicityControl::I().TryGetPublicityFoodID(), 101);
}

TEST_F(HudTest, OnlyNormalShopsExpand)
{
    GameRun& game = Open();
    const engine::SceneObject& button = *Find<GameUI>().Get("BtnExpand");
    EXPECT_TRUE(button.ActiveSelf());
    GlobalEventType::EnterOrExitActivity.Send(1001);
    const auto isShown = [&] { return button.ActiveSelf(); };
    EXPECT_TRUE(game.RunUntil([&] { return !isShown(); }));
    GlobalEventType::EnterOrExitActivity.Send(1);
    EXPECT_TRUE(game.RunUntil(isShown));
}

TEST_F(HudTest, TheNextShopsButtonWakesWithTheGoldForIt)
{
    Open();
    PlayerDataControl& player = PlayerDataControl::I();
    player.AddGold("1" + std::string(40, '0'));
    for (const auto& [id, machine] : KitchenwareControl::I().Machines())
        while (!machine->IsFullLevel()) LevelUp(id);
    player.ReduceGold(player.Gold());
    const auto& button = *Show<ShopExpandUI>().Get<engine::Button>("BtnExpand");
    EXPECT_FALSE(button.Interactable());
    player.AddGold(ShopExpansion::I().ExpandPrice());
    EXPECT_TRUE(button.Interactable());
    button.onClick();
    EXPECT_TRUE(run->RunUntil([] { return LevelControl::I().CurLevelId() == 2; }));
}

}  // namespace
}  // namespace game
