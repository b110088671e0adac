/*
 * Keeps the registry of open windows and the canvas and layers they stand on. Init finds the
 * canvas and loads the root, and Ready follows once the layers exist. Open registers a window at
 * once and LoadWindow brings its view later, so callers may hold a window that has no view yet.
 * Closing moves the window from openWindows to closed straight away, and Free destroys it when its
 * load and its closing steps are over. Tasks refer to windows across waits, so a window must not
 * be deleted on any shorter path.
 */
#include "ui/windows/UIModule.h"

#include <algorithm>
#include <ranges>

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/device/Screen.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/CanvasScaler.h"
#include "resources/UILoads.h"
#include "ui/lang/IUILang.h"
#include "ui/pictures/ItemIcons.h"
#include "ui/view/ExtensionMethods.h"
#include "ui/windows/UIUtils.h"

namespace ui {
namespace {

using resources::UILoads;

constexpr float kUIScaleInTime = 0.5f;
constexpr float kFixedWidth = 720;

/// Whose code may still be running when the module goes; they go when the next ones do. The last ones stay for good: as
/// the program ends, what they would take leave of is gone before them.
auto& leftOver = *new std::vector<std::unique_ptr<BaseUI>>;

}  // namespace

// A static inside the function is built on first use, so types can be added before this file's own
// globals are set up.
engine::TypeTable& UIModule::WindowTypes()
{
    static engine::TypeTable types;
    return types;
}

// --- the module ------------------------------------------------------------------------------------------------

void UIModule::Init(Arguments)
{
    // A repeated Init loads nothing again and just reports ready.
    if (Initialized) return Ready();
    engine::Log::Info("开始加载UIModule");
    engine::World& world = engine::World::Get();
    canvas = world.FindWithTag("GFUICanvas");
    if (!canvas) engine::Log::Error("UIcanvas未找到");
    const engine::SceneObject* camera = canvas ? canvas->Find("UICamera") : nullptr;
    if (camera)
        UICamera = camera->GetComponent<engine::Camera>();
    else
        engine::Log::Error("UI相机未找到");
    if (!canvas) return;
    world.KeepAcrossScenes(*canvas);

    LoadItemIcons();
    UILoads::Get().LoadPrefab("UI/UIRoot", [this](const UILoads::Handle& load) {
        // Ready is reached through OnUIRootLoaded alone. If the root is missing, the player is
        // told and start-up doesn't go on from here.
        if (const auto root = load->Get<engine::Template>()) return OnUIRootLoaded(root->Root());
        core::Port<core::WindowsPort>::Get().ShowMissing("UI/UIRoot");
    });
    core::Port<core::ResourcesPort>::Get().UpdateDuringBoot(0, 0);  // nobody else does before the framework runs
}

void UIModule::OnUIRootLoaded(const engine::SceneObject& original)
{
    engine::SceneObject& root = engine::SceneObject::Copy(original, {.parent = canvas.Get(), .active = true});
    UIRoot = root.GetComponent<engine::RectTransform>();
    root.transform.SetLocalScale(glm::vec3(1));
    UIRoot->Fill();

    const auto* scaler = canvas->GetComponent<engine::CanvasScaler>();
    if (core::AppSetting::IsPortrait && core::AppSetting::isHeightCtrWidthFixedWidth && scaler && scaler->match == 1) {
        // Half of what is wider than 720 goes to each side: a canvas 920 wide gives a margin of
        // 100 and leaves 720. One narrower than 720 would give a negative margin, so it is held at
        // 0.
        const float margin = std::max(0.0f, (canvas->GetComponent<engine::RectTransform>()->Width() - kFixedWidth) / 2);
        UIRoot->SetOffsets({margin, 0}, {-margin, 0});
    }
    Ready();
}

void UIModule::Shutdown()
{
    StopTasks();
    // The assignment destroys the windows left over from the shutdown before, and takes in those
    // closed but not yet freed.
    leftOver = std::move(closed);
    for (const auto& window : leftOver) {
        window->StopTasks();
        if (window->gameObject) window->Dispose();  // it was about to close
    }
    for (const auto& [name, window] : openWindows) {
        window->StopTasks();
        window->Dispose();
    }
    // The objects are kept after Dispose, since this shutdown may have been called from one of
    // their own methods.
    for (auto& [name, window] : openWindows) leftOver.push_back(std::move(window));
    openWindows.clear();
    for (const auto& window : leftOver) window->load.reset();  // only their objects have to stay
    Initialized = false;
    engine::Destroy(canvas.Get());
}

// --- windows ---------------------------------------------------------------------------------------------------

BaseUI* UIModule::GetUI(std::string_view name) const
{
    const auto* found = openWindows.Find(name);
    return found ? found->get() : nullptr;
}

BaseUI* UIModule::Open(std::string_view nameSpace, std::string_view className, UIArgs arguments)
{
    const std::string name = fmt::format("{}.{}", nameSpace, className);
    const engine::Type* type = WindowTypes().Find(name);
    // The type found has to carry exactly the full name asked for; otherwise the call is logged
    // and gives null.
    if (type && type->FullName() == name) return Open(*type, std::move(arguments));
    core::CLog::Error("there is no window " + name);
    return nullptr;
}

BaseUI* UIModule::Open(const engine::Type& type, UIArgs arguments)
{
    // The registry knows a window by the class name without its namespace. If one is open it is
    // returned as it is: the new arguments are dropped and nothing is refreshed.
    if (BaseUI* open = GetUI(type.Name())) return open;
    BaseUI* window = nullptr;
    try {
        auto made = type.Create<BaseUI>();
        // Thrown to reach the handler below, which logs it; window is still null then, and so is
        // the result.
        if (!made) throw std::invalid_argument("is no window that can be made");
        window = made.get();
        window->type = &type;
        window->args = std::move(arguments);
        // Registered before the load starts, so a second Open during the load finds this window
        // and doesn't make another.
        openWindows.Add(std::string(type.Name()), std::move(made));
        LoadWindow(window);
    } catch (...) {
        engine::Log::Exception(type.FullName(), std::current_exception());
    }
    return window;
}

engine::Task<> UIModule::LoadWindow(engine::Ref<BaseUI> window)
{
    const std::string path = window->UIPath();
    // Read once, so that the same number is taken off after the load even if EnableLoading changes
    // in between.
    const int covers = window->EnableLoading ? 1 : 0;
    window->loading = true;
    CountLoading(covers);
    const auto [view, load] = co_await LoadUI(path, engine::EnumName(window->UINode));
    CountLoading(-covers);
    // From here Free may go on with a window closed meanwhile. It can't do so before this task
    // next pauses or ends, and by then load is set.
    window->loading = false;
    window->load = load;

    // Closed while its template was loading: StartClose had no view to remove, so the late one is
    // destroyed here.
    if (window->closing) {
        engine::Destroy(view.Get());
        co_return;
    }
    try {
        if (!view) throw std::runtime_error("can't load the template UI/" + path);
        window->OnViewLoaded(*view);
        co_return;
    } catch (...) {
        engine::Log::Exception(window->type->FullName(), std::current_exception());
    }
    CloseForName(window->type->Name());  // half a window may cover the screen and have no way out
}

/// Takes a window out of the registry. Its object stays until none of its code runs.
BaseUI& UIModule::Retire(std::string_view name)
{
    // Moves ownership first and removes the emptied entry after. The name must be registered, as
    // the result of Find is used unchecked; callers ask Contains before.
    BaseUI& window = *closed.emplace_back(std::move(*openWindows.Find(name)));
    openWindows.Remove(name);
    return window;
}

/// Lets a closed window go: not before its load has ended, whose late view it has to destroy.
engine::Task<> UIModule::Free(engine::Ref<BaseUI> window, bool releasesTemplate)
{
    co_await engine::Until([window] { return !window->loading; });
    if (releasesTemplate) {
        // Comes after the wait because load is set only when LoadWindow has its result.
        window->load->Release();
        UILoads::Get().UnloadUnused();
    }
    co_await engine::NextFrame();
    // Erasing the owning pointer deletes the window, so nothing may touch it afterwards.
    std::erase_if(closed, [&](const auto& each) { return window == each.get(); });
}

engine::Task<> UIModule::Close(engine::Ref<BaseUI> window)
{
    // Waits for the animation, the destruction of the view and the CloseUI message. The window is
    // still owned by closed all that time.
    co_await window->StartClose();
    Free(window, true);
}

void UIModule::CloseForName(std::string_view name)
{
    // Retired before the closing starts, so the name is free at once and Open can make a new
    // window while the old one fades. A name that isn't open is ignored.
    if (openWindows.Contains(name)) Close(Retire(name));
}

void UIModule::CloseAll() { CloseAllBut(""); }

void UIModule::CloseAllBut(std::string_view kept)
{
    // Works on a copy of the names, since each close changes openWindows.
    for (const std::string& name : NamesFromTheTop())
        if (name != kept) CloseForName(name);
}

void UIModule::CloseAllNow()
{
    for (const std::string& name : NamesFromTheTop()) {
        // A CloseBefore hook of an earlier window may have closed this one, and Retire needs a
        // registered name.
        if (!openWindows.Contains(name)) continue;
        BaseUI& window = Retire(name);
        window.CloseNow();
        // Unlike Close, this doesn't release the template or unload unused assets.
        Free(window, false);
    }
}

std::vector<std::string> UIModule::NamesFromTheTop() const
{
    std::vector<std::string> names;
    // Inserting at the front reverses the order of the registry.
    for (const auto& [name, window] : openWindows) names.insert(names.begin(), name);
    return names;
}

// --- what they stand on ----------------------------------------------------------------------------------------

float UIModule::UnitsPerPixel() const { return UIRoot->Width() / static_cast<float>(engine::Screen::Width()); }

engine::SceneObject* UIModule::Loading() { return UIRoot ? UIRoot->GetObject().Find("Loading") : nullptr; }

void UIModule::CountLoading(int more)
{
    if (more == 0) return;
    loadingCount += more;
    // Overlapping loads share one cover: with two under way the count goes from 2 to 1 and the
    // cover stays, then to 0 and it hides.
    ExtensionMethods::SetVisible(Loading(), loadingCount > 0);
}

engine::SceneObject& UIModule::_GetUINode(const std::string& name)
{
    // A reference into the cache, so what is found below is remembered. A node destroyed since
    // then is looked up again.
    engine::Ref<engine::SceneObject>& node = nodeCache[name];
    if (!node) node = UIRoot->GetObject().Find(name);
    if (!node) {
        core::CLog::Error("未找到UI节点:" + name);
        // The canvas stands in for a missing layer and is cached under its name, so the error
        // isn't logged at each call.
        node = canvas;
    }
    return *node;
}

int UIModule::GetWindowNum() const
{
    int highest = 0;
    // Takes the highest order and not the number of windows. With orders 1, 2 and 3 open and 2
    // closed it gives 3, so the next gets 4; a count of 2 would give it 3 again. Windows without a
    // view are left out.
    for (const auto& [name, window] : openWindows)
        if (window->UINode == EUINode::UIWindow && window->gameObject) highest = std::max(highest, window->windowOrder);
    return highest;
}

engine::Task<UIModule::LoadedUI> UIModule::LoadUI(std::string path, std::string nodeName)
{
    const auto load = UILoads::Get().LoadPrefab("UI/" + path);
    co_await engine::Done(load);
    const auto original = load->Get<engine::Template>();
    core::CLog::AssetBundlesLog(fmt::format("LoadPrefab{}完成[{}]", path, original ? original->Name() : "null"));
    // The handle is returned even on failure, so that the window can still release it when it is
    // freed.
    if (!original) co_return {nullptr, load};
    if (!UIRoot) co_await engine::Until([this] { return bool(UIRoot); });  // asked for before there are layers

    // Copied inactive, so the view isn't seen during the two frames before the caller gets it.
    engine::Ref<engine::SceneObject> view =
        engine::SceneObject::Copy(original->Root(), {.parent = &_GetUINode(nodeName), .active = false});
    if (auto* rect = view->GetComponent<engine::RectTransform>()) rect->Fill();
    co_await engine::Frames(2);
    co_return {view, load};
}

engine::Task<> UIModule::UIAnim(engine::Ref<engine::SceneObject> target, EUIAnim animation)
{
    // Leaving is quicker than coming: 0.35 seconds to fade out and 0.2 to shrink, against 0.5 for
    // the rest.
    const float seconds = animation == EUIAnim::FadeOut    ? 0.35f
                          : animation == EUIAnim::ScaleOut ? 0.2f
                                                           : kUIScaleInTime;
    return UIUtils::ObjectAnim(target, animation, seconds);
}

void UIModule::RefreshLang()
{
    if (!canvas) return;
    // Reaches inactive objects too, so hidden windows have the new language when they show again.
    for (IUILang* shown : canvas->GetComponentsBelow<IUILang>(engine::SceneObject::Search::All) | std::views::reverse)
        shown->Refresh();
}

}  // namespace ui
