/*
 * Shows and closes a window whose template comes out of a packed bundle and watches how long that
 * bundle stays open. The constructor packs a root with one layer and a card, builds the canvas and
 * waits until UIModule is initialized, so a test starts with a module that can show windows.
 */
#include <filesystem>

#include "resources/ResourcesStage.h"
#include "ui/UITypes.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

struct Card : BaseUI {
    static void Describe(engine::TypeBuilder<Card>& type) { type.Name("Test.Card").Base<BaseUI>(); }
};

/// Windows out of real bundles.
class BundlesTest : public testing::Test, private QuietLog, protected resources::ResourcesStage {
protected:
    BundlesTest()
    {
        RegisterUITypes();
        AddUIContent(engine::ContentTypes::Get());
        engine::TemplateObject root{.name = "UIRoot", .components = {{"RectTransform", {}}}};
        root.children.push_back({.name = "UIWindow", .components = {{"RectTransform", {}}}});
        PackPrefab("ui/uiroot.prefab.zentra3d", root);
        PackPrefab(kCard, {.name = "Card", .components = {{"RectTransform", {}}}});
        Start();

        engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
        canvas.SetTag("GFUICanvas");
        canvas.AddComponent<engine::RectTransform>();
        canvas.AddComponent<engine::Canvas>();
        engine::SceneObject::Create("UICamera", &canvas).AddComponent<engine::Camera>();
        core::GameFrameEntry::Initialize(UIModule::I());
        RunUntil([] { return UIModule::I().Initialized; });
    }
    void PackPrefab(const std::string& bundle, const engine::TemplateObject& root)
    {
        const std::string bytes = engine::WriteTemplate(root);
        // The root's name also names the asset in the bundle: "Card" is packed as "Card.prefab".
        folder->Pack(bundle, {{root.name + ".prefab", ".prefab", bytes}});
    }
    static constexpr const char* kCard = "ui/test/card.prefab.zentra3d";
};

TEST_F(BundlesTest, AMissingBundleIsAskedForAgainAndAClosedWindowLetsGoOfIt)
{
    UIModule& windows = UIModule::I();
    folder->Remove(kCard);
    windows.Show<Card>();
    // A window that cannot load is dropped by the module, so a null here marks the end of the
    // first attempt.
    RunUntil([&] { return !windows.GetUI<Card>(); });

    folder->Restore(kCard);
    windows.Show<Card>();
    RunUntil([&] { return windows.GetUI<Card>()->gameObject.Get() != nullptr; });
    ASSERT_TRUE(windows.GetUI<Card>()->gameObject);
    EXPECT_TRUE(Open(kCard));

    windows.Close<Card>();
    // Closing starts a wait that is longer than 50 but over by 70.
    Pass(50);
    EXPECT_TRUE(Open(kCard)) << "it may be opened again soon";
    windows.Show<Card>();
    // Counted from the first close, this is 50 + 70 = 120. The wait would be over, so it is the
    // reopened window that keeps the bundle open.
    Pass(70);
    EXPECT_TRUE(Open(kCard));
    windows.Close<Card>();
    Pass(70);
    EXPECT_FALSE(Open(kCard));
}

}  // namespace
}  // namespace ui
