/*
 * Renders small scenes through the whole player and checks pixels of the finished picture. SetUp
 * sends the screen's output to a picture in memory, tests add sprites, boxes, cameras or
 * particles, and Frames lets the player update and draw them. A change shows only after another
 * frame. Together the tests fix what lies in front: layers, orders and distance for sprites, depth
 * for solids, then the order of cameras, and sheets on top.
 */
#include "engine/render/SceneRenderer.h"

#include "RenderTest.h"
#include "engine/Player.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/ControlStage.h"

namespace engine {
namespace {

/// A camera at (0, 0, -10) that looks straight ahead and shows 10 × 10 units on a picture of 100 × 100 pixels.
class SceneRendererTest : public RenderTest {
protected:
    void SetUp() override
    {
        RenderTest::SetUp();
        player.Frame({.screen = {100, 100}});
        SceneRenderer::Get().SetScreen(&picture);
        eye.transform.SetPosition({0, 0, -10});
        camera.SetClearColor({0, 0, 0, 1});
    }

    SpriteRenderer& AddSprite(const glm::vec3& position, const glm::vec4& color, SceneObject* parent = nullptr)
    {
        auto& object = SceneObject::Create("Sprite", parent);
        object.transform.SetPosition(position);
        auto& renderer = object.AddComponent<SpriteRenderer>();
        renderer.SetSprite(square);
        renderer.SetColor(color);
        return renderer;
    }
    SolidPart& AddBox(const glm::vec3& position, const glm::vec3& size = glm::vec3(2))
    {
        auto& object = SceneObject::Create("Box");
        object.transform.SetPosition(position);
        auto& part = object.AddComponent<SolidPart>();
        part.SetSolid(Solid::Box);
        part.SetSize(size);
        return part;
    }
    std::string At(float x, float y)  ///< in world units
    {
        // Ten pixels make a unit and the world's origin is in the middle, so (0.7, 0) is the pixel
        // (57, 50).
        return ColorAt(picture, int(50 + x * 10), int(50 + y * 10));
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i) player.Frame({.screen = {100, 100}});
    }

    const glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
    // Declared before the player and so destroyed after it, because the renderer was given its
    // address.
    RenderTexture picture{100, 100};
    Player player;
    SceneObject& eye = SceneObject::Create("Eye");
    Camera& camera = eye.AddComponent<Camera>();
    // White throughout, so the colour set on the renderer is the colour seen.
    std::shared_ptr<Sprite> square = [] {
        auto white = std::make_shared<Texture>(200, 200);
        white->Write({0, 0, 200, 200}, std::vector<std::uint8_t>(200 * 200 * 4, 255));
        return std::make_shared<Sprite>(white, PixelRect{0, 0, 200, 200});
    }();
};

TEST_F(SceneRendererTest, FlatThingsLieByLayerThenOrderThenDistance)
{
    // At x = 0.7 both sprites overlap. At first the nearer one wins, then the higher order
    // outweighs distance, then the sorting layer outweighs the order. Once the upper one is
    // inactive, the other shows again.
    auto& near = AddSprite({0, 0, 0}, red);
    auto& far = AddSprite({0.5f, 0, 5}, green);
    Frames(1);
    EXPECT_EQ(At(0.7f, 0), "#ff0000");
    far.SetOrder(1);
    Frames(1);
    EXPECT_EQ(At(0.7f, 0), "#00ff00");
    near.SetSortingLayer("Top");
    Frames(1);
    EXPECT_EQ(At(0.7f, 0), "#ff0000");
    near.GetObject().SetActive(false);
    Frames(1);
    EXPECT_EQ(At(0.7f, 0), "#00ff00");
}

TEST_F(SceneRendererTest, SolidsHideSpritesBehindThem)
{
    AddBox({0, 0, 0});
    AddSprite({0.5f, 0, -5}, red);
    // The high order counts among flat things only. Where the box covers the sprite it stays
    // hidden, and beside the box, at -1.3, it is seen.
    AddSprite({-0.5f, 0, 5}, green).SetOrder(5);
    Frames(1);
    EXPECT_EQ(At(0.7f, 0.5f), "#ff0000");
    EXPECT_NE(At(-0.7f, 0.5f), "#00ff00");
    EXPECT_EQ(At(-1.3f, 0.5f), "#00ff00");
}

TEST_F(SceneRendererTest, RestingPartsMergeAndStillFollowEveryChange)
{
    std::vector<SolidPart*> boxes;
    // Five columns from x = -4 to 4 and four rows from y = -3 to 3, with gaps of 0.2 between them.
    // The first three boxes lie in the lowest row, at x = -4, -2 and 0.
    for (int i = 0; i < 20; ++i) boxes.push_back(&AddBox({i % 5 * 2 - 4, i / 5 * 2 - 3, 0}, glm::vec3(1.8f)));
    Frames(2);
    const std::string before = At(-4, -3);
    // Taken while the boxes have only just appeared. After 80 frames at rest the number of calls
    // may fall but not rise, and the picture must stay the same.
    const int calls = SceneRenderer::Get().solids.renderer.DrawCalls();
    Frames(80);
    EXPECT_EQ(At(-4, -3), before);
    EXPECT_LE(SceneRenderer::Get().solids.renderer.DrawCalls(), calls);

    // Recolouring, destroying and moving must each show in the very next frame, even if the boxes
    // have been merged by then. The third box goes to y = 4.5, where nothing was before.
    boxes[0]->SetColor(red);
    Destroy(&boxes[1]->GetObject());
    boxes[2]->GetTransform().SetPosition({0, 4.5f, 0});
    Frames(1);
    // Compares only green and blue, since light decides how bright the red is.
    EXPECT_EQ(At(-4, -3).substr(3), "0000");
    EXPECT_EQ(At(-2, -3), "#000000");
    EXPECT_EQ(At(0, -3), "#000000");
    EXPECT_NE(At(0, 4.6f), "#000000");
}

TEST_F(SceneRendererTest, CamerasDrawInOrderWhatTheirLayersHold)
{
    auto& second = SceneObject::Create("Second").AddComponent<Camera>();
    second.GetTransform().SetPosition({0, 0, -10});
    // Without clearing, this camera adds to the picture that the first one left. The masks split
    // the layers, so each sprite is drawn by just one of the two.
    SetFields(second, R"({"clears": false})");
    second.SetOrder(1);
    second.SetLayerMask(1 << 5);
    AddSprite({0, 0, 0}, red).SetOrder(9);
    AddSprite({0.5f, 0, 0}, green).GetObject().SetLayer(5);
    camera.SetLayerMask(~(1u << 5));
    Frames(1);
    EXPECT_EQ(At(-0.7f, 0), "#ff0000");
    EXPECT_EQ(At(1.3f, 0), "#00ff00");
    // Now it draws first, and the other camera wipes out its green sprite when it clears.
    second.SetOrder(-1);
    Frames(1);
    EXPECT_EQ(At(1.3f, 0), "#000000") << "the later camera clears what was there";
}

TEST_F(SceneRendererTest, ALaterCameraDrawsItsSolidsInFrontOfWhatIsThere)
{
    auto& second = SceneObject::Create("Second").AddComponent<Camera>();
    second.GetTransform().SetPosition({0, 0, -10});
    SetFields(second, R"({"clears": false})");
    second.SetOrder(1);
    second.SetLayerMask(1 << 5);
    camera.SetLayerMask(~(1u << 5));
    AddBox({0, 0, 0}, {6, 6, 2}).SetColor(red);
    // Lies behind the red box, but the later camera draws it, and depth does not carry over from
    // one camera to the next. In the middle it must hide the red box, which stays visible around
    // it.
    auto& behind = AddBox({0, 0, 5});
    behind.SetColor(green);
    behind.GetObject().SetLayer(5);
    // Both ways of drawing edges must keep the earlier camera's picture and still start with fresh
    // depth.
    for (const bool smooth : {true, false}) {
        SceneRenderer::Get().settings.smoothEdges = smooth;
        Frames(1);
        EXPECT_EQ(At(0, 0).substr(1, 2), "00") << smooth;
        EXPECT_EQ(At(2, 0).substr(3, 2), "00") << smooth << ": around it the first one's picture stays";
    }
}

TEST_F(SceneRendererTest, ACameraCanDrawIntoATextureOnAClearGround)
{
    const auto preview = std::make_shared<RenderTexture>(40, 40);
    camera.SetTarget(preview);
    camera.SetClearColor({0, 0, 0, 0});
    AddBox({0, 0, 0});
    Frames(1);
    // The box covers the middle and is opaque, while the corner keeps the clear colour's alpha of
    // 0. Nothing of this may reach the screen's picture.
    EXPECT_EQ(preview->Read({20, 20, 1, 1})[3], 255);
    EXPECT_EQ(preview->Read({2, 2, 1, 1})[3], 0);
    EXPECT_EQ(At(0, 0), "#000000");
}

/// A sheet below which all is drawn, above every camera.
struct Overlay : Component, Sheet {
    static void Describe(TypeBuilder<Overlay>& type) { type.Name("Test.Overlay").Base<Component>(); }
    // Adding and removing go in pairs, so the renderer does not hold on to a sheet that is
    // disabled.
    void OnEnabled() override { SceneRenderer::Get().Add(*this); }
    void OnDisabled() override { SceneRenderer::Get().Remove(*this); }
    // No camera is tied to it, so its corners are in pixels of the screen and not in world units.
    const Camera* SeenBy() const override { return nullptr; }
    const SceneObject& GetSheetObject() const override { return GetObject(); }
    Sorting GetSorting() const override { return {}; }
    void Draw(Batch& batch) const override
    {
        const Color32 blue{0, 0, 255, 255};
        const Vertex corners[] = {
            {{0, 0, 0}, {}, blue}, {{50, 0, 0}, {}, blue}, {{50, 50, 0}, {}, blue}, {{0, 50, 0}, {}, blue}};
        batch.DrawQuads({}, corners);
    }
};

TEST_F(SceneRendererTest, WhatHangsBelowASheetIsDrawnWithItInTheOrderOfTheHierarchy)
{
    auto& sheet = SceneObject::Create("Sheet");
    sheet.AddComponent<Overlay>();
    // The sprite covers the pixels from 40 to 60. Its high sorting layer does not lift it above
    // the sheet, which hides it up to 50.
    AddSprite({0, 0, -5}, green).SetSortingLayer("Top");
    // Hangs below the sheet, so its position is in pixels too. It follows its parent in the
    // hierarchy and is drawn over it, until an order of -1 puts it underneath.
    auto& inside = AddSprite({20, 20, 0}, red, &sheet);
    inside.GetTransform().SetLocalScale(glm::vec3(10));
    Frames(1);
    EXPECT_EQ(ColorAt(picture, 20, 20), "#ff0000");
    EXPECT_EQ(ColorAt(picture, 45, 45), "#0000ff");
    EXPECT_EQ(ColorAt(picture, 55, 55), "#00ff00");
    inside.SetOrder(-1);
    Frames(1);
    EXPECT_EQ(ColorAt(picture, 20, 20), "#0000ff");
}

TEST_F(SceneRendererTest, ParticlesStartAgainWithTheirChildrenInScaledTime)
{
    auto& effect = SceneObject::Create("Effect");
    auto& first = SceneObject::Create("First", &effect).AddComponent<ParticleSystem>();
    auto& below = SceneObject::Create("Below", &first.GetObject()).AddComponent<ParticleSystem>();
    Frames(30);
    EXPECT_GT(first.Count(), 2);
    const int count = first.Count();
    // With time standing still, frames go on but no particle may appear or vanish.
    Clock::SetTimeScale(0);
    Frames(30);
    EXPECT_EQ(first.Count(), count);
    Clock::SetTimeScale(1);
    Frames(150);
    EXPECT_FALSE(first.IsPlaying());
    // The effect itself has no particle system, so the restart must reach the ones further down.
    // The same 30 frames then have to give the same count as the first time.
    ParticleSystem::Restart(effect);
    Frames(30);
    EXPECT_EQ(first.Count(), count);
    EXPECT_EQ(below.Count(), count);
}

TEST_F(SceneRendererTest, ABurstComesOnceHoweverLongTimeStandsStill)
{
    auto& sparks = SceneObject::Create("Sparks").AddComponent<ParticleSystem>();
    // With a rate of 0 only the burst produces particles. The three frames without any time
    // passing must not each set it off, or there would be more than five.
    SetField(sparks, "rate", 0.0f);
    SetField(sparks, "burst", 5);
    Clock::SetTimeScale(0);
    Frames(3);
    Clock::SetTimeScale(1);
    Frames(3);
    EXPECT_EQ(sparks.Count(), 5);
}

}  // namespace
}  // namespace engine
