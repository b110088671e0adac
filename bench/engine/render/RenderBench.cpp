/*
 * Times the drawing of a picture of 1080 × 1920, once for a shop of solids and once for a batch of
 * sprites and glyphs. Both call StartDrawing before they make anything that needs the device, draw
 * into a RenderTexture and end each pass with Finish, which puts the graphics work inside the
 * measured time. The draw calls are reported too, so that a change in time can be held against a
 * change in work.
 */
#include <benchmark/benchmark.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Batch.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ShopScene.h"

namespace engine {
namespace {

constexpr glm::ivec2 kScreen{1080, 1920};

// The first call makes the device and later ones do nothing, so both benchmarks share one until
// the process ends.
void StartDrawing() { static GraphicsDevice device({.size = kScreen, .window = false}); }

/// Reading a pixel waits until everything is drawn.
void Finish(RenderTexture& picture)
{
    picture.EndDrawing();
    benchmark::DoNotOptimize(picture.Read({0, 0, 1, 1}));
}

void Shop(benchmark::State& state)
{
    StartDrawing();
    const ShopScene shop;
    const View view = ShopScene::Camera(kScreen);
    RenderTexture picture(kScreen.x, kScreen.y, int(state.range(0)));
    SolidRenderer solids;
    // Merged once, outside the loop, for the same view that draw uses; only the moving parts are
    // handed over anew each time.
    const MergedSolids still(shop.still, view, solids.style);
    const auto draw = [&] {
        picture.BeginDrawing(glm::vec4(0, 0, 0, 1));
        solids.Draw(view, shop.moving, &still);
        Finish(picture);
    };
    draw();  // compiles the shaders
    for (auto _ : state) draw();
    state.counters["parts"] = double(shop.still.size() + shop.moving.size());
    state.counters["calls"] = solids.DrawCalls();
    state.counters["triangles"] = solids.Triangles();
}
BENCHMARK(Shop)->Arg(1)->Arg(4)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

/// 300 pictures of 128 pixels, half of them turned, and 60 lines of 20 glyphs.
void SpritesAndTexts(benchmark::State& state)
{
    StartDrawing();
    std::vector<std::unique_ptr<Texture>> pictures;
    for (int i = 0; i < 8; ++i) {
        Texture& picture = *pictures.emplace_back(std::make_unique<Texture>(256, 256));
        std::vector<std::uint8_t> bytes(256 * 256 * 4);
        // A row is 256 * 4 = 1024 bytes, so the second term shifts the pattern by one from row to
        // row.
        for (std::size_t byte = 0; byte < bytes.size(); ++byte) bytes[byte] = std::uint8_t(byte * 7 + byte / 1024);
        picture.Write({0, 0, 256, 256}, bytes);
    }
    const Texture glyphs(1024, 1024, Texture::Format::Alpha);
    const auto quad = [](float size) {
        return std::array<Vertex, 4>{
            {{{0, 0, 0}, {0, 0}}, {{size, 0, 0}, {1, 0}}, {{size, size, 0}, {1, 1}}, {{0, size, 0}, {0, 1}}}};
    };
    RenderTexture screen(kScreen.x, kScreen.y);
    Batch batch;
    for (auto _ : state) {
        screen.BeginDrawing(glm::vec4(0, 0, 0, 1));
        batch.Begin(glm::ortho(0.0f, float(kScreen.x), 0.0f, float(kScreen.y)));
        for (int i = 0; i < 300; ++i) {
            // Whole-number division makes rows of 15: picture 47 stands in column 2 of row 3, at
            // 130, 270. Columns are 65 apart and pictures 128 wide, so neighbours overlap.
            const glm::vec3 at(i % 15 * 65, i / 15 * 90, 0);
            glm::mat4 place = glm::translate(glm::mat4(1), at);
            if (i % 2) place = glm::rotate(place, 0.4f, {0, 0, 1});
            // Pictures 0 to 39 share the first texture, and the last 20 take the eighth.
            batch.DrawQuads({pictures[i / 40].get()}, quad(128), place);
            // Every fifth picture is followed by a line of glyphs, so the batch has to change
            // between the pictures' textures and that of the glyphs.
            if (i % 5) continue;
            for (int glyph = 0; glyph < 20; ++glyph)
                batch.DrawQuads({&glyphs}, quad(24), glm::translate(glm::mat4(1), at + glm::vec3(glyph * 20, 0, 0)));
        }
        batch.End();
        Finish(screen);
    }
    state.counters["calls"] = batch.DrawCalls();
}
BENCHMARK(SpritesAndTexts)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
}  // namespace engine
