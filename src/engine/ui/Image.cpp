/*
 * Builds the meshes of images: a sprite or plain box, whole, as a bar or as a ring, and a raw
 * texture. Cuts divides each axis in three by the sprite's borders; BuildSlices and the pointer
 * test share it, so the pointer is tested against the pixel that a sliced mesh shows there. The
 * ring is a fan over the whole sprite and ignores the borders. A new sprite or texture may change
 * the preferred size, so its setter tells the layout as well.
 */
#include "engine/ui/Image.h"

#include <cmath>
#include <numbers>

#include "engine/ui/Layout.h"
#include "engine/ui/ScreenRay.h"

namespace engine {
namespace {

/// Along one axis: where the parts of a stretched sprite meet, and the places in the sprite that belong there.
struct Cuts {
    std::array<float, 4> at;    ///< from the rectangle's lower edge
    std::array<float, 4> part;  ///< 0…1 of the sprite

    Cuts(float size, float spriteSize, float low, float high)
    {
        // Borders wider than the rectangle shrink together: 20 and 40 in a size of 30 become 10
        // and 20, with an empty middle.
        const float shrunk = low + high > size ? size / (low + high) : 1;
        at = {0, low * shrunk, size - high * shrunk, size};
        // Borders of 20 and 40 on a sprite of 100 put its cuts at 0.2 and 0.6, whatever the
        // rectangle's size. Without a sprite the borders are 0 and the middle spans everything.
        part = spriteSize > 0 ? std::array{0.0f, low / spriteSize, 1 - high / spriteSize, 1.0f}
                              : std::array{0.0f, 0.0f, 1.0f, 1.0f};
    }
    // Finds the stretch that the place lies in and goes the same share of the way through the
    // sprite. With those borders a size of 200 is cut at 20 and 160; place 90 is half way between,
    // which gives 0.4.
    float PartAt(float place) const
    {
        const int i = place < at[1] ? 0 : place < at[2] ? 1 : 2;
        const float length = at[i + 1] - at[i];
        return length > 0 ? glm::mix(part[i], part[i + 1], (place - at[i]) / length) : part[i];
    }
};

std::pair<Cuts, Cuts> CutsOf(const Sprite* sprite, glm::vec2 size)
{
    const glm::vec2 own = sprite ? sprite->Size() : glm::vec2(0);
    const glm::vec4 border = sprite ? sprite->Border() : glm::vec4(0);
    return {Cuts(size.x, own.x, border.x, border.z), Cuts(size.y, own.y, border.y, border.w)};
}

}  // namespace

std::span<const EnumEntry> EnumNames(ImageFill)
{
    static constexpr EnumEntry kNames[] = {{"Whole", 0}, {"Bar", 1}, {"Ring", 2}};
    return kNames;
}

// --- image -----------------------------------------------------------------------------------------------------

void Image::Describe(TypeBuilder<Image>& type)
{
    type.Name("Engine.Image").Base<Graphic>().Field<&Image::sprite>("sprite");
    type.Field<&Image::fill>("fill").Field<&Image::fillAmount>("fillAmount");
    type.Field<&Image::leastAlpha>("leastAlphaForPointer");
}

void Image::SetSprite(std::shared_ptr<Sprite> value)
{
    if (value == sprite) return;
    sprite = std::move(value);
    MarkDirty();
    Layout::ContentChanged(GetObject());
}

void Image::SetNativeSize()
{
    if (sprite) GetRect().SetSize(sprite->Size());
}

void Image::SetFillAmount(float value)
{
    value = glm::clamp(value, 0.0f, 1.0f);
    if (value == fillAmount) return;
    fillAmount = value;
    MarkDirty();
}

glm::vec2 Image::PreferredSize() { return sprite ? sprite->Size() : glm::vec2(-1); }

bool Image::TakesPointerAt(glm::vec2 screenPoint, const Camera* camera) const
{
    // With no least alpha the whole rectangle takes the pointer, as does an image without a
    // picture.
    if (leastAlpha <= 0 || !Picture()) return true;
    const Rect rect = GetRect().OwnRect();
    const auto point = MeetPlane(ScreenRay(screenPoint, camera), GetTransform());
    if (!point || !rect.Contains(*point)) return false;
    const auto [across, up] = CutsOf(sprite.get(), rect.size);
    const PixelRect& place = sprite->Place();
    const glm::vec2 part(across.PartAt(point->x - rect.min.x), up.PartAt(point->y - rect.min.y));
    // The sprite may be a part of a larger picture: 0.4 of one 100 wide that starts at 64 is pixel
    // 104.
    const glm::ivec2 pixel = glm::ivec2(place.x, place.y) + glm::ivec2(part * glm::vec2(place.width, place.height));
    return static_cast<float>(Picture()->AlphaAt(pixel.x, pixel.y)) >= leastAlpha * 255;
}

void Image::Draw(const Painter& painter)
{
    // The mesh holds coordinates for the picture it was built with, so another picture needs
    // another mesh.
    if (Picture() != built) MarkDirty();
    // A sprite without its picture draws nothing, while no sprite at all gives a plain box.
    if (sprite && !Picture()) return;
    Graphic::Draw(painter);
}

void Image::Build(VertexList& mesh)
{
    built = Picture();
    fill == ImageFill::Ring ? BuildRing(mesh) : BuildSlices(mesh);
}

/// Up to nine boxes: the corners of a sprite keep their size, its sides their width.
void Image::BuildSlices(VertexList& mesh) const
{
    const Rect rect = GetRect().OwnRect();
    const auto [across, up] = CutsOf(sprite.get(), rect.size);
    const glm::vec4 place = sprite ? sprite->Coordinates() : glm::vec4(0);
    const auto uvAt = [&](float x, float y) {
        return glm::vec2(glm::mix(place.x, place.z, x), glm::mix(place.y, place.w, y));
    };
    const float end = fill == ImageFill::Bar ? rect.size.x * fillAmount : rect.size.x;
    const Color32 color = ToColor32(Color());
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const float left = across.at[column], right = std::min(across.at[column + 1], end);
            if (right <= left || up.at[row + 1] <= up.at[row]) continue;
            // A bar that ends inside a column cuts the sprite instead of squeezing it: 200 wide at
            // 0.45, it ends at 90, which is 0.4 in the example at PartAt. The exact comparison
            // works because std::min returns one of its two values.
            const float partEnd = right == across.at[column + 1] ? across.part[column + 1] : across.PartAt(right);
            const glm::vec2 low(left, up.at[row]), high(right, up.at[row + 1]);
            mesh.AddBox({rect.min + low, high - low},
                        {uvAt(across.part[column], up.part[row]), uvAt(partEnd, up.part[row + 1])}, color);
        }
    }
}

/// A fan round the middle, as if the rectangle were a square.
void Image::BuildRing(VertexList& mesh) const
{
    const Rect rect = GetRect().OwnRect();
    const glm::vec4 place = sprite ? sprite->Coordinates() : glm::vec4(0);
    const Color32 color = ToColor32(Color());
    const auto add = [&](glm::vec2 part) {
        const glm::vec2 uv = glm::mix(glm::vec2(place.x, place.y), glm::vec2(place.z, place.w), part);
        mesh.vertices.push_back({glm::vec3(rect.min + rect.size * part, 0), uv, color});
    };
    // Goes clockwise from the top and stretches the direction to the edge of a square: 0.125 gives
    // the corner (1, 1), 0.25 the middle of the right side, (1, 0.5).
    const auto edgeAt = [](float turn) {
        const float angle = turn * 2 * std::numbers::pi_v<float>;
        const glm::vec2 direction(std::sin(angle), std::cos(angle));
        return direction / std::max(std::abs(direction.x), std::abs(direction.y)) * 0.5f + 0.5f;
    };
    if (fillAmount <= 0) return;
    add({0.5f, 0.5f});
    add({0.5f, 1});
    // The turns of the four corners, then the top again. An amount of 0.5 makes triangles up to
    // 0.125, 0.375 and 0.5, then stops. Vertex 0 must be the middle, so the mesh has to come in
    // empty, as Rebuild passes it.
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f, 1.0f}) {
        add(edgeAt(std::min(corner, fillAmount)));
        const auto last = static_cast<std::uint32_t>(mesh.vertices.size() - 1);
        mesh.AddTriangle(0, last - 1, last);
        if (corner >= fillAmount) return;
    }
}

// --- raw image -------------------------------------------------------------------------------------------------

void RawImage::Describe(TypeBuilder<RawImage>& type)
{
    type.Name("Engine.RawImage").Base<Graphic>().Field<&RawImage::texture>("texture");
}

void RawImage::SetTexture(std::shared_ptr<Texture> value)
{
    if (value == texture) return;
    texture = std::move(value);
    MarkDirty();
    Layout::ContentChanged(GetObject());
}

glm::vec2 RawImage::PreferredSize()
{
    return texture ? glm::vec2(texture->Width(), texture->Height()) / texture->PixelsPerUnit() : glm::vec2(-1);
}

void RawImage::Build(VertexList& mesh)
{
    // Without a texture the mesh stays empty, and DrawMesh skips it.
    if (texture) mesh.AddBox(GetRect().OwnRect(), {0, 0, 1, 1}, ToColor32(Color()));
}

}  // namespace engine
