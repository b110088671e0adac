#include "game/windows/widgets/ScreenAdjust.h"

#include <gmock/gmock.h>

#include "engine/Player.h"

namespace game {
namespace {

TEST(ScreenAdjust, FillsTheScreenAndIsAlwaysALittleWider)
{
    engine::Player player;
    const std::pair<glm::ivec2, glm::vec2> cases[] = {{{1080, 2400}, {1.25f, 1.25f}}, {{720, 1280}, {1.1f, 2 / 3.0f}}};
    for (const auto& [screen, scale] : cases) {
        player.Frame({.screen = screen});
        engine::SceneObject& object = engine::SceneObject::Create("picture");
        object.AddComponent<ScreenAdjust>();
        player.Frame({.screen = screen});
        EXPECT_NEAR(object.transform.LocalScale().x, scale.x, 1e-5f);
        EXPECT_NEAR(object.transform.LocalScale().y, scale.y, 1e-5f);
    }
}

}  // namespace
}  // namespace game
