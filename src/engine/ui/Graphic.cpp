/*
 * Keeps a graphic's mesh and rebuilds it only when it is drawn after a change. MarkDirty merely
 * sets a flag, so several changes between two draws cost one Rebuild: the derived class builds,
 * the effects on the object alter the result, and the tint goes on last. Draw then hands the mesh
 * to the painter's batch.
 */
#include "engine/ui/Graphic.h"

#include <algorithm>

namespace engine {

void Graphic::Describe(TypeBuilder<Graphic>& type)
{
    type.Name("Engine.Graphic").Base<CanvasPart>();
    type.Field<&Graphic::color>("color").Field<&Graphic::material>("material");
    type.Field<&Graphic::takesPointer>("takesPointer");
}

void Graphic::OnCreated() { GetRect(); }

void Graphic::OnEnabled()
{
    CanvasPart::OnEnabled();
    MarkDirty();
}

RectTransform& Graphic::GetRect() const { return GetObject().GetOrAddComponent<RectTransform>(); }

void Graphic::SetColor(const glm::vec4& value)
{
    if (value == color) return;
    color = value;
    MarkDirty();
}

void Graphic::SetTint(const glm::vec4& value)
{
    if (value == tint) return;
    tint = value;
    MarkDirty();
}

void Graphic::Rebuild()
{
    // Cleared first, so a MarkDirty from within Build or an effect holds for the next draw.
    dirty = false;
    mesh.Clear();
    Build(mesh);
    for (const auto& component : GetObject().Components()) {
        auto* effect = component->IsActiveAndEnabled() ? dynamic_cast<MeshEffect*>(component.get()) : nullptr;
        if (effect) effect->Change(mesh);
    }
    // After the effects, so a shadow is tinted too: a tint of 0.8 turns 255 into 204.
    if (tint != glm::vec4(1))
        for (Vertex& vertex : mesh.vertices) vertex.color = Color32(glm::vec4(vertex.color) * tint);
}

void Graphic::Draw(const Painter& painter) { DrawAt(painter, Picture(), GetTransform().Matrix()); }

void Graphic::DrawAt(const Painter& painter, const Texture* picture, const glm::mat4& place)
{
    if (dirty) Rebuild();
    DrawMesh(painter, mesh, picture, place);
}

void Graphic::DrawMesh(const Painter& painter, const VertexList& drawn, const Texture* picture,
                       const glm::mat4& place) const
{
    if (painter.alpha <= 0 || drawn.triangles.empty()) return;
    const Look look = GetLook(painter.masks);
    // Meant for this mesh alone, so it is taken back after the draw.
    if (look.outsideMasks) painter.batch.SetOutsideMasks(true);
    painter.batch.DrawMesh({picture, look.material}, drawn.vertices, drawn.triangles, place, painter.alpha);
    if (look.outsideMasks) painter.batch.SetOutsideMasks(false);
}

void MeshEffect::MarkDirty() const
{
    if (auto* graphic = GetObject().GetComponent<Graphic>()) graphic->MarkDirty();
}

}  // namespace engine
