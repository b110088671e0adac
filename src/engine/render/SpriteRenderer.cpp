/*
 * Draws a sprite as one textured quad, placed by its transform or turned towards the camera.
 * Without a sprite or its texture nothing is drawn.
 */
#include "engine/render/SpriteRenderer.h"

#include <array>

#include "engine/scene/Transform.h"

namespace engine {

void SpriteRenderer::Describe(TypeBuilder<SpriteRenderer>& type)
{
    type.Name("Engine.SpriteRenderer").Base<Renderer>();
    type.Field<&SpriteRenderer::sprite>("sprite").Field<&SpriteRenderer::color>("color");
    type.Field<&SpriteRenderer::mirroredX>("mirroredX").Field<&SpriteRenderer::mirroredY>("mirroredY");
    type.Field<&SpriteRenderer::facesCamera>("facesCamera");
}

void SpriteRenderer::Draw(Batch& batch, const View& view) const
{
    if (!sprite || !sprite->GetTexture()) return;
    // The pivot is a fraction of the size and lands on the object's origin: 200 by 100 units with
    // a pivot of (0.5, 0) reach from (-1, 0) to (1, 1).
    const glm::vec2 size = sprite->Size() * 0.01f, low = -size * sprite->Pivot(), high = low + size;
    glm::vec4 uv = sprite->Coordinates();
    // Only the texture's edges change places; the corners stay, and with them the pivot and the
    // winding.
    if (mirroredX) std::swap(uv.x, uv.z);
    if (mirroredY) std::swap(uv.y, uv.w);
    const Color32 tint = ToColor32(color);
    const std::array<Vertex, 4> corners{{{{low.x, low.y, 0}, {uv.x, uv.y}, tint},
                                         {{high.x, low.y, 0}, {uv.z, uv.y}, tint},
                                         {{high.x, high.y, 0}, {uv.z, uv.w}, tint},
                                         {{low.x, high.y, 0}, {uv.x, uv.w}, tint}}};
    const glm::mat4& place = GetTransform().Matrix();
    batch.DrawQuads({sprite->GetTexture().get(), SharedMaterial().get()}, corners,
                    facesCamera ? FacingCamera(place, view) : place);
}

glm::mat4 FacingCamera(const glm::mat4& place, const View& view)
{
    // Transposing inverts a pure rotation, so the camera's matrix must carry no scale.
    glm::mat4 turned = glm::transpose(glm::mat4(glm::mat3(view.toCamera)));  // its columns are the camera's axes
    for (int axis = 0; axis < 3; ++axis) turned[axis] *= glm::length(place[axis]);
    turned[3] = place[3];
    return turned;
}

}  // namespace engine
