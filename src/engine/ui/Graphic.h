#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/VertexList.h"

namespace engine {

/// What a canvas needs to tell those who draw on it.
struct Painter {
    Batch& batch;
    const Canvas& canvas;
    float alpha = 1;  ///< of all groups above
    int masks = 0;    ///< how many of them cut it
};

/// Anything that shows on a canvas. It keeps its mesh until something about it changes.
///
/// Derived classes build the mesh; `MeshEffect`s on the same object may change it before it is drawn.
class Graphic : public CanvasPart, public RectListener {
public:
    static void Describe(TypeBuilder<Graphic>& type);

    RectTransform& GetRect() const;
    glm::vec2 Size() const { return GetRect().Size(); }

    const glm::vec4& Color() const { return color; }
    void SetColor(const glm::vec4& value);
    float Alpha() const { return color.a; }
    void SetAlpha(float value) { SetColor({glm::vec3(color), value}); }
    /// Times the colour: how a control shows its state without touching the colours of what it shows.
    void SetTint(const glm::vec4& value);
    const std::shared_ptr<Material>& GetMaterial() const { return material; }  ///< none: the plain one
    void SetMaterial(std::shared_ptr<Material> value) { material = std::move(value); }

    /// Whether the pointer meets it. If so it covers what lies under it, handler or not.
    bool TakesPointer() const { return takesPointer; }
    void SetTakesPointer(bool on) { takesPointer = on; }

    /// The mesh is built anew when it is next drawn.
    void MarkDirty() { dirty = true; }

    /// The size that it would like to have, for layouts; a text's height depends on its width. Below 0: no wish.
    virtual glm::vec2 PreferredSize() { return glm::vec2(-1); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnRectChanged() override { MarkDirty(); }

    /// For the canvas.
    virtual void Draw(const Painter& painter);

protected:
    virtual void Build(VertexList& mesh) = 0;
    virtual const Texture* Picture() const { return nullptr; }

    /// How it is drawn. Override it to change that, say by the number of masks that cut it.
    struct Look {
        const Material* material = nullptr;
        bool outsideMasks = false;  ///< shows where the masks don't let through, in place of where they do
    };
    virtual Look GetLook(int masks) const { return {material.get()}; }

    void DrawAt(const Painter& painter, const Texture* picture, const glm::mat4& place);
    void DrawMesh(const Painter& painter, const VertexList& mesh, const Texture* picture, const glm::mat4& place) const;

private:
    void Rebuild();

    VertexList mesh;
    glm::vec4 color{1}, tint{1};
    std::shared_ptr<Material> material;
    bool takesPointer = true;
    bool dirty = true;
};

/// Changes the mesh of the graphic on the same object after each rebuild, in the order of the components.
class MeshEffect : public Component {
public:
    static void Describe(TypeBuilder<MeshEffect>& type) { type.Name("Engine.MeshEffect").Base<Component>(); }
    virtual void Change(VertexList& mesh) = 0;
    void MarkDirty() const;
    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override { MarkDirty(); }
};

/// A component that lets the pointer through at some points: to the graphic on its object and to all below it.
class PointerFilter {
public:
    virtual ~PointerFilter() = default;
    /// The camera is none on an overlay.
    virtual bool TakesPointerAt(glm::vec2 screenPoint, const Camera* camera) const = 0;
};

}  // namespace engine
