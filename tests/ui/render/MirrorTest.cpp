/*
 * Renders small scenes into a 100 × 100 picture and checks the colours of single pixels, once for
 * a planar reflection and once for the depth texture. A test places balls and then calls Show,
 * whose shader turns the texture under test into visible colours. At draws a new frame before it
 * reads, so a change to the mirror or the camera shows in the next call.
 */
#include "engine/Player.h"
#include "engine/render/RenderTest.h"
#include "engine/render/SpriteRenderer.h"
#include "ui/render/CustomDepthPassFeature.h"
#include "ui/render/PlanarReflectionsEffect.h"

namespace ui {
namespace {

using engine::Camera;
using engine::SceneObject;

/// The main camera looks down at the origin at 45 degrees and shows 10 × 10 units on 100 × 100 pixels. A sheet that
/// covers its view shows what shaders can read.
class MirrorTest : public engine::RenderTest {
protected:
    void SetUp() override
    {
        RenderTest::SetUp();
        player.Frame({.screen = {100, 100}});
        engine::SceneRenderer::Get().SetScreen(&picture);
        main.SetTag("MainCamera");
        main.transform.SetPosition({0, 20, -20});
        main.transform.LookAt({0, 0, 0});
        camera.SetLayerMask(~0u);
    }

    engine::SolidPart& AddBall(const glm::vec3& position, const glm::vec4& color)
    {
        auto& object = SceneObject::Create("Ball");
        object.transform.SetPosition(position);
        auto& part = object.AddComponent<engine::SolidPart>();
        part.SetColor(color);
        return part;
    }
    /// Drawn by the main camera only, in front of everything.
    void Show(const std::string& shaderCode)
    {
        auto white = std::make_shared<engine::Texture>(1000, 1000);
        // As a child of the camera, the sheet stays 1 unit along the camera's own z axis,
        // whichever way the camera looks.
        auto& object = SceneObject::Create("Sheet", &main);
        object.transform.SetLocalPosition({0, 0, 1});
        object.SetLayer(kSheet);
        auto& sheet = object.AddComponent<engine::SpriteRenderer>();
        sheet.SetSprite(std::make_shared<engine::Sprite>(white, engine::PixelRect{0, 0, 1000, 1000}));
        sheet.SetMaterial(std::make_shared<engine::Material>(std::make_shared<engine::Shader>("Test", shaderCode)));
    }
    std::string At(int x, int y)
    {
        player.Frame({.screen = {100, 100}});
        return ColorAt(picture, x, y);
    }

    static constexpr int kSheet = 5;
    engine::RenderTexture picture{100, 100};
    engine::Player player;
    SceneObject& main = SceneObject::Create("Eye");
    Camera& camera = main.AddComponent<Camera>();
};

TEST_F(MirrorTest, AFloorShowsWhatStandsOnItUpsideDown)
{
    // Seen at 45 degrees, a height of 2 is 14 pixels on the screen.
    AddBall({0, 2, 0}, {1, 0, 0, 1});
    AddBall({0, -2, 3}, {0, 1, 0, 1});  // under the floor, where the picture of the red one might be hidden by it
    auto& mirror = SceneObject::Create("Mirror").AddComponent<PlanarReflectionsEffect>();
    mirror.SetEnabled(false);
    mirror.Quality = PlanarReflectionsEffect::Resolution::Quarter;
    // This clears bit 5 alone: the sheet reads the reflection and must not be drawn into it.
    mirror.ReflectLayers = ~(1 << kSheet);
    mirror.SetEnabled(true);
    glm::ivec2 size{0};
    // The size is caught while the mirrored camera draws; a quarter of 100 pixels gives the 25
    // expected below.
    PlanarReflectionsEffect::BeginPlanarReflections().Add(
        {&mirror, [&](const Camera& mirrored) { size = mirrored.Pixels(); }});
    Show(R"(uniform sampler2D _PlanarReflectionTexture;
            vec4 Shade(vec4 texel, vec4 color)
            {
                vec4 mirrored = texture(_PlanarReflectionTexture, ScreenPlace());
                return vec4(mirrored.rgb, 1.0);
            })");
    // At 10 pixels per unit, 2 × cos 45° is about 14 pixels. The ball stands at row 50 + 14 = 64
    // and its reflection at 50 - 14 = 36.
    const std::string red = At(50, 36);
    EXPECT_GT(red, "#90") << "it is red";
    // Cutting off "#" and the two red digits puts green first, so this asks for a green below
    // hexadecimal 10.
    EXPECT_LT(red.substr(3), "10");
    EXPECT_EQ(At(50, 64), "#000000") << "the ball itself";
    EXPECT_EQ(size, glm::ivec2(25));

    // Mirrored at height 2, the ball's centre stays at 2 × 2 - 2 = 2, so its reflection moves from
    // row 36 to row 64.
    mirror.PlaneOffset = 2;  // through the middle of the ball
    EXPECT_EQ(At(50, 36), "#000000");
    EXPECT_NE(At(50, 64), "#000000");
}

TEST_F(MirrorTest, OnlyTheTaggedCameraThatDrawsOverOthersHasDistances)
{
    engine::SceneRenderer::Get().features.push_back(std::make_unique<CustomDepthPassFeature>());
    AddBall({0, 0, 0}, {1, 0, 0, 1});
    // Green marks a stored depth below 0.5, white one of 0.5 or more.
    Show(R"(uniform sampler2D _DepthTexture;
            vec4 Shade(vec4 texel, vec4 color)
            {
                return texture(_DepthTexture, ScreenPlace()).r < 0.5 ? vec4(0.0, 1.0, 0.0, 1.0) : vec4(1.0);
            })");
    EXPECT_EQ(At(50, 50), "#ffffff");
    engine::SetFields(camera, R"({"clears": false})");
    EXPECT_EQ(At(50, 50), "#00ff00");
    EXPECT_EQ(At(10, 10), "#ffffff");
    main.SetTag("");
    // Taken away by hand, so that the sheet cannot go on reading the distances of an earlier
    // frame.
    engine::Shader::SetForAll("_DepthTexture", nullptr);
    EXPECT_EQ(At(50, 50), "#ffffff");
    camera.SetNeedsDepth(true);
    EXPECT_EQ(At(50, 50), "#00ff00");
}

}  // namespace
}  // namespace ui
