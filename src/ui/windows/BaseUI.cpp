/*
 * Runs a window from the arrival of its view to its end. OnViewLoaded binds the view, sorts it,
 * fills it and starts the opening animation; StartClose plays the way out over several frames, and
 * CloseNow does without animation or waiting. The flag closing is set first on both ways out, and
 * the opening sequence and the loader check it after each wait. Hooks of derived classes run
 * through Guard, so one that throws can't break the sequence.
 */
#include "ui/windows/BaseUI.h"

#include "engine/base/Log.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Image.h"
#include "ui/view/UIPath.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

/// What goes takes no more taps, not even from a second finger, and lets none through.
void Shield(engine::SceneObject& view)
{
    engine::SceneObject& shield = engine::SceneObject::Create("Shield", &view);
    shield.AddComponent<engine::RectTransform>().Fill();
    shield.AddComponent<engine::Image>().SetAlpha(0);
}

}  // namespace

std::span<const engine::EnumEntry> EnumNames(EUINode)
{
    static constexpr engine::EnumEntry names[] = {{"UIMain", 0},  {"UIWindow", 1}, {"UIPopup", 2},  {"UITip", 3},
                                                  {"UIAlert", 4}, {"UIStory", 5},  {"UIMessage", 6}};
    return names;
}

template <class Step>
void BaseUI::Guard(Step step) const noexcept
{
    try {
        step();
    } catch (...) {
        engine::Log::Exception(type->FullName(), std::current_exception());
    }
}

std::string BaseUI::UIPath() const { return UIPathOf(*type); }

engine::Task<> BaseUI::Await()
{
    // isDisposed also ends the wait, otherwise a window closed before its view came would keep the
    // caller waiting forever.
    co_await engine::Until([this] { return gameObject || IsDisposed(); });
}

void BaseUI::CloseSelf()
{
    CloseAction();
    UIModule::I().CloseForName(type->Name());
}

void BaseUI::Dispose()
{
    UIObject::Dispose();
    args.clear();
}

// --- opening ---------------------------------------------------------------------------------------------------

void BaseUI::OnViewLoaded(engine::SceneObject& view)
{
    // Has to come first: the canvas step and Refresh work on gameObject.
    initGameObject(view);
    ApplyWindowCanvas();
    Guard([&] { Refresh(); });
    PlayOpenSequence();
}

void BaseUI::ApplyWindowCanvas()
{
    if (UINode != EUINode::UIWindow) return;
    auto& canvas = gameObject->GetOrAddComponent<engine::Canvas>();
    // This window is registered already, but its own windowOrder is still 0 and doesn't raise the
    // maximum. The first window gets 1 and sorts at 100 or 10, the next gets 2 and sorts at 300 or
    // 13.
    windowOrder = UIModule::I().GetWindowNum() + 1;
    canvas.SetOwnSorting(true);
    canvas.SetOrder(UIModule::I().UIWindowCanvasSortingOrderBy300 ? (windowOrder - 1) * 200 + 100
                                                                  : (windowOrder - 1) * 3 + 10);
    canvas.SetSortingLayer("UIWindow");
}

engine::Task<> BaseUI::PlayOpenSequence()
{
    // Kept in a member so that a close can stop the animation halfway.
    opening = Play(OpenAnim, &BaseUI::OpenAnimCustomize);
    co_await *opening;
    if (closing) co_return;
    Guard([&] { OpenLater(); });
    // Asked again because OpenLater may itself have closed the window; OpenUI is then not sent.
    if (closing) co_return;
    OpenUI.Send(this);
}

engine::Task<> BaseUI::Play(EUIAnim animation, engine::Task<> (BaseUI::*customized)())
{
    try {
        if (animation == EUIAnim::Customize)
            co_await (this->*customized)();
        else
            co_await UIModule::UIAnim(gameObject, animation);
    } catch (...) {
        // A failed animation is logged and counts as finished, so opening or closing goes on.
        engine::Log::Exception(type->FullName(), std::current_exception());
    }
}

// --- closing ---------------------------------------------------------------------------------------------------

engine::Task<> BaseUI::StartClose()
{
    closing = true;
    if (opening) opening->Stop();
    Guard([&] { CloseBefore(); });
    if (gameObject) {
        Shield(*gameObject);
        co_await Play(CloseAnim, &BaseUI::CloseAnimCustomize);
    }
    // Set before the wait, so that whoever waits in Await is released although the view still
    // exists for the rest of this frame.
    isDisposed = true;
    co_await engine::EndOfFrame();
    Guard([&] { SetVisible(false); });
    engine::Destroy(gameObject.Get());
    Guard([&] { Dispose(); });
    co_await engine::EndOfFrame();
    // Sent one frame end after the object was destroyed, so listeners don't meet the old view.
    Guard([&] { CloseUI.Send(this); });
}

void BaseUI::CloseNow()
{
    // The same steps as StartClose in one go: no shield, no animation, and no CloseUI message.
    closing = true;
    if (opening) opening->Stop();
    Guard([&] { CloseBefore(); });
    isDisposed = true;
    engine::Destroy(gameObject.Get());
    Guard([&] { Dispose(); });
}

}  // namespace ui
