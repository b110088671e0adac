#include <benchmark/benchmark.h>

#include "core/log/CLog.h"
#include "engine/Player.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/ui/Button.h"
#include "ui/UILoads.h"
#include "ui/UITypes.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

struct Big : BaseUI {
    static void Describe(engine::TypeBuilder<Big>& type) { type.Name("Bench.Big").Base<BaseUI>(); }
};

/// Answers at once, with a template of 100 pictures and texts.
class Ready : public UILoads {
public:
    Ready() { core::Port<UILoads>::Install(this); }
    ~Ready() override { core::Port<UILoads>::Install(nullptr); }
    void LoadPrefab(const std::string& path, Loaded loaded) override { loaded(path == "UI/UIRoot" ? root : big); }

    std::shared_ptr<LoadHandle> LoadAsset(const std::string&, Loaded loaded) override
    {
        loaded(nullptr);
        return nullptr;
    }

    std::shared_ptr<engine::Template> big = Make(100), root = Make(0);

private:
    static std::shared_ptr<engine::Template> Make(int elements)
    {
        auto top = engine::SceneObject::CreatePrototype("Big");
        top->AddComponent<engine::RectTransform>();
        for (int i = 0; i < elements; ++i) {
            engine::SceneObject& element = engine::SceneObject::Create("element", top.get());
            element.AddComponent<engine::RectTransform>().SetAnchoredPosition({i % 10 * 90 - 400, i / 10 * 90 - 400});
            if (i % 2)
                element.AddComponent<engine::Label>().SetText("Level 12");
            else
                element.AddComponent<engine::Image>();
        }
        return std::make_shared<engine::Template>(std::move(top));
    }
};

/// What opening one is measured by.
void CopyTemplate(benchmark::State& state)
{
    const engine::Player player;
    const Ready loads;
    for (auto _ : state) {
        engine::SceneObject& copy = engine::SceneObject::Copy(loads.big->Root());
        state.PauseTiming();
        copy.Destroy();
        engine::World::Get().FreeDestroyed();
        state.ResumeTiming();
    }
}
BENCHMARK(CopyTemplate);

/// A window of 100 elements, up to its first picture and without the waits. At most ten times the above.
void OpenWindow(benchmark::State& state)
{
    core::CLog::SetIsShowLog(false);
    engine::Log::SetConsole(false);
    constexpr glm::ivec2 kScreen{64, 64};  // small: the pixels are not the window's work
    engine::GraphicsDevice device({.size = kScreen, .window = false});
    engine::Player player;
    engine::SceneRenderer::Get().SetScreen(&device.Screen());
    const Ready loads;
    RegisterUITypes();
    engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
    canvas.SetTag("GFUICanvas");
    canvas.AddComponent<engine::RectTransform>();
    canvas.AddComponent<engine::Canvas>();
    player.Frame({.screen = kScreen});
    core::GameFrameEntry::Initialize(UIModule::I());

    for (auto _ : state) {
        UIModule::I().Show<Big>();  // copies the template
        state.PauseTiming();
        player.Frame({.screen = kScreen, .draws = false});
        state.ResumeTiming();
        player.Frame({.screen = kScreen});  // binds the view and draws it
        state.PauseTiming();
        UIModule::I().CloseAllNow();
        for (int i = 0; i < 3; ++i) player.Frame({.screen = kScreen, .draws = false});
        state.ResumeTiming();
    }
    core::GameFrameEntry::Shutdown();
}
BENCHMARK(OpenWindow);

}  // namespace
}  // namespace ui
