#include "game/flow/Census.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/shop/ShopStage.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/decorations/DecorationComposeUI.h"
#include "game/windows/decorations/DecorationDetailUI.h"
#include "game/windows/decorations/DecorationResetUI.h"
#include "game/windows/decorations/DecorationUI.h"
#include "game/windows/store/ShopUI.h"
#include "game/windows/widgets/TouchImage.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Quality = DecorationQuality;

class WardrobeTest : public ShopStage {
protected:
    static PlayerDataControl& Player() { return PlayerDataControl::I(); }
    static DecorationMerge& Merge() { return DecorationControl::I().merge; }
    static std::vector<int> Gain(int id, Quality quality, int count, int level = 1)
    {
        std::vector<int> pieces;
        for (int i = 0; i < count; ++i)
            pieces.push_back(Player().AddDecorationData({.ID = id, .Quality = quality, .Level = level}));
        return pieces;
    }
    void PickThree(int level)
    {
        Gain(2001, Quality::Normal, 3, level);
        auto& wardrobe = Show<DecorationUI>();
        wardrobe.Get<engine::Button>("BtnCompose")->onClick();
        wardrobe.SelectTab(DecorationType::Hat);
        run->RunFor(0.1);
        for (int i = 0; i < 3; ++i)  // behind the one that is copied
            ui::EventListener::Get(*wardrobe.Get("Content")->Child(1 + i).GetComponentBelow<engine::Image>())
                .OnPointerClick({});
        run->RunFor(0.1);
    }
};

TEST_F(WardrobeTest, AMergeSurvivesAGameThatIsKilledAtItsReveal)
{
    Open();
    PickThree(2);
    Show<DecorationComposeUI>();
    GlobalEventType::SaveGameData.Send();
    const TemporaryFolder saved;
    std::filesystem::copy(saves.path, saved.path, std::filesystem::copy_options::recursive);
    ui::UIModule::I().Close<DecorationComposeUI>();
    run->RunFor(3);
    const int refund = 3 * DecorationLevels::GetDecorationConsume(Quality::Normal, 2);
    EXPECT_EQ(Player().DiamondNum(), refund) << "paid once";

    run.reset();
    run.emplace(saved.path);
    ASSERT_TRUE(run->RunUntil(&app::IsPictureComplete));
    EXPECT_EQ(Player().DiamondNum(), refund);
    ASSERT_EQ(Player().DecorationDatas().size(), 1u);
    EXPECT_EQ(Player().DecorationDatas()[0].Quality, Quality::Rare);
}

TEST_F(WardrobeTest, TheNextShopEndsAMerge)
{
    Open();
    PickThree(1);
    EXPECT_EQ(Merge().Picked().size(), 3u);
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return !ui::UIModule::I().GetUI<DecorationUI>(); }));
    run->RunFor(1);
    EXPECT_FALSE(Merge().IsComposing());
    EXPECT_TRUE(Merge().Picked().empty());
    EXPECT_EQ(Player().DecorationDatas().size(), 3u);
}

TEST_F(WardrobeTest, TheNextShopIsSeenWhateverWindowsHidTheLastOne)
{
    Open();
    const auto shown = [] { return ElementManager::Get().MainCamera()->LayerMask(); };
    const auto before = shown();
    Show<DecorationUI>();
    Show<ShopUI>();
    ASSERT_TRUE(run->RunUntil([&] { return shown() == 0; }));
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return LevelControl::I().CurLevelId() == 2 && app::IsPictureComplete(); }));
    EXPECT_EQ(shown(), before);
}

TEST_F(WardrobeTest, WindowsThatHideTheShopReachToTheEdgesOfEachScreen)
{
    for (const glm::ivec2 screen : {glm::ivec2(1440, 1920), {1080, 1920}, {1080, 2520}, {1080, 2640}}) {
        Open().screen = screen;
        const std::pair<const ui::BaseUI*, const char*> walls[] = {{&Show<DecorationUI>(), "RawImage"},
                                                                   {&Show<ShopUI>(), "Mask"}};
        for (const auto& [window, wall] : walls) {
            const engine::Rect whole = window->rectTransform->OwnRect();
            const engine::Rect covered = window->rectTransform->BoundsOf(*window->Get<engine::RectTransform>(wall));
            const glm::vec2 bare = glm::max(covered.min - whole.min, whole.Max() - covered.Max());
            EXPECT_LE(std::max(bare.x, bare.y), 0.01f) << wall << " at " << screen.x << " x " << screen.y;
        }
    }
}

TEST_F(WardrobeTest, TheDetailsStayWithTheirPiece)
{
    Open();
    Player().AddDiamond(DecorationLevels::GetDecorationConsume(Quality::Normal, 2));
    const int hat = Gain(2001, Quality::Normal, 1)[0];
    const auto& details = Show<DecorationDetailUI>(*Player().FindDecoration(hat));
    Gain(2001, Quality::Normal, 100);
    details.Get<engine::Button>("BtnLevelUp")->onClick();
    EXPECT_EQ(Player().FindDecoration(hat)->Level, 2);
    const auto now = DecorationLevels::DecorationAdditional(*Player().FindDecoration(hat));
    EXPECT_EQ(details.Get<engine::Label>("TxtRaiseNum")->Text(), fmt::format("+{}%", *now.next - now.percent));
    details.Get<engine::Button>("BtnEquip")->onClick();
    EXPECT_EQ(DecorationControl::FindEquipedDecporation(DecorationType::Hat).piece, hat);
    const int paid = Player().DiamondNum();
    Show<DecorationResetUI>(hat).Get<engine::Button>("BtnReset")->onClick();
    EXPECT_EQ(Player().FindDecoration(hat)->Level, 1);
    EXPECT_GT(Player().DiamondNum(), paid);
}

TEST_F(WardrobeTest, WhatWasLookedAtOrTakenOffIsShownAmongItsLike)
{
    Open();
    const int hat = Gain(2001, Quality::Normal, 1)[0];
    DecorationControl::I().EquipDecoration(hat);
    const auto& wardrobe = Show<DecorationUI>();
    const auto showsHats = [&] { return wardrobe.Get<engine::Toggle>("TabHat")->IsOn(); };
    for (const char* way : {"BtnClose", "BtnUnEquip"}) {
        wardrobe.Get<engine::Toggle>("TabCloth")->SetOn(true);
        EXPECT_FALSE(showsHats());
        Show<DecorationDetailUI>(*Player().FindDecoration(hat)).Get<engine::Button>(way)->onClick();
        EXPECT_TRUE(showsHats()) << way;
        run->RunFor(1);
    }
}

TEST_F(WardrobeTest, AMergeIsSeenInTheWardrobeOnceItsWindowCloses)
{
    Open();
    PickThree(1);
    const auto& wardrobe = *ui::UIModule::I().GetUI<DecorationUI>();
    const auto asksForPieces = [&] { return wardrobe.Get("Stage1")->ActiveSelf(); };
    engine::World::Get().FindByName("BtnCombine")->GetComponent<engine::Button>()->onClick();
    ASSERT_TRUE(ui::UIModule::I().GetUI<DecorationComposeUI>());
    Show<DecorationComposeUI>();  // the same one, once it stands
    EXPECT_FALSE(asksForPieces());
    ui::UIModule::I().Close<DecorationComposeUI>();
    run->RunFor(0.1);
    EXPECT_TRUE(asksForPieces());
}

TEST_F(WardrobeTest, ADragTurnsTheCatEquallyFarOnEachScreen)
{
    for (const int width : {1080, 540}) {
        Open().screen = {width, width * 16 / 9};
        const auto& wardrobe = Show<DecorationUI>();
        wardrobe.Get<TouchImage>("TouchImage")->OnDrag({.delta = {width / 12.f, 0}});
        const auto stages = engine::World::Get().FindComponents<DecorationDisplay>();
        ASSERT_EQ(stages.size(), 1u);
        const engine::Transform& turned = stages[0]->CatModel()->Parent()->transform;
        EXPECT_NEAR(glm::degrees(glm::angle(turned.LocalRotation())), 30, 0.1) << width;
    }
}

TEST_F(WardrobeTest, NothingIsLeftOfAWardrobeThatWasClosed)
{
    Open([] { ConfigMgr::Instance().dicLevel[1].InitCustomerNum = 0; });  // who would come and go meanwhile
    Gain(2001, Quality::Normal, 30);
    const auto openAndClose = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Show<DecorationUI>();
            ui::UIModule::I().Close<DecorationUI>();
            run->RunFor(0.5);
        }
        return Census::Take();
    };
    const Census before = openAndClose(3), after = openAndClose(10);
    EXPECT_LE(after.objects, before.objects);
    EXPECT_LE(after.listeners, before.listeners);
    EXPECT_LE(after.tweens, before.tweens + 2);
}

}  // namespace
}  // namespace game
