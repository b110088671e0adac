#include <benchmark/benchmark.h>

#include "SecondsFor.h"
#include "core/log/CLog.h"
#include "engine/Player.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "resources/UILoads.h"
#include "ui/UITypes.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

struct Big : BaseUI {
    static void Describe(engine::TypeBuilder<Big>& type) { type.Name("Bench.Big").Base<BaseUI>(); }
};

int work = 0;  // done for the two below

struct CountingLabel final : engine::Label {
    static void Describe(engine::TypeBuilder<CountingLabel>& type) { type.Name("Bench.Label").Base<engine::Label>(); }
    void Build(engine::VertexList& mesh) override
    {
        ++work;
        Label::Build(mesh);
    }
};

struct CountingLayout final : engine::Layout {
    static void Describe(engine::TypeBuilder<CountingLayout>& type)
    {
        type.Name("Bench.Layout").Base<engine::Layout>();
    }
    void PlaceChildren() override { ++work; }
};

/// Answers at once, with a template of 100 pictures and texts.
class Ready : public resources::UILoads {
public:
    Ready() { core::Port<UILoads>::Install(this); }
    ~Ready() override { core::Port<UILoads>::Install(nullptr); }
    Handle LoadAsset(const std::string& path, Loaded loaded) override
    {
        const auto load = std::make_shared<resources::LoadHandle>(std::move(loaded));
        resources::LoadHandle::End(load, {path == "UI/UIRoot.prefab" ? root : big});
        return load;
    }

    std::shared_ptr<engine::Template> big = Make(100), root = Make(0);

private:
    static std::shared_ptr<engine::Template> Make(int elements)
    {
        auto top = engine::SceneObject::CreatePrototype("Big");
        top->AddComponent<engine::RectTransform>();
        top->AddComponent<CountingLayout>();
        for (int i = 0; i < elements; ++i) {
            engine::SceneObject& element = engine::SceneObject::Create("element", top.get());
            element.AddComponent<engine::RectTransform>().SetAnchoredPosition({i % 10 * 90 - 400, i / 10 * 90 - 400});
            if (i % 2)
                element.AddComponent<CountingLabel>().SetText("Level 12");
            else
                element.AddComponent<engine::Image>();
        }
        return std::make_shared<engine::Template>(std::move(top));
    }
};

/// The window module on a canvas of its own. It is small: the pixels are not the windows' work.
class Stage {
public:
    Stage()
    {
        core::CLog::SetIsShowLog(false);
        engine::Log::SetConsole(false);
        engine::SceneRenderer::Get().SetScreen(&device.Screen());
        RegisterUITypes();
        engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
        canvas.SetTag("GFUICanvas");
        canvas.AddComponent<engine::RectTransform>();
        canvas.AddComponent<engine::Canvas>();
        Frame();
        core::GameFrameEntry::Initialize(UIModule::I());
    }
    ~Stage() { core::GameFrameEntry::Shutdown(); }
    void Frame(bool draws = true) { player.Frame({.screen = kScreen, .draws = draws}); }
    const engine::SceneObject& Template() const { return loads.big->Root(); }

private:
    static constexpr glm::ivec2 kScreen{64, 64};
    engine::GraphicsDevice device{{.size = kScreen, .window = false}};
    engine::Player player;
    const Ready loads;
};

/// Opens windows of 100 elements, up to their first pictures and without the waits. "times" is what that costs beside
/// the bare copying of the template, at most 10.
void OpenWindow(benchmark::State& state)
{
    Stage stage;
    double copying = 0, opening = 0;
    const auto open = [&] {
        opening += SecondsFor([] { UIModule::I().Show<Big>(); });  // copies the template
        stage.Frame(false);
        opening += SecondsFor([&] { stage.Frame(); });  // binds the view and draws it
        UIModule::I().CloseAllNow();
        for (int i = 0; i < 3; ++i) stage.Frame(false);
    };
    open();  // loads the glyphs
    opening = 0;
    for (auto _ : state) {
        engine::Ref<engine::SceneObject> copy;
        copying += SecondsFor([&] { copy = engine::SceneObject::Copy(stage.Template()); });
        copy->Destroy();
        open();
    }
    state.counters["times"] = opening / copying;
    if (opening > 10 * copying) state.SkipWithError("opening costs more than ten copies");
}
BENCHMARK(OpenWindow);

/// Frames with an open window in which nothing happens: no layout, no mesh and no text is made.
void WindowAtRest(benchmark::State& state)
{
    Stage stage;
    UIModule::I().Show<Big>();
    for (int i = 0; i < 5; ++i) stage.Frame();
    if (work == 0) state.SkipWithError("the window isn't there");
    work = 0;
    for (auto _ : state) stage.Frame();
    if (work > 0) state.SkipWithError("a window at rest keeps working");
}
BENCHMARK(WindowAtRest);

}  // namespace
}  // namespace ui
