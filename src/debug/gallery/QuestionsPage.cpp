/*
 * Tries what can lie over a page: questions, the loading overlay and the cover. Clicks start short
 * chains in which a callback takes the next step: Ask leads to a second question, and Cover to
 * Uncover to GoOn. The overlay, the cover and the time scale don't belong to the page, so Dispose
 * puts them back wherever a chain has stopped.
 */
#include "debug/gallery/QuestionsPage.h"

#include "engine/tasks/Wait.h"
#include "engine/ui/Label.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/TransitionAnima.h"

namespace debug {

using ui::ConfirmTips;
using ui::TransitionAnima;
using Self = QuestionsPage;

void QuestionsPage::Awake()
{
    ui::UIExtension::AddClick(askButton, Action::To<&Self::Ask>(this));
    ui::UIExtension::AddClick(reconnectButton, Action::To<&Self::AskToReconnect>(this));
    // Wait returns a task, which a void action can't, so a lambda drops it.
    ui::UIExtension::AddClick(waitButton, {this, [this] { Wait(); }});
    ui::UIExtension::AddClick(coverButton, Action::To<&Self::Cover>(this));
    ui::UIExtension::AddClick(tapButton, Action::To<&Self::CountTap>(this));
}

QuestionsPage::Action QuestionsPage::Say(const char* line)
{
    // The pointer is kept, not the text, so the line has to outlive the action, as a literal does.
    return {this, [this, line] { Report(line); }};
}

void QuestionsPage::Ask()
{
    const auto askAgain = [this] {
        ConfirmTips::ShowConfirm("Really the very last one?", Say("sold"), Say("kept after all"));
    };
    ConfirmTips::ShowConfirm("Sell the last cake?", {this, askAgain}, Say("kept"));
}

void QuestionsPage::AskToReconnect()
{
    ConfirmTips::ShowConfirm("The connection is lost.", ConfirmTips::TextKey::Login_Reconnect, Say("connected"));
}

engine::Task<> QuestionsPage::Wait()
{
    constexpr float kSeconds = 3;
    ConfirmTips::ShowLoadingUI();
    co_await engine::UnscaledSeconds(kSeconds);
    ConfirmTips::CloseLoadingUI();
    Report("the waiting is over");
}

void QuestionsPage::Cover()
{
    engine::Clock::SetTimeScale(0);
    TransitionAnima::I().Hide(Action::To<&Self::Uncover>(this));
}

void QuestionsPage::Uncover()
{
    Report("covered, while the game is paused");
    TransitionAnima::I().Show(Action::To<&Self::GoOn>(this));
}

void QuestionsPage::GoOn()
{
    engine::Clock::SetTimeScale(1);
    Report("open again");
}

void QuestionsPage::CountTap()
{
    if (tapsText) tapsText->SetText(fmt::format("{}", ++taps));
}

void QuestionsPage::Dispose()
{
    ConfirmTips::CloseConfirm();
    ConfirmTips::CloseLoadingUI();
    // The page may go between Cover and GoOn. The empty action opens the cover without calling
    // GoOn, so the time scale is set back below.
    if (TransitionAnima::transitionState == ui::TransitionAnimaType::Hide) TransitionAnima::I().Show({});
    engine::Clock::SetTimeScale(1);
    GalleryPage::Dispose();
}

}  // namespace debug
