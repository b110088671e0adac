#include "game/shop/ShopStage.h"
#include "game/windows/shop/ShopMapUI.h"

namespace game {
namespace {

using ShopMapTest = ShopStage;

TEST_F(ShopMapTest, ADragMovesTheTownsMapEquallyFarOnEachScreen)
{
    for (const int width : {1080, 540}) {
        Open().screen = {width, width * 16 / 9};
        const auto& window = Show<ShopMapUI>();
        const auto& map = *window.Get("AnimationRoot")->Child(0).GetComponent<engine::RectTransform>();
        window.Get<TouchImage>("TouchImage")->OnDrag({.delta = {0, width / 10.f}});
        EXPECT_NEAR(map.AnchoredPosition().y, 180, 0.1) << width;
    }
}

}  // namespace
}  // namespace game
