/*
 * Checks pictures and text effects by the meshes they build and the points at which they take the
 * pointer, and then how canvas and camera adapt to the shape of the screen. Meshes are judged by
 * area, vertex count and colour instead of by a drawn image. The pointer tests ask the components
 * directly, without sending events through the stage.
 */
#include "ui/UIStage.h"
#include "ui/pictures/ReverseMark.h"
#include "ui/pictures/TextGradients.h"
#include "ui/pictures/UIHollowOutImage.h"
#include "ui/pictures/UIPolygonImage.h"
#include "ui/screen/CanvasAdaptive.h"
#include "ui/screen/ScreenFitCamera.h"

namespace ui {
namespace {

using engine::Color32;
using engine::Vertex;
using engine::VertexList;
using testing::HasSubstr;

// Gives the tests a way to call Build. Mesh starts from an empty list, so it shows the settings as
// they are at that moment.
struct Hollow : UIHollowOutImage {
    static void Describe(engine::TypeBuilder<Hollow>& type) { type.Name("Test.Hollow").Base<UIHollowOutImage>(); }
    VertexList Mesh()
    {
        VertexList mesh;
        Build(mesh);
        return mesh;
    }
};

// Adds up half the cross product of two sides for each triangle. The absolute value makes the
// winding irrelevant, and overlapping triangles count twice, so a mesh that covers something
// double comes out too large.
float AreaOf(const VertexList& mesh)
{
    float area = 0;
    for (std::size_t i = 0; i < mesh.triangles.size(); i += 3) {
        const glm::vec2 a = mesh.vertices[mesh.triangles[i]].position,
                        b = mesh.vertices[mesh.triangles[i + 1]].position,
                        c = mesh.vertices[mesh.triangles[i + 2]].position;
        area += std::abs((b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y)) / 2;
    }
    return area;
}

class PictureTest : public UIStage {
protected:
    engine::SceneObject& Root() { return UIModule::I().UIRoot->GetObject(); }
};

TEST_F(PictureTest, AHoleLeadsToOneButton)
{
    engine::RectTransform& target = AddRect(Root(), "target");
    target.SetSize({200, 200});
    engine::RectTransform& cover = AddRect(Root(), "cover");
    cover.SetSize({1000, 1000});
    auto& hollow = cover.GetObject().AddComponent<Hollow>();
    EXPECT_FLOAT_EQ(AreaOf(hollow.Mesh()), 1e6f) << "whole without a target";

    hollow.inner_trans = &target;
    hollow.realtimeRefresh = true;
    Frames();
    const VertexList mesh = hollow.Mesh();
    EXPECT_EQ(mesh.vertices.size(), 40u);
    EXPECT_EQ(mesh.triangles.size(), 32u * 3);
    // Building the mesh sets a negative radius to 0, as read back below. With 0 the square hole of
    // 200 becomes a full circle of radius 100.
    hollow.Radius = -5;
    hollow.TriangleNum = 200;
    EXPECT_NEAR(AreaOf(hollow.Mesh()), 1e6 - 3.14159 * 100 * 100, 10) << "a round hole";
    EXPECT_EQ(hollow.Radius, 0);
    // Even with no triangles each corner is cut once, in a straight line. What remains of the hole
    // is a diamond with half the area of the square: 20000.
    hollow.TriangleNum = 0;
    EXPECT_NEAR(AreaOf(hollow.Mesh()), 1e6 - 200 * 200 / 2, 1) << "straight across the corners";

    const auto takes = [&](glm::vec2 fromCenter) {
        return hollow.TakesPointerAt(glm::vec2(540, 960) + fromCenter, nullptr);
    };
    hollow.ShowHollowOut = false;
    // The pointer goes by the target's rectangle, not by the round hole: (99, 99) is about 140
    // from the centre, outside the circle but inside the square.
    EXPECT_FALSE(takes({99, 99}));
    EXPECT_TRUE(takes({101, 0}));
    // The way for the pointer moves with the target at once, without a frame in between.
    target.SetAnchoredPosition({300, 0});
    EXPECT_TRUE(takes({99, 99}));
    EXPECT_FALSE(takes({300, 0}));
}

TEST_F(PictureTest, AShapeTakesThePointerInsideItsOutline)
{
    engine::SceneObject& object = engine::SceneObject::Create("triangle");
    const auto& image = object.AddComponent<UIPolygonImage>();
    const auto* camera = UIModule::I().UICamera.Get();
    const glm::vec2 corner = camera->WorldToScreen({0, 0, 0}), side = camera->WorldToScreen({1, 1, 0});
    // Without a collider there is no outline, and no point is taken.
    EXPECT_FALSE(image.TakesPointerAt(corner, camera));
    object.AddComponent<engine::PolygonCollider>().SetPoints({{0, 0}, {1, 0}, {0, 1}});
    // The slanted side of the triangle is where x + y = 1. At 0.4 the sum is 0.8, inside; at 0.6
    // it is 1.2, outside, though still within the box around the triangle.
    EXPECT_TRUE(image.TakesPointerAt(glm::mix(corner, side, 0.4f), camera));
    EXPECT_FALSE(image.TakesPointerAt(glm::mix(corner, side, 0.6f), camera));
    EXPECT_FALSE(image.TakesPointerAt(corner, nullptr));
}

// One white box, 10 wide and 100 high, whose v runs from 0 to 1 with the height.
VertexList Letter()
{
    VertexList mesh;
    mesh.AddBox({{0, 0}, {10, 100}}, {0, 0, 1, 1}, Color32(255));
    return mesh;
}

TEST_F(PictureTest, ATextFadesFromTopToBottom)
{
    auto& gradient = AddRect(Root(), "text").GetObject().AddComponent<TextVerticalGradientTwoColor>();
    const auto colorAt = [&](float height) {
        VertexList mesh = Letter();
        // A probe at the wanted height, from 0 to 1. The letter gives the gradient its full span,
        // and the probe, being last, is easy to find again.
        mesh.vertices.push_back({{0, height * 100, 0}});
        gradient.Change(mesh);
        return mesh.vertices.back().color;
    };
    EXPECT_EQ(colorAt(0), Color32(0, 0, 0, 255));
    EXPECT_EQ(colorAt(0.5f), Color32(127, 127, 127, 255));
    EXPECT_EQ(colorAt(1), Color32(255));
    gradient.center = 0.25f;
    EXPECT_EQ(colorAt(0.25f), Color32(127, 127, 127, 255));
    // At the two ends there is no fade left: with 0 even the top has the lower colour, with 1 even
    // the bottom has the upper one.
    gradient.center = 0;
    EXPECT_EQ(colorAt(1), Color32(0, 0, 0, 255));
    gradient.center = 1;
    EXPECT_EQ(colorAt(0), Color32(255));
}

TEST_F(PictureTest, LinesOfColourCrossEachLetter)
{
    auto& gradient = AddRect(Root(), "text").GetObject().AddComponent<TextVerticalGradientThreeColor>();
    VertexList mesh = Letter();
    gradient.Change(mesh);
    // Four cuts make five strips of two triangles, and each triangle has three vertices of its
    // own: 5 × 2 × 3 = 30. The unchanged area shows that no strip is lost or doubled.
    ASSERT_EQ(mesh.vertices.size(), 30u);
    EXPECT_EQ(mesh.triangles.size(), 30u);
    EXPECT_FLOAT_EQ(AreaOf(mesh), 1000);
    std::map<int, Color32> colors;
    for (const Vertex& vertex : mesh.vertices) {
        // Keeps one colour per height; where several vertices share a height, the last one counts.
        colors[int(std::round(vertex.position.y))] = vertex.color;
        EXPECT_FLOAT_EQ(vertex.uv.y * 100, vertex.position.y);
    }
    const Color32 white(255), red(255, 0, 0, 255), blue(0, 0, 255, 255);
    EXPECT_EQ(colors, (std::map<int, Color32>{{0, white}, {10, red}, {30, blue}, {50, red}, {85, red}, {100, white}}));
}

TEST_F(PictureTest, TheDesignFitsScreensOfAnyShape)
{
    engine::SceneObject& canvas = *UIModule::I().canvas;
    auto& scaler = canvas.AddComponent<engine::CanvasScaler>();
    canvas.AddComponent<CanvasAdaptive>();
    const auto matchOn = [&](glm::ivec2 screen) {
        player.Frame({.screen = screen});
        return scaler.match;
    };
    // The match is 0 on a screen narrower in shape than 1080 × 1920 and 1 on a wider one, such as
    // 2048 / 1536 = 1.33 against 1.78.
    EXPECT_EQ(matchOn({1080, 2340}), 0);
    EXPECT_EQ(matchOn({1536, 2048}), 1);
    EXPECT_EQ(matchOn({1920, 1080}), 1);
    RunFor(1.1f);
    // Compared as it is written, with its mixture of plain and fullwidth commas.
    EXPECT_THAT(log.all, testing::Contains(HasSubstr("{designWidth=1080, designHeight=1920 , scaleX=0，scaleY=0，"
                                                     "scaleWidth=1536, scaleHeight=2048}")));

    engine::Camera& camera = *UIModule::I().UICamera;
    const auto sizeOn = [&](glm::ivec2 screen) {
        player.Frame({.screen = screen});
        // Puts the size back before the component is added, since an earlier call may have changed
        // it. The component is destroyed afterwards, so the next call begins with a new one.
        camera.SetOrthographicSize(6.4f);
        engine::Component& fit = camera.GetObject().AddComponent<ScreenFitCamera>();
        player.Frame({.screen = screen});
        engine::Destroy(&fit);
        return camera.OrthographicSize();
    };
    // 1950 / 900 is about 1.219 times 1920 / 1080, and 6.4 × 1.219 = 7.8. The wider screen below
    // leaves the size alone.
    EXPECT_NEAR(sizeOn({900, 1950}), 7.8f, 0.01f);
    EXPECT_FLOAT_EQ(sizeOn({1536, 2048}), 6.4f);
}

}  // namespace
}  // namespace ui
