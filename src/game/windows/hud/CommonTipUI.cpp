/*
 * Shows short notices in two ways. ShowWindowTip uses the single window and one kept tween that is
 * restarted for each notice and ends in Close, which also serves the mask and the hide event.
 * ShowTip floats separate items, taken from a pool that is filled with copies of a hidden
 * template.
 */
#include "game/windows/hud/CommonTipUI.h"

#include <algorithm>

#include "engine/motion/ObjectTweens.h"
#include "engine/ui/Button.h"
#include "game/base/GameNames.h"
#include "game/windows/widgets/AddCopy.h"

namespace game {
namespace {

using Self = CommonTipUI;

}  // namespace

void CommonTipItem::Display(const std::string& text, engine::Callback<void()> over)
{
    if (TxtContent) TxtContent->SetText(text);
    SetVisible(true);
    // A reused item still stands where its last rise ended. Without the reset a second relative
    // rise would go from 150 to 300.
    const glm::vec3 place = gameObject->transform.LocalPosition();
    gameObject->transform.SetLocalPosition({place.x, 0, place.z});
    engine::TweenLocalPosition(*gameObject, engine::Along::Y, 150, 1).Relative().Then(std::move(over));
}

void CommonTipUI::Awake()
{
    window.SetActive(false);
    tipOriginal.SetActive(false);
    if (mask) mask->onClick.Add(engine::Callback<void()>::To<&Self::Close>(this));
    listeners.Add<&Self::OnHideCommonTip>(this, GlobalEventType::HideCommonTip);
    listeners.Add<&Self::OnAddTip>(this, GlobalEventType::AddTip);
}

void CommonTipUI::ShowWindowTip(const std::string& text, engine::Callback<void()> closed)
{
    if (!window) return;
    window.SetActive(true);
    closeAction = std::move(closed);
    RefreshTip(text);
    const glm::vec3 place = window->transform.LocalPosition();
    window->transform.SetLocalPosition({place.x, 0, place.z});
    // Built on first use, then only restarted. The second step moves by 0 for 0.5, which is the
    // pause at the top: with the rise of 1, Close comes after 1.5.
    if (!rising)
        rising = engine::Sequence()
                     .Append(engine::TweenLocalPosition(*window, engine::Along::Y, 150, 1))
                     .Append(engine::TweenLocalPosition(*window, engine::Along::Y, 0, 0.5f).Relative())
                     .Kept()
                     .Then(engine::Callback<void()>::To<&Self::Close>(this));
    rising.Restart();
}

// Changes the text alone, so a notice that already shows keeps its place and its remaining time.
void CommonTipUI::RefreshTip(const std::string& text)
{
    if (TxtContent) TxtContent->SetText(text);
}

void CommonTipUI::Close()
{
    rising.Pause();  // or its end would close the window once more
    window.SetActive(false);
    closeAction();
}

void CommonTipUI::ShowTip(const std::string& text)
{
    if (!tipOriginal) return;
    // A hidden item is free again. A copy is made only when all are in the air, so the pool grows
    // to the largest number shown at once.
    const auto idle = std::find_if(tips.begin(), tips.end(), [](const auto& tip) { return !tip->IsVisible(); });
    CommonTipItem& tip = idle == tips.end() ? AddCopy(tips, *tipOriginal) : **idle;
    tip.Display(text, {&tip, [&tip] { tip.SetVisible(false); }});
}

void CommonTipUI::OnAddTip(const std::string& text) { ShowWindowTip(text); }

}  // namespace game
