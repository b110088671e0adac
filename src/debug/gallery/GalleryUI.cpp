/*
 * Runs the gallery window. Once the game is up, its windows are hidden and one page at a time is
 * loaded. `ShowPage` drops the present page and starts a load, whose callback ends in
 * `OnPageLoaded`, where the page is created and put into its space. Closing takes the page away
 * and gives the windows of the game their layers and visibility back.
 */
#include "debug/gallery/GalleryUI.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "game/shop/map/ElementManager.h"
#include "game/windows/boot/LoadingUI.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/LangModule.h"
#include "ui/view/UIPath.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

constexpr double kSlowLoads = 2;  // seconds
constexpr std::size_t kLines = 3;

std::string PathOf(const engine::Type& page) { return "UI/" + ui::UIPathOf(page); }

}  // namespace

// May follow `CloseBefore`, which has left the page already: `LeavePage` finds nothing to do the
// second time.
GalleryUI::~GalleryUI() { LeavePage(); }

void GalleryUI::Awake()
{
    using Click = engine::Callback<void()>;
    ui::UIExtension::AddClick(closeButton, Click::To<&GalleryUI::CloseSelf>(this));
    ui::UIExtension::AddClick(backButton, Click::To<&GalleryUI::TurnBack>(this));
    ui::UIExtension::AddClick(nextButton, Click::To<&GalleryUI::TurnOn>(this));
    ui::UIExtension::AddClick(languageButton, Click::To<&GalleryUI::ChangeLanguage>(this));
    ui::UIExtension::AddChange(slow, engine::Callback<void(bool, engine::Toggle&)>::To<&GalleryUI::SetSlow>(this));
    Count();
    Begin();
}

/// Pages need texts and pictures, which are there once the game is.
engine::Task<> GalleryUI::Begin()
{
    const ui::UIModule& windows = ui::UIModule::I();
    co_await engine::Until([&] { return game::ElementManager::Exists() && !windows.GetUI<game::LoadingUI>(); });
    PutGameAway();
    const auto pages = GalleryPage::All().All();
    // The argument is compared with the names of the page types. Without a match the gallery
    // begins at page 0.
    const auto wanted = std::ranges::find(pages, GetArg<std::string>(), &engine::Type::Name);
    ShowPage(wanted == pages.end() ? 0 : int(wanted - pages.begin()));
}

void GalleryUI::CloseBefore()
{
    LeavePage();
    // The delay belongs to the shared assets, not to this window, so it would outlast the gallery.
    engine::Assets::Get().SetSlow(0);
    for (const auto& [window, layer, visible] : gameWindows) {
        // A window may have gone while the gallery was open.
        if (!window) continue;
        window->UINode = layer;
        window->SetVisible(visible);
    }
}

void GalleryUI::PutGameAway()
{
    for (const auto& [name, window] : ui::UIModule::I().UIList()) {
        // Leaves out the gallery itself and the windows its pages open, whose types are named
        // "Gallery." too.
        if (ui::UIModule::WindowTypes().Find(name)->LastNamespace() == "Gallery") continue;
        // Has to come before the next two lines, which overwrite the layer and visibility that
        // `CloseBefore` restores.
        gameWindows.push_back({*window, window->UINode, window->IsVisible()});
        window->UINode = ui::EUINode::UIMain;
        window->SetVisible(false);
    }
}

void GalleryUI::ShowPage(int wanted)
{
    const auto pages = GalleryPage::All().All();
    const int count = int(pages.size());
    LeavePage();
    // Wraps around at both ends: with 17 pages, -1 becomes 16 and 17 becomes 0. One step beyond
    // either end is all that turning needs.
    number = (wanted + count) % count;
    const engine::Type& type = *pages[number];
    // The last four letters, "Page", are cut off the name.
    if (title)
        title->SetText(fmt::format("{}/{} {}", number + 1, count, type.Name().substr(0, type.Name().size() - 4)));
    // The load may end after the window is gone, so the callback holds a reference it can test
    // instead of a bare `this`.
    const engine::Ref<GalleryUI> self = this;
    pageLoad =
        resources::UILoads::Get().LoadPrefab(PathOf(type), [self, &type](const resources::UILoads::Handle& load) {
            const auto original = load->Get<engine::Template>();
            if (self) self->OnPageLoaded(type, original ? &original->Root() : nullptr);
        });
}

void GalleryUI::OnPageLoaded(const engine::Type& type, const engine::SceneObject* original)
{
    // A late load is dropped if a page is there already or `number` points to another type by now.
    if (page || !space || &type != GalleryPage::All().All()[number]) return;  // turned on meanwhile
    if (!original) return Add("there is no " + PathOf(type));
    page = type.Create<GalleryPage>();
    // Set before the page is instantiated, so that it can report from its start.
    page->Report = engine::Callback<void(const std::string&)>::To<&GalleryUI::Add>(this);
    back.SetActive(!page->ShowsScene());
    page->Instantiate(*original, *space);
}

void GalleryUI::LeavePage()
{
    // Emptied before the release, so that no second call releases the same load.
    if (pageLoad) std::exchange(pageLoad, nullptr)->Release();
    if (!page) return;
    page->Dispose();
    page.reset();
    back.SetActive(true);
}

void GalleryUI::ChangeLanguage()
{
    ui::LangModule& texts = ui::LangModule::I();
    const int languages = int(EnumNames(core::ELangType()).size());
    // Steps to the next language and from the last to the first, which needs enum values that run
    // from 0 without gaps.
    texts.SetLangType(core::ELangType((int(texts.LangType()) + 1) % languages));
}

void GalleryUI::SetSlow(bool on, engine::Toggle&) { engine::Assets::Get().SetSlow(on ? kSlowLoads : 0); }

void GalleryUI::Add(const std::string& line)
{
    engine::Log::Info("gallery: {}", line);
    lines.push_back(line);
    // The oldest line goes once there are more than three; the log keeps them all.
    if (lines.size() > kLines) lines.pop_front();
    std::string text;
    for (const std::string& each : lines) text += each + "\n";
    if (reportText) reportText->SetText(text);
}

/// Twice a second: what is there, so that one sees what stays behind.
engine::Task<> GalleryUI::Count()
{
    while (countsText) {
        countsText->SetText(fmt::format("{}   {} objects   {} bundles",
                                        engine::EnumName(ui::LangModule::I().LangType()),
                                        engine::World::Get().ObjectCount(), engine::Assets::Get().Bundles().size()));
        // Unscaled time, so the counts go on even if the game's time stands still.
        co_await engine::UnscaledSeconds(0.5f);
    }
}

}  // namespace debug
