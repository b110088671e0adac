// The sample as a whole: how soon it stands, and what a window leaves behind.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cstdlib>
#include <stdexcept>

#include "TestPaths.h"
#include "app/Start.h"
#include "engine/Player.h"
#include "engine/base/Paths.h"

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

/// Opens and closes the diary with its 500 lines. The memory in use after 1,000 times is that after ten.
void DiaryOpenings(benchmark::State& state)
{
    Player player;
    Paths::Set({.streamingAssets = BuildFolder() + "/sample/content/assets"});
    app::AddContentTypes(ContentTypes::Get());
    app::Start();
    while (!app::IsPictureComplete()) player.Frame({.draws = false});
    const auto press = [&] {
        for (const auto kind : {InputEvent::Kind::MouseDown, InputEvent::Kind::MouseUp})
            player.Frame({.draws = false, .events = {{.kind = kind, .position = {800, 130}}}});
    };
    const auto openAndClose = [&] {
        press();
        while (!World::Get().FindByName("Diary")) player.Frame({.draws = false});
        for (int i = 0; i < 3; ++i) player.Frame({.draws = false});
        World::Get().FindByName("Diary")->Destroy();
        player.Frame({.draws = false});
    };
    int openings = 0;
    std::size_t afterTen = 0;
    for (auto _ : state) {
        openAndClose();
        if (++openings == 10) afterTen = mallinfo2().uordblks;
    }
    state.counters["KB after 10"] = double(afterTen) / 1024;
    state.counters["KB at the end"] = double(mallinfo2().uordblks) / 1024;
}
BENCHMARK(DiaryOpenings)->Unit(benchmark::kMillisecond)->Iterations(1000);

}  // namespace
}  // namespace sample
