// The sample as a whole: how soon it stands, and what a window leaves behind.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <stdexcept>

#include "TestPaths.h"
#include "app/Start.h"
#include "engine/Player.h"
#include "engine/base/Paths.h"
#include "engine/render/GraphicsDevice.h"

namespace sample {
namespace {

using namespace engine;

/// From the shell until the first frame is over. Less than half a second.
void HeadlessStart(benchmark::State& state)
{
    const std::string command = BuildFolder() + "/sample/sample --headless --seconds 0.01 >/dev/null";
    for (auto _ : state)
        if (std::system(command.c_str()) != 0) throw std::runtime_error(command);
}
BENCHMARK(HeadlessStart)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The first complete picture of the room.
void FirstPicture(benchmark::State& state)
{
    const std::string command = BuildFolder() + "/sample/sample --headless --screenshot /dev/null >/dev/null";
    for (auto _ : state)
        if (std::system(command.c_str()) != 0) throw std::runtime_error(command);
}
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime();

/// The room in a running player, with a mouse that presses the diary's button.
class Room {
public:
    explicit Room(bool draws) : draws(draws)
    {
        Paths::Set({.streamingAssets = BuildFolder() + "/sample/content/assets"});
        app::AddContentTypes(ContentTypes::Get());
        app::Start();
        while (!app::IsPictureComplete()) Frame();
    }
    void Frame(std::vector<InputEvent> events = {}) { player.Frame({.draws = draws, .events = std::move(events)}); }
    SceneObject& OpenDiary()
    {
        for (const auto kind : {InputEvent::Kind::MouseDown, InputEvent::Kind::MouseUp})
            Frame({{.kind = kind, .position = {800, 130}}});
        while (!World::Get().FindByName("Diary")) Frame();
        return *World::Get().FindByName("Diary");
    }

private:
    const bool draws;
    Player player;
};

/// A frame of the room, without (0) and with (1) the open diary.
void DrawnFrame(benchmark::State& state)
{
    GraphicsDevice device({.window = false});
    Room room(true);
    SceneRenderer::Get().SetScreen(&device.Screen());
    if (state.range(0)) room.OpenDiary();
    for (int i = 0; i < 30; ++i) room.Frame();
    for (auto _ : state) {
        room.Frame();
        benchmark::DoNotOptimize(device.Screen().Read({0, 0, 1, 1}));  // waits until it is drawn
    }
}
BENCHMARK(DrawnFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

/// Opens and closes the diary with its 500 lines. The memory in use after 1,000 times is that after ten.
void DiaryOpenings(benchmark::State& state)
{
    Room room(false);
    int openings = 0;
    std::size_t afterTen = 0;
    for (auto _ : state) {
        SceneObject& diary = room.OpenDiary();
        for (int i = 0; i < 3; ++i) room.Frame();
        diary.Destroy();
        room.Frame();
        if (++openings == 10) afterTen = mallinfo2().uordblks;
    }
    state.counters["KB after 10"] = double(afterTen) / 1024;
    state.counters["KB at the end"] = double(mallinfo2().uordblks) / 1024;
}
BENCHMARK(DiaryOpenings)->Unit(benchmark::kMillisecond)->Iterations(1000);

}  // namespace
}  // namespace sample
