#include "engine/base/Format.h"
#include "game/player/LevelControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/floor/Bed.h"
#include "game/shop/map/CameraAdjust.h"
#include "game/shop/map/ElementManager.h"
#include "game/shop/tips/HudTipUI.h"
#include "game/shop/tips/ScreenPlaces.h"
#include "game/shop/tips/UITipsControl.h"
#include "ui/events/EventListener.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

class TipsTest : public ShopStage {
protected:
    /// The bubbles of one kind that can be seen.
    static std::vector<engine::SceneObject*> Shown(std::string_view original)
    {
        std::vector<engine::SceneObject*> shown;
        const engine::SceneObject* all = ui::UIModule::I().GetUI<HudTipUI>()->Get(original)->Parent();
        for (int i = 0; i < all->ChildCount(); ++i) {
            engine::SceneObject& bubble = all->Child(i);
            if (bubble.ActiveInHierarchy() && bubble.transform.LocalScale().x > 0) shown.push_back(&bubble);
        }
        return shown;
    }
    static void ShowOrder(int order, const glm::vec3& place)
    {
        auto& guest = engine::SceneObject::Create("Guest");
        guest.transform.SetPosition(place);
        BindTip.Send(UITipType::OrderInfo, BindTipData{guest, {order, 101, OrderType::ServiceOrder}});
    }
    static void SendFoodTip(int kinds) { GlobalEventType::FoodTip.Send(kinds, glm::vec3(0)); }
};

TEST_F(TipsTest, AllBubblesOfAnOrderGoWithItAndComeBackOnce)
{
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });
    for (int round = 0; round < 2; ++round) {
        for (const int order : {7, 7, 8}) ShowOrder(order, glm::vec3(0));
        game.Frame();
        EXPECT_EQ(Shown("FoodDetailItem").size(), 3u);
        GlobalEventType::HideUIOrderTip.Send(1, 7);
        EXPECT_EQ(Shown("FoodDetailItem").size(), 1u);
        UITipsControl::I().Clear();
        game.RunFor(1);
        EXPECT_TRUE(Shown("FoodDetailItem").empty());
    }
}

TEST_F(TipsTest, TapsGoThroughABedsBubbleUnlessItHasSomethingToDo)
{
    Open();
    MakeTheBedTipItem bubble;
    bubble.InstantiateNoNewItem(*ui::UIModule::I().GetUI<HudTipUI>()->Get("MakeTheBedTipItem"));
    const auto& picture = *bubble.gameObject->GetComponent<engine::Graphic>();
    EXPECT_FALSE(picture.TakesPointer());
    int taps = 0;
    bubble.SetOnClick([&](MakeTheBedTipItem&) { ++taps; });
    EXPECT_TRUE(picture.TakesPointer());
    bubble.gameObject->GetComponent<ui::EventListener>()->onClick({});
    EXPECT_EQ(taps, 1);
}

TEST_F(TipsTest, AnOrdersBubbleStaysInThePicture)
{
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });
    const float edge = ElementManager::UISize().x / 2;
    for (const float side : {-5.6f, 0.0f, 5.6f}) {
        const glm::vec3 place(side, 0, 0);
        ShowOrder(1, place);
        game.Frame();
        const engine::SceneObject& bubble = *Shown("FoodDetailItem").at(0);
        const float left = bubble.transform.LocalPosition().x, anchor = WorldPositionToScreenPos(place).x;
        const float width = bubble.GetComponent<engine::RectTransform>()->Width();
        EXPECT_GE(left, -edge);
        EXPECT_LE(left + width, edge + 0.1f);
        EXPECT_NEAR(left, std::min(anchor, edge - width), 0.1f);
        GlobalEventType::HideUIOrderTip.Send(1, 1);
    }
}

TEST_F(TipsTest, ABubbleStaysOverItsGuestWhateverMoves)
{
    GameRun& game = Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });
    ShowOrder(1, glm::vec3(0));
    const glm::vec2 overHead = Upwards(80);
    engine::Transform& guest = engine::World::Get().FindByName("Guest")->transform;
    engine::Camera& camera = *ElementManager::Get().MainCamera();
    engine::Transform& eye = camera.GetTransform();
    const std::pair<const char*, std::function<void()>> moves[] = {
        {"nothing", [] {}},
        {"the guest", [&] { guest.SetPosition(glm::vec3(1, 0, 2)); }},
        {"the map", [&] { eye.SetPosition(eye.Position() + glm::vec3(0, 0, 1)); }},
        {"the camera's size", [&] { camera.SetOrthographicSize(10); }},
        {"the screen", [&] { game.screen.y = 2400; }},
    };
    for (const auto& [what, move] : moves) {
        move();
        game.RunFor(0.1);
        const glm::vec2 bubble(Shown("FoodDetailItem").at(0)->transform.LocalPosition());
        EXPECT_LT(glm::distance(bubble, WorldPositionToScreenPos(guest.Position()) + overHead), 0.1f) << what;
    }
}

TEST_F(TipsTest, ABedHasOneSignUntilItIsMade)
{
    using State = TableChair::TableChairState;
    GameRun& game = Open();
    Table& table = *engine::World::Get().FindComponents<Table>().front();
    table.GetObject().AddComponent<Bed>().ClearTagTrans = table.GetObject();
    const auto signsAfter = [&](State state) {
        BedState.Send(state, &table.TableChairs().front());
        game.Frame();
        return Shown("MakeTheBedTipItem").size();
    };
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(signsAfter(State::Dirty), 1u);
        EXPECT_EQ(signsAfter(State::Dirty), 1u);
        EXPECT_EQ(signsAfter(State::Clean), 0u);
        EXPECT_EQ(signsAfter(State::Clean), 0u);
    }
}

TEST_F(TipsTest, PraiseForBothComesOneAfterTheOther)
{
    GameRun& game = Open();
    SendFoodTip(3);
    game.RunFor(0.3);
    EXPECT_EQ(Shown("FoodTipItem").size(), 1u);
    game.RunFor(0.3);
    EXPECT_EQ(Shown("FoodTipItem").size(), 2u);
    SendFoodTip(2);
    GlobalEventType::CheckMapPassAndAllPackEntryTip.Send();
    game.RunFor(0.2);
    EXPECT_TRUE(Shown("FoodTipItem").empty());

    SendFoodTip(1);
    game.RunFor(0.2);
    ASSERT_EQ(Shown("FoodTipItem").size(), 1u);
    EXPECT_TRUE(Shown("FoodTipItem")[0]->Find("Parent/TxtPerfect")->ActiveSelf());
    EXPECT_FALSE(Shown("FoodTipItem")[0]->Find("Parent/TxtInstant")->ActiveSelf());
    game.RunFor(2);
    EXPECT_TRUE(Shown("FoodTipItem").empty());
}

TEST_F(TipsTest, TheDesignedWidthOfTheMapStaysInView)
{
    Open();
    ElementManager::Get().CameraOrignSize = 14;
    engine::Camera& camera = *ElementManager::Get().MainCamera();
    const std::pair<glm::ivec2, float> kShapes[] = {
        {{1080, 1920}, 14}, {{540, 960}, 14}, {{1080, 2400}, 17.5f}, {{1440, 1920}, 10.5f}};
    for (const auto& [screen, size] : kShapes) {
        engine::Screen::Get().Resize(screen);
        camera.GetObject().GetComponent<CameraAdjust>()->Refresh();
        EXPECT_NEAR(camera.OrthographicSize(), size, 1e-4f) << screen.x << " × " << screen.y;
    }
}

TEST_F(TipsTest, AWideScreenLosesMoreOfTheStreetThanOfTheKitchen)
{
    Open();
    engine::Camera& camera = *ElementManager::Get().MainCamera();
    const glm::vec3 designed = camera.GetTransform().Position();
    const std::pair<glm::ivec2, float> kHeights[] = {{{1440, 1920}, 0.4f}, {{1080, 2400}, 0.5f}};
    for (const auto& [screen, height] : kHeights) {
        engine::Screen::Get().Resize(screen);
        camera.GetObject().GetComponent<CameraAdjust>()->Refresh();
        EXPECT_NEAR(camera.WorldToViewport(designed).y, height, 1e-3f) << screen.x << " × " << screen.y;
    }
}

/// A drag that ends with one of them in view springs back by five.
TEST_F(TipsTest, AfterADragToEitherEndOneComesBackToTheFirstView)
{
    constexpr glm::vec3 kAlmostBack{0, 0, 4.9f};
    Open();
    engine::Camera& camera = *ElementManager::Get().MainCamera();
    for (const int level : {1, 1001}) {
        LevelControl::I().JumpLevel(level);
        ASSERT_TRUE(
            run->RunUntil([&] { return LevelControl::I().CurLevelId() == level && !LevelControl::I().IsChanging(); }));
        const engine::SceneObject* up = engine::World::Get().FindWithTag(GameTags::SceneUpSide);
        const engine::SceneObject* down = engine::World::Get().FindWithTag(GameTags::SceneDownSide);
        if (down->ChildCount() > 0) down = &down->Child(0);
        for (const glm::ivec2& screen : {glm::ivec2{1440, 1920}, {1080, 1920}, {1080, 2400}}) {
            SCOPED_TRACE(engine::Format("shop {0}, {1} × {2}", level, screen.x, screen.y));
            engine::Screen::Get().Resize(screen);
            camera.GetObject().GetComponent<CameraAdjust>()->Refresh();
            EXPECT_GT(camera.WorldToViewport(up->transform.Position() - kAlmostBack).y, 1);
            EXPECT_LT(camera.WorldToViewport(down->transform.Position() + kAlmostBack).y, 0);
        }
    }
}

}  // namespace
}  // namespace game
