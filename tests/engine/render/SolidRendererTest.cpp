/*
 * Draws solids into an offscreen texture and judges the pixels read back: repeatability, number of
 * draw calls, the switches for outline, shadow and tones, smooth edges, and merged against moving
 * parts. The fixture's Draw takes its size from the view and its look from `solids.style`, so a
 * test sets the style first and reads `picture` afterwards.
 */
#include "engine/render/SolidRenderer.h"

#include "RenderTest.h"
#include "ShopScene.h"
#include "TestPaths.h"

namespace engine {
namespace {

class SolidRendererTest : public RenderTest {
protected:
    static constexpr glm::vec4 kGround{0, 0, 0, 1};

    // `still` is merged anew on each call, with the style of that moment. When it is empty the
    // renderer gets a null pointer and not an empty merge.
    void Draw(const View& view, std::span<const SolidShape> moving, std::span<const SolidShape> still = {})
    {
        const MergedSolids merged(still, view, solids.style);
        picture.Resize(view.pixels.x, view.pixels.y);
        picture.BeginDrawing(kGround);
        solids.Draw(view, moving, still.empty() ? nullptr : &merged);
        picture.EndDrawing();
    }
    std::string At(int x, int y) const { return ColorAt(picture, x, y); }

    SolidRenderer solids;
    RenderTexture picture{1, 1, 4};
};

TEST_F(SolidRendererTest, DrawsTheSameShopEachTimeInFewCalls)
{
    const ShopScene shop;
    const View view = ShopScene::Camera({540, 960});
    const auto draw = [&] {
        Draw(view, shop.moving, shop.still);
        return picture.Read({0, 0, 540, 960});
    };
    const auto first = draw();
    SavePng(picture, BuildFolder() + "/shop.png");  // to look at
    EXPECT_EQ(first, draw());
    EXPECT_LE(solids.DrawCalls(), 60);
}

TEST_F(SolidRendererTest, OutlineShadowAndTonesCanEachBeSwitchedOff)
{
    const View view = ShopScene::Camera({200, 200}, 4);
    solids.style.outline = 0.1f;
    SolidShape floor{.size = {9, 0.2f, 9}, .color = {200, 200, 200, 255}, .solid = Solid::Box, .outline = false};
    SolidShape ball{.place = glm::translate(glm::mat4(1), {0, 1, 0}), .size = glm::vec3(1), .color = {250, 0, 0, 255}};
    const auto draw = [&](auto&&... parts) { Draw(view, std::array{floor, parts...}); };

    // The ball shows round (100, 134), 25 pixels wide to each side; its shadow lies to the right.
    draw();
    // At 50 pixels a unit, with rows counted from the bottom, this point is about 41 pixels from
    // the ball's centre and so clear of it: only the shadow can change it. (100, 162) is 27.5
    // pixels above the centre, just past the ball's 25, in the outline.
    const std::string bright = At(138, 118);
    draw(ball);
    const std::string dark = At(138, 118), edge = At(100, 162);
    EXPECT_NE(dark, bright);
    EXPECT_EQ(edge.substr(3), "0000") << "a third of its own red";
    ball.shadow = ball.outline = ball.twoTones = false;
    draw(ball);
    EXPECT_EQ(At(138, 118), bright);
    EXPECT_EQ(At(100, 162), bright);
    EXPECT_EQ(At(115, 118), "#fa0000");
}

TEST_F(SolidRendererTest, OutlinesAreSmoothWithoutSamplesToo)
{
    solids.style.outline = 0.1f;
    const SolidShape ball{.size = glm::vec3(2), .color = {250, 0, 0, 255}};
    RenderTexture plain{100, 100};
    plain.BeginDrawing(kGround);
    solids.Draw(ShopScene::Camera({100, 100}, 2), {&ball, 1}, nullptr);
    plain.EndDrawing();
    int between = 0;  // the black ground and the outline's dark red
    const auto pixels = plain.Read({0, 0, 100, 100});
    // Steps through the red bytes. The outline's red is about 250 / 3 = 83 and the ground's 0, so
    // values from 11 to 74 are blends at the outer edge; a hard edge would give none.
    for (std::size_t i = 0; i < pixels.size(); i += 4) between += pixels[i] > 10 && pixels[i] < 75;
    EXPECT_GT(between, 50);
}

TEST_F(SolidRendererTest, StandingPartsLookLikeMovingOnes)
{
    std::vector<SolidShape> shapes;
    for (int i = 0; i < kSolids; ++i)
        shapes.push_back(
            {.place = glm::translate(glm::mat4(1), {i * 1.2f - 2.4f, 0, 0}), .size = {1, 0.8f, 1}, .solid = Solid(i)});
    const View view = ShopScene::Camera({300, 100}, 7);
    Draw(view, shapes);
    const auto moving = picture.Read({0, 0, 300, 100});
    Draw(view, {}, shapes);
    const auto still = picture.Read({0, 0, 300, 100});
    int different = 0;
    // Counts colour bytes, not pixels: fewer than 300 of 300 * 100 * 4 = 120000 may differ by more
    // than 40.
    for (std::size_t i = 0; i < still.size(); ++i) different += std::abs(still[i] - moving[i]) > 40;
    EXPECT_LT(different, 300) << "edges of shadows may differ";
}

}  // namespace
}  // namespace engine
