/*
 * Draws quads and meshes through a Batch into a picture in memory and checks single pixels. SetUp
 * opens the picture and the batch, a test issues its draws, and the first At closes both before it
 * reads. Whatever is to be seen must therefore be drawn before the first At. Expected colours
 * follow from simple factors, such as 0.2 * 255 = 51, which is 33 in hexadecimal.
 */
#include "engine/render/Batch.h"

#include <array>

#include <glm/gtc/matrix_transform.hpp>

#include "RenderTest.h"
#include "engine/base/Record.h"

namespace engine {
namespace {

constexpr Color32 kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255};

std::array<Vertex, 4> Box(float left, float bottom, float right, float top, Color32 color = Color32(255))
{
    return {{{{left, bottom, 0}, {0, 0}, color},
             {{right, bottom, 0}, {1, 0}, color},
             {{right, top, 0}, {1, 1}, color},
             {{left, top, 0}, {0, 1}, color}}};
}

/// Draws in pixels of a picture of 40 × 40, on black.
class BatchTest : public RenderTest {
protected:
    void SetUp() override
    {
        RenderTest::SetUp();
        picture.BeginDrawing(glm::vec4(0, 0, 0, 1));
        // One unit is one pixel, with y pointing up, which matches how ColorAt counts.
        batch.Begin(glm::ortho(0.0f, 40.0f, 0.0f, 40.0f));
    }
    std::string At(int x, int y)
    {
        // Batch and picture are ended once only, however many pixels a test reads.
        if (!finished) {
            batch.End();
            picture.EndDrawing();
        }
        finished = true;
        return ColorAt(picture, x, y);
    }

    RenderTexture picture{40, 40};
    Batch batch;
    bool finished = false;
};

TEST_F(BatchTest, MasksNestAndHaveAnyShape)
{
    // What is drawn between BeginMask and EndMask becomes a mask instead of a picture. The second
    // one applies within the first, so red shows only where the square and the triangle below the
    // diagonal overlap. Each PopMask takes away the innermost one.
    batch.BeginMask();
    batch.DrawQuads({}, Box(0, 0, 30, 30));
    batch.EndMask();
    batch.BeginMask();
    const Vertex corner[] = {{{0, 0, 0}}, {{40, 0, 0}}, {{40, 40, 0}}};
    batch.DrawMesh({}, corner, std::array<std::uint32_t, 3>{0, 1, 2});
    batch.EndMask();
    batch.DrawQuads({}, Box(0, 0, 40, 40, kRed));
    batch.PopMask();
    batch.DrawQuads({}, Box(0, 20, 40, 40, kGreen));
    batch.SetOutsideMasks(true);
    // Begins at 32 although the outer mask ends at 30. The gap lets the pixel at 31 show that the
    // green quad was really cut off.
    batch.DrawQuads({}, Box(32, 0, 40, 40, kBlue));
    batch.SetOutsideMasks(false);
    batch.PopMask();
    batch.DrawQuads({}, Box(0, 38, 40, 40));

    EXPECT_EQ(At(20, 5), "#ff0000") << "inside both";
    EXPECT_EQ(At(5, 10), "#000000") << "outside the triangle";
    EXPECT_EQ(At(5, 25), "#00ff00") << "the inner mask is gone";
    EXPECT_EQ(At(31, 25), "#000000") << "outside the outer mask";
    EXPECT_EQ(At(35, 25), "#0000ff") << "drawn outside on purpose";
    EXPECT_EQ(At(5, 39), "#ffffff") << "no mask is left";
}

TEST_F(BatchTest, APictureInWhichNothingIsYetShowsNothingAndDrawingGoesOn)
{
    // Nothing was ever drawn into this texture. Its quad must leave the blue below untouched and
    // not spoil the green one after it.
    const RenderTexture empty(8, 8);
    batch.DrawQuads({}, Box(0, 0, 40, 40, kBlue));
    batch.DrawQuads({.texture = &empty}, Box(0, 0, 40, 40));
    batch.DrawQuads({}, Box(0, 30, 40, 40, kGreen));
    EXPECT_EQ(At(5, 5), "#0000ff");
    EXPECT_EQ(At(5, 35), "#00ff00");
}

TEST_F(BatchTest, MaterialsGiveValuesToTheirShader)
{
    // A material's shader supplies only Shade; uv is at hand inside it. Red times 0.2 plus the
    // blue texture gives 3300ff, and with full brightness ff00ff.
    const auto lit = std::make_shared<Shader>(
        "Lit",
        "uniform float _Bright; uniform sampler2D _Other;"
        "vec4 Shade(vec4 texel, vec4 color) { return texel * color * _Bright + texture(_Other, uv); }");
    const auto blue = std::make_shared<Texture>(1, 1);
    blue->Write({0, 0, 1, 1}, std::array<std::uint8_t, 4>{0, 0, 255, 255});
    Material dim(lit);
    dim.SetFloat("_Bright", 0.2f);
    dim.SetTexture("_Other", blue);
    // The copy keeps the texture, and setting its brightness must leave the first material at 0.2.
    // Both are drawn before anything is read, so each quad has to keep the values of its own
    // material.
    Material own = dim;
    own.SetFloat("_Bright", 1);

    batch.DrawQuads({.material = &dim}, Box(0, 0, 20, 40, kRed));
    batch.DrawQuads({.material = &own}, Box(20, 0, 40, 40, kRed));
    EXPECT_EQ(At(10, 10), "#3300ff");
    EXPECT_EQ(At(30, 10), "#ff00ff");
}

TEST_F(BatchTest, MaterialsFromFilesNameTheirShader)
{
    // Has to be registered before the record is read, since the record refers to the shader by
    // name.
    Shader::Register(std::make_shared<Shader>(
        "Dim", "uniform float _Bright; vec4 Shade(vec4 texel, vec4 color) { return color * _Bright; }"));
    Material material;
    ASSERT_TRUE(ReadRecord(TypeOf<Material>(), &material, R"({"shader": "Dim", "floats": {"_Bright": 0.2}})"));
    batch.DrawQuads({.material = &material}, Box(0, 0, 40, 40, kRed));
    EXPECT_EQ(At(10, 10), "#330000");
}

TEST_F(BatchTest, ABrokenShaderDrawsAsThePlainOne)
{
    // The source breaks off and cannot compile. The quad must still appear in its vertex colour
    // instead of going missing.
    const Material broken(std::make_shared<Shader>("Broken", "vec4 Shade("));
    batch.DrawQuads({.material = &broken}, Box(0, 0, 40, 40, kGreen));
    EXPECT_EQ(At(10, 10), "#00ff00");
}

TEST_F(BatchTest, PicturesStandUprightAndShowWhatIsWrittenLater)
{
    Texture flag(2, 2, Texture::Format::Color, Texture::Filter::Sharp);
    // Row 1 is the upper one and turns red.
    flag.Write({0, 1, 2, 1}, std::array<std::uint8_t, 8>{255, 0, 0, 255, 255, 0, 0, 255});
    // Asks for the GPU's copy now, so that the next write has to reach a texture that is already
    // there.
    flag.GpuId();
    // Five pixels wide from column 1 of a texture with two columns: only the first, the blue one,
    // falls inside. The lower left pixel is never written and stays black.
    flag.Write({1, 0, 5, 1}, std::array<std::uint8_t, 20>{0, 0, 255, 255});
    Texture glyph(1, 1, Texture::Format::Alpha);
    // An alpha of 51 is a fifth, so green on black comes out as 003300.
    glyph.Write({0, 0, 1, 1}, std::array<std::uint8_t, 1>{51});

    batch.DrawQuads({&flag}, Box(0, 0, 40, 40));
    batch.DrawQuads({&glyph}, Box(0, 0, 10, 10, kGreen));
    EXPECT_EQ(At(10, 30), "#ff0000");
    EXPECT_EQ(At(30, 10), "#0000ff");
    EXPECT_EQ(At(15, 15), "#000000");
    EXPECT_EQ(At(5, 5), "#003300");
}

TEST_F(BatchTest, WhatNeedsNoChangeIsOneCall)
{
    // The quads differ only in their matrices, which must not split the batch. The calls are
    // counted after End, when all has been handed over.
    for (int i = 0; i < 100; ++i) batch.DrawQuads({}, Box(0, 0, 1, 1), glm::translate(glm::mat4(1), {i % 40, 0, 0}));
    batch.End();
    EXPECT_EQ(batch.DrawCalls(), 1);
}

}  // namespace
}  // namespace engine
