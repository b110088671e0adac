#include <gtest/gtest.h>

#include "engine/QuietLog.h"
#include "engine/TemporaryFolder.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "game/GameRun.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

/// Sprites that should show and have no picture.
int BlankSprites()
{
    const auto isBlank = [](const std::shared_ptr<engine::Sprite>& sprite) { return sprite && !sprite->GetTexture(); };
    constexpr auto kAll = engine::SceneObject::Search::All;
    int blank = 0;
    for (const auto* renderer : engine::World::Get().FindComponents<engine::SpriteRenderer>(kAll))
        blank += isBlank(renderer->GetSprite());
    for (const auto* image : engine::World::Get().FindComponents<engine::Image>(kAll))
        blank += isBlank(image->GetSprite());
    return blank;
}

TEST(PackagesTest, WindowsAndGuestsComeAndGoWithoutATrace)
{
    constexpr int kRounds = 10;
    const QuietLog quiet;
    const TemporaryFolder saves;
    GameRun run(saves.path, {}, {.packages = "V1"});
    ASSERT_TRUE(run.RunUntil(&app::IsPictureComplete));
    run.RunFor(60);  // guests of all kinds have come
    const auto openEach = [&] {
        for (const char* name : {"ShopBuffUI", "ShopFacilityUI", "ShopExpandUI", "ShopMapUI", "PublicityUI",
                                 "FortuneCatUI", "SettingUI", "CommonTipUI", "TransitionUI", "LoadingUI"}) {
            ui::UIModule& windows = ui::UIModule::I();
            const bool wasOpen = windows.GetUI(name);
            windows.Open(*ui::UIModule::WindowTypes().Find(name));
            run.RunFor(0.3);
            if (!wasOpen) windows.CloseForName(name);
            run.RunFor(0.3);
        }
    };
    const auto countBundles = [&] {
        run.RunFor(130);  // those that nobody needs are closed after a minute, and then what only they have used
        return engine::Assets::Get().Bundles().size();
    };
    openEach();
    const std::size_t bundles = countBundles();
    for (int round = 1; round < kRounds; ++round) openEach();
    EXPECT_EQ(countBundles(), bundles);
    EXPECT_EQ(BlankSprites(), 0);
}

}  // namespace
}  // namespace game
