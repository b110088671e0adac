/*
 * Covers the boot with a bar that one tween at a time moves, the one held in filling. Awake fills
 * it part of the way and hands over to CreepOn, which follows itself until a download or the
 * loaded scene takes over. SceneLoaded runs the bar to its end, and OnLoadingFinished then closes
 * the window and calls ShowEvaluate. The sound is muted from Awake until the destructor.
 */
#include "game/windows/boot/LoadingUI.h"

#include "core/data/Lang.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/base/GameNames.h"
#include "game/progression/store/InsertControl.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = LoadingUI;

}  // namespace

void LoadingUI::Awake()
{
    core::SoundVolume::isMuted = true;
    listeners.Add<&Self::OnSceneLoaded>(this, GlobalEventType::SceneLoaded);
    listeners.Add<&Self::OnConfigLoadOver>(this, GlobalEventType::ConfigLoadOver);
    if (slider) slider->SetValue(0.1f);
    filling =
        FillTo(engine::Random::Shared().Range(0.3f, 0.6f)).Then(engine::Callback<void()>::To<&Self::CreepOn>(this));
    title.SetActive(false);
}

LoadingUI::~LoadingUI() { core::SoundVolume::isMuted = false; }

engine::Tween LoadingUI::FillTo(float value)
{
    if (!slider) return {};
    return engine::Tween::To(*slider, &engine::Slider::Value, &engine::Slider::SetValue, value,
                             engine::Random::Shared().Range(0.5f, 0.8f));
}

/// Half of what is left, again and again: a bar that stands still looks like a game that does.
void LoadingUI::CreepOn()
{
    constexpr float kSeconds = 10;
    // From 0.5 the goals are 0.75, 0.875, 0.9375 and so on, ten seconds for each step, so the bar
    // slows down as it nears 1.
    const float half = (1 + slider->Value()) / 2;
    filling = engine::Tween::To(*slider, &engine::Slider::Value, &engine::Slider::SetValue, half, kSeconds)
                  .Eased(engine::Ease::Linear)
                  .Then(engine::Callback<void()>::To<&Self::CreepOn>(this));
}

void LoadingUI::ShowDownload(float part)
{
    // Without this the running tween would go on writing its own value over the download's.
    filling.Kill();
    if (slider) slider->SetValue(part);
}

void LoadingUI::OnConfigLoadOver()
{
    if (!title) return;
    title->SetText(core::Lang{"LoadingUI.Loading"}.Value());
    title.SetActive(true);
}

void LoadingUI::ShowMissing(const std::string& content)
{
    engine::Log::Error("{} is missing: the game can't go on", content);
    // Being static, this may be called with no such window open; then the log entry is all that is
    // left.
    const auto* window = ui::UIModule::I().GetUI<LoadingUI>();
    if (!window || !window->title) return;
    window->title->SetText(engine::Format(ui::GameFrameWorkLang::Get("GF.ContentMissing"), content));
    window->title->GetRect().SetAnchoredPosition({0, -160});  // several lines take the bar's place
    window->title->GetObject().SetActive(true);
    if (window->slider) window->slider->GetObject().SetActive(false);
}

void LoadingUI::OnSceneLoaded()
{
    filling.Kill();
    filling = FillTo(1).Then(engine::Callback<void()>::To<&Self::OnLoadingFinished>(this));
    // Without a slider FillTo gives an empty tween, whose follow-up would never run, so the window
    // is finished directly.
    if (!filling) OnLoadingFinished();
}

void LoadingUI::OnLoadingFinished()
{
    CloseSelf();
    InsertControl::I().ShowEvaluate();
}

}  // namespace game
