/*
 * Plays the ready-made fades and scalings of an object and lets the caller wait until they are
 * over. `ObjectAnim` picks a helper and a direction; the helper sets the start value if there is
 * one to set, starts a tween and returns at once. The tween isn't awaited: only the wait of the
 * same length at the end ties the task to the animation.
 */
#include "ui/windows/UIUtils.h"

#include "core/log/CLog.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace ui {
namespace {

constexpr auto kReadAlpha = [](const engine::Graphic& graphic) { return graphic.Color().a; };
constexpr auto kWriteAlpha = [](engine::Graphic& graphic, float alpha) {
    graphic.SetColor(glm::vec4(glm::vec3(graphic.Color()), alpha));
};

void Fade(engine::SceneObject& target, bool in, float seconds)
{
    if (auto* group = target.GetComponent<engine::CanvasGroup>()) {
        core::CLog::UILog(fmt::format("target[{}]找到了CanvasGroup，优先使用CanvasGroup控制UI渐隐", target.Name()));
        group->alpha = in ? 0 : 1;
        engine::Tween::To(*group, &engine::CanvasGroup::alpha, in ? 1 : 0, seconds);
        return;
    }
    for (engine::Graphic* graphic : target.GetComponentsBelow<engine::Graphic>()) {
        // The alpha must be read before it is set to 0, because it is where the fade ends: a shade
        // of 0.5 comes back to 0.5, not to 1.
        const float shown = kReadAlpha(*graphic);
        if (in) kWriteAlpha(*graphic, 0);
        engine::Tween::To(*graphic, kReadAlpha, kWriteAlpha, in ? shown : 0.0f, seconds);
    }
}

void Scale(engine::SceneObject& target, bool in, float seconds)
{
    // Read before it becomes 0, so that a target scaled to 2 grows back to 2.
    const glm::vec3 shown = target.transform.LocalScale();
    if (in) target.transform.SetLocalScale(glm::vec3(0));
    engine::TweenLocalScale(target, in ? shown : glm::vec3(0), seconds)
        .Eased(in ? engine::Ease::OutBack : engine::Ease::InBack);
}

}  // namespace

engine::Task<> UIUtils::ObjectAnim(engine::Ref<engine::SceneObject> target, EUIAnim animation, float seconds)
{
    if (!target) co_return;
    switch (animation) {
        case EUIAnim::FadeIn:
            Fade(*target, true, seconds);
            break;
        case EUIAnim::FadeOut:
            Fade(*target, false, seconds);
            break;
        case EUIAnim::ScaleIn:
            Scale(*target, true, seconds);
            break;
        case EUIAnim::ScaleOut:
            Scale(*target, false, seconds);
            break;
        default:
            co_return;
    }
    co_await engine::Seconds(seconds);
}

}  // namespace ui
