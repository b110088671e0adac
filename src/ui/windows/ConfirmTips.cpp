/*
 * Shows one shared question and one shared waiting cover, both copied from built-in templates on
 * first use and then just switched on and off. Each ShowConfirm overload looks up its labels and
 * ends in AskYesOrNo or AskWithOneButton, which fill the Question and store the actions. A tap
 * goes through Choose, which hides the question before it runs the stored action. Show places
 * either object under the story layer, or under the canvas while UIModule has no root yet.
 */
#include "ui/windows/ConfirmTips.h"
#include "ui/view/OutletRule.h"

#include <array>

#include "core/log/CLog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Text.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lang/LangModule.h"
#include "ui/view/Outlet.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

using Action = ConfirmTips::Action;
constexpr auto kAll = engine::SceneObject::Search::All;

// Index into kMissing, actions and buttons alike, so their entries must keep this order.
// AnswerCount is the size of the arrays.
enum Answer { True, False, Reconnect, AnswerCount };
constexpr const char* kMissing[AnswerCount] = {"未完成订单界面的确认按钮未找到", "未完成订单界面的取消按钮未找到",
                                               "未完成订单界面的重连按钮未找到"};

/// None if the program lacks the template.
engine::SceneObject* MakeFromBuiltIn(const char* path)
{
    const auto original = engine::Assets::Get().BuiltIn<engine::Template>(path);
    if (!original) core::CLog::Error("the built-in template " + std::string(path) + " is missing");
    // The copy starts inactive and becomes visible in Show, once it is filled and placed.
    return original ? &engine::SceneObject::Copy(original->Root(), {.active = false}) : nullptr;
}

/// Covers the layer for stories, or the canvas as long as it has no layers.
void Show(engine::SceneObject& cover)
{
    // Chosen anew at each call: a cover first shown on the bare canvas moves to the story layer
    // when it is shown again after the layers have come.
    engine::SceneObject* ground = UIModule::I().UIRoot ? &UIModule::I()._GetUINode(engine::EnumName(EUINode::UIStory))
                                                       : engine::World::Get().FindWithTag("GFUICanvas");
    if (cover.Parent() != ground) cover.SetParent(ground, engine::Keep::LocalPlace);
    if (auto* rect = cover.GetComponent<engine::RectTransform>()) rect->Fill();
    cover.SetActive(true);
}

class Question : public UIObject {
public:
    void Ask(const std::string& text, std::initializer_list<std::pair<Answer, std::string>> answers)
    {
        // Makes the view on the first question and keeps it for later ones. If the template is
        // missing, the question is dropped here, and the next one tries again.
        if (!gameObject) Make();
        if (!gameObject) return;
        // The view is reused, so buttons of the question before must go first; then those named in
        // answers come back. With {Reconnect, label} just the third button stays.
        for (const auto& button : buttons) button.SetActive(false);
        for (const auto& [answer, label] : answers) {
            // A button that the template lacks is skipped and the others still work.
            if (!buttons[answer]) continue;
            buttons[answer]->GetObject().SetActive(true);
            if (auto* shown = buttons[answer]->GetObject().GetComponentBelow<engine::Label>(kAll))
                shown->SetText(label);
        }
        if (content) content->SetText(std::string(engine::Trim(text)));  // some have been centred by hand
        Show(*gameObject);
    }
    std::string Asked() const
    {
        // Looks at the whole hierarchy: a question under a hidden parent counts as not asked.
        return gameObject && gameObject->ActiveInHierarchy() && content ? content->Text() : std::string();
    }
    void Hide()
    {
        if (gameObject) gameObject->SetActive(false);
    }

    std::array<Action, AnswerCount> actions;

private:
    void Make()
    {
        engine::SceneObject* view = MakeFromBuiltIn("UI/ConfirmUI");
        if (view) initGameObject(*view);
    }
    void InitializeComponent() override
    {
        for (int answer = 0; answer < AnswerCount; ++answer) {
            if (!buttons[answer]) core::CLog::Error(kMissing[answer]);
            // The handler captures the index and not the action, so each tap runs what actions
            // holds at that moment. The buttons need wiring just once, however many questions
            // follow.
            if (buttons[answer]) buttons[answer]->onClick.Add({this, [this, answer] { Choose(answer); }});
        }
    }
    void Choose(int answer)
    {
        // A copy, since the action may ask the next question and so overwrite this very slot while
        // it runs.
        const Action chosen = actions[answer];
        Hide();  // first: the answer may ask the next question
        chosen();
    }

    std::array<Outlet<engine::Button>, AnswerCount> buttons{
        {{this, "btnTrue"}, {this, "btnFalse"}, {this, "btnReconnect"}}};
    Outlet<engine::Label> content{this, "content"};
};

// Built at the first call and shared by all callers, which is why a new question replaces the old
// one.
Question& TheQuestion()
{
    static Question question;
    return question;
}

// The cover made by ShowLoadingUI; it stays when hidden, so that the next call can reuse it.
engine::Ref<engine::SceneObject> waiting;

void AskYesOrNo(const std::string& text, Action yes, const std::string& yesLabel, Action no, const std::string& noLabel)
{
    Question& question = TheQuestion();
    question.Ask(text, {{True, yesLabel}, {False, noLabel}});
    // Both slots are replaced with each question, so no answer of an earlier one can be run by
    // these buttons.
    question.actions[True] = std::move(yes);
    question.actions[False] = std::move(no);
}

void AskWithOneButton(const std::string& text, const std::string& label, Action chosen)
{
    TheQuestion().Ask(text, {{Reconnect, label}});
    TheQuestion().actions[Reconnect] = std::move(chosen);
}

}  // namespace

void ConfirmTips::ShowConfirm(const std::string& text, Action yes, Action no)
{
    // Passes the framework's own keys, so this form needs no label from the game's texts.
    ShowConfirm(text, std::move(yes), TextKey::True, TextKey::Fasle, std::move(no));
}
void ConfirmTips::ShowConfirm(const std::string& text, Action yes, const std::string& yesKey, const std::string& noKey,
                              Action no)
{
    // String keys are looked up in LangModule, TextKey ones in GameFrameWorkLang; from there on
    // both overloads are the same.
    AskYesOrNo(text, std::move(yes), LangModule::I().Get(yesKey), std::move(no), LangModule::I().Get(noKey));
}
void ConfirmTips::ShowConfirm(const std::string& text, Action yes, TextKey yesKey, TextKey noKey, Action no)
{
    AskYesOrNo(text, std::move(yes), GameFrameWorkLang::Get(yesKey), std::move(no), GameFrameWorkLang::Get(noKey));
}
void ConfirmTips::ShowConfirm(const std::string& text, const std::string& key, Action reconnect)
{
    AskWithOneButton(text, LangModule::I().Get(key), std::move(reconnect));
}
void ConfirmTips::ShowConfirm(const std::string& text, TextKey key, Action reconnect)
{
    AskWithOneButton(text, GameFrameWorkLang::Get(key), std::move(reconnect));
}

void ConfirmTips::ShowNotice(const std::string& text, Action read)
{
    AskWithOneButton(text, GameFrameWorkLang::Get("GF.OK"), std::move(read));
}

void ConfirmTips::CloseConfirm()
{
    TheQuestion().Hide();
    // Lets go of the two callbacks and whatever they captured, and runs neither: closing is not an
    // answer.
    TheQuestion().actions[True] = TheQuestion().actions[False] = nullptr;
}

engine::TemplateRule ConfirmTips::Rule() { return WantsOutletsOf<Question>("Resources/UI/ConfirmUI"); }

std::string ConfirmTips::Asked() { return TheQuestion().Asked(); }

void ConfirmTips::ShowLoadingUI()
{
    // The swing is set up just when the cover is made. Starting it at each call would add further
    // tweens to the same object.
    if (!waiting) {
        waiting = MakeFromBuiltIn("UI/LoadingUI");
        if (!waiting) return;
        if (engine::SceneObject* cat = waiting->Find("imgWait")) {
            // Starts at -12 degrees and turns by a relative 24, so it swings between -12 and 12,
            // taking 0.7 seconds each way. Unscaled keeps it moving while game time stands still.
            cat->transform.SetLocalEuler({0, 0, -12});
            engine::TweenLocalRotation(*cat, {0, 0, 24}, 0.7f)
                .Relative()
                .Eased(engine::Ease::InOutQuad)
                .Looped(engine::Loops::BackAndForth)
                .Unscaled();
        }
    }
    Show(*waiting);
}

void ConfirmTips::CloseLoadingUI()
{
    // Hides without counting: one call ends the cover, however often it was shown.
    if (waiting) waiting->SetActive(false);
}

}  // namespace ui
