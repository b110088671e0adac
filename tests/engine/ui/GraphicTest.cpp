/*
 * Draws graphics into a picture of 40 × 40 pixels and compares single pixels with colours worked
 * out by hand. The fixture sets up the services and one canvas, a test hangs graphics below it
 * with Add, and Draw runs the layouts before the renderer so that rectangles are settled when
 * drawing starts. Hit tests ask the canvases directly and need no drawing. The layout tests
 * further down build on the same fixture but compare corners and sizes instead of pixels.
 */
#include "engine/ui/Graphic.h"

#include "../render/RenderTest.h"
#include "engine/base/Clock.h"
#include "engine/device/Screen.h"
#include "engine/render/SceneRenderer.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Effects.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/text/Typesetter.h"

namespace engine {
namespace {

constexpr glm::vec4 kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

/// One pixel for each letter, row by row from the top: "r", "g", "b", or " " for nothing.
std::shared_ptr<Sprite> Paint(std::vector<std::string_view> rows, glm::vec4 border = {})
{
    // The first row sets the width for all, so the rows must be equally long to fill width ×
    // height pixels.
    const int width = static_cast<int>(rows[0].size()), height = static_cast<int>(rows.size());
    auto texture = std::make_shared<Texture>(width, height, Texture::Format::Color, Texture::Filter::Sharp);
    std::vector<std::uint8_t> bytes;
    // Texture rows start at the bottom, so the last string goes in first. A 'g' becomes the bytes
    // 0, 255, 0.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row)
        for (const char letter : *row)
            for (const char channel : {'r', 'g', 'b'}) bytes.push_back(letter == channel ? 255 : 0);
    std::vector<std::uint8_t> pixels;
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        pixels.insert(pixels.end(), {bytes[i], bytes[i + 1], bytes[i + 2]});
        // A letter that lights no channel, such as the blank, gets alpha 0; r, g and b are opaque.
        pixels.push_back(bytes[i] || bytes[i + 1] || bytes[i + 2] ? 255 : 0);
    }
    texture->Write({0, 0, width, height}, pixels);
    return std::make_shared<Sprite>(texture, PixelRect{0, 0, width, height}, glm::vec2(0.5f), border);
}

/// A picture of 40 × 40 pixels in black, with a canvas over it.
class GraphicTest : public RenderTest {
protected:
    void SetUp() override
    {
        RenderTest::SetUp();
        // The screen has its size before Fit runs, so the canvas covers 40 × 40 units and one unit
        // is one pixel.
        screen.Resize({40, 40});
        renderer.SetScreen(&picture);
        root = SceneObject::Create("canvas");
        root->AddComponent<Canvas>();
        canvases.Fit();
    }
    // Position counts from the parent's centre to the graphic's: 10 × 10 at (10, 0) on the canvas
    // covers x 25 to 35 and y 15 to 25 of the picture.
    template <class T = Image>
    T& Add(SceneObject& parent, glm::vec2 size, const glm::vec4& color = glm::vec4(1), glm::vec2 position = {0, 0})
    {
        T& graphic = SceneObject::Create("graphic", &parent).AddComponent<T>();
        graphic.GetRect().SetSize(size);
        graphic.GetRect().SetAnchoredPosition(position);
        graphic.SetColor(color);
        return graphic;
    }
    void Draw()
    {
        layouts.Run();
        renderer.Draw();
    }
    std::string At(int x, int y) { return ColorAt(picture, x, y); }

    Clock clock;
    Screen screen;
    TaskLoop tasks;
    SceneRenderer renderer;
    Canvases canvases;
    Layouts layouts;
    Typesetter typesetter;
    TextIcons icons;
    World world;
    Ref<SceneObject> root;
    RenderTexture picture{40, 40};
};

TEST_F(GraphicTest, BordersKeepTheirSize)
{
    Image& image = Add(*root, {40, 20});
    // The rectangle spans y 10 to 30. One pixel on each side stays red and the green middle
    // stretches to 38 × 18, so it ends before x 39 and y 29.
    image.SetSprite(Paint({"rrr", "rgr", "rrr"}, glm::vec4(1)));
    Draw();
    EXPECT_EQ(At(0, 20), "#ff0000");
    EXPECT_EQ(At(1, 20), "#00ff00");
    EXPECT_EQ(At(38, 28), "#00ff00");
    EXPECT_EQ(At(20, 29), "#ff0000");
    EXPECT_EQ(At(20, 30), "#000000");
    image.SetNativeSize();
    EXPECT_EQ(image.Size(), glm::vec2(3, 3));
}

TEST_F(GraphicTest, AnImageFillsAsABarOrARing)
{
    Image& image = Add(*root, {40, 40}, kRed);
    SetFields(image, R"({"fill": "Bar"})");
    image.SetFillAmount(0.25f);
    Draw();
    EXPECT_EQ(At(9, 20), "#ff0000");
    EXPECT_EQ(At(11, 20), "#000000");
    SetFields(image, R"({"fill": "Ring"})");
    // SetFields writes the field directly and no setter follows it here, as SetFillAmount does
    // above, so the image is told by hand to build again.
    image.MarkDirty();
    Draw();
    EXPECT_EQ(At(30, 30), "#ff0000") << "clockwise from the top";
    EXPECT_EQ(At(30, 10), "#000000");
    EXPECT_EQ(At(10, 30), "#000000");
}

TEST_F(GraphicTest, AnImageShowsOnceItsAtlasIsThere)
{
    const auto late = std::make_shared<Sprite>();
    Add(*root, {40, 40}).SetSprite(late);
    Draw();
    EXPECT_EQ(At(20, 20), "#000000");
    // No call reaches the image between the two draws: it has to notice by itself that the sprite
    // it already holds has got its picture.
    late->Bind(*Paint({"b"}));
    Draw();
    EXPECT_EQ(At(20, 20), "#0000ff");
}

TEST_F(GraphicTest, ATextureShowsHoweverLateItComes)
{
    RawImage& image = Add<RawImage>(*root, {40, 40});
    Draw();
    image.SetTexture(Paint({"g"})->GetTexture());
    Draw();
    EXPECT_EQ(At(20, 20), "#00ff00");
    image.SetTexture(nullptr);
    Draw();
    EXPECT_EQ(At(20, 20), "#000000");
}

TEST_F(GraphicTest, TransparentPixelsLetThePointerThrough)
{
    Image& image = Add(*root, {40, 40});
    // Each pixel of the sprite covers 20 × 20 of the image: (30, 30) falls on the blank one, which
    // still takes the pointer until a least alpha is set, and (30, 10) on a red one.
    image.SetSprite(Paint({"r ", "rr"}));
    EXPECT_EQ(canvases.HitTest({30, 30}).size(), 1);
    image.SetLeastAlphaForPointer(0.3f);
    EXPECT_EQ(canvases.HitTest({30, 30}).size(), 0);
    EXPECT_EQ(canvases.HitTest({30, 10}).size(), 1);
}

// Asks for the reversed cut as soon as there is a mask above it, and then shows just where that
// mask does not reach.
struct OutsideImage : Image {
    static void Describe(TypeBuilder<OutsideImage>& type) { type.Name("Test.OutsideImage").Base<Image>(); }
    Look GetLook(int masks) const override { return {nullptr, masks > 0}; }
};

TEST_F(GraphicTest, MasksCutWhatLiesBelowThem)
{
    // The outer mask covers x 0 to 20 at full height, the inner one x -10 to 30 and y 20 to 40.
    // The green child may show where they overlap: x 0 to 20, y 20 to 40.
    Image& mask = Add(*root, {20, 40}, kRed, {-10, 0});
    mask.GetObject().AddComponent<Mask>().showsGraphic = false;
    SceneObject& inner = Add(mask.GetObject(), {40, 20}, kRed, {0, 10}).GetObject();
    inner.AddComponent<Mask>();
    Add(inner, {80, 80}, kGreen);
    Add<OutsideImage>(mask.GetObject(), {80, 10}, kBlue, {0, -15});
    SceneObject& window = Add(mask.GetObject(), {4, 4}, kBlue, {28, 18}).GetObject();
    window.AddComponent<Canvas>().SetOwnSorting(true);
    Draw();
    EXPECT_EQ(At(10, 30), "#00ff00") << "inside both";
    EXPECT_EQ(At(10, 15), "#000000") << "outside the inner one";
    EXPECT_EQ(At(30, 30), "#000000") << "outside the outer one";
    EXPECT_EQ(At(30, 5), "#0000ff") << "shows only outside";
    EXPECT_EQ(At(10, 5), "#000000");
    EXPECT_EQ(At(38, 38), "#0000ff") << "a canvas with a sorting of its own isn't cut";
}

TEST_F(GraphicTest, AGroupFadesAllOfItTogether)
{
    SceneObject& group = Add(*root, {40, 40}, kRed).GetObject();
    auto& fade = group.AddComponent<CanvasGroup>();
    fade.alpha = 0.4f;
    SceneObject& inner = Add(group, {20, 40}, kBlue, {10, 0}).GetObject();
    inner.AddComponent<CanvasGroup>().alpha = 0.5f;
    Draw();
    EXPECT_EQ(At(5, 20), "#660000");
    // Alphas multiply down the tree: blue has 0.4 × 0.5 = 0.2. It lies over red of 102, which
    // leaves 102 × 0.8 = 82 (0x52) of red and adds 255 × 0.2 = 51 (0x33) of blue.
    EXPECT_EQ(At(30, 20), "#520033");
    fade.alpha = 0;
    Draw();
    EXPECT_EQ(At(5, 20), "#000000");
}

struct CountingEffect : MeshEffect {
    static void Describe(TypeBuilder<CountingEffect>& type) { type.Name("Test.CountingEffect").Base<MeshEffect>(); }
    void Change(VertexList& mesh) override
    {
        ++changes;
        vertices = mesh.Stream();
    }
    int changes = 0;
    std::vector<Vertex> vertices;
};

TEST_F(GraphicTest, AtRestNothingIsBuilt)
{
    Label& label = Add<Label>(*root, {40, 40}, kRed);
    label.SetText("猫");
    label.SetFontSize(20);
    auto& effect = label.GetObject().AddComponent<CountingEffect>();
    Draw();
    // One letter is two triangles of three corners each, so the bottom right and the top left
    // corner come twice.
    ASSERT_EQ(effect.vertices.size(), 6);
    EXPECT_LT(effect.vertices[0].position.x, effect.vertices[1].position.x) << "top left, top right";
    EXPECT_GT(effect.vertices[1].position.y, effect.vertices[2].position.y) << "bottom right";
    EXPECT_EQ(effect.vertices[2].position, effect.vertices[3].position);
    EXPECT_EQ(effect.vertices[5].position, effect.vertices[0].position);
    Draw();
    // Turning the label moves it without changing its mesh, so the count must stay at 1; a new
    // colour below does need a new mesh.
    label.GetTransform().SetLocalEuler({0, 0, 30});
    Draw();
    EXPECT_EQ(effect.changes, 1);
    label.SetColor(kGreen);
    Draw();
    EXPECT_EQ(effect.changes, 2);
    effect.SetEnabled(false);
    Draw();
    EXPECT_EQ(effect.changes, 2);
}

TEST_F(GraphicTest, ShadowsLieBehindAndFadeAlong)
{
    Image& image = Add(*root, {10, 10}, kRed);
    auto& shadow = image.GetObject().AddComponent<Shadow>();
    // The image covers 15 to 25 both ways, its shadow x 20 to 30 and y 10 to 20. At (22, 18) both
    // lie and red wins; at (28, 12) there is just the shadow.
    SetFields(shadow, R"({"color": "#0000ff", "distance": [5, -5]})");
    Draw();
    EXPECT_EQ(At(22, 18), "#ff0000");
    EXPECT_EQ(At(28, 12), "#0000ff");
    shadow.SetEnabled(false);
    Draw();
    EXPECT_EQ(At(28, 12), "#000000");
}

TEST_F(GraphicTest, ACameraShowsItsCanvasAtTheGroundPlane)
{
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.GetTransform().SetLocalPosition({7, 5, -10});
    // Size 2 is half the height of the view, so 4 units fill 40 pixels and one pixel is 0.1 units.
    // The image, 10 pixels right of the camera's centre at x 7, therefore stands at x 8.
    camera.SetOrthographicSize(2);
    auto& canvas = *root->GetComponent<Canvas>();
    canvas.SetCamera(&camera);
    Image& image = Add(*root, {10, 10}, kRed, {10, 0});
    EXPECT_EQ(image.GetTransform().Position(), glm::vec3(8, 5, 0));
    EXPECT_EQ(canvases.HitTest({32, 20}).size(), 1);
    EXPECT_EQ(canvases.HitTest({12, 20}).size(), 0);
    EXPECT_NEAR(image.GetRect().FromScreen({32, 20}, &camera).x, 2, 1e-4);
}

// --- layouts ---------------------------------------------------------------------------------------------------

class LayoutTest : public GraphicTest {
protected:
    // The bottom left corner of a graphic, measured from its parent's pivot, which is the centre
    // in these tests.
    static glm::vec2 Corner(const Graphic& graphic)
    {
        return glm::vec2(graphic.GetTransform().LocalPosition()) + graphic.GetRect().OwnRect().min;
    }
};

TEST_F(LayoutTest, ARowFollowsItsChildren)
{
    SceneObject& row = Add(*root, {100, 20}).GetObject();
    // The children take 30 - 5 + 20 = 45 units and end 10 before the right edge at 50, so they
    // begin at 40 - 45 = -5. The second one overlaps the first by 5 and begins at 25 - 5 = 20.
    SetFields(row.AddComponent<LineLayout>(), R"({"alignment": "Right", "padding": {"right": 10}, "spacing": -5})");
    Image& first = Add(row, {30, 10});
    Image& second = Add(row, {20, 20});
    layouts.Run();
    EXPECT_EQ(Corner(first), glm::vec2(-5, -5));
    EXPECT_EQ(Corner(second), glm::vec2(20, -10));

    second.GetObject().SetSiblingIndex(0);
    layouts.Run();
    EXPECT_EQ(Corner(first), glm::vec2(10, -5));
    second.GetObject().SetActive(false);
    // An inactive child counts neither for its width nor for a spacing: 30 and the padding of 10
    // make 40.
    row.AddComponent<ContentFitter>();
    layouts.Run();
    EXPECT_EQ(row.GetComponent<RectTransform>()->Size(), glm::vec2(40, 10));
    EXPECT_EQ(Corner(first), glm::vec2(-20, -5));
}

TEST_F(LayoutTest, AGridFillsItsRows)
{
    SceneObject& grid = Add(*root, {70, 10}).GetObject();
    // Three cells and two gaps, 3 × 20 + 2 × 5, fill the width of 70 exactly, so the fourth image
    // opens a second row. Two rows need 10 + 2 + 10 = 22 in height.
    SetFields(grid.AddComponent<GridLayout>(), R"({"cellSize": [20, 10], "spacing": [5, 2]})");
    SetFields(grid.AddComponent<ContentFitter>(), R"({"width": false})");
    std::vector<Image*> images;
    for (int i = 0; i < 4; ++i) images.push_back(&Add(grid, {1, 1}));
    layouts.Run();
    EXPECT_EQ(grid.GetComponent<RectTransform>()->Size(), glm::vec2(70, 22));
    EXPECT_EQ(images[3]->Size(), glm::vec2(20, 10));
    EXPECT_EQ(Corner(*images[2]), glm::vec2(15, 1));
    EXPECT_EQ(Corner(*images[3]), glm::vec2(-35, -11));
}

TEST_F(LayoutTest, AButtonGrowsWithItsText)
{
    SceneObject& row = Add(*root, {300, 50}).GetObject();
    row.AddComponent<LineLayout>();
    SceneObject& button = Add(row, {10, 10}).GetObject();
    SetFields(button.AddComponent<LineLayout>(), R"({"padding": {"left": 8, "right": 8}})");
    button.AddComponent<ContentFitter>();
    Label& label = Add<Label>(button, {1, 1});
    label.GetObject().AddComponent<ContentFitter>();
    Image& next = Add(row, {10, 10});
    label.SetText("Go");
    // A single run has to carry the label's new width through the button to the row, or the next
    // image would stand where the old text ended.
    layouts.Run();
    const float before = Corner(next).x;
    EXPECT_NEAR(before, -150 + 16 + label.PreferredSize().x, 0.01);
    label.SetText("Go to the shop");
    layouts.Run();
    EXPECT_GT(Corner(next).x, before + 50);
}

TEST_F(LayoutTest, AnAspectFitterKeepsTheRatio)
{
    Image& image = Add(*root, {30, 30});
    auto& fitter = image.GetObject().AddComponent<AspectFitter>();
    fitter.SetRatio(1.5f);
    // Width by height is 1.5, and the height follows at first: 30 / 1.5 = 20. The fitter answers
    // each change of size at once, without a run of the layouts.
    EXPECT_EQ(image.Size(), glm::vec2(30, 20));
    image.GetRect().SetSize({60, 30});
    EXPECT_EQ(image.Size(), glm::vec2(60, 40));
    fitter.SetFollower(Axis::Horizontal);
    image.GetRect().SetSize({1, 30});
    EXPECT_EQ(image.Size(), glm::vec2(45, 30));
}

}  // namespace
}  // namespace engine
