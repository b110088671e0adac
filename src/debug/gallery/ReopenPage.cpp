/*
 * Opens and closes one window a hundred times and reports what is left over; the other buttons do
 * the same steps by hand. Repeat runs across many frames and reports CountLeft's numbers after the
 * first and the last round. The first are the measure: if the last are higher, something piles up.
 */
#include "debug/gallery/ReopenPage.h"

#include "engine/tasks/Wait.h"
#include "engine/ui/Label.h"
#include "resources/BundleNames.h"
#include "resources/bundles/AssetBundleManager.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

constexpr int kTimes = 100;

void Open() { ui::UIModule::I().Show<PicturesUI>(); }
void Close() { ui::UIModule::I().Close<PicturesUI>(); }

/// What must not pile up: objects on the layer, references to the window's bundle and all that it needs, and textures.
std::string CountLeft()
{
    int references = 0;
    for (const auto& bundle : resources::AssetBundleManager::GetDebugReport().ProviderInfos) {
        if (bundle.BundleName != resources::PrefabBundleName("UI/Gallery/PicturesUI")) continue;
        // A bundle with 1 reference that needs two others with 2 and 3 counts as 6.
        references += bundle.RefCount;
        for (const auto& needed : bundle.DependBundleInfos) references += needed.RefCount;
    }
    const engine::SceneObject& layer = ui::UIModule::I()._GetUINode("UIWindow");
    const auto objects = layer.GetComponentsBelow<engine::RectTransform>(engine::SceneObject::Search::All);
    return fmt::format("{} objects on the layer, {} references, {} KB textures", objects.size(), references,
                       engine::Texture::TotalBytes() >> 10);
}

}  // namespace

void ReopenPage::Awake()
{
    ui::UIExtension::AddClick(openButton, &Open);
    ui::UIExtension::AddClick(closeButton, &Close);
    ui::UIExtension::AddClick(repeatButton, engine::Callback<void()>::To<&ReopenPage::Begin>(this));
}

void ReopenPage::Begin()
{
    // The flag is set and its former value read in one step, so a second click during a run does
    // nothing.
    if (!std::exchange(repeats, true)) Repeat();
}

engine::Task<> ReopenPage::Repeat()
{
    Close();
    for (int round = 1; round <= kTimes; ++round) {
        // No wait stands between these three calls, so the second opening follows before the first
        // has had a frame to go on.
        Open();
        Close();
        Open();
        // A missing window ends the wait too; if someone closed it by hand, the loop would
        // otherwise wait for an object that never comes.
        co_await engine::Until([] {
            const auto* window = ui::UIModule::I().GetUI<PicturesUI>();
            return !window || window->gameObject;
        });
        Close();
        co_await engine::Seconds(0.5f);  // until it has vanished
        if (round == 1 || round == kTimes) Report(fmt::format("after {}: {}", round, CountLeft()));
    }
    repeats = false;
}

void ReopenPage::Dispose()
{
    Close();
    GalleryPage::Dispose();
}

}  // namespace debug
