/*
 * Covers a change of shops with pictures of the old and the new one. Awake takes their level ids,
 * asks for backdrop and icons and starts PlayIntro, which fades the parts in and then awaits
 * WaitForClose. That loop keeps the text hopping until MarkSceneLoaded has been called and a least
 * time has passed.
 */
#include "game/windows/boot/TransitionUI.h"

#include "core/utils/RandomHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/progression/store/InsertControl.h"

namespace game {
namespace {

void ShowShop(const engine::Ref<engine::Image>& picture, int levelId)
{
    const LevelConfig* level = ConfigMgr::Instance().dicLevel.Find(levelId);
    if (!picture) return;
    picture->SetSprite(std::make_shared<engine::Sprite>());  // nothing, until its own is there
    // A level without a row keeps the empty sprite.
    if (level) ui::UIExtension::SetTexturesSprite(*picture, level->ShopIcon);
}

}  // namespace

void TransitionUI::Awake()
{
    const int number = core::RandomHelper::Random(1, 2);
    background = ui::UIExtension::SetTextures(ImgBG, engine::Format("UI/TransitionUI/Transitions_bg_{0}", number));
    ShowShop(ImgCurrent, GetArg<int>(0));
    ShowShop(ImgNext, GetArg<int>(1));
    PlayIntro();
}

/// One picture after the other.
engine::Task<> TransitionUI::PlayIntro()
{
    constexpr float kFade = 0.2f;
    const std::vector<engine::Ref<engine::Graphic>> parts{ImgCurrent, ImgArrow, ImgNext, FloatText};
    // All parts are hidden before the first wait, or the later ones would be seen until their turn
    // came.
    for (const auto& part : parts)
        if (part) part->SetAlpha(0);
    for (const auto& part : parts)
        if (part)
            co_await engine::Tween::To(*part, &engine::Graphic::Alpha, &engine::Graphic::SetAlpha, 1.0f, kFade).Wait();
    co_await WaitForClose();
}

engine::Task<> TransitionUI::WaitForClose()
{
    constexpr float kHop = 20, kBetweenHops = 0.1f;
    constexpr double kLeastSeconds = 1;
    // The least time starts after the fades, so a shop that was ready long ago still waits for
    // more than this one second.
    const double begun = engine::Clock::Scaled();
    while (!m_sceneReady || engine::Clock::Scaled() - begun <= kLeastSeconds) {
        // When DoMove reports the end of a round, the pause doubles from 0.1 to 0.2 seconds.
        const bool isRoundOver = FloatText && FloatText->DoMove(kHop);
        co_await engine::Seconds(isRoundOver ? 2 * kBetweenHops : kBetweenHops);
    }
    CloseSelf();
}

void TransitionUI::CloseBefore()
{
    if (background) background->Release();  // it fills the screen, and the next level is far
    InsertControl::I().ShowEvaluate();
}

}  // namespace game
