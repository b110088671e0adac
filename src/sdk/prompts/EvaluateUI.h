#pragma once

#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/view/Outlet.h"

namespace sdk {

/// Asks the player for a rating. Who likes the game is led to the shop's page, who doesn't may say why.
class EvaluateUI : public ui::UIObject {
public:
    enum class EvaluateStyle { Close, old, new2Point4, new2Point5, new2Point51, new3Point4, new3Point5, new2Point1 };
    using Closed = engine::Callback<void()>;

    /// The one window, with the style and view with which it was first opened. Without a view it has its own.
    static void ShowEvaluateUI(const std::string& style, const engine::Template* view, Closed closed);
    static bool IsOpen();
    /// The next one begins anew, in any style.
    static void Forget();
    /// There are three in all, one a day.
    static int CountDisplay();

    explicit EvaluateUI(const std::string& style = "");

private:
    void BuildEvaluateUI(const engine::Template* view);
    void Awake() override;
    void BindOld();
    void BindQuestion();
    void BindStars();
    void OnStarClicked(int count);
    void ShowChosen(int count) const;

    void On(const engine::Ref<engine::Button>& button, const char* textKey, Closed clicked);
    void Report(const std::string& label) const;
    void RateAndClose();
    void Close() const;
    void ShowAnswers(bool on) const;

    // The first style asks for a yes, the one with stars for some of them, the last one for a visit of the shop's page.
    ui::Outlet<> old{this, "Old"}, stars{this, "New"}, question{this, "XunWenpingjia"};
    ui::Outlet<engine::Button> dislike{this, "btnUnLike"}, later{this, "btnWait"}, rate{this, "btnGoEvaluate"};
    ui::Outlet<engine::Label> title{this, "New_title"}, details{this, "New_Des"};
    ui::Outlet<> choice{this, "NoChoise"}, chosen{this, "Choise"};
    ui::Outlet<engine::Button> next{this, "NewBtnNext"}, feedback{this, "NewBtnTrue"}, noFeedback{this, "NewBtnFasle"};
    ui::Outlet<engine::Label> questionText{this, "XwTitle"};
    ui::Outlet<engine::Button> questionYes{this, "btnXwGoEvaluate"}, questionNo{this, "btnXwNo"};

    EvaluateStyle style = EvaluateStyle::new2Point5;
    Closed closed;
    bool isAnswered = false;  ///< this time
};

}  // namespace sdk
