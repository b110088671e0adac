#include <benchmark/benchmark.h>

#include "core/SaveFolder.h"
#include "core/files/MD5Utils.h"
#include "core/files/XXTEAHelper.h"
#include "engine/base/Files.h"

namespace core {
namespace {

// Saving a record of 1 MB should take at most three times as long as its digest, its cipher and one flushed write.

const std::string& Megabyte()
{
    static const std::string text(1 << 20, 'x');
    return text;
}

struct Record : DataManagerBase {
    static void Describe(engine::TypeBuilder<Record>& type) { type.Name("Bench.Record"); }
    void OnInit() override {}
    void OnSave() override { SaveLocalData(Megabyte()); }
};

void DigestCipherAndFlushedWrite(benchmark::State& state)
{
    const SaveFolder saves;
    const std::string path = saves.folder / "file";
    for (auto _ : state) {
        benchmark::DoNotOptimize(MD5Utils::MD5(Megabyte()));
        if (!engine::Files::Replace(path, XXTEAHelper::Encrypt(Megabyte(), "Abcdef"))) state.SkipWithError("no write");
    }
}
BENCHMARK(DigestCipherAndFlushedWrite)->Unit(benchmark::kMillisecond)->UseRealTime();

void SaveMegabyte(benchmark::State& state)
{
    const SaveFolder saves;
    DataManagerPool::Instance().AddModel(std::make_unique<Record>(), true);
    for (auto _ : state) DataManagerPool::Instance().SaveData();
}
BENCHMARK(SaveMegabyte)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace core
