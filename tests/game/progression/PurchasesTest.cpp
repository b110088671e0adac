#include "game/progression/store/IapControl.h"
#include "game/shop/ShopStage.h"
#include "sdk/phone/Phone.h"
#include "sdk/phone/TestShop.h"

namespace game {
namespace {

TEST_F(ShopStage, BoughtDiamondsAreThereAtOnceAndComeOnce)
{
    constexpr int kGems = 100;
    const auto till = [] { return sdk::Phone::Find()->GetObject().GetComponent<sdk::TestShop>(); };
    Open();
    till()->AnswerPayments(sdk::TestShop::PayAnswer::deaf);
    IapControl::Instance().RequestBuyProduct("orvex.gem1");
    run->RunFor(0.5);
    EXPECT_EQ(PlayerDataControl::I().DiamondNum(), kGems);
    for (int start = 0; start < 2; ++start) {
        Open().RunFor(6);
        EXPECT_EQ(PlayerDataControl::I().DiamondNum(), kGems);
    }
    EXPECT_THAT(till()->Orders(), testing::ElementsAre(testing::HasSubstr("paid, delivered")));
}

}  // namespace
}  // namespace game
