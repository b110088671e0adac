/*
 * Compares the packer with a bare loop over the same files, both for a pack from nothing and for
 * one after a single change. `ManyFiles` writes 1,000 icons and 1,000 prefabs, where prefab n
 * shows icon n. PackEverything clears the output after each round, while PackOneChange packs once
 * before the timing and then keeps the output between rounds.
 */
#include <benchmark/benchmark.h>

#include "core/files/MD5Utils.h"
#include "engine/Player.h"
#include "packer/Pictures.h"
#include "tools/PackFolder.h"

// Packing 2,000 files, against a plain loop that reads, draws, hashes and writes the same ones.

namespace {

using engine::Files;

struct ManyFiles : packer::PackFolder {
    ManyFiles()
    {
        Write("settings.json", R"({"keys": {"saveRecords": "Abcdef", "files": "Abcdefgh", "bundles": "Abcdefghij"}})");
        Write("pack.json", R"({"game": "Cafe", "folder": "k", "seed": "Seedling"})");
        for (int i = 0; i < 1000; ++i) {
            const std::string number = std::to_string(i);
            WriteIcon(i, "#ffaa00");
            Write("Prefabs/" + number + ".prefab.json",
                  R"({"children": [{"name": "Icon", "SpriteRenderer": {"sprite": "Icons/)" + number + R"("}}]})");
        }
    }
    void WriteIcon(int number, const std::string& color)
    {
        Write(
            "Icons/" + std::to_string(number) + ".svg",
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96"><circle cx="48" cy="48" r="40" fill=")" +
                color + R"("/></svg>)");
    }
    packer::PackResult Pack() { return packer::Pack(folder / "content", folder / "out"); }

    engine::Player player;
};

void PlainLoop(benchmark::State& state)
{
    ManyFiles files;
    packer::Mistakes mistakes;
    // Made once outside the loop, so the yardstick leaves out the search for the files and their
    // bundles.
    const packer::Sources sources(files.folder / "content", mistakes);
    Files::CreateFolders(files.folder / "out");
    for (auto _ : state) {
        int number = 0;
        for (const auto& [name, bundle] : sources.Bundles()) {
            // The first asset stands for its bundle, so a bundle may not be empty here.
            const packer::Source& source = bundle.assets.front();
            const std::string bytes = source.kind == ".png" ? PackTexture(sources, source, mistakes)
                                                            : *Files::Read(files.folder / "content/" + source.path);
            benchmark::DoNotOptimize(core::MD5Utils::MD5ByteFile(bytes));
            Files::Write(files.folder / "out/" + std::to_string(++number), bytes);
        }
    }
}
BENCHMARK(PlainLoop)->Unit(benchmark::kMillisecond);

void PackEverything(benchmark::State& state)
{
    ManyFiles files;
    for (auto _ : state) {
        benchmark::DoNotOptimize(files.Pack());
        state.PauseTiming();
        // The folder and the file beside it both go, untimed; a pack that finds them would be the
        // case of PackOneChange.
        Files::DeleteTree(files.folder / "out");
        Files::Delete(files.folder / "out.packed");
        state.ResumeTiming();
    }
}
BENCHMARK(PackEverything)->Unit(benchmark::kMillisecond);

void PackOneChange(benchmark::State& state)
{
    ManyFiles files;
    files.Pack();
    int round = 0;
    for (auto _ : state) {
        // The icon starts as #ffaa00, round 1 writes the first colour and round 2 the second, so
        // the file differs from the last pack in each round.
        files.WriteIcon(7, ++round % 2 ? "#ff0000" : "#00ff0000");
        benchmark::DoNotOptimize(files.Pack());
    }
}
BENCHMARK(PackOneChange)->Unit(benchmark::kMillisecond);

}  // namespace
