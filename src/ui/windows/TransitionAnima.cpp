#include "ui/windows/TransitionAnima.h"

#include "engine/scene/World.h"

namespace ui {
namespace {

constexpr int kOrder = 9999;
constexpr float kSeconds = 0.5f;

engine::Ref<TransitionAnima> instance;

}  // namespace

void TransitionAnima::Describe(engine::TypeBuilder<TransitionAnima>& type)
{
    type.Name("GameFrame.UI.TransitionAnima").Base<engine::Component>();
}

TransitionAnima& TransitionAnima::I()
{
    // Also builds a new view if the old one has been destroyed.
    if (!instance) instance = CreateView();
    return *instance;
}

TransitionAnima& TransitionAnima::CreateView()
{
    // The state is static and outlives a view. Reset to None, the first Show or Hide on the new
    // view really plays.
    transitionState = TransitionAnimaType::None;
    engine::SceneObject& view = engine::SceneObject::Create("TransitionAnimaView");
    engine::World::Get().KeepAcrossScenes(view);
    view.AddComponent<engine::RectTransform>();
    view.AddComponent<engine::Canvas>().SetOrder(kOrder);
    auto& transition = view.AddComponent<TransitionAnima>();

    engine::SceneObject& image = engine::SceneObject::Create("imgObj", &view);
    image.AddComponent<engine::RectTransform>().SetSize({4000, 4000});
    transition.cover = image.AddComponent<engine::Image>();
    transition.cover->SetColor(glm::vec4(0));
    return transition;
}

void TransitionAnima::Show(engine::Callback<void()> shown)
{
    // Asking for the state that is already set calls back at once, even if that fade is still
    // under way.
    if (std::exchange(transitionState, TransitionAnimaType::Show) == TransitionAnimaType::Show) return shown();
    PlayTransition(true, std::move(shown));
}

void TransitionAnima::Hide(engine::Callback<void()> hidden)
{
    if (std::exchange(transitionState, TransitionAnimaType::Hide) == TransitionAnimaType::Hide) return hidden();
    PlayTransition(false, std::move(hidden));
}

void TransitionAnima::PlayTransition(bool uncover, engine::Callback<void()> done)
{
    // Taken out of the member first, so the old tween is no longer in playing when its callback
    // runs.
    std::exchange(playing, {}).Complete();  // whoever waits for it is called
    cover->SetEnabled(true);
    // Starts at the opposite end: uncovering goes from alpha 1 to 0, covering from 0 to 1.
    cover->SetColor({0, 0, 0, uncover ? 1 : 0});
    playing =
        engine::Tween::To(*cover, &engine::Image::Color, &engine::Image::SetColor, {0, 0, 0, uncover ? 0 : 1}, kSeconds)
            .Unscaled()
            .Then([this, uncover, done] {
                done();
                // Checked after done, which may have called Hide; the image is then needed for the
                // new fade and stays enabled.
                if (uncover && transitionState == TransitionAnimaType::Show) cover->SetEnabled(false);
            });
}

}  // namespace ui
