/*
 * Runs the window that asks for a rating, in one of three layouts: a plain one, one with stars and
 * one with a question. Showing it builds the window if there is none, counts the display and
 * reports it. The style given at construction decides which layout is bound, how many stars lead
 * to the rating and under which event things are reported. Each way out ends in the same closing
 * step, which hides the window and then calls back whoever opened it.
 */
#include "sdk/prompts/EvaluateUI.h"

#include <algorithm>

#include "core/settings/GlobalData.h"
#include "engine/assets/Assets.h"
#include "sdk/AppUserManager.h"
#include "sdk/ReportManager.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/windows/UIModule.h"

namespace sdk {
namespace {

using core::GlobalData;
using Style = EvaluateUI::EvaluateStyle;
constexpr auto kAll = engine::SceneObject::Search::All;

constexpr int kDisplays = 3;
constexpr float kLowestCanvas = 950;  // on which the window keeps its size

// Closing leaves this in place for the next display. Its window object can be gone before it is,
// so both are checked before use.
std::unique_ptr<EvaluateUI> current;

void Answered()
{
    GlobalData::SetIsShowEvaluate(1);
    core::UserDataPrefs::OnSave();
}

}  // namespace

EvaluateUI::EvaluateUI(const std::string& value)
{
    // A value that isn't listed leaves the style at its default, new2Point5.
    static const std::map<std::string_view, Style> styles{{"0", Style::Close},        {"1", Style::old},
                                                          {"2.1", Style::new2Point1}, {"2.4", Style::new2Point4},
                                                          {"2.5", Style::new2Point5}, {"2.51", Style::new2Point51}};
    if (const auto found = styles.find(value); found != styles.end()) style = found->second;
}

void EvaluateUI::ShowEvaluateUI(const std::string& style, const engine::Template* view, Closed closed)
{
    if (!current || !current->gameObject) current = std::make_unique<EvaluateUI>(style);
    if (!current->gameObject) current->BuildEvaluateUI(view);
    // If no window could be built, the display isn't counted and the callback isn't called.
    if (!current->gameObject) return;
    current->gameObject->SetActive(true);
    current->closed = std::move(closed);
    current->isAnswered = false;
    // The display is counted while the label is put together, so it counts even in styles for
    // which nothing is reported.
    current->Report("open" + std::to_string(CountDisplay()));
}

bool EvaluateUI::IsOpen() { return current && current->gameObject && current->gameObject->ActiveInHierarchy(); }

void EvaluateUI::Forget()
{
    if (current && current->gameObject) current->gameObject->Destroy();
    current.reset();
}

// Counts up and saves at once. From a count of 0, three displays give 1, 2 and 3, and the third
// sets the same flag as an answer does.
int EvaluateUI::CountDisplay()
{
    GlobalData::CheckNewDay();
    GlobalData::LastShowEvaluateUIDay = static_cast<int>(GlobalData::Day);
    const int count = GlobalData::ShowEvaluateUICount + 1;
    GlobalData::ShowEvaluateUICount = count;
    if (count >= kDisplays) GlobalData::SetIsShowEvaluate(1);
    core::UserDataPrefs::OnSave();
    return count;
}

// --- the window ------------------------------------------------------------------------------------------------

void EvaluateUI::BuildEvaluateUI(const engine::Template* view)
{
    // Keeps the built-in template alive until the copy is made, since the view itself is a bare
    // pointer.
    const auto own = view ? nullptr : engine::Assets::Get().BuiltIn<engine::Template>("UI/EvaluateUI");
    if (!view) view = own.get();
    if (!view) return core::CLog::Error("the built-in template is missing: UI/EvaluateUI");
    engine::SceneObject& layer = ui::UIModule::I()._GetUINode(engine::EnumName(ui::EUINode::UIMessage));
    initGameObject(engine::SceneObject::Copy(view->Root(), {.parent = &layer}));
    if (!rectTransform) return;
    rectTransform->Fill();
    // Shrinks the window on low canvases but never enlarges it: a height of 760 gives 0.8, one of
    // 1200 stays at 1.
    gameObject->transform.SetLocalScale(glm::vec3(std::min(1.0f, rectTransform->Height() / kLowestCanvas)));
}

void EvaluateUI::Awake()
{
    // The view carries all three layouts, so all are hidden before the style's own is turned on.
    for (const auto* layout : {&old, &stars, &question}) layout->SetActive(false);
    if (style == Style::old) return BindOld();
    style == Style::new2Point51 ? BindQuestion() : BindStars();
}

void EvaluateUI::BindOld()
{
    old.SetActive(true);
    dislike.SetActive(AppUserManager::IsShowFeedback());
    On(dislike, nullptr, [this] {
        Report("feedback");
        AppUserManager::ShowFeedback();
        Answered();
        Close();
    });
    // Putting it off doesn't count as an answer: the flag stays as it is.
    On(later, nullptr, [this] {
        Report("close");
        Close();
    });
    On(rate, nullptr, [this] {
        Report("like");
        RateAndClose();
    });
}

// A no just closes the window, while a yes also records the answer and leads to the rating.
void EvaluateUI::BindQuestion()
{
    question.SetActive(true);
    if (questionText) questionText->SetText(ui::GameFrameWorkLang::Get("EvaluateUI.xunwenTitle"));
    On(questionNo, "EvaluateUI.xunwenNo", [this] { Close(); });
    On(questionYes, "EvaluateUI.xunwenYes", [this] { RateAndClose(); });
}

void EvaluateUI::BindStars()
{
    stars.SetActive(true);
    if (title) title->SetText(ui::GameFrameWorkLang::Get("EvaluateUI.Title"));
    if (details) details->SetText(ui::GameFrameWorkLang::Get("EvaluateUI.Des"));
    On(noFeedback, "EvaluateUI.False", [this] { Close(); });
    On(feedback, "EvaluateUI.True", [this] {
        AppUserManager::ShowFeedback();
        Close();
    });
    On(next, "EvaluateUI.Ignore", [this] {
        Report("close");
        Close();
    });
    ShowAnswers(false);
    if (!choice) return;
    for (engine::Button* star : choice->GetComponentsBelow<engine::Button>(kAll)) {
        // The number of stars is read from the name of the button's object: "4" gives 4, and a
        // name that is no number gives 0, which is below every threshold.
        const int count = static_cast<int>(engine::ParseInteger(star->GetObject().Name()).value_or(0));
        star->onClick.Add({this, [this, count] { OnStarClicked(count); }});
    }
}

// A button that the view lacks is skipped, and without a key the label keeps the text it has in
// the view.
void EvaluateUI::On(const engine::Ref<engine::Button>& button, const char* textKey, Closed clicked)
{
    if (!button) return;
    if (textKey)
        if (auto* label = button->GetObject().GetComponentBelow<engine::Label>(kAll))
            label->SetText(ui::GameFrameWorkLang::Get(textKey));
    ui::UIExtension::AddClick(button, {this, std::move(clicked)});
}

/// What follows the choice of some stars.
void EvaluateUI::ShowAnswers(bool on) const
{
    chosen.SetActive(on);
    feedback.SetActive(on && AppUserManager::IsShowFeedback());  // it leads to a page
    noFeedback.SetActive(on);
}

// --- answers ---------------------------------------------------------------------------------------------------

void EvaluateUI::OnStarClicked(int count)
{
    // The first star clicked decides; further clicks do nothing until the window is shown again.
    if (std::exchange(isAnswered, true)) return;
    Answered();
    Report("click" + std::to_string(count));
    // Four stars lead to the rating in new2Point4, but in new2Point5 they lead to the question for
    // feedback. In new2Point1 one star is enough.
    const int enough = style == Style::new2Point5 ? 5 : style == Style::new2Point1 ? 1 : 4;
    count >= enough ? RateAndClose() : ShowChosen(count);
}

void EvaluateUI::ShowChosen(int count) const
{
    if (chosen) {
        const auto images = chosen->GetComponentsBelow<engine::Image>(kAll);
        // Leaves as many images on as stars were clicked: with 3, those at 0, 1 and 2 stay and the
        // rest are hidden.
        for (std::size_t i = 0; i < images.size(); ++i) images[i]->GetObject().SetActive(static_cast<int>(i) < count);
    }
    ShowAnswers(true);
    // From here the window is left through the feedback buttons, which have just been turned on.
    next.SetActive(false);
}

void EvaluateUI::RateAndClose()
{
    // After a click on a star this repeats what is already set; the other layouts come here
    // without it.
    Answered();
    AppUserManager::ShowEvaluate();
    Close();
}

void EvaluateUI::Close() const
{
    gameObject->SetActive(false);
    // Comes last, when the window is already hidden, so the callback finds it no longer open.
    closed();
}

void EvaluateUI::Report(const std::string& label) const
{
    // The question's style matches neither condition and reports nothing.
    if (style == Style::old) ReportManager::ReportEvent("pingjia", label, 0);
    if (style == Style::new2Point4 || style == Style::new2Point5 || style == Style::new2Point1)
        ReportManager::ReportEvent("xingpinjia", label, 0);
}

}  // namespace sdk
