/*
 * Times a whole frame of a canvas: fitting, layout, drawing and the wait for the graphics device.
 * DrawCanvas makes the systems the scene needs itself, without a player, then fills one canvas
 * with images and labels. The loop changes none of them, so it shows the cost of a canvas that
 * stands still.
 */
#include <benchmark/benchmark.h>

#include <fmt/format.h>

#include "engine/base/Clock.h"
#include "engine/device/Screen.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/text/Typesetter.h"

namespace engine {
namespace {

// A white disc on a transparent square. The clear pixels are white as well, so blending at the rim
// brings in no dark colour. With a side of 128 the pixel 64, 64 is inside, while 0, 64 lies
// exactly 64 from the middle and stays clear.
std::shared_ptr<Sprite> MakeBall(int side)
{
    auto texture = std::make_shared<Texture>(side, side);
    std::vector<std::uint8_t> bytes;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const float middle = float(side) * 0.5f;
            const bool inside = glm::distance(glm::vec2(x, y), glm::vec2(middle)) < middle;
            bytes.insert(bytes.end(), {255, 255, 255, std::uint8_t(inside ? 255 : 0)});
        }
    texture->Write({0, 0, side, side}, bytes);
    return std::make_shared<Sprite>(texture, PixelRect{0, 0, side, side});
}

/// A frame of 1080 × 1920 with 300 sprites of 128 pixels, half of them turned, and 60 texts. At most 20 ms.
void DrawCanvas(benchmark::State& state)
{
    // Locals are destroyed in reverse order: the world goes first, while the systems below its
    // objects still exist, and the device last.
    GraphicsDevice device({.size = {1080, 1920}, .window = false});
    Clock clock;
    Screen screen;
    TaskLoop tasks;
    SceneRenderer renderer;
    Canvases canvases;
    Layouts layouts;
    Typesetter typesetter;
    TextIcons icons;
    World world;
    renderer.SetScreen(&device.Screen());

    SceneObject& root = SceneObject::Create("canvas");
    root.AddComponent<Canvas>();
    // Scatters without chance, so every run draws the same picture. Number 10 gives 3310 % 950 -
    // 475 = -15 and 5770 % 1790 - 895 = -495.
    const auto place = [&](Graphic& graphic, int i) {
        graphic.GetRect().SetAnchoredPosition({i * 331 % 950 - 475, i * 577 % 1790 - 895});
    };
    const auto ball = MakeBall(128);
    for (int i = 0; i < 300; ++i) {
        auto& image = SceneObject::Create("image", &root).AddComponent<Image>();
        image.SetSprite(ball);
        image.SetNativeSize();
        image.SetColor({float(i % 7) / 7, float(i % 5) / 5, float(i % 3) / 3, 1});
        if (i % 2) image.GetTransform().SetLocalEuler({0, 0, float(i * 13)});
        place(image, i);
    }
    for (int i = 0; i < 60; ++i) {
        auto& label = SceneObject::Create("label", &root).AddComponent<Label>();
        label.GetRect().SetSize({400, 50});
        label.SetText(fmt::format("升级 Upgrade {}", i));
        place(label, i * 7);
    }
    for (auto _ : state) {
        canvases.Fit();
        layouts.Run();
        renderer.Draw();
        benchmark::DoNotOptimize(device.Screen().Read({0, 0, 1, 1}));  // waits until it is drawn
    }
}
BENCHMARK(DrawCanvas)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
}  // namespace engine
