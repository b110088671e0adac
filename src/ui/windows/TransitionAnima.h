#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/ui/Image.h"

namespace ui {

enum class TransitionAnimaType { None, Show, Hide };

/// A black cover over everything, for the time in which one game makes way for another. It takes every tap until the
/// screen is uncovered, also while the game is paused. Callbacks are always called.
class TransitionAnima final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TransitionAnima>& type);
    static TransitionAnima& I();

    void Show(engine::Callback<void()> shown);   ///< uncovers the screen
    void Hide(engine::Callback<void()> hidden);  ///< covers it

    static inline TransitionAnimaType transitionState = TransitionAnimaType::None;

private:
    static TransitionAnima& CreateView();
    void PlayTransition(bool uncover, engine::Callback<void()> done);
    engine::Ref<engine::Image> cover;
    engine::Tween playing;
};

}  // namespace ui
