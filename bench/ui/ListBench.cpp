#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/Player.h"
#include "engine/ui/Label.h"
#include "ui/lists/DynamicListProvider.h"

namespace ui {
namespace {

class RowCell : public DynamicBaseItem {
public:
    void OnCreate(IDynamicListProvider&) override {}
    void OnRenderer(int index) override
    {
        gameObject->GetComponent<engine::Label>()->SetText(fmt::format("Row {}", index));
    }
};

/// Frames in which a list moves on by half a row. With 10,000 rows at most twice what they take with 100.
void ScrollList(benchmark::State& state)
{
    constexpr glm::ivec2 kScreen{1080, 1920};
    engine::Player player;
    engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
    canvas.AddComponent<engine::RectTransform>();
    canvas.AddComponent<engine::Canvas>();
    player.Frame({.screen = kScreen, .draws = false});

    engine::SceneObject& object = engine::SceneObject::Create("Content", &canvas);
    auto& content = object.AddComponent<engine::RectTransform>();
    content.SetAnchors({0, 1}, {0, 1});
    content.SetPivot({0, 1});
    engine::SceneObject& cell = engine::SceneObject::Create("Cell", &object);
    cell.AddComponent<engine::RectTransform>().SetSize({1080, 100});
    cell.AddComponent<engine::Label>();
    object.SetActive(false);
    auto& list = object.AddComponent<DynamicList>();
    list.prefabItem = cell;
    object.SetActive(true);

    const int rows = int(state.range(0));
    DynamicListProvider<int> provider;
    provider.datas.resize(rows);
    list.InitRendererList<RowCell>(provider);
    provider.UpdateList();
    player.Frame({.screen = kScreen, .draws = false});
    const int objects = engine::World::Get().ObjectCount();

    float place = 0;
    for (auto _ : state) {
        place = std::fmod(place + 50, float(rows * 100 - kScreen.y));
        content.SetAnchoredPosition({0, place});
        player.Frame({.screen = kScreen, .draws = false});
    }
    if (list.ShowMinIdx() != int(place) / 100) state.SkipWithError("the list has not followed");
    if (engine::World::Get().ObjectCount() != objects) state.SkipWithError("scrolling has made objects");
}
BENCHMARK(ScrollList)->Arg(100)->Arg(10000);

}  // namespace
}  // namespace ui
