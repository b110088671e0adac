#include "engine/assets/Assets.h"
#include "game/base/LevelUpTables.h"
#include "game/progression/decorations/CatLook.h"
#include "game/progression/decorations/DecorationChange.h"
#include "game/progression/decorations/DecorationControl.h"
#include "game/progression/decorations/DecorationDrops.h"
#include "game/progression/decorations/DecorationLevels.h"
#include "game/progression/decorations/DecorationSpecialPropertyControl.h"
#include "game/shop/ShopStage.h"
#include "game/shop/roles/StaffControl.h"

namespace game {
namespace {

using testing::ElementsAre;
using Quality = DecorationQuality;
using DecorationsTest = ShopStage;

PlayerDataControl& Player() { return PlayerDataControl::I(); }
DecorationControl& Decorations() { return DecorationControl::I(); }
int Gain(int id, Quality quality, int level = 1)
{
    return Player().AddDecorationData({.ID = id, .Quality = quality, .Level = level});
}
/// What a piece adds to all prices, in percent.
float Addition(Quality quality, int level = 1)
{
    return DecorationLevelUpConfigMgr::Instance()
        .LazyLoad(static_cast<int>(quality))
        .at(level - 1)
        .LevelUpPriceIncrease;
}
int CostOf(int level) { return DecorationLevels::GetDecorationConsume(Quality::Normal, level); }
std::vector<int> NumbersOf(const std::vector<DecorationData>& pieces)
{
    std::vector<int> numbers;
    for (const DecorationData& each : pieces) numbers.push_back(each.piece);
    return numbers;
}

TEST_F(DecorationsTest, WornPiecesRaisePricesAndTheirPropertiesCount)
{
    Open();
    LevelUp(101);
    const engine::BigInteger price = Machine(101).Price();
    Decorations().EquipDecoration(Gain(2005, Quality::Rarity));
    const int shirt = Gain(1002, Quality::Legend);
    Decorations().EquipDecoration(shirt);
    Decorations().EquipDecoration(Gain(3002, Quality::LegendPlus1));
    const float others = Addition(Quality::Rarity) + Addition(Quality::LegendPlus1);
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), others + Addition(Quality::Legend));
    EXPECT_EQ(Machine(101).Price(), price * (100 + int(others + Addition(Quality::Legend))) / 100);

    Decorations().EquipDecoration(Gain(1004, Quality::LegendPlus2));
    EXPECT_FALSE(Player().FindDecoration(shirt)->BeEquiped) << "one of each kind is worn";
    const auto& properties = ConfigMgr::Instance().dicDecorationProperty;
    const float all = others + Addition(Quality::LegendPlus2) * (1 + properties.Find(1010)->PropertyValue);
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), all);
    EXPECT_FLOAT_EQ(DecorationSpecialPropertyControl::I().AddShopManagerSpeedUpAddition,
                    1 + properties.Find(1002)->PropertyValue / 100);

    Open();
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), all);
    for (const DecorationData& each : std::vector(Player().DecorationDatas()))
        Decorations().UnEquipDecoration(each.piece);
    EXPECT_EQ(Decorations().DecorationAllAdditional(), 0);
    EXPECT_EQ(DecorationSpecialPropertyControl::I().AddShopManagerSpeedUpAddition, 1);
    EXPECT_EQ(Decorations().FindEquipedDecporation(DecorationType::Hat).ID, 2000);
}

TEST_F(DecorationsTest, ThreeEqualPiecesBecomeOneOfTheNextQuality)
{
    Open();
    std::vector<int> hats;
    for (const int level : {4, 5, 1, 1, 1}) hats.push_back(Gain(2001, Quality::Normal, level));
    const int cap = Gain(2002, Quality::Normal);
    for (int i = 0; i < 3; ++i) Gain(3002, Quality::LegendPlus2);
    Decorations().EquipDecoration(hats[1]);
    EXPECT_EQ(NumbersOf(DecorationMerge::NewDecorationCompose(Player().DecorationDatas())), hats);

    DecorationMerge& merge = Decorations().merge;
    merge.SetComposing(true);
    const auto pick = [&](std::initializer_list<int> pieces) {
        for (const int piece : pieces) merge.UpdateComposeData(piece);
        return merge.Picked();
    };
    EXPECT_THAT(pick({hats[0], cap, hats[1], hats[2], hats[3]}), ElementsAre(hats[0], hats[1], hats[2]));
    EXPECT_THAT(pick({hats[1]}), ElementsAre(hats[0], hats[2]));
    EXPECT_THAT(pick({hats[0]}), ElementsAre()) << "the first decides what fits";
    EXPECT_FALSE(Decorations().DecorationCombine());

    pick({hats[4], hats[1], hats[0]});
    const auto result = Decorations().DecorationCombine();
    ASSERT_TRUE(result);
    EXPECT_EQ(result->refund, CostOf(4) + CostOf(5));
    EXPECT_EQ(Player().DiamondNum(), result->refund);
    EXPECT_EQ(result->product.ToText(), "ID:2001-Quality:2-Level:1-BeEquiped:True");
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), Addition(Quality::Rare));
    EXPECT_EQ(Player().FindDecoration(hats[4]), nullptr);
    EXPECT_TRUE(Player().FindDecoration(hats[2])) << "an equal one that nobody picked";
}

TEST_F(DecorationsTest, LevelsCostDiamondsWhichAResetGivesBack)
{
    Open();
    const int apron = Gain(1001, Quality::Normal);
    Decorations().EquipDecoration(apron);
    EXPECT_EQ(Decorations().LevelUp(apron), DecorationControl::LevelUpResult::TooFewDiamonds);
    Player().AddDiamond(CostOf(5));
    for (int level = 1; level < 5; ++level)
        EXPECT_EQ(Decorations().LevelUp(apron), DecorationControl::LevelUpResult::Done);
    EXPECT_EQ(Player().DiamondNum(), 0);
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), Addition(Quality::Normal, 5));
    EXPECT_EQ(Decorations().LevelUp(apron), DecorationControl::LevelUpResult::AtTop);
    EXPECT_EQ(Decorations().ResetLevel(apron), CostOf(5));
    EXPECT_EQ(Player().DiamondNum(), CostOf(5));
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), Addition(Quality::Normal));
}

TEST_F(DecorationsTest, BoxesTakeAKeyOrDiamondsAndOwnALegendNowAndThen)
{
    Open();
    Player().AddBoxKey(ShopBoxType::Vintage, 1);
    const int price = ConfigMgr::Instance().dicShopSuitcases[int(ShopBoxType::Vintage)].DiamondConsumeNum;
    Player().AddDiamond(2 * price - 1);
    EXPECT_TRUE(DecorationDrops::ProduceDecoration(ShopBoxType::Vintage));
    EXPECT_EQ(Player().DiamondNum(), 2 * price - 1);
    EXPECT_TRUE(DecorationDrops::ProduceDecoration(ShopBoxType::Vintage));
    EXPECT_EQ(Player().DiamondNum(), price - 1);
    EXPECT_FALSE(DecorationDrops::ProduceDecoration(ShopBoxType::Vintage));
    EXPECT_EQ(Player().DiamondNum(), price - 1);
    EXPECT_EQ(Player().DecorationDatas().size(), 2u);

    ConfigMgr::Instance().settingConfig->LuxuriousBoxTierAppearChance = {"3_0.9"};
    Player().ShopBoxData().OpenLuxuriousBoxTimes = 0;
    Player().AddBoxKey(ShopBoxType::Luxurious, 20);
    for (int box = 1; box <= 20; ++box)
        EXPECT_EQ(DecorationDrops::ProduceDecoration(ShopBoxType::Luxurious)->Quality,
                  box % 10 == 0 ? Quality::Legend : Quality::Rarity);
}

TEST_F(DecorationsTest, AHelpersPiecesAreAboutAsGoodAsThePlayersBest)
{
    Open();
    const auto draw = [](Quality best, int level) {
        Player().DecorationDatas().clear();
        if (best != Quality::None) Gain(1001, best, level);
        std::pair<int, int> qualities{9, 0};
        for (int cat = 0; cat < 100; ++cat) {
            bool higherGiven = false;
            int higher = 0;
            for (const auto kind : {DecorationType::Cloth, DecorationType::Hat, DecorationType::Handhold}) {
                const DecorationData piece = DecorationDrops::RandomDecorationByType(kind, higherGiven);
                const int quality = static_cast<int>(piece.Quality);
                EXPECT_EQ(piece.DecorationType(), kind);
                EXPECT_LE(piece.Level, std::min(level + 3, DecorationLevels::GetDecorationMaxLevel(piece.Quality)));
                qualities = {std::min(qualities.first, quality), std::max(qualities.second, quality)};
                higher += piece.Quality > std::max(best, Quality::Normal);
            }
            EXPECT_LE(higher, 1);
        }
        return qualities;
    };
    EXPECT_EQ(draw(Quality::None, 0), std::pair(1, 1));
    EXPECT_EQ(draw(Quality::Legend, 9), std::pair(3, 5));
    EXPECT_EQ(draw(Quality::LegendPlus2, 20), std::pair(5, 6));
}

TEST_F(DecorationsTest, NewAndMergeablePiecesAreMarked)
{
    Open();
    bool isMarked = true;
    Decorations().DecorationTipEvent.Add([&](bool on) { isMarked = on; });
    EXPECT_FALSE(isMarked);
    const auto look = [] {
        for (DecorationData& each : Player().DecorationDatas()) each.IsNew = false;
        Decorations().CheckDecorationTip();
    };
    Gain(2001, Quality::Normal);
    EXPECT_TRUE(isMarked);
    EXPECT_THAT(Decorations().DecorationTipsType(), ElementsAre(DecorationType::Hat));
    look();
    Gain(2001, Quality::Normal);
    EXPECT_FALSE(isMarked) << "it was obtained before";
    Gain(2001, Quality::Normal);
    EXPECT_TRUE(isMarked);
    EXPECT_THAT(Decorations().DecorationTipsType(), ElementsAre());
    Decorations().merge.SetComposing(true);
    EXPECT_THAT(Decorations().DecorationTipsType(), ElementsAre(DecorationType::Hat));
}

TEST_F(DecorationsTest, PiecesSurviveShorterTables)
{
    Open();
    Decorations().EquipDecoration(Gain(1001, Quality::Normal, 9));
    Decorations().EquipDecoration(Gain(2002, Quality::LegendPlus1));
    Open([] { ConfigMgr::Instance().dicDecoration.Remove(2002); });
    EXPECT_EQ(log.TakeErrors().size(), 1u) << "of a level that the table hasn't got";
    EXPECT_FLOAT_EQ(Decorations().DecorationAllAdditional(), 9 + 80);
    EXPECT_TRUE(DecorationSpecialPropertyControl::I().Layers().empty());
}

std::vector<std::string> HatsOn(const engine::SceneObject& cat)
{
    const engine::SceneObject& head = *cat.GetComponentBelow<BoneParent>(engine::SceneObject::Search::All)->HeadBone;
    std::vector<std::string> hats;
    for (int i = 0; i < head.ChildCount(); ++i) hats.push_back(head.Child(i).Name());
    return hats;
}

TEST_F(DecorationsTest, ACatWearsWhatWasChosenLastHoweverSlowlyItLoads)
{
    GameRun& game = Open([] {
        auto& table = ConfigMgr::Instance().dicDecoration;
        table.Find(2001)->ModelResPath = "Shop/NoodleHouse/OrangeCrate";
        table.Find(2002)->ModelResPath = "Shop/OldTown/Plant";
    });
    ASSERT_TRUE(game.RunUntil([] { return !BusyChefControl::I().Chefs().empty(); }));
    const engine::SceneObject& manager = *BusyChefControl::I().Chefs().front()->ModelObject();
    const int crate = Gain(2001, Quality::Normal), plant = Gain(2002, Quality::Normal);
    engine::Assets::Get().SetSlow(1);
    Decorations().EquipDecoration(crate);
    Decorations().UnEquipDecoration(crate);
    game.RunFor(3);
    EXPECT_THAT(HatsOn(manager), ElementsAre());
    Decorations().EquipDecoration(plant);
    Decorations().EquipDecoration(crate);
    Decorations().EquipDecoration(plant);
    game.RunFor(3);
    EXPECT_THAT(HatsOn(manager), ElementsAre("Plant"));

    engine::SceneObject& friendly = engine::SceneObject::Copy(manager);
    DecorationChange::DecorateCat(friendly, {1001, 2001});
    Decorations().UnEquipDecoration(plant);
    game.RunFor(3);
    EXPECT_THAT(HatsOn(manager), ElementsAre());
    EXPECT_EQ(HatsOn(friendly).back(), "OrangeCrate");
}

}  // namespace
}  // namespace game
