/*
 * Checks how often the rating window may ask and which other windows it has to wait for. The first
 * test calls the prompt directly and lets days pass between the calls. The others set the level at
 * which it's due and then only watch a running game, where offers, what they bring and a change of
 * shop all hold it back.
 */
#include "core/settings/GlobalData.h"
#include "game/player/LevelControl.h"
#include "game/progression/store/IapControl.h"
#include "game/shop/ShopStage.h"
#include "sdk/AppUserManager.h"
#include "sdk/prompts/EvaluateUI.h"

namespace game {
namespace {

using RatingTest = ShopStage;

constexpr double kDay = 86'400;

/// On the uppermost layer; none if it doesn't show.
engine::Button* Find(std::string_view name)
{
    for (engine::Button* button : ui::UIModule::I()._GetUINode("UIMessage").GetComponentsBelow<engine::Button>())
        if (button->GetObject().Name() == name) return button;
    return nullptr;
}

TEST_F(RatingTest, APlayerIsAskedForARatingOnceADayUntilTheThirdTimeOrTheAnswer)
{
    Open();
    int closed = 0;
    const auto window = engine::Assets::Get().BuiltIn<engine::Template>("UI/EvaluateUI");
    // Tells whether the window was shown, and counts how often it reports being closed.
    const auto ask = [&] { return sdk::AppUserManager::ShowEvaluate_M(*window, [&] { ++closed; }); };
    EXPECT_FALSE(sdk::AppUserManager::ShowEvaluate_M(core::DomainGroup::B, {})) << "it has no window";
    for (int day = 0; day < 3; ++day) {
        SCOPED_TRACE(day);
        EXPECT_TRUE(ask());
        // A second request on the same day is refused.
        EXPECT_FALSE(ask());
        ASSERT_TRUE(Find("NewBtnNext"));
        // On the third day the window is left open, for the answer given after the loop.
        if (day < 2) Find("NewBtnNext")->onClick();
        EXPECT_EQ(core::GlobalData::ShowEvaluateUICount, day + 1);
        // A single frame as long as a day carries the game to the next date.
        run->Frame(kDay);
    }
    Find("3")->onClick();
    EXPECT_FALSE(Find("NewBtnTrue")) << "there is no page on which to say why";
    Find("NewBtnFasle")->onClick();
    // Two days of putting it off and the answer make three.
    EXPECT_EQ(closed, 3);
    // A day has passed since the third showing, so it isn't the daily limit that refuses here.
    EXPECT_FALSE(ask());
}

TEST_F(RatingTest, TheRatingWindowWaitsForAnOfferAndWhatItBrings)
{
    // The level is changed while the game is being set up. At 1 the rating is due in the first
    // shop, so only the open offer keeps it away.
    run.emplace(saves.path, [] { ConfigMgr::Instance().settingConfig->EvaluateLevel = 1; });
    ASSERT_TRUE(run->RunUntil(&app::IsPictureComplete));
    run->RunFor(2);
    ASSERT_TRUE(ui::UIModule::I().GetUI("StarterPackUI"));
    EXPECT_FALSE(sdk::EvaluateUI::IsOpen());
    // Hands the pack over without going through the shop. Its box opens a window of its own, which
    // the rating has to wait for as well.
    IapControl::Instance().PackPurchased(static_cast<int>(ShopPackType::StartPack), false);
    run->Frame(0);  // under the payment the game stands still
    run->RunFor(2);
    ASSERT_TRUE(ui::UIModule::I().GetUI("OpenBoxUI"));
    EXPECT_FALSE(sdk::EvaluateUI::IsOpen());
    ui::UIModule::I().CloseForName("OpenBoxUI");
    run->RunFor(1);
    EXPECT_TRUE(sdk::EvaluateUI::IsOpen());
}

TEST_F(RatingTest, TheRatingWindowDoesntFollowThePlayerIntoAnotherShop)
{
    run.emplace(saves.path, [] { ConfigMgr::Instance().settingConfig->EvaluateLevel = 1; });
    ASSERT_TRUE(run->RunUntil(&app::IsPictureComplete));
    ASSERT_TRUE(run->RunUntil([] { return ui::UIModule::I().GetUI("StarterPackUI"); }));
    // The player leaves while the offer is still open, so the rating due in the first shop has not
    // been shown. Closing the offer in the second shop must not bring it up there.
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return LevelControl::I().CurLevelId() == 2 && !LevelControl::I().IsChanging(); }));
    run->RunFor(5);
    CloseOffer();
    run->RunFor(1);
    EXPECT_FALSE(sdk::EvaluateUI::IsOpen());
}

TEST_F(RatingTest, TheRatingWindowWaitsUntilTheNextShopIsSeen)
{
    run.emplace(saves.path, [] { ConfigMgr::Instance().settingConfig->EvaluateLevel = 2; });
    ASSERT_TRUE(run->RunUntil(&app::IsPictureComplete));
    run->RunFor(2);
    LevelControl::I().JumpLevel(2);
    // Stops in the first moment the window is open; by then the transition must be gone.
    ASSERT_TRUE(run->RunUntil(&sdk::EvaluateUI::IsOpen));
    EXPECT_FALSE(ui::UIModule::I().GetUI("TransitionUI"));
}

}  // namespace
}  // namespace game
