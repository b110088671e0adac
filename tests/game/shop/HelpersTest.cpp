#include "game/player/EverySecond.h"
#include "game/player/LevelControl.h"
#include "game/player/TimeUtil.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/helpers/FortuneCat.h"
#include "game/shop/helpers/InviteControl.h"
#include "game/shop/roles/HelperLook.h"
#include "game/shop/roles/StaffControl.h"
#include "game/shop/tips/HudTipUI.h"
#include "game/shop/tips/UITipsControl.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

using testing::Contains;
using testing::Not;
using State = InviteState;

/// The second shop, where six cats are offered.
class HelpersTest : public ShopStage {
protected:
    void SetUp() override
    {
        Open();
        Enter(2);
    }
    void Enter(int level)
    {
        LevelControl::I().JumpLevel(level);
        ASSERT_TRUE(run->RunUntil([=] {
            return LevelControl::I().CurLevelId() == level && !LevelControl::I().IsChanging() && !Guests().empty();
        }));
    }
    static void Invite(int index) { GlobalEventType::InviteCatHelper.Send(index); }
    static BusyChef* Helper()
    {
        for (BusyChef* cat : BusyChefControl::I().Chefs())
            if (InviteControl::I().IsHelper(*cat)) return cat;
        return nullptr;
    }
    static int LookingLikeHelpers()
    {
        return static_cast<int>(std::ranges::count_if(BusyChefControl::I().Chefs(), [](const BusyChef* cat) {
            return cat->ModelObject()->GetComponentBelow<HelperLook>() != nullptr;
        }));
    }
    static std::vector<std::string> Names()
    {
        std::vector<std::string> names;
        for (int i = 0; i < InviteControl::CatHelperCount; ++i) names.push_back(InviteControl::I().NameOf(i));
        return names;
    }
    static InviteData& Data() { return PlayerDataControl::I().InviteData(); }
    bool WaitFor(State state, double seconds = 5)
    {
        return run->RunUntil([=] { return InviteControl::I().CurrentInviteState() == state; }, seconds);
    }
};

TEST_F(HelpersTest, AGuestPaysMoreForWhoeverHasServedItInBetterClothes)
{
    LevelUp(201);
    Invite(1);
    Invite(2);
    ASSERT_TRUE(WaitFor(State::Inviteing));
    ASSERT_EQ(Data().CatHelpers.size(), 1u);
    const Kitchenware& machine = Machine(201);
    const auto payments = [&] {
        std::set<engine::BigInteger> amounts;
        engine::BigInteger earned = CustomerControl::I().Earned();
        for (int frame = 0; frame < 100 * 60; ++frame) {
            run->Frame();
            const engine::BigInteger now = CustomerControl::I().Earned();
            if (now != earned) amounts.insert(now - std::exchange(earned, now));
        }
        return amounts;
    };
    KitchenwareControl::I().CatHelperAdditional = 50;
    const engine::BigInteger usual = machine.Price(), more = machine.CatHelperFoodPrice();
    EXPECT_GT(more, usual);
    EXPECT_THAT(payments(), testing::UnorderedElementsAre(usual, more));

    const int coat =
        PlayerDataControl::I().AddDecorationData({.ID = 1002, .Quality = DecorationQuality::LegendPlus2, .Level = 9});
    DecorationControl::I().EquipDecoration(coat);
    EXPECT_GT(machine.Price(), more);
    EXPECT_THAT(payments(), testing::ElementsAre(machine.Price())) << "the manager's clothes bring more";
}

TEST_F(HelpersTest, ItStaysOnceMoreAndThenSixOthersCome)
{
    const auto names = Names();
    Invite(0);
    ASSERT_TRUE(WaitFor(State::Inviteing));
    EXPECT_EQ(InviteControl::I().NameOf(0), names[0]);
    InviteControl::I().GMSetInviteTime(1);
    ASSERT_TRUE(WaitFor(State::InviteLengThen));
    ASSERT_TRUE(run->RunUntil([] { return InviteControl::I().IsCanLengThen(); }, 30));
    InviteControl::I().ForceChangeInviteState(State::Inviteing);
    EXPECT_EQ(Data().InviteTime, InviteControl::I().InviteEffectiveTimeConfig);

    InviteControl::I().GMSetInviteTime(1);
    ASSERT_TRUE(WaitFor(State::InviteColding)) << "no second offer";
    EXPECT_NEAR(Data().InviteTime, ConfigMgr::Instance().settingConfig->InviteColdTime, 1);
    InviteControl::I().GMSetInviteTime(1);
    ASSERT_TRUE(WaitFor(State::InviteAble));
    ASSERT_EQ(Data().CatHelpers.size(), 6u);
    for (const std::string& name : Names()) EXPECT_THAT(names, Not(Contains(name)));
    if (Helper()) {
        EXPECT_FALSE(InviteControl::I().IsCanInvite());
        Invite(3);
    }
    ASSERT_TRUE(run->RunUntil([] { return !Helper(); })) << "it walks out";
    EXPECT_EQ(InviteControl::I().CurrentInviteState(), State::InviteAble);
    EXPECT_TRUE(InviteControl::I().IsCanInvite());
    EXPECT_EQ(BusyChefControl::I().Chefs().size(), 1u);
}

TEST_F(HelpersTest, ItComesAlongIntoEachShopAndItsModelForgetsIt)
{
    engine::Assets::Get().SetSlow(0.3);
    Invite(4);
    const int hat = Data().CatHelpers[4].DecorationDatas[1].ID;
    for (const int level : {1, 2, 1, 2}) {  // at first it isn't there yet
        Enter(level);
        run->RunFor(3);
        EXPECT_EQ(LookingLikeHelpers(), level == 2 ? 1 : 0);
        EXPECT_EQ(BusyChefControl::I().Chefs().size(), level == 2 ? 2u : 1u);
        EXPECT_EQ(Helper() != nullptr, level == 2);
    }
    EXPECT_EQ(Data().CatHelpers[0].DecorationDatas[1].ID, hat);

    InviteControl::I().GMSetInviteTime(1);
    ASSERT_TRUE(WaitFor(State::InviteLengThen));
    Enter(3);
    ASSERT_TRUE(run->RunUntil([] { return Helper() != nullptr; }, 5));
    EXPECT_TRUE(Helper()->isPause) << "there, too, it rests until it is kept";
}

TEST_F(HelpersTest, ATapAnywhereOnASignIsForWhoStandsBelowIt)
{
    const auto tapCorners = [&](const char* sign, const char* part, const char* window) {
        const engine::SceneObject* shown = ui::UIModule::I().GetUI<HudTipUI>()->Get(sign)->Find(part);
        for (int corner = 0; corner < 4; ++corner) {
            const auto corners = ui::UIExtension::GetRect4ScreenPointPoint(
                *shown->GetComponent<engine::RectTransform>(), *ui::UIModule::I().UICamera);
            const glm::vec2 place = glm::mix((corners[0] + corners[3]) * 0.5f, corners[corner], 0.9f);
            run->Click(place);
            EXPECT_TRUE(run->RunUntil([=] { return ui::UIModule::I().GetUI(window); }, 1)) << window << corner;
            ui::UIModule::I().CloseForName(window);
            run->RunFor(0.5);
        }
    };
    Open([] { ConfigMgr::Instance().settingConfig->EvaluateLevel = 0; });  // no window opens by itself
    LevelUp(201);
    FortuneCat::I().GMShowFortuneCat(1);
    ASSERT_TRUE(run->RunUntil([] { return FortuneCat::I().IsShown(); }));
    tapCorners("FortuneCatTipItem", "Plate", "FortuneCatUI");
    FortuneCat::I().GMHideFortuneCat();

    Invite(0);
    ASSERT_TRUE(WaitFor(State::Inviteing));
    InviteControl::I().GMSetInviteTime(1);
    ASSERT_TRUE(WaitFor(State::InviteLengThen));
    run->RunFor(20);  // it finishes its work and strolls to its place
    tapCorners("CatHelperTipItem", "ColdingTip", "InviteUI");
}

TEST_F(HelpersTest, ItsSignTakesNoTapUntilItsLastDishIsDone)
{
    Invite(0);
    ASSERT_TRUE(WaitFor(State::Inviteing));
    Helper()->ChangeRoleState(RoleState::Moving);
    InviteControl::I().GMSetInviteTime(1);
    ASSERT_TRUE(WaitFor(State::InviteLengThen));
    const auto takesTap = [&] {
        run->RunFor(1);
        const engine::SceneObject* sign = ui::UIModule::I().GetUI<HudTipUI>()->Get("CatHelperTipItem");
        const glm::vec3 middle = sign->Find("ColdingTip")->transform.Position();
        return UITipsControl::I().OffersHelperAt(glm::vec2(ui::UIModule::I().UICamera->WorldToScreen(middle)));
    };
    EXPECT_FALSE(takesTap());
    Helper()->HangOut();
    EXPECT_TRUE(takesTap());
}

TEST_F(HelpersTest, TheGameMayBeLeftWhileItIsOnItsWay)
{
    Invite(0);
    run.reset();
    EXPECT_THAT(log.TakeErrors(), testing::IsEmpty());
}

TEST_F(HelpersTest, WithoutAModelTheSixStay)
{
    Open([] { ConfigMgr::Instance().dicCat.Remove(31); });
    const auto names = Names();
    Invite(0);
    run->RunFor(2);
    EXPECT_EQ(log.TakeErrors().size(), 1u);
    EXPECT_EQ(Data().State, State::InviteAble);
    EXPECT_EQ(Names(), names);
    EXPECT_TRUE(InviteControl::I().IsCanInvite());
}

TEST_F(HelpersTest, TimeGoesOnWhileTheGameIsClosed)
{
    struct Case {
        State saved;
        int time, away;
        bool wasKept;
        State now;
        int left;
    };
    ConfigMgr::Instance().settingConfig->InviteColdTime = 600;
    const std::vector<CatHelper> one{Data().CatHelpers[0]};
    for (const Case& each : {Case{State::Inviteing, 100, 30, false, State::Inviteing, 70},
                             {State::Inviteing, 100, 100, false, State::Inviteing, 0},
                             {State::Inviteing, 100, 150, false, State::InviteLengThen, 550},
                             {State::Inviteing, 100, 150, true, State::InviteColding, 550},
                             {State::Inviteing, 100, 701, false, State::InviteAble, 100},
                             {State::InviteLengThen, 100, 40, false, State::InviteLengThen, 60},
                             {State::InviteColding, 100, 101, true, State::InviteAble, 100},
                             {State::InviteColding, 100, 60, true, State::InviteColding, 40}}) {
        InviteControl::I().Clear();
        BusyChefControl::I().Clear();
        InviteControl::I().OnDispose();
        Data() = {.InviteTime = each.time, .State = each.saved, .IsLengThen = each.wasKept, .CatHelpers = one};
        PlayerDataControl::I().SetGameExitTicks(TimeUtil::GetTimeTicks() - each.away);
        InviteControl::I().OnInit();
        for (int shops = 0; shops < 2; ++shops) InviteControl::I().CheckState();  // it counts once
        EXPECT_EQ(Data().State, each.now) << each.away;
        EXPECT_EQ(Data().InviteTime, each.left) << each.away;
    }
}

}  // namespace
}  // namespace game
