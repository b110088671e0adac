#include "engine/ui/PictureAnimator.h"
#include "game/player/LevelControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/store/IapControl.h"
#include "game/shop/ShopStage.h"
#include "game/windows/decorations/DecorationTexts.h"
#include "game/windows/store/BoxDetailUI.h"
#include "game/windows/store/OpenBoxUI.h"
#include "game/windows/store/ShopUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

class OpenBoxTest : public ShopStage {
protected:
    OpenBoxUI* Window(double seconds = 3)
    {
        const auto find = [] { return ui::UIModule::I().GetUI<OpenBoxUI>(); };
        return run->RunUntil([&] { return find() && find()->gameObject; }, seconds) ? find() : nullptr;
    }
    static std::string TextOf(const OpenBoxUI& window, const char* label)
    {
        return window.Get<engine::Label>(label)->Text();
    }
    /// The texts in the cells, of which the first is only copied.
    static std::vector<std::string> Shown(const OpenBoxUI& window)
    {
        std::vector<std::string> texts;
        for (const engine::Label* label : window.Get("Items")->GetComponentsBelow<engine::Label>())
            texts.push_back(label->Text());
        return texts;
    }
    static void Buy(ShopPackType pack, bool redelivered = false)
    {
        IapControl::Instance().PackPurchased(static_cast<int>(pack), redelivered);
    }
};

TEST_F(OpenBoxTest, TheBoxOpensBeforeItShowsWhatWasInIt)
{
    Open();
    PlayerDataControl::I().AddBoxKey(ShopBoxType::Luxurious, 1);
    const auto piece = DecorationDrops::ProduceDecoration(ShopBoxType::Luxurious);
    const OpenBoxUI* window = Window();
    ASSERT_TRUE(piece && window);
    EXPECT_EQ(window->GetComponen<engine::Image>("BoxContent/Box/Body/Lid")->GetSprite()->Name(), "luxurious_lid");
    run->RunFor(1.2);
    EXPECT_FALSE(window->Get("Content")->ActiveSelf());
    run->RunFor(0.2);
    EXPECT_TRUE(window->Get("Content")->ActiveSelf());
    EXPECT_EQ(TextOf(*window, "TxtName"), DecorationTexts::Name(piece->ID));
    EXPECT_EQ(TextOf(*window, "TxtQuality"), DecorationTexts::Quality(piece->Quality));
}

TEST_F(OpenBoxTest, ABoxCanBeOpenedWhereItsDetailsStand)
{
    Open();
    PlayerDataControl::I().AddBoxKey(ShopBoxType::Vintage, 1);
    const BoxDetailData box{.shopBoxType = ShopBoxType::Vintage, .iconResPath = "Shop/BoxVintage"};
    Show<BoxDetailUI>(box).Get<engine::Button>("BtnOpen")->onClick();
    EXPECT_TRUE(Window());
    EXPECT_EQ(PlayerDataControl::I().DecorationDatas().size(), 1u);
}

TEST_F(OpenBoxTest, EachPackHasItsTurnToBeShown)
{
    Open([] {
        auto& packs = ConfigMgr::Instance().dicShopSpecials;
        packs[int(ShopPackType::StartPack)].PackContent = {"1001_300", "2002_3", "1_1003_3"};
        packs[int(ShopPackType::RemoveISADPack)].PackContent = {"1001_100"};
    });
    Buy(ShopPackType::RevenuePack);
    Buy(ShopPackType::ClosetPack, true);
    EXPECT_FALSE(Window(1)) << "nobody waits for these";
    const int diamonds = PlayerDataControl::I().DiamondNum();
    engine::Clock::SetTimeScale(0);
    Buy(ShopPackType::StartPack);
    EXPECT_FALSE(Window(1)) << "nothing moves in a paused game";
    engine::Clock::SetTimeScale(1);
    Buy(ShopPackType::RemoveISADPack);
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), diamonds + 300 + 100);

    OpenBoxUI* starter = Window();
    ASSERT_TRUE(starter);
    EXPECT_THAT(Shown(*starter), testing::ElementsAre("x300", "x3", "Lv.1"));
    LevelControl::I().JumpLevel(2);
    ASSERT_TRUE(run->RunUntil([] { return !ui::UIModule::I().GetUI<OpenBoxUI>(); }));
    const OpenBoxUI* next = Window(20);
    ASSERT_TRUE(next);
    EXPECT_EQ(LevelControl::I().CurLevelId(), 2);
    EXPECT_FALSE(LevelControl::I().IsChanging());
    EXPECT_THAT(Shown(*next), testing::ElementsAre("x100"));
    run->RunFor(2);
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), diamonds + 300 + 100);
}

TEST_F(OpenBoxTest, TheAutomaticPlayerGetsOutOfTheStoreAgain)
{
    Open();
    Show<ShopUI>();
    DecorationDrops::ProduceDecoration(ShopBoxType::Normal);
    ASSERT_TRUE(Window());
    app::AutoPlayer player;
    for (int frame = 0; frame < 60 * 20 && ui::UIModule::I().GetUI<ShopUI>(); ++frame) run->Frame(1.0 / 60, &player);
    EXPECT_FALSE(Window(0));
    EXPECT_FALSE(ui::UIModule::I().GetUI<ShopUI>());
}

TEST_F(OpenBoxTest, DiamondsAloneCanBeShown)
{
    Open();
    auto* window = ui::UIModule::I().Show<OpenBoxUI>();
    ASSERT_TRUE(Window());
    window->ShowDiamonds(25);
    EXPECT_THAT(Shown(*window), testing::ElementsAre("x25"));
}

}  // namespace
}  // namespace game
