/*
 * Scrolls a list of 100 rows and one of 10,000 by half a row a frame and compares the times. Both
 * hang on one canvas, so a measured frame includes the resting list too, and the ratio shows what
 * moving costs. After the loop it also checks that both lists start at the row their place asks
 * for, and that the number of objects is the one counted before scrolling.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "SecondsFor.h"
#include "engine/Player.h"
#include "engine/ui/Label.h"
#include "ui/lists/DynamicListProvider.h"

namespace ui {
namespace {

constexpr glm::ivec2 kScreen{1080, 1920};
constexpr float kCell = 100;

class RowCell : public DynamicBaseItem {
public:
    void OnCreate(IDynamicListProvider&) override {}
    void OnRenderer(int index) override
    {
        gameObject->GetComponent<engine::Label>()->SetText(fmt::format("Row {}", index));
    }
};

/// A list that fills the screen.
class Rows {
public:
    Rows(engine::SceneObject& canvas, int count)
    {
        engine::SceneObject& object = engine::SceneObject::Create("Content", &canvas);
        content = object.AddComponent<engine::RectTransform>();
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        engine::SceneObject& cell = engine::SceneObject::Create("Cell", &object);
        cell.AddComponent<engine::RectTransform>().SetSize({kScreen.x, kCell});
        cell.AddComponent<engine::Label>();
        // The list gets its prefab while the object is inactive, so that it is set up when it is
        // switched on.
        object.SetActive(false);
        list = object.AddComponent<DynamicList>();
        list->prefabItem = cell;
        object.SetActive(true);
        provider.datas.resize(count);
        list->InitRendererList<RowCell>(provider);
        provider.UpdateList();
    }

    /// Half a row on, and at the end back to the start.
    void Scroll()
    {
        // With 100 rows the place wraps at 100 * 100 - 1920 = 8080: after 8050 comes 8100, which
        // becomes 20. The list has to be higher than the screen, or the divisor isn't positive.
        place = std::fmod(place + kCell / 2, float(provider.GetListCount()) * kCell - float(kScreen.y));
        content->SetAnchoredPosition({0, place});
    }
    // At place 250 the first row shown has to be 2. Ask after a frame has run since Scroll.
    bool HasFollowed() const { return list->ShowMinIdx() == int(place / kCell); }

private:
    engine::Ref<engine::RectTransform> content;
    engine::Ref<DynamicList> list;
    DynamicListProvider<int> provider;
    float place = 0;
};

/// Frames in which lists scroll: "times" is what one of 10,000 rows costs beside one of 100, at most 2.
void ScrollLists(benchmark::State& state)
{
    engine::Player player;
    engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
    canvas.AddComponent<engine::RectTransform>();
    canvas.AddComponent<engine::Canvas>();
    const auto frame = [&] { player.Frame({.screen = kScreen, .draws = false}); };
    frame();
    Rows few(canvas, 100), many(canvas, 10000);
    // Lets the new lists settle before the objects are counted.
    frame();
    const int objects = engine::World::Get().ObjectCount();

    const auto scroll = [&](Rows& rows) {
        rows.Scroll();
        frame();
    };
    double forFew = 0, forMany = 0;
    for (auto _ : state) {
        forFew += SecondsFor([&] { scroll(few); });
        forMany += SecondsFor([&] { scroll(many); });
    }
    state.counters["times"] = forMany / forFew;
    if (forMany > 2 * forFew) state.SkipWithError("a long list costs more than twice a short one");
    if (!few.HasFollowed() || !many.HasFollowed()) state.SkipWithError("a list has not followed");
    if (engine::World::Get().ObjectCount() != objects) state.SkipWithError("scrolling has made objects");
}
BENCHMARK(ScrollLists);

}  // namespace
}  // namespace ui
