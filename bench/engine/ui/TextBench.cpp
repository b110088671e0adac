/*
 * Measures how long 1,000 labels take to set and build, depending on how much of their text is
 * new, and separately the drawing of single glyphs. SetLabels keeps typesetter and labels for all
 * frames; the benchmarks built on it differ only in the text they return for a frame and a label.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <vector>

#include "engine/ui/text/TextBlock.h"
#include "engine/ui/text/Typesetter.h"

namespace engine {
namespace {

constexpr int kLabels = 1000;

/// Sets 1,000 labels, as a frame might, and builds what changed. `textOf` gives the text of a label in a frame.
template <class TextOf>
void SetLabels(benchmark::State& state, TextOf textOf)
{
    Typesetter typesetter;
    std::vector<TextBlock> labels(kLabels);
    int frame = 0;
    for (auto _ : state) {
        for (int i = 0; i < kLabels; ++i) {
            labels[i].SetText(textOf(frame, i));
            benchmark::DoNotOptimize(&labels[i].Mesh({.size = {300, 60}}));
        }
        ++frame;
    }
}

// Leaves the frame out, so from the second frame on each label is given the text it already has.
void SameTexts(benchmark::State& state)
{
    SetLabels(state, [](int, int label) { return fmt::format("等级 {} Level", label); });
}

// Every label changes in each frame, but to a text another one had before: in frame 1 label 0
// takes number 1 and label 999 takes number 0.
void KnownTexts(benchmark::State& state)
{
    SetLabels(state, [](int frame, int label) { return fmt::format("等级 {} Level", (frame + label) % kLabels); });
}

// No number comes twice: label 5 has 5 in frame 0 and 2005 in frame 2.
void NewTexts(benchmark::State& state)
{
    SetLabels(state, [](int frame, int label) { return fmt::format("等级 {} Level", frame * kLabels + label); });
}

void NewArabicTexts(benchmark::State& state)
{
    SetLabels(state, [](int frame, int label) { return fmt::format("المستوى {} قطة", frame * kLabels + label); });
}

void FirstUseOfChineseGlyph(benchmark::State& state)
{
    FontFiles files({"/usr/share/fonts"});
    const Face face = files.Open("NotoSansCJK", false);
    // Runs from 20000 to 29999 and then begins again, so glyphs repeat after 10,000 passes.
    std::uint32_t glyph = 20000;
    for (auto _ : state) benchmark::DoNotOptimize(face.typeface->Draw(glyph++ % 10000 + 20000, 40, face.swell));
}

BENCHMARK(SameTexts)->Unit(benchmark::kMillisecond);
BENCHMARK(KnownTexts)->Unit(benchmark::kMillisecond);
BENCHMARK(NewTexts)->Unit(benchmark::kMillisecond);
BENCHMARK(NewArabicTexts)->Unit(benchmark::kMillisecond);
BENCHMARK(FirstUseOfChineseGlyph)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
